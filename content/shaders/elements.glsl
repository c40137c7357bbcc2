// How the four elements change a robot's surface. A part to include in the fragment stage after lighting.glsl.
// The values are process-wide: 0 is the robot as it was, 1 the whole look.

#pragma value _DissolveValue 1
#pragma value _FireTexture grey
#pragma value _SnowBaseTex white
#pragma value _SnowMask grey
#pragma value _FrostNormalMap flat
#pragma value _ElectricTex grey
#pragma value _DarkMatterTex grey

uniform sampler2D _Worn;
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

// Bright cracks: thin lines where the noise of the chips, taken larger than on the paint, crosses its middle. They keep to
// patches, so that most of the surface stays dark; the player's paint has smaller ones, where it is dirty.
struct Cracks {
    float patches;
    float lines;
};

Cracks cracksAt(vec2 texturePlace, float width, vec4 worn, float painted) {
    vec4 noise = texture(_Worn, texturePlace * 0.45 + 0.37);
    float patches = mix(smoothstep(0.55, 0.85, noise.r), smoothstep(0.72, 0.52, worn.r), painted);
    return Cracks(patches, smoothstep(width, 0.0, abs(noise.b - 0.42)) * patches);
}

// How much the element has eaten: all, but of the player's paint only what lies around cracks and on edges.
float takenAt(Cracks cracks, float edge, float painted) {
    return mix(1.0, min(3.0 * cracks.patches + 0.6 * edge * edge, 1.0), painted);
}

// "painted" is 1 on the player's paint: its colour stays, while all else turns wholly into the element.
void takeElement(inout vec3 color, inout float metal, inout float roughness, inout vec3 normal, inout vec3 glow,
                 vec2 texturePlace, vec3 place, vec4 worn, float edge, float painted) {
#if defined(FIRE_ON)
    // first everything chars, then embers break through
    Cracks cracks = cracksAt(texturePlace, 0.07, worn, painted);
    float charred = max(1.0 - _DissolveValue, _FireAlpha) * takenAt(cracks, edge, painted);
    color = mix(color, vec3(0.020, 0.013, 0.010) * (0.4 + worn.r) + color * 0.10, charred);
    metal *= 1.0 - 0.7 * charred;
    roughness = mix(roughness, 0.75, charred);
    float flames = toLight(texture(_FireTexture, texturePlace * 0.8 - vec2(0.0, uTime * 0.25)).rgb).r;
    float breath = 0.75 + 0.25 * sin(uTime * 3.0 + place.y * 5.0);
    float heat = cracks.lines * (0.6 + 3.0 * flames) + 0.05 * edge * worn.g * (1.0 - 0.7 * painted);
    glow += vec3(4.2, 0.85, 0.07) * heat * breath * _FireAlpha;
#elif defined(ICE_ON)
    // snow lies on what looks up, frost grows from the edges, and the paint below turns cold
    float snow = texture(_SnowMask, texturePlace).r * 0.5 + max(normal.y, 0.0) * 0.75 + edge * 0.28 * worn.g;
    float cover = smoothstep(0.62, 0.95, snow - 0.22 * painted) * _IceDissolveValue;
    vec3 frost = toLight(texture(_SnowBaseTex, texturePlace).rgb) * vec3(0.50, 0.70, 0.86);
    vec3 bumps = texture(_FrostNormalMap, texturePlace * 2.0).xyz * 2.0 - 1.0;
    normal = normalize(normal + vec3(bumps.x, 0.0, bumps.y) * 0.35 * _IceDissolveValue);
    vec3 cold = mix(color, vec3(0.03, 0.15, 0.36) * (0.5 + worn.r), mix(0.75, 0.15, painted));
    color = mix(mix(color, cold, _IceDissolveValue), frost, cover);
    metal = mix(metal, 0.05, cover);
    roughness = mix(roughness, mix(0.14, 0.7, cover), _IceDissolveValue);
    glow += vec3(0.25, 0.75, 1.25) * cracksAt(texturePlace, 0.03, worn, painted).lines * (1.0 - cover) * _IceDissolveValue;
#elif defined(ELECTRIC_ON)
    // arcs run over the metal in waves
    float amount = max(_IceDissolveValue, _FireAlpha);
    vec2 jump = floor(uTime * 14.0) * vec2(0.37, 0.61);
    float noise = texture(_ElectricTex, texturePlace + jump).r;
    float wave = smoothstep(0.55, 1.0, sin(place.y * 4.0 - uTime * 6.0) * 0.5 + 0.5);
    float arcs = cracksAt(texturePlace + jump * 0.1, 0.025, worn, 0.0).lines * (0.25 + wave) * (0.5 + noise);
    color = mix(color, color * mix(0.45, 0.9, painted) + vec3(0.004, 0.008, 0.020), amount);
    glow += (vec3(6.0, 5.0, 1.1) * arcs + vec3(0.10, 0.09, 0.02) * edge * (1.0 - painted)) * amount;
#elif defined(DARKMATTER_ON)
    float amount = max(_IceDissolveValue, _FireAlpha);
    vec2 drift = vec2(sin(uTime * 0.4), cos(uTime * 0.3)) * 0.2;
    float matter = texture(_DarkMatterTex, texturePlace * 0.6 + drift).r;
    Cracks cracks = cracksAt(texturePlace + drift * 0.3, 0.045, worn, painted);
    float eaten = amount * takenAt(cracks, edge, painted);
    color = mix(color, vec3(0.010, 0.004, 0.020) + color * 0.08, eaten);
    roughness = mix(roughness, 0.22, amount);
    glow += vec3(1.5, 0.28, 4.2) * (cracks.lines * (0.4 + matter) + 0.02 * edge * (1.0 - 0.7 * painted)) * amount;
#endif
}
