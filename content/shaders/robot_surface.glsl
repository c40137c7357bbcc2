// Draws robots and ring posts: bare metal, worn paint and glowing parts, each with a thin outline that sets limbs apart.
//
// Attributes (VertexLayout::Steel)
//   0 aPosition      in the mesh's own space, metres
//   1 aNormal
//   2 aOutward       where the outline moves the corner; the same for all vertices that share a corner, else the shell
//                    tears open at hard edges
//   3 aTexture       place on the piece in metres * 0.9, plus a random shift for each piece
//   4 aEdgeDistance  metres to the next edge of the piece, 0 on the edge
//   5 aMaterial      0 dark metal, 1 steel, 2 chrome, 3 to 5 see below, 6 third paint
//   6 aOpenSky       1 = nothing near, 0 = hidden between other pieces (baked)
//
// The robot's own colours
//   _DarkMetal, _Steel, _Chrome, _FirstPaint (3), _SecondPaint (4), _Glow (5), _ThirdPaint (6)
// The player's paint; a multiplier of 1 puts it on, 0 leaves the robot's own colour
//   _Color, _SecondColor, _ThirdColor, _FirstColorMultiplier, _SecondColorMultiplier, _ThirdColorMultiplier
//   _Glosiness       0 rough to 1 polished
//   _Shininess       strength of the lamps' highlights
//   _Reflection      how much of the studio it mirrors
//   METALLIC, GLOSSY, MATTE, NO_PAINT   the finish
// Marks
//   _RimColor        a tint along the robot's outline; black for none
//   _OutlineWidth    above 0 a bright outline of that width marks the part, as OUTLINE_OVERLAY does
//   _Flash           added to everything; up to 1 for a blink when the robot is hit
//   TRANSITION_OVERLAY with _TransitionTex, _TransitionAmt   a sweep of light while a part changes
//   SKIN with _MainTex, DECAL with _DecalTex   a picture that colours the paint; a decal or damage above it
// Elements (process-wide): _DissolveValue, _FireAlpha, _IceDissolveValue and the textures below
// Process-wide
//   _Worn            worn metal, repeats, with mipmaps:
//                    r = brightness of the dirt, g = brushed scratches, b = chips, a = panel lines
//   TEXTURE_PROJECTION_OFF, SELF_SHADOW_OFF   for weak devices: without _Worn, and without shadows on robots

#pragma keywords METALLIC GLOSSY MATTE NO_PAINT
#pragma keywords SIMPLE FIRE_OFF FIRE_ON ICE_ON ELECTRIC_ON DARKMATTER_ON
#pragma keywords TEXTURE_PROJECTION TEXTURE_PROJECTION_OFF
#pragma keywords SELF_SHADOW_ON SELF_SHADOW_OFF
#pragma keywords TRANSITION_OVERLAY
#pragma keywords OUTLINE_OVERLAY
#pragma keywords SKIN
#pragma keywords DECAL
#pragma value _DarkMetal #2a2d33
#pragma value _Steel #9aa1ab
#pragma value _Chrome #d5dae2
#pragma value _FirstPaint #8c1710
#pragma value _SecondPaint #d8d2c4
#pragma value _ThirdPaint #2a2d33
#pragma value _Glow #ffd24a
#pragma value _Glosiness 0.5
#pragma value _Shininess 1
#pragma value _Reflection 1
#pragma value _Worn grey

#ifdef VERTEX_STAGE

layout(location = 0) in vec3 aPosition;
layout(location = 1) in vec3 aNormal;
layout(location = 2) in vec3 aOutward;
layout(location = 3) in vec2 aTexture;
layout(location = 4) in float aEdgeDistance;
layout(location = 5) in float aMaterial;
layout(location = 6) in float aOpenSky;

uniform mat4 uWorldFromObject;
uniform mat4 uClipFromWorld;

#endif

#pragma pass 0 surface

#include "in_shadow_map.glsl"

#ifdef VERTEX_STAGE

out vec3 vPlace;
out vec3 vNormal;
out vec2 vTexture;
// Where a triangle covers only a part of a pixel, its middle may lie far outside: there these would be below 0, and the
// light too.
centroid out float vEdgeDistance;
centroid out float vOpenSky;
flat out int vMaterial;
flat out vec3 vColor;
flat out float vPlayersPaint;  // 1 on the player's paint, 0 on the robot's own colours

const int DARK = 0, STEEL = 1, CHROME = 2, FIRST_PAINT = 3, SECOND_PAINT = 4, THIRD_PAINT = 6;

