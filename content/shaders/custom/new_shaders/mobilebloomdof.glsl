// The look of game cameras: what shines glows, the background is out of focus, the sun throws rays, and colours are set.
// game/picture/camera_effects.cpp draws the passes one after the other on small pictures, and pass 0 puts all together.
// All of it is linear light, but pass 0 with WITH_TONE gives the screen's colours.
//
//   _MainTex         what the pass reads
//   _Parameter       x = how far a blur reaches, in pixels; z = BloomThreshold
//   _BloomDOFParams  x = DofFocusDistance, y = DofApature, z = BloomIntensity, w = FlareIntensity
// Cameras set uDepth and uNearFar.

#pragma keywords NO_DOF WITH_DOF
#pragma keywords DOF_WITHOUT_BLOOM DOF_WITH_BLOOM
#pragma keywords WITH_BLOOM
#pragma keywords WITH_GOD_RAYS
#pragma keywords NO_FLARES WITH_FLARES
#pragma keywords WITHOUT_LENS_FLARE WITH_LENS_FLARE
#pragma keywords HEAT_HAZE_OFF HEAT_HAZE_ON
#pragma keywords USE_CHROMATIC_ABERRATION
#pragma keywords COLOR_GRADING
#pragma keywords SCENE_GAMMA
#pragma keywords WITH_TONE

#ifdef VERTEX_STAGE
#include "../../full_screen.glsl"
#else

#include "../../picture_parts.glsl"

in vec2 vPicture;
out vec4 outColor;

uniform sampler2D _MainTex;
uniform vec4 _Parameter;
uniform vec4 _BloomDOFParams;

float blurAt(vec2 spot) { return outOfFocus(spot, _BloomDOFParams.x, _BloomDOFParams.y); }

// A soft blur along one direction.
vec4 blurAlong(vec2 direction) {
    vec2 way = direction * _Parameter.x / vec2(textureSize(_MainTex, 0));
    vec4 sum = vec4(0.0);
    float weights = 0.0;
    for (int i = -6; i <= 6; i++) {
        float weight = exp(-abs(float(i)) / 2.2);
        sum += texture(_MainTex, vPicture + way * float(i)) * weight;
        weights += weight;
    }
    return sum / weights;
}

#endif

#pragma pass 1 make smaller
#ifndef VERTEX_STAGE

void main() {
    outColor = vec4(meanOver(_MainTex, vPicture, vec2(dFdx(vPicture.x), dFdy(vPicture.y))), 1.0);
}

#endif

#pragma pass 25 only what glows
#ifndef VERTEX_STAGE
void main() { outColor = vec4(brightPart(texture(_MainTex, vPicture).rgb, _Parameter.z), 1.0); }
#endif

#pragma pass 14 blur across
#ifndef VERTEX_STAGE
void main() { outColor = blurAlong(vec2(1.0, 0.0)); }
#endif

#pragma pass 15 blur upright
#ifndef VERTEX_STAGE
void main() { outColor = blurAlong(vec2(0.0, 1.0)); }
#endif

#pragma pass 16 the scene behind an open menu
#ifndef VERTEX_STAGE
uniform sampler2D _BlurTexture;
uniform vec4 _PauseScreenTint;
void main() { outColor = vec4(texture(_BlurTexture, vPicture).rgb * _PauseScreenTint.rgb, 1.0); }
#endif

// ---- The background ----
// Colours are multiplied by how much they are out of focus, and alpha
// is that: so sharp robots never bleed into the crowd.

#pragma pass 26 only what is out of focus
#ifndef VERTEX_STAGE
void main() {
    vec2 pixel = vec2(dFdx(vPicture.x), dFdy(vPicture.y));
    vec4 sum = vec4(0.0);
    for (int i = 0; i < 4; i++) {
        vec2 spot = vPicture + pixel * (vec2(i & 1, i >> 1) - 0.5) * 0.5;
        float blur = blurAt(spot);
        vec3 color = texelFetch(_MainTex, ivec2(spot * vec2(textureSize(_MainTex, 0))), 0).rgb;
        sum += vec4(min(color, BRIGHTEST) * blur, blur);
    }
    outColor = sum / 4.0;
}
#endif

