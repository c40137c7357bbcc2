// The ring's floor: dark steel plates that mirror the scene, a soft dark spot under every foot, the lit edge of the ring
// and a painted circle in its middle. PolishedFloor sets the first three values.
//
//   _Mirror       the scene upside down, half size, with mipmaps
//   _MirrorOn     0 leaves the mirrored scene out, on slow devices
//   _Contacts     what touches the floor: x, z, radius in metres, darkness 0 to 1
//   _EdgeColor    light of the ring's edge
//   _PaintColor   of the circle
//   _EdgeDistance from the middle to the lit edge, metres
#pragma value _EdgeColor #ffa03c
#pragma value _PaintColor #3a4250
#pragma value _EdgeDistance 4.9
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

const float PLATE_SIZE = 0.95;  // metres

in vec3 vPlace;
out vec4 outColor;

uniform sampler2D _Worn;
uniform sampler2D _Mirror;
uniform vec4 uPicture;
uniform float _MirrorOn;
uniform vec4 _Contacts[12];
uniform vec4 _EdgeColor;
uniform vec4 _PaintColor;
uniform float _EdgeDistance;

float distanceInOctagon(vec2 p) {
    p = abs(p);
    return max(max(p.x, p.y), (p.x + p.y) * 0.70711);
}

// 1 on a painted line of that half width around `at`, at least a pixel wide.
float line(float value, float at, float halfWidth, float pixelSize) {
    return 1.0 - smoothstep(halfWidth, halfWidth + pixelSize, abs(value - at));
}

void main() {
    vec3 toCamera = normalize(uCamera - vPlace);
    vec2 ground = vPlace.xz;
    vec4 worn = texture(_Worn, ground * 0.22);
    float pixelSize = fwidth(vPlace.x) + fwidth(vPlace.z);

    // Seams between the plates. Far away they are thinner than a pixel: keep them a pixel wide and let them fade
    // instead, else they flicker.
    vec2 toSeam = abs(fract(ground / PLATE_SIZE + 0.5) - 0.5);
    float seam = (1.0 - smoothstep(0.006, 0.009 + pixelSize * 0.8, min(toSeam.x, toSeam.y)))
               * clamp(0.012 / (pixelSize + 0.001), 0.25, 1.0);

    // every plate has its own brightness and roughness: 0 to 1 by chance from its number
    float plate = fract(sin(dot(floor(ground / PLATE_SIZE), vec2(12.9, 78.2))) * 437.5);
    vec3 color = vec3(0.016, 0.018, 0.023) * mix(0.75, 1.3, plate) * mix(0.5, 1.2, worn.r);
    float roughness = 0.36 + 0.26 * worn.g + 0.10 * plate;

    // A painted circle and an inner octagon, scuffed away where the paint is chipped.
    float fromMiddle = length(ground);
    float painted = max(line(fromMiddle, 1.55, 0.045, pixelSize), line(distanceInOctagon(ground), 4.45, 0.03, pixelSize));
    painted = max(painted, line(fromMiddle, 1.42, 0.012, pixelSize));
    painted *= smoothstep(0.62, 0.45, worn.b) * (0.5 + 0.5 * worn.r);
    color = mix(color, _PaintColor.rgb, painted * 0.8);
    roughness = mix(roughness, 0.6, painted);
    color *= 1.0 - 0.8 * seam;

    float underFeet = 1.0;
    for (int i = 0; i < 12; i++) {
        float d = length(ground - _Contacts[i].xy) / max(_Contacts[i].z, 0.01);
        underFeet *= 1.0 - _Contacts[i].w * exp(-d * d);
    }

    vec3 normal = normalize(vec3((worn.g - 0.5) * 0.03, 1.0, (worn.r - 0.5) * 0.03));
    float shadow = shadowAt(vPlace, vec3(0.0, 1.0, 0.0));
    Surface steel = Surface(color * 0.32, vec3(0.022), roughness);
    vec3 light = lightFromLamps(vPlace, normal, toCamera, steel, shadow) * underFeet;

    if (_MirrorOn > 0.0) {
        // a little shift by the scratches makes it wet steel instead of glass
        vec2 spot = gl_FragCoord.xy * uPicture.zw + (worn.gr - 0.5) * 0.010;
        // the limits keep lamps from leaving large bright discs in the blurred levels
        vec3 blurred = min(textureLod(_Mirror, spot, 1.5 + roughness * 4.0).rgb, vec3(2.0));
        vec3 clear = min(textureLod(_Mirror, spot, 1.0).rgb, vec3(1.5));
        // weak from above, strong at a flat angle
        float strength = 0.24 + 0.7 * pow(1.0 - max(toCamera.y, 0.0), 4.0);
        strength *= (1.0 - 0.85 * seam) * (1.0 - 0.6 * painted) * mix(0.35, 1.1, worn.r);
        light += (blurred * 0.55 + clear * 0.45) * strength * mix(0.4, 1.0, underFeet);
    }

    float toEdge = abs(distanceInOctagon(ground) - _EdgeDistance);
    light += _EdgeColor.rgb * (smoothstep(0.035, 0.02, toEdge) * 3.2 + 0.05 * exp(-7.0 * toEdge));
    outColor = vec4(light, 1.0);
}

#endif