uniform vec4 _DarkMetal, _Steel, _Chrome, _FirstPaint, _SecondPaint, _ThirdPaint, _Glow;
uniform vec4 _Color, _SecondColor, _ThirdColor;
uniform float _FirstColorMultiplier, _SecondColorMultiplier, _ThirdColorMultiplier;

float playersPaintOn(int material) {
    return material == FIRST_PAINT ? _FirstColorMultiplier
         : material == SECOND_PAINT ? _SecondColorMultiplier
         : material == THIRD_PAINT ? _ThirdColorMultiplier
                                   : 0.0;
}

vec3 colorOf(int material) {
    switch (material) {
        case DARK: return _DarkMetal.rgb;
        case STEEL: return _Steel.rgb;
        case CHROME: return _Chrome.rgb;
        case FIRST_PAINT: return mix(_FirstPaint.rgb, _Color.rgb, _FirstColorMultiplier);
        case SECOND_PAINT: return mix(_SecondPaint.rgb, _SecondColor.rgb, _SecondColorMultiplier);
        case THIRD_PAINT: return mix(_ThirdPaint.rgb, _ThirdColor.rgb, _ThirdColorMultiplier);
        default: return _Glow.rgb;
    }
}

void main() {
    vec4 place = uWorldFromObject * vec4(aPosition, 1.0);
    gl_Position = uClipFromWorld * place;
    vPlace = place.xyz;
    vNormal = mat3(uWorldFromObject) * aNormal;
    findInShadowMap(vPlace, normalize(vNormal));
    vTexture = aTexture;
    vEdgeDistance = aEdgeDistance;
    vOpenSky = aOpenSky;
    vMaterial = int(aMaterial + 0.5);
    vColor = colorOf(vMaterial);
    vPlayersPaint = playersPaintOn(vMaterial);
}

#else

#include "lighting.glsl"
#include "elements.glsl"

const int DARK = 0, CHROME = 2, FIRST_PAINT = 3, GLOW = 5;

in vec3 vPlace;
in vec3 vNormal;
in vec2 vTexture;
centroid in float vEdgeDistance;
centroid in float vOpenSky;
flat in int vMaterial;
flat in vec3 vColor;
flat in float vPlayersPaint;
out vec4 outColor;

uniform float _Glosiness, _Shininess, _Reflection;
uniform vec4 _RimColor;
uniform float _Flash;
#ifdef SKIN
uniform sampler2D _MainTex;
#endif
#ifdef DECAL
uniform sampler2D _DecalTex;
#endif
#ifdef TRANSITION_OVERLAY
uniform sampler2D _TransitionTex;
uniform float _TransitionAmt;
#endif

// Metal, roughness and colour of a spot of the surface, before any light falls on it.
struct Coat {
    vec3 color;
    float metal;
    float roughness;
    float painted;  // by the player
};

Coat paintAt(vec3 color, vec4 worn, float edge) {
    float dirt = worn.r, scratches = worn.g, chips = worn.b, panelLine = worn.a;
#ifdef SKIN
    color *= toLight(texture(_MainTex, vTexture).rgb);
#endif

    // Paint flakes off where noise and nearness to an edge add up. The weights and the limits 0.66 to 0.70 were found by
    // trying: more edge gives a plain white rim, more noise gives spots all over. Just before the limit the paint has a
    // dark lip.
    float wear = edge * 0.36 + chips * 0.58;
    float bare = smoothstep(0.66, 0.70, wear);
    float lip = smoothstep(0.60, 0.66, wear) - bare;

    color *= mix(0.30, 1.08, dirt * mix(0.62, 1.0, vOpenSky));
    color *= 1.0 - 0.8 * panelLine * (1.0 - edge);
    color *= 1.0 - 0.45 * lip;
#if defined(MATTE)
    float metal = 0.06;
    float roughness = 0.66 + 0.2 * scratches;
#elif defined(GLOSSY)
    float metal = 0.16;
    float roughness = 0.16 + 0.16 * scratches + 0.2 * (1.0 - dirt);
#else
    float metal = 0.42;  // lacquer with metal in it; 0 looks like plastic
    float roughness = 0.34 + 0.34 * scratches + 0.2 * (1.0 - dirt);
#endif
    roughness = clamp(roughness * mix(1.35, 0.65, _Glosiness), 0.08, 1.0);
#ifdef NO_PAINT
    bare = 1.0;
#endif

    vec3 steel = vec3(0.42, 0.43, 0.46) * (0.6 + 0.6 * scratches);
    return Coat(mix(color, steel, bare), mix(metal, 0.95, bare), mix(roughness, 0.36, bare), vPlayersPaint * (1.0 - bare));
}

