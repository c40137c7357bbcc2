// A surface of one colour, or of a picture times a colour, lit by the lamps as chalk would be.
// For simple things and tests.
//
//   _Color, _MainTex
#pragma value _Color #ffffff
#pragma value _MainTex white

#include "in_shadow_map.glsl"

#ifdef VERTEX_STAGE

layout(location = 0) in vec3 aPosition;
layout(location = 1) in vec3 aNormal;
layout(location = 3) in vec2 aTexture;

uniform mat4 uWorldFromObject;
uniform mat4 uClipFromWorld;
uniform vec4 _MainTexPlace;

out vec3 vPlace;
out vec3 vNormal;
out vec2 vTexture;

void main() {
    vec4 place = uWorldFromObject * vec4(aPosition, 1.0);
    gl_Position = uClipFromWorld * place;
    vPlace = place.xyz;
    vNormal = mat3(uWorldFromObject) * aNormal;
    findInShadowMap(vPlace, normalize(vNormal));
    vTexture = aTexture * _MainTexPlace.xy + _MainTexPlace.zw;
}

#else

#include "lighting.glsl"

in vec3 vPlace;
in vec3 vNormal;
in vec2 vTexture;
out vec4 outColor;

uniform vec4 _Color;
uniform sampler2D _MainTex;

void main() {
    vec3 normal = normalize(vNormal);
    vec3 color = _Color.rgb * toLight(texture(_MainTex, vTexture).rgb);
    Surface chalk = Surface(color * INVERSE_PI, vec3(0.0), 1.0);
    vec3 light = lightFromLamps(vPlace, normal, normalize(uCamera - vPlace), chalk, shadowAt(vInShadowMap));
    outColor = vec4(light + color * lightAround(normal), 1.0);
}

#endif
