// Lighting for robots, ring and floor: up to four lamps, one of them with a shadow, and the studio that metal mirrors.
// A part to include in the fragment stage, no program of its own. Light is linear, places are in metres, y is up.
//
// Cameras set all values but one:
//   uLampPlace ...     the lamps; lamp 0 is the key light and has the shadow
//   uLampColor         colour times strength; falls with the square of the distance
//   uLampDirection     unit vector along the beam
//   uLampCone          turns the cosine of the angle to that into 0 where the beam ends and 1 where it is full: x - y cos
//   uShadowMap         depths as lamp 0 sees them, see in_shadow_map.glsl
//   _Cube              the studio, a small cube map; level 0 is sharp, the last one is light from a whole half space
// Scenes may set
//   FogStart, FogEnd   metres from the camera; no fog while the end is 0
//   FogColor
//   _ProbeColor, _ProbeMult   tint and strength of the light from all around

#pragma value _ProbeColor #ffffff
#pragma value _ProbeMult 0.4
#pragma keywords HARD_SHADOW SOFT_SHADOW NO_SHADOW
#pragma keywords HIGH_QUALITY LOW_QUALITY

uniform vec3 uCamera;
uniform float uLampCount;
uniform vec3 uLampPlace[4];
uniform vec3 uLampColor[4];
uniform vec3 uLampDirection[4];
uniform vec2 uLampCone[4];
uniform highp sampler2DShadow uShadowMap;
uniform samplerCube _Cube;
uniform float FogStart;
uniform float FogEnd;
uniform vec4 FogColor;
uniform vec4 _ProbeColor;
uniform float _ProbeMult;

const float INVERSE_PI = 0.3183;
const float STUDIO_LEVELS = 5.0;

struct Surface {
    vec3 diffuse;     // part of the light that is scattered
    vec3 mirror;      // part that is mirrored when looked at straight on
    float roughness;  // 0 = mirror, 1 = chalk
};

#include "to_light.glsl"

// 1 in the light of lamp 0, 0 in its shadow. Takes vInShadowMap.
float shadowAt(vec4 inMap) {
#ifdef NO_SHADOW
    return 1.0;
#else
    vec3 spot = inMap.xyz / inMap.w;
    if (spot.z > 1.0) return 1.0;
#ifdef SOFT_SHADOW
    // four samples, each smoothed by the device, in the corners of a turned square
    vec2 spread = 1.3 / vec2(textureSize(uShadowMap, 0));
    return 0.25 * (texture(uShadowMap, vec3(spot.xy + vec2(0.4, 1.0) * spread, spot.z))
                 + texture(uShadowMap, vec3(spot.xy + vec2(1.0, -0.4) * spread, spot.z))
                 + texture(uShadowMap, vec3(spot.xy + vec2(-0.4, -1.0) * spread, spot.z))
                 + texture(uShadowMap, vec3(spot.xy + vec2(-1.0, 0.4) * spread, spot.z)));
#else
    return texture(uShadowMap, spot);
#endif
#endif
}

vec3 lightFromLamps(vec3 place, vec3 normal, vec3 toCamera, Surface surface, float shadow) {
    vec3 sum = vec3(0.0);
    float alpha2 = surface.roughness * surface.roughness;
    alpha2 *= alpha2;
    float toEye = dot(normal, toCamera);
    int lamps = int(uLampCount);
    for (int i = 0; i < lamps; i++) {
        vec3 toLamp = uLampPlace[i] - place;
        float perMetre = inversesqrt(dot(toLamp, toLamp));
        toLamp *= perMetre;
        float facing = dot(normal, toLamp);
        if (facing <= 0.0) continue;
        float inBeam = clamp(uLampCone[i].x - uLampCone[i].y * dot(toLamp, uLampDirection[i]), 0.0, 1.0);
        inBeam *= inBeam * (3.0 - 2.0 * inBeam);

        // Highlight: microfacets that face the middle between lamp and camera, and more mirrored at flat angles. lh2
        // is the square of the cosine between that middle and the lamp.
        float lh2 = max(0.5 + 0.5 * dot(toLamp, toCamera), 0.006);
        float nh = max(facing + toEye, 0.0);
        float t = nh * nh * (alpha2 - 1.0) + 4.0 * lh2;
        float flatness = 1.0 - sqrt(lh2);
        float flatness2 = flatness * flatness;
        vec3 mirrored = surface.mirror + (1.0 - surface.mirror) * (flatness2 * flatness2 * flatness);
        // limit 12 found by trying: chrome edges sparkle, but do not flicker when a robot moves
        float highlight = min(alpha2 * 1.2736 * lh2 * lh2 / (t * t * (lh2 + 0.05)), 12.0);

        float strength = inBeam * facing * perMetre * perMetre * (i == 0 ? shadow : 1.0);
        sum += uLampColor[i] * strength * (surface.diffuse + mirrored * highlight);
    }
    return sum;
}

// What falls on a surface from all around.
vec3 lightAround(vec3 normal) {
    return textureLod(_Cube, normal, STUDIO_LEVELS).rgb * _ProbeColor.rgb * (_ProbeMult * 2.5);
}

// Here surface.diffuse counts in full; lamps need it divided by pi.
vec3 lightFromStudio(vec3 normal, vec3 toCamera, Surface surface) {
    float nv = max(dot(normal, toCamera), 0.0);
    vec3 atFlatAngle = max(vec3(1.0 - surface.roughness), surface.mirror);
    vec3 mirrored = surface.mirror + (atFlatAngle - surface.mirror) * exp2(-8.0 * nv);
#ifdef LOW_QUALITY
    vec3 ahead = lightAround(normal);
#else
    vec3 ahead = textureLod(_Cube, reflect(-toCamera, normal), surface.roughness * STUDIO_LEVELS).rgb;
#endif
    return lightAround(normal) * surface.diffuse + ahead * mirrored;
}

vec3 throughFog(vec3 light, vec3 place) {
    if (FogEnd <= 0.0) return light;
    return mix(light, FogColor.rgb, smoothstep(FogStart, FogEnd, distance(place, uCamera)) * FogColor.a);
}