Coat metalAt(vec3 color, vec4 worn, float edge) {
    float dirt = worn.r, scratches = worn.g;
    float metal = vMaterial == DARK ? 0.7 : 0.92;
    float roughness = vMaterial == DARK ? 0.44 + 0.3 * scratches
                    : vMaterial == CHROME ? 0.14 + 0.14 * scratches
                                          : 0.34 + 0.2 * scratches;
    color *= mix(0.45, 1.1, dirt) * mix(0.6, 1.0, vOpenSky);
    return Coat(mix(color, vec3(0.5, 0.5, 0.52), edge * 0.5 * scratches), metal, roughness, 0.0);  // polished edges
}

void main() {
    vec3 normal = normalize(vNormal);
    vec3 toCamera = normalize(uCamera - vPlace);
    float facing = max(dot(normal, toCamera), 0.0);

    if (vMaterial == GLOW) {
        // 5 to 8 times white: enough for the bloom, and brighter in the middle of a lens
        outColor = vec4(vColor * (5.0 + 3.0 * pow(facing, 4.0)), 1.0);
        return;
    }

#ifdef TEXTURE_PROJECTION_OFF
    vec4 worn = vec4(0.8, 0.5, 0.4, 0.0);  // the mean
#else
    vec4 worn = texture(_Worn, vTexture);
#endif
#ifdef SELF_SHADOW_OFF
    float shadow = 1.0;
#else
    float shadow = shadowAt(vInShadowMap);
#endif
    // 1 on an edge, 0 from 5 cm inwards; scratches make the border ragged
    float edge = 1.0 - smoothstep(0.0, 0.05, vEdgeDistance + 0.012 * worn.g);
    Coat coat = vMaterial >= FIRST_PAINT ? paintAt(vColor, worn, edge) : metalAt(vColor, worn, edge);
#ifdef DECAL
    vec4 decal = texture(_DecalTex, vTexture);
    coat.color = mix(coat.color, toLight(decal.rgb), decal.a);
#endif
    vec3 glow = vec3(0.0);
    takeElement(coat.color, coat.metal, coat.roughness, normal, glow, vTexture, vPlace, worn, edge, coat.painted);

    vec3 scattered = coat.color * (1.0 - coat.metal);
    vec3 mirrored = mix(vec3(0.045), coat.color, coat.metal);
    vec3 lamps = lightFromLamps(vPlace, normal, toCamera,
                                Surface(scattered * INVERSE_PI, mirrored * _Shininess, coat.roughness),
                                shadow);
    vec3 studio = lightFromStudio(normal, toCamera, Surface(scattered, mirrored * _Reflection, coat.roughness));

    // Gaps get little light from around, and legs less than shoulders: that grounds the robot.
    float fromAround = vOpenSky * vOpenSky * mix(0.45, 1.0, smoothstep(-0.1, 1.3, vPlace.y));
    vec3 light = lamps * mix(0.35, 1.0, vOpenSky) + studio * fromAround * 1.15 + glow;

    light += _RimColor.rgb * (0.06 + 2.4 * pow(1.0 - facing, 3.0));
#ifdef TRANSITION_OVERLAY
    light += texture(_TransitionTex, vTexture + vec2(0.0, _TransitionAmt)).rgb * _TransitionAmt * 3.0;
#endif
    outColor = vec4(throughFog(min(light, vec3(24.0)), vPlace) + _Flash, 1.0);
}

#endif

#pragma pass 1 outline
#pragma draw role=outline cull=front

// The same mesh once more, blown up a little, with only its back faces.

#ifdef VERTEX_STAGE

uniform float _OutlineWidth;

void main() {
    vec3 place = (uWorldFromObject * vec4(aPosition, 1.0)).xyz;
    float cameraDistance = (uClipFromWorld * vec4(place, 1.0)).w;
    // 0.0016 gives nearly 2 of 720 lines at a field of view of 36 degrees
    float thickness = 0.0016;
#ifdef OUTLINE_OVERLAY
    thickness = 0.0045;
#endif
    thickness = max(thickness, 0.0035 * _OutlineWidth);
    // from 8 m on the line gets thinner, else far robots turn black
    place += mat3(uWorldFromObject) * aOutward * thickness * min(cameraDistance, 8.0);
    gl_Position = uClipFromWorld * vec4(place, 1.0);
}

#else

out vec4 outColor;

uniform float _OutlineWidth;

void main() {
    const vec3 MARKED = vec3(3.0, 1.3, 0.2);
    outColor = vec4(_OutlineWidth > 0.0 ? MARKED : vec3(0.004, 0.005, 0.008), 1.0);
#ifdef OUTLINE_OVERLAY
    outColor.rgb = MARKED;
#endif
}

#endif
