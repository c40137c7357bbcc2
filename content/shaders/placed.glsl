// For surfaces that are drawn by their place alone. A part to include in the vertex stage.
// Gives vPlace, in metres.

layout(location = 0) in vec3 aPosition;

uniform mat4 uWorldFromObject;
uniform mat4 uClipFromWorld;

out vec3 vPlace;

void main() {
    vPlace = (uWorldFromObject * vec4(aPosition, 1.0)).xyz;
    gl_Position = uClipFromWorld * vec4(vPlace, 1.0);
}
