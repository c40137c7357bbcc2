// The vertex stage of surfaces that only need to know where in the world they are, as `vPlace`.
#ifdef VERTEX_STAGE

layout(location = 0) in vec3 aPosition;

uniform mat4 uWorldFromObject;
uniform mat4 uClipFromWorld;

out vec3 vPlace;

void main() {
    vPlace = (uWorldFromObject * vec4(aPosition, 1.0)).xyz;
    gl_Position = uClipFromWorld * vec4(vPlace, 1.0);
}

#else

in vec3 vPlace;

#endif
