// The night sky around an arena in the open: a large ball seen from inside.
//
// Attributes
//   0 aPosition      a ball around the camera
// Values
//   _Zenith, _Horizon   colours of the sky above and low down
//   _Glow            light of the town or the floodlights behind the horizon; lights the clouds from below
//   _GlowHeight      how far up it reaches, 0.05 to 0.5
//   _Clouds, _Stars  0 to 1
//   _Moon            direction of the moon and its size (0.02 is a large one; 0 for none)
#pragma order 2450
#pragma draw cull=off
#pragma value _Zenith #030408
#pragma value _Horizon #16233a
#pragma value _Glow #ff9a3c
#pragma value _GlowHeight 0.12

#include "placed.glsl"

#ifndef VERTEX_STAGE

#include "noise.glsl"

out vec4 outColor;

uniform vec3 uCamera;
uniform float uTime;
uniform vec4 _Zenith, _Horizon, _Glow, _Moon;
uniform float _GlowHeight, _Clouds, _Stars;

void main() {
    vec3 way = normalize(vPlace - uCamera);
    float up = max(way.y, 0.0);
    vec3 color = mix(_Horizon.rgb, _Zenith.rgb, 1.0 - exp(-up * 5.0));

    // clouds lie on a flat ceiling and get narrow towards the horizon
    vec2 ceiling = way.xz / (up + 0.12) * 1.3 + uTime * vec2(0.012, 0.004);
    float cloud = smoothstep(0.38, 0.85, noise(ceiling) * 0.65 + noise(ceiling * 2.7) * 0.35) * _Clouds;

    if (_Moon.w > 0.0) {
        vec3 toMoon = normalize(_Moon.xyz);
        float away = distance(way, toMoon) / _Moon.w;
        float disc = smoothstep(1.0, 0.93, away) * (0.75 + 0.35 * noise(way.xy * 90.0));
        color += vec3(0.85, 0.92, 1.0) * (disc * 2.2 + 0.16 * exp(-away * 0.45)) * (1.0 - 0.6 * cloud);
    }
    vec2 starCell = vec2(atan(way.x, way.z) * 60.0, way.y * 70.0);
    vec2 inCell = fract(starCell) - 0.5;
    float star = step(0.965, chance(floor(starCell))) * smoothstep(0.16, 0.02, length(inCell));
    color += star * _Stars * (1.0 - cloud) * smoothstep(0.05, 0.3, up);

    color += _Glow.rgb * (exp(-up / _GlowHeight) * 0.5 + cloud * 0.10 * exp(-up * 1.5));
    outColor = vec4(color, 1.0);
}

#endif
