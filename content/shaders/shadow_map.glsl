// Draws the depth of all that casts a shadow, as the key light sees it. No colour is written.
#pragma draw offset=1.5,2 cull=back

#ifdef VERTEX_STAGE

layout(location = 0) in vec3 aPosition;

uniform mat4 uWorldFromObject;
uniform mat4 uClipFromWorld;

void main() {
    gl_Position = uClipFromWorld * (uWorldFromObject * vec4(aPosition, 1.0));
}

#else

void main() {}

#endif
