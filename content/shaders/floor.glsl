// Draws the floor of a ring and the ground around it: plates or planks that mirror the scene, puddles, a soft dark spot
// under every foot, and the lit edge of the ring.
//
// Attributes
//   0 aPosition      a flat mesh at the floor's height
// Values
//   _Color           of the plates
//   _PlateSize       metres
//   _PlateLength     metres from end to end; 0 for square plates. Planks lie along x, each row shifted
//   _Mirror          how much of the scene it mirrors: 0.3 stone and wood, 1 steel, 1.5 wet
//   _Puddles         share of the floor that is under water
//   _RingEdge        metres from the middle to the lit edge; 0 for a floor without one
//   _EdgeColor
//   _ReflectionTexture   the scene upside down, with mipmaps (they blur it), see RealtimeReflections
// Process-wide
//   _Worn            as in robot_surface.glsl
//   uGroundSpots     for each foot: x, z, 1 / radius² (radius in metres), darkness 0 to 1, see GroundSpot
#pragma value _Color #15161a
#pragma value _PlateSize 0.95
#pragma value _Mirror 1
#pragma value _RingEdge 4.9
#pragma value _EdgeColor #ffa147
#pragma value _Worn grey

#include "placed.glsl"

#ifndef VERTEX_STAGE

#include "lighting.glsl"
#include "noise.glsl"

out vec4 outColor;

uniform vec4 _Color;
uniform vec4 _EdgeColor;
uniform float _PlateSize, _PlateLength;
uniform float _Mirror, _Puddles;
uniform float _RingEdge;
uniform sampler2D _Worn;
uniform sampler2D _ReflectionTexture;
uniform vec4 uPicture;
uniform vec4 uGroundSpots[12];
uniform float uGroundSpotCount;

// Nearly exp(-x), and much faster.
float hill(float x) {
    x = max(1.0 - x / 16.0, 0.0);
    x *= x;
    x *= x;
    x *= x;
    return x * x;
}

float distanceInOctagon(vec2 p) {
    p = abs(p);
    return max(max(p.x, p.y), (p.x + p.y) * 0.70711);
}

void main() {
    vec3 toCamera = normalize(uCamera - vPlace);
    vec2 ground = vPlace.xz;
    vec4 worn = texture(_Worn, ground * 0.22);

    vec2 plateSize = vec2(max(_PlateLength, _PlateSize), _PlateSize);
    vec2 plates = ground / plateSize;
    if (_PlateLength > 0.0) plates.x += chance(vec2(floor(plates.y), 3.0));

    // Seams between the plates. Far away they are thinner than a pixel: keep them a pixel wide and let them fade instead,
    // else they flicker.
    vec2 toSeam = (0.5 - abs(fract(plates) - 0.5)) * plateSize / _PlateSize;
    float pixelSize = fwidth(vPlace.x) + fwidth(vPlace.z);
    float seam = (1.0 - smoothstep(0.006, 0.009 + pixelSize * 0.8, min(toSeam.x, toSeam.y)))
               * clamp(0.012 / (pixelSize + 0.001), 0.25, 1.0);

    // every plate has its own brightness and roughness
    float plate = chance(floor(plates));
    vec3 color = _Color.rgb * 2.2 * mix(0.75, 1.3, plate) * mix(0.5, 1.2, worn.r);
    color *= 1.0 - 0.8 * seam;
    float roughness = 0.36 + 0.26 * worn.g + 0.10 * plate;
    float mirror = _Mirror;
    if (_Puddles > 0.0) {
        float hollow = noise(ground * 0.7) * 0.62 + noise(ground * 2.1) * 0.26 + noise(ground * 9.0) * 0.12;
        float water = smoothstep(-0.05, 0.10, hollow - 1.0 + _Puddles);
        color *= 1.0 - 0.65 * water;
        roughness = mix(roughness, 0.08, water);
        seam *= 1.0 - water;
        mirror = mix(mirror, 1.6, water);
    }

    float underFeet = 1.0;
    for (int i = 0; i < int(uGroundSpotCount); i++) {
        vec2 away = ground - uGroundSpots[i].xy;
        underFeet *= 1.0 - uGroundSpots[i].w * hill(dot(away, away) * uGroundSpots[i].z);
    }

    vec3 normal = normalize(vec3((worn.g - 0.5) * 0.03, 1.0, (worn.r - 0.5) * 0.03));
    float shadow = shadowAt(vInShadowMap);
    Surface steel = Surface(color * 0.32, vec3(0.022), roughness);
    vec3 light = lightFromLamps(vPlace, normal, toCamera, steel, shadow) * underFeet;

    int mirrorSize = textureSize(_ReflectionTexture, 0).x;
    if (mirrorSize > 1) {
        // a little shift by the scratches makes it wet steel instead of glass
        vec2 spot = gl_FragCoord.xy * uPicture.zw + (worn.gr - 0.5) * 0.010;
        float level = log2(float(mirrorSize) / 512.0);  // a smaller picture is blurred sooner
        // the limits keep lamps from leaving large bright discs in the blurred levels
        vec3 blurred = min(textureLod(_ReflectionTexture, spot, level + 1.5 + roughness * 4.0).rgb, vec3(2.0));
        vec3 clear = min(textureLod(_ReflectionTexture, spot, level + 1.0).rgb, vec3(1.5));
        // weak from above, strong at a flat angle
        float strength = mirror * (0.24 + 0.7 * pow(1.0 - max(toCamera.y, 0.0), 4.0));
        light += (blurred * 0.55 + clear * 0.45) * strength * (1.0 - 0.85 * seam) * mix(0.35, 1.1, worn.r);
    }

    if (_RingEdge > 0.0) {
        float toEdge = abs(distanceInOctagon(ground) - _RingEdge);
        light += _EdgeColor.rgb * (smoothstep(0.035, 0.02, toEdge) * 3.2 + 0.05 * exp(-7.0 * toEdge));
    }
    outColor = vec4(throughFog(light, vPlace), 1.0);
}

#endif
