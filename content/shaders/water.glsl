// A pool or the sea at night: ripples that mirror the lights around, and lamps below the surface.
//
// Attributes
//   0 aPosition      a flat mesh
// Values
//   _Deep            colour of the water
//   _Below           light of lamps under water; black for the sea
//   _Ripple          metres from wave to wave
#pragma value _Deep #05121a
#pragma value _Below #000000
#pragma value _Ripple 0.9

#include "placed.glsl"

#ifndef VERTEX_STAGE

#include "lighting.glsl"
#include "noise.glsl"

out vec4 outColor;

uniform vec4 _Deep, _Below;
uniform float uTime, _Ripple;

void main() {
    vec2 p = vPlace.xz / _Ripple;
    vec2 slope = vec2(noise(p + vec2(uTime * 0.5, 0.0)) - noise(p * 1.3 - vec2(0.0, uTime * 0.4)),
                      noise(p * 1.1 + vec2(3.1, uTime * 0.45)) - noise(p * 0.9 - vec2(uTime * 0.3, 9.0)));
    vec3 normal = normalize(vec3(slope.x * 0.22, 1.0, slope.y * 0.22));
    vec3 toCamera = normalize(uCamera - vPlace);

    float flat_ = pow(1.0 - max(dot(normal, toCamera), 0.0), 4.0);
    vec3 mirrored = textureLod(_Cube, reflect(-toCamera, normal), 1.0).rgb;
    vec3 color = _Deep.rgb + mirrored * mix(0.05, 0.8, flat_);

    // light from below gathers in bright lines where waves bend it together
    float lines = 1.0 - abs(noise(p * 1.7 + slope + uTime * 0.25) * 2.0 - 1.0);
    color += _Below.rgb * (0.35 + 1.3 * pow(lines, 7.0));

    Surface wet = Surface(vec3(0.0), vec3(0.04), 0.22);
    color += lightFromLamps(vPlace, normal, toCamera, wet, 1.0);
    outColor = vec4(throughFog(color, vPlace), 1.0);
}

#endif
