// How far the ground under each pixel has moved in the picture since the last frame, because the camera has, and one by
// how many metres it is away. A camera's replacement shader, see game/picture/post_processing_scriptable.cpp.

#ifdef VERTEX_STAGE

layout(location = 0) in vec3 aPosition;

uniform mat4 uWorldFromObject;
uniform mat4 uClipFromWorld;
uniform mat4 _KineblurVPMatrix;  // of the last frame

out vec4 vNow, vBefore;

void main() {
    vec4 place = uWorldFromObject * vec4(aPosition, 1.0);
    vNow = uClipFromWorld * place;
    vBefore = _KineblurVPMatrix * place;
    gl_Position = vNow;
}

#else

in vec4 vNow, vBefore;
out vec4 outColor;

void main() { outColor = vec4((vNow.xy / vNow.w - vBefore.xy / vBefore.w) * 0.5, 1.0 / vNow.w, 1.0); }

#endif
