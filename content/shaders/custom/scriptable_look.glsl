// The look of a camera whose settings stand in a file, see game/picture/post_processing_scriptable.h.
//
//   _MainTex        what the pass reads
//   _BloomParams    xy = 1/512 of the picture's height, as a share of its width and height; z = strength of the glow; w =
//                   only brighter light glows
//   _Offsets        direction and reach of a blur, times that
//   _DOFParameter   focus and aperture; while discs are drawn, xy = an eighth of one

#pragma keywords BLOOM_ON
#pragma keywords LENS_FLARES_ON
#pragma keywords LENS_DIRT_ON
#pragma keywords COLOR_GRADING_ON
#pragma keywords DOF_ON
#pragma keywords SIMPLE_BLUR
#pragma keywords GODRAYS_ON
#pragma keywords EYE_EXPOSURE_ON

#ifdef VERTEX_STAGE
#include "../full_screen.glsl"
#else

#include "../picture_parts.glsl"

in vec2 vPicture;
out vec4 outColor;

uniform sampler2D _MainTex;
uniform vec4 _BloomParams, _Offsets, _DOFParameter;

#endif

#pragma pass 1 make smaller
#ifndef VERTEX_STAGE
void main() {
    outColor = vec4(meanOver(_MainTex, vPicture, vec2(dFdx(vPicture.x), dFdy(vPicture.y))), 1.0);
}
#endif

#pragma pass 9 only what glows
#ifndef VERTEX_STAGE
void main() { outColor = vec4(brightPart(texture(_MainTex, vPicture).rgb, _BloomParams.w), 1.0); }
#endif

#pragma pass 3 blur
#ifndef VERTEX_STAGE
void main() {
    vec2 way = _Offsets.xy * _BloomParams.xy;
    vec4 sum = vec4(0.0);
    for (int i = -4; i <= 4; i++) sum += texture(_MainTex, vPicture + way * float(i)) * (5.0 - abs(float(i)));
    outColor = sum / 25.0;
}
#endif

// ---- The background, as in mobilebloomdof.glsl ----

#pragma pass 5 only what is out of focus
#ifndef VERTEX_STAGE
// With SIMPLE_BLUR all of it.
void main() {
    float blur = 1.0;
#ifndef SIMPLE_BLUR
    blur = outOfFocus(vPicture, _DOFParameter.x, _DOFParameter.y);
#endif
    outColor = vec4(texture(_MainTex, vPicture).rgb * blur, blur);
}
#endif

#pragma pass 6 up
#ifndef VERTEX_STAGE
void main() { outColor = hexagonUp(_MainTex, vPicture, _DOFParameter.xy * 8.0); }
#endif

#pragma pass 7 up, and down to the left
#ifndef VERTEX_STAGE
uniform sampler2D _VertBlurRT;
void main() { outColor = hexagonLeft(_VertBlurRT, _MainTex, vPicture, _DOFParameter.xy * 8.0); }
#endif

#pragma pass 8 the whole hexagon
#ifndef VERTEX_STAGE
uniform sampler2D _VertBlurRT;
void main() { outColor = hexagonWhole(_VertBlurRT, _MainTex, vPicture, _DOFParameter.xy * 8.0); }
#endif

// ---- Rays of the sun ----

#pragma pass 12 the sky around the sun
#ifndef VERTEX_STAGE
uniform vec4 _ScreenLightPos;
void main() {
    vec2 picture = vec2(textureSize(_MainTex, 0));
    float away = length((vPicture - _ScreenLightPos.xy) * vec2(picture.x / picture.y, 1.0));
    float isOpen = step(0.0, _ScreenLightPos.z) * step(uNearFar.y * 0.2, metresAt(vPicture));
    outColor = vec4((texture(_MainTex, vPicture).rgb + 0.4) * isOpen * smoothstep(0.5, 0.0, away), 1.0);
}
#endif

