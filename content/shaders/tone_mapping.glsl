// The last step of every camera: from linear light to the screen's colours, with a little darker corners.
//
// Uniforms
//   _MainTex      the camera's picture, linear light; alpha 0 where nothing was drawn
//   uExposure     1; lower it to fade to black, raise it for a blink of a flash

#ifdef VERTEX_STAGE
#include "full_screen.glsl"
#else

in vec2 vPicture;
out vec4 outColor;

uniform sampler2D _MainTex;
uniform float uExposure;

// filmic curve: keeps colour in bright parts, deepens the dark ones
vec3 film(vec3 c) {
    return (c * (2.51 * c + 0.03)) / (c * (2.43 * c + 0.59) + 0.14);
}

vec4 toScreen() {
    vec4 light = max(texture(_MainTex, vPicture), 0.0);
    vec2 fromMiddle = vPicture - 0.5;
    vec3 color = light.rgb * uExposure * (1.0 - dot(fromMiddle, fromMiddle) * 0.75);
    color = pow(clamp(film(color), 0.0, 1.0), vec3(1.0 / 2.2));
    float grey = dot(color, vec3(0.3, 0.6, 0.1));
    return vec4(mix(vec3(grey), color, 1.08), min(light.a, 1.0));  // the curve takes some colour away
}

#endif

#pragma pass 0 replaces what was there
#ifndef VERTEX_STAGE
void main() { outColor = toScreen(); }
#endif

#pragma pass 1 lies over what earlier cameras drew
#pragma draw blend=premultiplied
#ifndef VERTEX_STAGE
void main() { outColor = toScreen(); }
#endif

#pragma pass 2 for a target of light
#ifndef VERTEX_STAGE
void main() { outColor = texture(_MainTex, vPicture); }
#endif
