// Developers' lines: in their own colours above everything else.
#pragma draw blend=alpha depth=off cull=off

#ifdef VERTEX_STAGE

layout(location = 0) in vec3 aPosition;
layout(location = 7) in vec4 aColor;

uniform mat4 uClipFromWorld;

out vec4 vColor;

void main() {
    gl_Position = uClipFromWorld * vec4(aPosition, 1.0);
    vColor = aColor;
}

#else

in vec4 vColor;
out vec4 outColor;

void main() { outColor = vColor; }

#endif
