// One triangle that covers the whole picture. A part to include in the vertex stage of every picture-wide pass.
// Gives vPicture: (0,0) at the bottom left, (1,1) at the top right.

out vec2 vPicture;

void main() {
    vPicture = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 2.0;
    gl_Position = vec4(vPicture * 2.0 - 1.0, 0.0, 1.0);
}
