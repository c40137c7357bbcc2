// Draws the ring's floor: dark steel plates that mirror the scene, a soft dark spot under every foot, and the lit edge
// of the ring.
//
// Attributes
//   0 aPosition      a flat mesh at the floor's height
// Values
//   _Color           of the plates
//   _PlateSize       metres
//   _RingEdge        metres from the middle to the lit edge; 0 for a floor without one
//   _EdgeColor
//   _ReflectionTexture   the scene upside down, with mipmaps (they blur it), see RealtimeReflections
// Process-wide
//   _Worn            as in robot_surface.glsl
//   uGroundSpots     for each foot: x, z, radius in metres, darkness 0 to 1, see GroundSpot
#pragma order 2100
#pragma value _Color #15161a
#pragma value _PlateSize 0.95
#pragma value _RingEdge 4.9
#pragma value _EdgeColor #ffa147
#pragma value _Worn grey

#ifdef VERTEX_STAGE

layout(location = 0) in vec3 aPosition;

uniform mat4 uWorldFromObject;
uniform mat4 uClipFromWorld;

out vec3 vPlace;

void main() {
    vec4 place = uWorldFromObject * vec4(aPosition, 1.0);
    vPlace = place.xyz;
    gl_Position = uClipFromWorld * place;
}

#else

#include "lighting.glsl"

in vec3 vPlace;
out vec4 outColor;

uniform vec4 _Color;
uniform vec4 _EdgeColor;
uniform float _PlateSize;
uniform float _RingEdge;
uniform sampler2D _Worn;
uniform sampler2D _ReflectionTexture;
uniform vec4 uPicture;
uniform vec4 uGroundSpots[12];
uniform float uGroundSpotCount;

float distanceInOctagon(vec2 p) {
    p = abs(p);
    return max(max(p.x, p.y), (p.x + p.y) * 0.70711);
}

void main() {
    vec3 toCamera = normalize(uCamera - vPlace);
    vec2 ground = vPlace.xz;
    vec4 worn = texture(_Worn, ground * 0.22);

    // Seams between the plates. Far away they are thinner than a pixel: keep them a pixel wide and let them fade instead,
    // else they flicker.
    vec2 toSeam = abs(fract(ground / _PlateSize + 0.5) - 0.5);
    float pixelSize = fwidth(vPlace.x) + fwidth(vPlace.z);
    float seam = (1.0 - smoothstep(0.006, 0.009 + pixelSize * 0.8, min(toSeam.x, toSeam.y)))
               * clamp(0.012 / (pixelSize + 0.001), 0.25, 1.0);

    // every plate has its own brightness and roughness: 0 to 1 by chance from its number
    float plate = fract(sin(dot(floor(ground / _PlateSize + 0.5), vec2(12.9, 78.2))) * 437.5);
    vec3 color = _Color.rgb * 2.2 * mix(0.75, 1.3, plate) * mix(0.5, 1.2, worn.r);
    color *= 1.0 - 0.8 * seam;
    float roughness = 0.36 + 0.26 * worn.g + 0.10 * plate;

    float underFeet = 1.0;
    for (int i = 0; i < int(uGroundSpotCount); i++) {
        float d = length(ground - uGroundSpots[i].xy) / uGroundSpots[i].z;
        underFeet *= 1.0 - uGroundSpots[i].w * exp(-d * d);
    }

    vec3 normal = normalize(vec3((worn.g - 0.5) * 0.03, 1.0, (worn.r - 0.5) * 0.03));
    float shadow = shadowAt(vPlace, vec3(0.0, 1.0, 0.0));
    Surface steel = Surface(color * 0.32, vec3(0.022), roughness);
    vec3 light = lightFromLamps(vPlace, normal, toCamera, steel, shadow) * underFeet;

    if (textureSize(_ReflectionTexture, 0).x > 1) {
        // a little shift by the scratches makes it wet steel instead of glass
        vec2 spot = gl_FragCoord.xy * uPicture.zw + (worn.gr - 0.5) * 0.010;
        // the limits keep lamps from leaving large bright discs in the blurred levels
        vec3 blurred = min(textureLod(_ReflectionTexture, spot, 1.5 + roughness * 4.0).rgb, vec3(2.0));
        vec3 clear = min(textureLod(_ReflectionTexture, spot, 1.0).rgb, vec3(1.5));
        // weak from above, strong at a flat angle
        float strength = 0.24 + 0.7 * pow(1.0 - max(toCamera.y, 0.0), 4.0);
        light += (blurred * 0.55 + clear * 0.45) * strength * (1.0 - 0.85 * seam) * mix(0.35, 1.1, worn.r);
    }

    if (_RingEdge > 0.0) {
        float toEdge = abs(distanceInOctagon(ground) - _RingEdge);
        light += _EdgeColor.rgb * (smoothstep(0.035, 0.02, toEdge) * 3.2 + 0.05 * exp(-7.0 * toEdge));
    }
    outColor = vec4(throughFog(light, vPlace), 1.0);
}

#endif
