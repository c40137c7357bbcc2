// The last step of every camera: from linear light to the screen's colours, with a little darker corners.
//
// Uniforms
//   _MainTex      the camera's picture, linear light; alpha 0 where nothing was drawn
//   uExposure     see tone.glsl

#ifdef VERTEX_STAGE
#include "full_screen.glsl"
#else

in vec2 vPicture;
out vec4 outColor;

uniform sampler2D _MainTex;
#include "tone.glsl"

vec4 toScreen() { return screenColor(max(texture(_MainTex, vPicture), 0.0), vPicture); }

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

#pragma pass 2 as it is
#ifndef VERTEX_STAGE
void main() { outColor = texture(_MainTex, vPicture); }
#endif

#pragma pass 3 smooths the edges of a finished picture
#ifndef VERTEX_STAGE

vec3 at(ivec2 pixel) { return texelFetch(_MainTex, clamp(pixel, ivec2(0), textureSize(_MainTex, 0) - 1), 0).rgb; }
float brightness(vec3 color) { return dot(color, vec3(0.3, 0.6, 0.1)); }

// Where neighbours differ much, the pixel takes some of those along the edge.
void main() {
    ivec2 here = ivec2(vPicture * vec2(textureSize(_MainTex, 0)));
    vec3 middle = at(here);
    vec3 up = at(here + ivec2(0, 1)), down = at(here - ivec2(0, 1));
    vec3 right = at(here + ivec2(1, 0)), left = at(here - ivec2(1, 0));
    float m = brightness(middle), u = brightness(up), d = brightness(down), r = brightness(right), l = brightness(left);
    float contrast = max(max(max(u, d), max(l, r)), m) - min(min(min(u, d), min(l, r)), m);
    float isLevel = step(abs(l - r), abs(u - d));  // the edge runs from left to right
    // across the edge: towards the side that differs more from the middle
    vec3 over = mix(abs(r - m) > abs(l - m) ? right : left, abs(u - m) > abs(d - m) ? up : down, isLevel);
    vec3 along = mix(up + down, left + right, isLevel);
    float share = smoothstep(0.05, 0.25, contrast) * 0.5;
    outColor = vec4(mix(middle, middle * 0.4 + along * 0.15 + over * 0.3, share), 1.0);
}

#endif
