// Spreads the light of what is brighter than the screen can show. The picture is halved six times, then each smaller one
// is widened and added to the next larger one.
//
//   _MainTex       the picture, or the last smaller one
//   _Threshold     what is darker gives no glow
//   _Width         0.85; nearer to 1 the glow gets wider
//   _Bloom, _Strength   the widened picture of half the size, and how much of it is added

#pragma value _Bloom black

#ifdef VERTEX_STAGE
#include "full_screen.glsl"
#else

in vec2 vPicture;
out vec4 outColor;

uniform sampler2D _MainTex;
uniform vec4 _MainTexPixel;

vec3 at(float x, float y) {
    return texture(_MainTex, vPicture + _MainTexPixel.zw * vec2(x, y)).rgb;
}

vec3 quarter() {
    return (at(-0.5, -0.5) + at(0.5, -0.5) + at(-0.5, 0.5) + at(0.5, 0.5)) * 0.25;
}

#endif

#pragma pass 0 halves and keeps what glows
#ifndef VERTEX_STAGE
uniform float _Threshold;
void main() {
    vec3 color = quarter();
    float brightest = max(color.r, max(color.g, color.b));
    color *= max(brightest - _Threshold, 0.0) / max(brightest, 0.001);
    outColor = vec4(min(color, vec3(8.0)), 1.0);  // else single sparks flicker as large discs
}
#endif

#pragma pass 1 halves
#ifndef VERTEX_STAGE
void main() { outColor = vec4(quarter(), 1.0); }
#endif

#pragma pass 2 widens
#pragma draw blend=add
#ifndef VERTEX_STAGE
uniform float _Width;
void main() {
    vec3 sum = at(0.0, 0.0) * 4.0
             + (at(1.0, 0.0) + at(-1.0, 0.0) + at(0.0, 1.0) + at(0.0, -1.0)) * 2.0
             + at(1.0, 1.0) + at(-1.0, -1.0) + at(1.0, -1.0) + at(-1.0, 1.0);
    outColor = vec4(sum / 16.0 * _Width, 1.0);
}
#endif

#pragma pass 3 joins
#ifndef VERTEX_STAGE
uniform sampler2D _Bloom;
uniform float _Strength;
void main() {
    vec4 light = texture(_MainTex, vPicture);
    outColor = vec4(light.rgb + texture(_Bloom, vPicture).rgb * _Strength, light.a);
}
#endif
