// Blurs what lies behind the place in focus.
//
//   _MainTex      the picture
//   _BlurRange    distances where blur begins and where it is full, metres
//   _Disc         size of the blur in pixels of the half picture
//   _Background   what was blurred, for the last pass
//   uDepth, uNearFar   the camera's

#pragma value _Background black

#ifdef VERTEX_STAGE
#include "full_screen.glsl"
#else

in vec2 vPicture;
out vec4 outColor;

uniform sampler2D _MainTex;
uniform vec4 _MainTexPixel;
uniform sampler2D uDepth;
uniform vec2 uNearFar;
uniform vec4 _BlurRange;

// 0 = sharp, 1 = fully blurred
float blurAt(vec2 spot) {
    float depth = texture(uDepth, spot).r * 2.0 - 1.0;
    float near = uNearFar.x, far = uNearFar.y;
    float metres = 2.0 * near * far / (far + near - depth * (far - near));
    return smoothstep(_BlurRange.x, _BlurRange.y, metres);
}

#endif

// Only what is out of focus goes into the picture of half the size. Colour is multiplied by its blur, alpha is the blur:
// so sharp robots never bleed into the blurred crowd.
#pragma pass 0 splits
#ifndef VERTEX_STAGE
void main() {
    vec4 sum = vec4(0.0);
    for (int i = 0; i < 4; i++) {
        vec2 spot = vPicture + _MainTexPixel.zw * (vec2(i & 1, i >> 1) - 0.5);
        float blur = blurAt(spot);
        sum += vec4(min(texture(_MainTex, spot).rgb, vec3(12.0)) * blur, blur);
    }
    outColor = sum * 0.25;
}
#endif

#pragma pass 1 blurs with a disc of thirteen samples
#ifndef VERTEX_STAGE
uniform float _Disc;
void main() {
    vec4 sum = texture(_MainTex, vPicture);
    for (int i = 0; i < 12; i++) {
        float angle = float(i) * 2.39996;  // golden angle: even cover without a pattern
        float radius = sqrt(float(i) + 1.0) * 0.95;
        sum += texture(_MainTex, vPicture + vec2(cos(angle), sin(angle)) * radius * _Disc * _MainTexPixel.zw);
    }
    outColor = sum / 13.0;
}
#endif

#pragma pass 2 joins
#ifndef VERTEX_STAGE
uniform sampler2D _Background;
void main() {
    vec4 light = texture(_MainTex, vPicture);
    vec4 background = texture(_Background, vPicture);
    if (background.a > 0.002) light.rgb = mix(light.rgb, background.rgb / background.a, blurAt(vPicture));
    outColor = light;
}
#endif
