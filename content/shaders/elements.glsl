// How the four elements change a robot's surface. A part to include in the fragment stage after lighting.glsl.
// The values are process-wide: 0 is the robot as it was, 1 the whole look.

#pragma value _DissolveValue 1
#pragma value _FireTexture grey
#pragma value _SnowBaseTex white
#pragma value _SnowMask grey
#pragma value _FrostNormalMap flat
#pragma value _ElectricTex grey
#pragma value _DarkMatterTex grey

uniform float uTime;
uniform float _DissolveValue;
uniform float _FireAlpha;
uniform float _IceDissolveValue;
#ifdef FIRE_ON
uniform sampler2D _FireTexture;
#endif
#ifdef ICE_ON
uniform sampler2D _SnowMask;
uniform sampler2D _SnowBaseTex;
uniform sampler2D _FrostNormalMap;
#endif
#ifdef ELECTRIC_ON
uniform sampler2D _ElectricTex;
#endif
#ifdef DARKMATTER_ON
uniform sampler2D _DarkMatterTex;
#endif

// Thin bright lines where the noise crosses its middle.
float veins(float noise, float width) {
    return smoothstep(width, 0.0, abs(noise - 0.4));
}

void takeElement(inout vec3 color, inout float metal, inout float roughness, inout vec3 normal, inout vec3 glow,
                 vec2 texturePlace, vec3 place, vec4 worn, float edge) {
#if defined(FIRE_ON)
    // first everything chars, then embers break through where the paint is chipped
    float charred = max(1.0 - _DissolveValue, _FireAlpha);
    color = mix(color, vec3(0.018, 0.012, 0.010) * (0.4 + worn.r), charred * 0.92);
    metal *= 1.0 - 0.7 * charred;
    roughness = mix(roughness, 0.8, charred);
    float flames = toLight(texture(_FireTexture, texturePlace * 0.8 - vec2(0.0, uTime * 0.25)).rgb).r;
    float heat = veins(worn.b, 0.10) + 0.35 * edge;
    glow += vec3(5.0, 1.1, 0.12) * heat * (0.35 + 2.0 * flames) * _FireAlpha;
#elif defined(ICE_ON)
    float snow = texture(_SnowMask, texturePlace).r * 0.8 + max(normal.y, 0.0) * 0.9 + edge * 0.25;
    float cover = smoothstep(0.35, 0.75, snow) * _IceDissolveValue;
    vec3 frost = toLight(texture(_SnowBaseTex, texturePlace).rgb) * vec3(0.62, 0.84, 1.0);
    vec3 bumps = texture(_FrostNormalMap, texturePlace * 2.0).xyz * 2.0 - 1.0;
    normal = normalize(normal + vec3(bumps.x, 0.0, bumps.y) * 0.35 * _IceDissolveValue);
    color = mix(mix(color, color * vec3(0.45, 0.75, 1.05), _IceDissolveValue * 0.7), frost, cover);
    metal = mix(metal, 0.05, cover);
    roughness = mix(roughness, mix(0.18, 0.7, cover), _IceDissolveValue);
    glow += vec3(0.02, 0.10, 0.18) * (1.0 - cover) * _IceDissolveValue;
#elif defined(ELECTRIC_ON)
    float amount = max(_IceDissolveValue, _FireAlpha);
    float noise = texture(_ElectricTex, texturePlace * 0.7 + vec2(uTime * 0.31, uTime * -0.17)).r;
    float flicker = 0.6 + 0.4 * sin(uTime * 37.0 + place.y * 9.0);
    color = mix(color, color * 0.35 + vec3(0.004, 0.010, 0.030), amount);
    glow += vec3(2.6, 2.1, 0.35) * veins(worn.b * 0.6 + noise * 0.4 - 0.02, 0.05) * flicker * amount;
#elif defined(DARKMATTER_ON)
    float amount = max(_IceDissolveValue, _FireAlpha);
    vec2 drift = vec2(sin(uTime * 0.4), cos(uTime * 0.3)) * 0.2;
    float matter = texture(_DarkMatterTex, texturePlace * 0.6 + drift).r;
    color = mix(color, vec3(0.010, 0.004, 0.020), amount * 0.9);
    roughness = mix(roughness, 0.25, amount);
    glow += vec3(0.9, 0.16, 2.6) * (veins(worn.b, 0.08) * (0.4 + matter) + 0.12 * edge) * amount;
#endif
}
