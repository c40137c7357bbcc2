// A glow that wraps a body and runs upwards in waves, for abilities in a fight. It is drawn over the body's own surface
// with the same mesh.
//
// Attributes: as robot_surface.glsl
//   _Color       colour of the light
//   _Strength    times white where it shines most
#pragma order 2700
#pragma draw blend=add depth=test
#pragma value _Color #ffb52e
#pragma value _Strength 3

#ifdef VERTEX_STAGE

layout(location = 0) in vec3 aPosition;
layout(location = 1) in vec3 aNormal;
layout(location = 2) in vec3 aOutward;

uniform mat4 uWorldFromObject;
uniform mat4 uClipFromWorld;

out vec3 vPlace;
out vec3 vNormal;

void main() {
    vec4 place = uWorldFromObject * vec4(aPosition + aOutward * 0.008, 1.0);
    gl_Position = uClipFromWorld * place;
    vPlace = place.xyz;
    vNormal = mat3(uWorldFromObject) * aNormal;
}

#else

in vec3 vPlace;
in vec3 vNormal;
out vec4 outColor;

uniform vec3 uCamera;
uniform float uTime;
uniform vec4 _Color;
uniform float _Strength;

void main() {
    float facing = max(dot(normalize(vNormal), normalize(uCamera - vPlace)), 0.0);
    float wave = pow(0.5 + 0.5 * sin(vPlace.y * 7.0 - uTime * 5.0), 3.0);
    float shine = pow(1.0 - facing, 2.5) * (0.5 + 0.5 * wave) + 0.08 * wave;
    outColor = vec4(_Color.rgb * _Strength * shine, 0.0);
}

#endif
