// Blurs what lies behind the robots. Pass 0 takes only what is out of focus into a picture of half the size: colour is
// multiplied by its blur, alpha is the blur, so sharp robots never bleed into the blurred crowd. Pass 1 blurs with a
// disc of thirteen samples; run twice, with a wide disc and then one of half the width, it leaves no gaps between the
// samples. Pass 2 puts both together. See engine/render/depth_of_field.h.
//
//   _MainTex
//   _BlurRange    x, y = metres where the blur starts and where it is full
//   _Step         radius of the disc in pixels of the half picture
//   _Background   from the second run of pass 1
// Cameras set uDepth and uNearFar.

#ifdef VERTEX_STAGE
#include "full_screen.glsl"
#else

in vec2 vPicture;
out vec4 outColor;

uniform sampler2D _MainTex;
uniform sampler2D uDepth;
uniform vec2 uNearFar;
uniform vec2 _BlurRange;

// 0 = sharp, 1 = fully blurred
float blurAt(vec2 spot) {
    float depth = texture(uDepth, spot).r * 2.0 - 1.0;
    float near = uNearFar.x, far = uNearFar.y;
    float metres = 2.0 * near * far / (far + near - depth * (far - near));
    return smoothstep(_BlurRange.x, _BlurRange.y, metres);
}

#endif

#pragma pass 0 split
#ifndef VERTEX_STAGE

void main() {
    vec2 pixel = 1.0 / vec2(textureSize(_MainTex, 0));
    vec4 sum = vec4(0.0);
    for (int i = 0; i < 4; i++) {
        vec2 spot = vPicture + pixel * (vec2(i & 1, i >> 1) - 0.5);
        float blur = blurAt(spot);
        sum += vec4(min(texture(_MainTex, spot).rgb, vec3(12.0)) * blur, blur);
    }
    outColor = sum * 0.25;
}

#endif

#pragma pass 1 blur
#ifndef VERTEX_STAGE

uniform float _Step;

void main() {
    vec2 pixel = _Step / vec2(textureSize(_MainTex, 0));
    vec4 sum = texture(_MainTex, vPicture);
    for (int i = 0; i < 12; i++) {
        float angle = float(i) * 2.39996;  // golden angle: even cover without a pattern
        float radius = sqrt(float(i) + 1.0) * 0.95;
        sum += texture(_MainTex, vPicture + vec2(cos(angle), sin(angle)) * radius * pixel);
    }
    outColor = sum / 13.0;
}

#endif

#pragma pass 2 join
#ifndef VERTEX_STAGE

uniform sampler2D _Background;

void main() {
    vec4 color = texture(_MainTex, vPicture);
    vec4 background = texture(_Background, vPicture);
    if (background.a > 0.002) color.rgb = mix(color.rgb, background.rgb / background.a, blurAt(vPicture));
    outColor = color;
}

#endif
