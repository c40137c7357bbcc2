// Pictures hold colours as on the screen; this is the light they stand for. A part to include, no program of its own.
// Nearly the power 2.2, which costs software renderers many times as much.
vec3 toLight(vec3 color) {
    return color * (color * (color * 0.305306 + 0.682171) + 0.012523);
}