#pragma pass 10 away from the sun
#ifndef VERTEX_STAGE
uniform vec4 _ScreenLightPos, _GodRaysParams;  // exposure, -, weight, length
void main() {
    outColor = vec4(raysFrom(_MainTex, vPicture, _ScreenLightPos.xy, _GodRaysParams.w) * _GodRaysParams.x
                    * _GodRaysParams.z, 1.0);
}
#endif

#pragma pass 11 smooth the rays
#ifndef VERTEX_STAGE
uniform vec4 _ScreenLightPos;
void main() { outColor = vec4(smoothRays(_MainTex, vPicture, _ScreenLightPos.xy), 1.0); }
#endif

// ---- Eyes that get used to the light ----

#pragma pass 13 how bright
#ifndef VERTEX_STAGE
void main() { outColor = vec4(vec3(greyOf(min(texture(_MainTex, vPicture).rgb, vec3(2.0)))), 1.0); }
#endif

#pragma pass 14 follow the light
#ifndef VERTEX_STAGE
uniform sampler2D _LastLuminance;
uniform float _fDT;
void main() {
    outColor = mix(texture(_LastLuminance, vec2(0.5)), texture(_MainTex, vec2(0.5)), 1.0 - exp(-1.5 * _fDT));
}
#endif

#pragma pass 16 smear by the camera's movement
#ifndef VERTEX_STAGE
uniform sampler2D _VelocityBuffer;
uniform float _VelocityScale;
void main() {
    vec3 ground = texture(_VelocityBuffer, vPicture).xyz;
    float isGround = step(1.0 / metresAt(vPicture), ground.z * 1.15);  // robots before it stay sharp
    vec2 way = ground.xy * _VelocityScale * isGround;
    vec4 sum = vec4(0.0);
    for (int i = 0; i < 8; i++) sum += texture(_MainTex, vPicture - way * (float(i) / 8.0));
    outColor = sum / 8.0;
}
#endif

#pragma pass 0 all together
#ifndef VERTEX_STAGE

uniform sampler2D _Bloom, _LensFlare, _LensBlur, _LensDirt, _DofBlurTexture, _GodRaysOutput, _LUTexture, _AdaptLuminance;
uniform vec4 _LensFlareColor;
uniform float _LensDirtIntensity, _ColorGradingMult, _Brightness, _Contrast, _Saturation;

void main() {
    vec4 picture = texture(_MainTex, vPicture);
    vec3 color = picture.rgb;
#ifdef DOF_ON
    vec4 background = texture(_DofBlurTexture, vPicture);
    float blur = background.a > 0.002 ? outOfFocus(vPicture, _DOFParameter.x, _DOFParameter.y) : 0.0;
    color = mix(color, background.rgb / max(background.a, 0.002), blur);
#endif
#ifdef BLOOM_ON
    color += texture(_Bloom, vPicture).rgb * _BloomParams.z;
#endif
#ifdef LENS_FLARES_ON
    color += texture(_LensFlare, vPicture).rgb * _LensFlareColor.rgb;
#endif
#ifdef LENS_DIRT_ON
    color += texture(_LensBlur, vPicture).rgb * texture(_LensDirt, vPicture).rgb * _LensDirtIntensity;
#endif
#ifdef GODRAYS_ON
    color += texture(_GodRaysOutput, vPicture).rgb;
#endif
#ifdef EYE_EXPOSURE_ON
    color *= clamp(0.10 / max(texture(_AdaptLuminance, vec2(0.5)).r, 0.01), 0.6, 2.0);
#endif
    color *= _Brightness;
    color = (color - 0.18) * _Contrast + 0.18;  // around a middle grey
    color = max(mix(vec3(greyOf(color)), color, _Saturation), 0.0);
#ifdef COLOR_GRADING_ON
    color = mix(color, gradedBy(_LUTexture, color), _ColorGradingMult);
#endif
    outColor = vec4(color, picture.a);
}

#endif
