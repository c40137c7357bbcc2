// The glow around very bright things: the picture is halved again and again, and the small ones are added back.
// Pass 0 halves, 1 widens, 2 adds the glow to the picture. See engine/render/bloom.h.
//
//   _MainTex      the picture, or the last smaller one
//   _Threshold    in the first step 1.1, only what is brighter glows; 0 after it
//   _Spread       0.85; nearer to 1 the glow gets wider
//   _Glow, _Strength   the largest bloom picture, and how much of it is added

#ifdef VERTEX_STAGE
#include "full_screen.glsl"
#else

in vec2 vPicture;
out vec4 outColor;

uniform sampler2D _MainTex;

vec3 at(float x, float y) {
    return texture(_MainTex, vPicture + vec2(x, y) / vec2(textureSize(_MainTex, 0))).rgb;
}

#endif

#pragma pass 0 halve
#ifndef VERTEX_STAGE

uniform float _Threshold;

void main() {
    vec3 color = (at(-0.5, -0.5) + at(0.5, -0.5) + at(-0.5, 0.5) + at(0.5, 0.5)) * 0.25;
    if (_Threshold > 0.0) {
        float brightest = max(color.r, max(color.g, color.b));
        color *= max(brightest - _Threshold, 0.0) / max(brightest, 0.001);
        color = clamp(color, 0.0, 8.0);  // else single sparks flicker as large discs
    }
    outColor = vec4(color, 1.0);
}

#endif

#pragma pass 1 widen
#pragma draw blend=add
#ifndef VERTEX_STAGE

uniform float _Spread;

void main() {
    vec3 sum = at(0.0, 0.0) * 4.0
             + (at(1.0, 0.0) + at(-1.0, 0.0) + at(0.0, 1.0) + at(0.0, -1.0)) * 2.0
             + at(1.0, 1.0) + at(-1.0, -1.0) + at(1.0, -1.0) + at(-1.0, 1.0);
    outColor = vec4(sum / 16.0 * _Spread, 1.0);
}

#endif

#pragma pass 2 add
#ifndef VERTEX_STAGE

uniform sampler2D _Glow;
uniform float _Strength;

void main() {
    vec4 color = texture(_MainTex, vPicture);
    outColor = vec4(color.rgb + texture(_Glow, vPicture).rgb * _Strength, color.a);
}

#endif
