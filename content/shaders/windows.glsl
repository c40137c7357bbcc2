// Houses, ships and trains at night: dark walls with rows of windows, some of them lit.
//
// Attributes
//   0 aPosition, 1 aNormal   of boxes that stand upright
// Values
//   _Color           of the walls
//   _WindowSize      width and height of one window with its frame, metres
//   _Lit             share of the windows with light, 0 to 1
//   _FirstLight, _SecondLight   each lit window has one of these colours
//   _Strength        of that light; from 2 on it glows
#pragma value _Color #10141c
#pragma value _FirstLight #ffc27a
#pragma value _SecondLight #a9d3ff
#pragma value _Lit 0.35
#pragma value _Strength 1.4

#ifdef VERTEX_STAGE

layout(location = 0) in vec3 aPosition;
layout(location = 1) in vec3 aNormal;

uniform mat4 uWorldFromObject;
uniform mat4 uClipFromWorld;

out vec3 vPlace;
out vec3 vOnWall;
out vec3 vNormal;

void main() {
    vPlace = (uWorldFromObject * vec4(aPosition, 1.0)).xyz;
    vOnWall = aPosition;
    vNormal = aNormal;
    gl_Position = uClipFromWorld * vec4(vPlace, 1.0);
}

#else

#include "lighting.glsl"
#include "noise.glsl"

in vec3 vPlace;
in vec3 vOnWall;
in vec3 vNormal;
out vec4 outColor;

uniform vec4 _Color, _FirstLight, _SecondLight;
uniform vec4 _WindowSize;
uniform float _Lit, _Strength;

void main() {
    vec3 normal = normalize(vNormal);
    vec3 color = _Color.rgb * (lightAround(normal) * 1.6 + 0.25);
    if (abs(normal.y) < 0.5) {
        float along = abs(normal.x) > abs(normal.z) ? vOnWall.z : vOnWall.x;
        vec2 window = vec2(along, vOnWall.y) / max(_WindowSize.xy, vec2(0.05));
        vec2 cell = floor(window), at = abs(fract(window) - 0.5);
        vec2 blur = fwidth(window) + 0.02;
        vec2 inside = smoothstep(vec2(0.34) + blur, vec2(0.34) - blur, at);
        float luck = chance(cell + floor(normal.xz * 3.0) * 17.0);
        // whole floors are dark at night
        float lit = step(luck, _Lit) * step(0.25, chance(vec2(cell.y, 7.0)));
        vec3 light = mix(_FirstLight.rgb, _SecondLight.rgb, step(0.6, fract(luck * 37.0)));
        color += light * inside.x * inside.y * lit * _Strength * mix(0.35, 1.0, fract(luck * 91.0));
    }
    outColor = vec4(throughFog(color, vPlace), 1.0);
}

#endif
