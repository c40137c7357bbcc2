// A simple glow for cameras, see game/picture/custom_pp.h.
//
//   _MainTex      what the pass reads
//   _Parameter    x = how far the blur reaches in pixels, z = only brighter light glows, w = strength of the glow

#pragma keywords WITHOUT_LENS_FLARE WITH_LENS_FLARE
#pragma keywords USE_CHROMATIC_ABERRATION

#ifdef VERTEX_STAGE
#include "../full_screen.glsl"
#else

#include "../picture_parts.glsl"

in vec2 vPicture;
out vec4 outColor;

uniform sampler2D _MainTex;
uniform vec4 _Parameter;

vec4 blurAlong(vec2 direction) {
    vec2 way = direction * _Parameter.x / vec2(textureSize(_MainTex, 0));
    vec4 sum = vec4(0.0);
    for (int i = -3; i <= 3; i++) sum += texture(_MainTex, vPicture + way * float(i)) * (4.0 - abs(float(i)));
    return sum / 16.0;
}

#endif

#pragma pass 1 only what glows
#ifndef VERTEX_STAGE
void main() {
    vec3 color = meanOver(_MainTex, vPicture, vec2(dFdx(vPicture.x), dFdy(vPicture.y)));
    outColor = vec4(brightPart(color, _Parameter.z), 1.0);
}
#endif

#pragma pass 2 blur upright
#ifndef VERTEX_STAGE
void main() { outColor = blurAlong(vec2(0.0, 1.0)); }
#endif

#pragma pass 3 blur across
#ifndef VERTEX_STAGE
void main() { outColor = blurAlong(vec2(1.0, 0.0)); }
#endif

#pragma pass 6 away from the middle
#ifndef VERTEX_STAGE
uniform float BlurStart, BlurWidth;  // 1 = the picture's own size
void main() {
    vec3 sum = vec3(0.0);
    for (int i = 0; i < 8; i++) {
        float size = mix(BlurStart, BlurWidth, float(i) / 7.0);
        sum += texture(_MainTex, (vPicture - 0.5) / size + 0.5).rgb;
    }
    outColor = vec4(sum / 8.0, 1.0);
}
#endif

#pragma pass 0 all together
#ifndef VERTEX_STAGE

uniform sampler2D _Bloom;
uniform sampler2D _DirtLensFlare;
uniform float _DirtLensTextureAlpha, _FlareMultiplier, _SceneSaturation, _OutGamma;
uniform vec4 _SceneColorize, _ChromaticAberration;

void main() {
    vec4 picture = texture(_MainTex, vPicture);
    vec3 color = picture.rgb;
#ifdef USE_CHROMATIC_ABERRATION
    color.r = texture(_MainTex, vPicture + _ChromaticAberration.xy).r;
    color.b = texture(_MainTex, vPicture - _ChromaticAberration.xy).b;
#endif
    vec3 glow = texture(_Bloom, vPicture).rgb;
    color += glow * _Parameter.w;
#ifdef WITH_LENS_FLARE
    color += glow * texture(_DirtLensFlare, vPicture).rgb * _DirtLensTextureAlpha * _FlareMultiplier;
#endif
    color = mix(vec3(greyOf(color)), color, _SceneSaturation) * _SceneColorize.rgb;
    outColor = vec4(pow(max(color, 0.0), vec3(_OutGamma)), picture.a);
}

#endif
