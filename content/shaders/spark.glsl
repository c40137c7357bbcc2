// Sparks, flames and arcs: bright, hot and without smoke. They write depth, else the depth of field would blur them
// together with the crowd behind them.
//
// Attributes (VertexLayout::Colored)
//   0 aPosition   in the world
//   7 aColor      as on the screen; alpha is the heat
//   3 aTexture
// Values
//   _Strength     times white
//   _MainTex      the shape in its alpha; a soft dot without it
//   _Nearer       see nearer.glsl
#pragma order 2950
#pragma draw blend=add cull=off
#pragma value _Strength 11
#pragma value _MainTex white

#ifdef VERTEX_STAGE

#include "nearer.glsl"
#include "to_light.glsl"

layout(location = 0) in vec3 aPosition;
layout(location = 7) in vec4 aColor;
layout(location = 3) in vec2 aTexture;

uniform mat4 uWorldFromObject;
uniform mat4 uClipFromWorld;

out vec4 vColor;
out vec2 vTexture;

void main() {
    vec4 place = uWorldFromObject * vec4(aPosition, 1.0);
    gl_Position = nearerThan(uClipFromWorld * place, uClipFromWorld, place.xyz);
    vColor = vec4(toLight(aColor.rgb), aColor.a);
    vTexture = aTexture;
}

#else

in vec4 vColor;
in vec2 vTexture;
out vec4 outColor;

uniform float _Strength;
uniform sampler2D _MainTex;

void main() {
    vec2 fromMiddle = vTexture * 2.0 - 1.0;
    vec2 inside = max(1.0 - fromMiddle * fromMiddle, 0.0);
    float heat = vColor.a * inside.x * inside.y;
    if (textureSize(_MainTex, 0).x > 1) heat = vColor.a * texture(_MainTex, vTexture).a;
    if (heat < 0.02) discard;
    // from yellow to red while it cools
    vec3 color = vColor.rgb * vec3(1.0, mix(0.35, 1.0, vColor.a), mix(0.15, 1.0, vColor.a));
    outColor = vec4(color * _Strength * heat, 0.0);
}

#endif
