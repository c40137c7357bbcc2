// Eyes, cores and other lamps of a robot. Gives more light than the screen can show, so that bloom spreads it.
//
// Attributes: as robot_surface.glsl, without the outline
//   _Color       colour of the light
//   _Strength    times white; 0 switches the lamp off
#pragma value _Color #ffd24a
#pragma value _Strength 5

#ifdef VERTEX_STAGE

layout(location = 0) in vec3 aPosition;
layout(location = 1) in vec3 aNormal;

uniform mat4 uWorldFromObject;
uniform mat4 uClipFromWorld;

out vec3 vPlace;
out vec3 vNormal;

void main() {
    vec4 place = uWorldFromObject * vec4(aPosition, 1.0);
    gl_Position = uClipFromWorld * place;
    vPlace = place.xyz;
    vNormal = mat3(uWorldFromObject) * aNormal;
}

#else

in vec3 vPlace;
in vec3 vNormal;
out vec4 outColor;

uniform vec3 uCamera;
uniform vec4 _Color;
uniform float _Strength;

void main() {
    float facing = max(dot(normalize(vNormal), normalize(uCamera - vPlace)), 0.0);
    // brighter in the middle of a lens
    outColor = vec4(_Color.rgb * _Strength * (1.0 + 0.6 * pow(facing, 4.0)) + 0.01, 1.0);
}

#endif
