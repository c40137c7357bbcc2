// From linear light to the screen's colours, with a little darker corners. A part to include in the fragment stage of the
// step that finishes a camera's picture.

uniform float uExposure;  // 1; lower it to fade to black, raise it for a blink of a flash

// filmic curve: keeps colour in bright parts, deepens the dark ones
vec3 film(vec3 c) {
    return (c * (2.51 * c + 0.03)) / (c * (2.43 * c + 0.59) + 0.14);
}

vec4 screenColor(vec4 light, vec2 spot) {
    vec2 fromMiddle = spot - 0.5;
    vec3 color = light.rgb * uExposure * (1.0 - dot(fromMiddle, fromMiddle) * 0.75);
    vec3 root = sqrt(clamp(film(color), 0.0, 1.0));
    color = root * 0.86 + sqrt(root) * 0.14;  // nearly the power 1 / 2.2, and faster
    float grey = dot(color, vec3(0.3, 0.6, 0.1));
    return vec4(mix(vec3(grey), color, 1.08), min(light.a, 1.0));  // the curve takes some colour away
}