#pragma pass 24 the same for small pictures
#ifndef VERTEX_STAGE
// With DOF_WITH_BLOOM the light of sharp lamps comes along, to glow with the background's.
void main() {
    vec2 pixel = vec2(dFdx(vPicture.x), dFdy(vPicture.y));
    vec4 sum = vec4(0.0);
    for (int i = 0; i < 16; i++) {
        vec2 spot = vPicture + pixel * ((vec2(i & 3, i >> 2) + 0.5) * 0.25 - 0.5);
        float blur = blurAt(spot);
        vec3 color = min(texture(_MainTex, spot).rgb, BRIGHTEST);
        sum += vec4(color * blur, blur);
#ifdef DOF_WITH_BLOOM
        sum.rgb += brightPart(color, _Parameter.z) * (1.0 - blur);
#endif
    }
    outColor = sum / 16.0;
}
#endif

#pragma pass 23 up
#ifndef VERTEX_STAGE
void main() { outColor = hexagonUp(_MainTex, vPicture, _Parameter.xy * 8.0); }
#endif

#pragma pass 21 up, and down to the left
#ifndef VERTEX_STAGE
uniform sampler2D _VertBlurRT;  // of pass 23
void main() { outColor = hexagonLeft(_VertBlurRT, _MainTex, vPicture, _Parameter.xy * 8.0); }
#endif

#pragma pass 22 the whole hexagon
#ifndef VERTEX_STAGE
uniform sampler2D _VertBlurRT;
void main() { outColor = hexagonWhole(_VertBlurRT, _MainTex, vPicture, _Parameter.xy * 8.0); }
#endif

// ---- Rays of the sun ----
//   vScreenLightPos   where the sun stands in the picture, and metres away; z below 0: behind the camera

#pragma pass 10 what shines and is not hidden
#ifndef VERTEX_STAGE

uniform vec4 vScreenLightPos;
uniform sampler2D _SunTexture;
uniform float _SunSizeInvMult;

void main() {
    vec2 picture = vec2(textureSize(_MainTex, 0));
    vec2 fromSun = (vPicture - vScreenLightPos.xy) * vec2(picture.x / picture.y, 1.0) * _SunSizeInvMult;
    float isOpen = step(0.0, vScreenLightPos.z) * step(min(vScreenLightPos.z, uNearFar.y * 0.95), metresAt(vPicture));
    vec4 sun = texture(_SunTexture, clamp(fromSun + 0.5, 0.0, 1.0));
    outColor = vec4((texture(_MainTex, vPicture).rgb + 0.5) * sun.rgb * sun.a * isOpen, 1.0);
}

#endif

#pragma pass 7 away from the sun
#ifndef VERTEX_STAGE

uniform vec4 vScreenLightPos;
uniform float fDensity, fWeight, fExposure;

void main() {
    outColor = vec4(raysFrom(_MainTex, vPicture, vScreenLightPos.xy, fDensity) * fWeight * fExposure, 1.0);
}

#endif

#pragma pass 8 smooth the rays
#ifndef VERTEX_STAGE

uniform vec4 vScreenLightPos;

void main() { outColor = vec4(smoothRays(_MainTex, vPicture, vScreenLightPos.xy), 1.0); }

#endif

#pragma pass 27 where the air is hot
#ifndef VERTEX_STAGE

uniform vec4 _RobotProjSpacePos;
uniform float _HeatHazeSizeInvMult;
uniform sampler2D _HeatHazeMaskTexture;

