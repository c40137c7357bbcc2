// Particles, trails, sprites and lines in the world: coloured quads, see engine/render/world_quads.h.
//
// Attributes (VertexLayout::Colored)
//   0 aPosition   in the world
//   7 aColor      as on the screen
//   3 aTexture
// Values
//   _MainTex, _Color
//   _UVOffSetX, _UVOffSetY   move the picture, to show one of its tiles
//   _Strength     times white; above 1 it glows
//   _Nearer       see nearer.glsl
//   ADD           adds to the picture like fire instead of covering it like smoke
#pragma order 3000
#pragma draw blend=premultiplied depth=test cull=off
#pragma keywords ADD
#pragma value _MainTex white
#pragma value _Color #ffffff
#pragma value _Strength 1

#include "to_light.glsl"

#ifdef VERTEX_STAGE

#include "nearer.glsl"

layout(location = 0) in vec3 aPosition;
layout(location = 7) in vec4 aColor;
layout(location = 3) in vec2 aTexture;

uniform mat4 uWorldFromObject;
uniform mat4 uClipFromWorld;
uniform vec4 _MainTexPlace;
uniform float _UVOffSetX, _UVOffSetY;

out vec4 vColor;
out vec2 vTexture;

void main() {
    vec4 place = uWorldFromObject * vec4(aPosition, 1.0);
    gl_Position = nearerThan(uClipFromWorld * place, uClipFromWorld, place.xyz);
    vColor = vec4(toLight(aColor.rgb), aColor.a);
    vTexture = aTexture * _MainTexPlace.xy + _MainTexPlace.zw + vec2(_UVOffSetX, _UVOffSetY);
}

#else

in vec4 vColor;
in vec2 vTexture;
out vec4 outColor;

uniform sampler2D _MainTex;
uniform vec4 _Color;
uniform float _Strength;

void main() {
    vec4 picture = texture(_MainTex, vTexture);
    vec4 color = vec4(toLight(picture.rgb) * _Strength, picture.a) * vColor * _Color;
    outColor = vec4(color.rgb * color.a, color.a);
#ifdef ADD
    outColor.a = 0.0;
#endif
}

#endif