void main() {
    vec2 picture = vec2(textureSize(_MainTex, 0));
    vec2 fromRobot = (vPicture - _RobotProjSpacePos.xy) * vec2(picture.x / picture.y, 1.0) * _HeatHazeSizeInvMult;
    float isBehind = step(_RobotProjSpacePos.z - 0.5, metresAt(vPicture));
    outColor = vec4(texture(_HeatHazeMaskTexture, clamp(fromRobot + 0.5, 0.0, 1.0)).rgb * isBehind, 1.0);
}

#endif

#pragma pass 28 all light on the lens
#ifndef VERTEX_STAGE

uniform sampler2D _Bloom;
uniform sampler2D _Flare;
uniform sampler2D _DirtFlare;
uniform sampler2D _DirtLensFlare;
uniform sampler2D _GodRaysOutput;
uniform vec4 _FlareColor;
uniform float _FlareMultiplier;

void main() {
    vec3 color = vec3(0.0);
#if defined(WITH_BLOOM) && !defined(DOF_WITH_BLOOM)
    color += texture(_Bloom, vPicture).rgb * _BloomDOFParams.z;
#endif
#ifdef WITH_FLARES
    color += texture(_Flare, vPicture).rgb * _FlareColor.rgb * _BloomDOFParams.w;
#endif
#ifdef WITH_LENS_FLARE
    color += texture(_DirtFlare, vPicture).rgb * texture(_DirtLensFlare, vPicture).rgb * _FlareMultiplier;
#endif
#ifdef WITH_GOD_RAYS
    color += texture(_GodRaysOutput, vPicture).rgb;
#endif
    outColor = vec4(color, 1.0);
}

#endif

#pragma pass 0 all together
#ifndef VERTEX_STAGE

uniform sampler2D _LensLight;  // of pass 28
uniform sampler2D _BokehRT;
uniform sampler2D _HeatHazeMaskedBuffer;
uniform sampler2D _HeatHazeTexture;
uniform sampler2D _LUTexture;
uniform vec4 _SceneParams;  // brightness, gamma, saturation
uniform vec4 _SceneColorize;
uniform vec4 _ChromaticAberration;
uniform float uTime;

#ifdef WITH_TONE
#include "../../tone.glsl"
#endif

void main() {
    vec2 spot = vPicture;
#ifdef HEAT_HAZE_ON
    float hot = texture(_HeatHazeMaskedBuffer, vPicture).r;
    if (hot > 0.0) spot += (texture(_HeatHazeTexture, vPicture * 3.0 - vec2(0.0, uTime * 0.4)).rg - 0.5) * hot * 0.02;
#endif
#if defined(HEAT_HAZE_ON) || defined(USE_CHROMATIC_ABERRATION)
    vec4 picture = texture(_MainTex, spot);
#else
    vec4 picture = texelFetch(_MainTex, ivec2(gl_FragCoord.xy), 0);
#endif
    vec3 color = picture.rgb;
#ifdef USE_CHROMATIC_ABERRATION
    color.r = texture(_MainTex, spot + _ChromaticAberration.xy).r;
    color.b = texture(_MainTex, spot - _ChromaticAberration.xy).b;
#endif
#ifdef WITH_DOF
    vec4 background = texture(_BokehRT, spot);
    float blur = background.a > 0.002 ? blurAt(spot) : 0.0;
#ifdef DOF_WITH_BLOOM
    color += background.rgb * (1.0 - background.a) * (1.0 - blur) * _BloomDOFParams.z;
#endif
    color = mix(color, background.rgb / max(background.a, 0.002), blur);
#endif
    color += texture(_LensLight, vPicture).rgb;
    color *= _SceneParams.x * _SceneColorize.rgb;
#ifdef SCENE_GAMMA
    color = pow(color, vec3(_SceneParams.y));
#endif
    color = max(mix(vec3(greyOf(color)), color, _SceneParams.z), 0.0);
#ifdef COLOR_GRADING
    color = gradedBy(_LUTexture, color);
#endif
    outColor = vec4(color, picture.a);
#ifdef WITH_TONE
    outColor = screenColor(outColor, vPicture);
#endif
}

#endif
