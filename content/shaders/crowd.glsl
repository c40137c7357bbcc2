// The people on the stands: one upright card for each, with head, shoulders, here and there raised arms or the light of a
// phone. Depth of field hides how simple they are. The component Crowd makes the records.
//
//   _Cheer   0 they sway a little, 1 they jump with their arms up
//   _FirstLight, _SecondLight   of the hall, from one side and the other
#pragma value _Cheer 0.35
#pragma value _FirstLight #598bda
#pragma value _SecondLight #e79550
#pragma draw cull=off

#ifdef VERTEX_STAGE

layout(location = 0) in vec3 aSeat;    // angle around the hall, distance from its middle, height
layout(location = 1) in vec3 aChance;  // three numbers 0 to 1

uniform mat4 uWorldFromObject;
uniform mat4 uClipFromWorld;
uniform float uTime;
uniform float _Cheer;

out vec2 vCard;  // x from -1 to 1, y from 0 at the bottom to 1 at the top
flat out vec4 vPerson;
flat out vec2 vArms;  // how high the left and the right one are, 0 to 1

void main() {
    vec2 corner = vec2(gl_VertexID & 1, gl_VertexID >> 1);
    vCard = vec2(corner.x * 2.0 - 1.0, corner.y);
    float angle = aSeat.x;
    vPerson = vec4(angle, aSeat.y, aChance.xy);

    // Everybody has an own beat; a wave of joy runs around the hall and takes the willing ones along.
    float beat = uTime * mix(1.6, 3.4, aChance.z) + aChance.x * 40.0;
    float wave = smoothstep(0.6, 1.0, sin(angle * 2.0 - uTime * 0.9));
    float joy = clamp(_Cheer * 1.3 + 0.5 * wave * _Cheer - aChance.y * 0.9, 0.0, 1.0);
    float jump = abs(sin(beat * 1.6)) * joy * 0.28 + sin(beat) * 0.012;
    float sway = sin(beat * 0.7) * (0.02 + 0.05 * joy);
    vArms = vec2(joy * step(0.35, aChance.x), joy * step(aChance.x, 0.75)) * (0.75 + 0.25 * sin(beat * 2.0));

    vec3 place = vec3(cos(angle), 0.0, sin(angle)) * aSeat.y + vec3(0.0, aSeat.z - 0.1 + aChance.x * 0.12 + jump, 0.0);
    vec3 sideways = vec3(-sin(angle), 0.0, cos(angle));
    place += sideways * (vCard.x * 0.40 + sway * vCard.y) + vec3(0.0, vCard.y * 1.15, 0.0);
    gl_Position = uClipFromWorld * uWorldFromObject * vec4(place, 1.0);
}

#else

in vec2 vCard;
flat in vec4 vPerson;
flat in vec2 vArms;
out vec4 outColor;

uniform float uTime;
uniform vec4 _FirstLight, _SecondLight;

// Distance to a limb between two points, negative inside.
float limb(vec2 p, vec2 a, vec2 b, float radius) {
    vec2 along = b - a;
    float t = clamp(dot(p - a, along) / dot(along, along), 0.0, 1.0);
    return length(p - a - along * t) - radius;
}

void main() {
    float angle = vPerson.x, away = vPerson.y, chance1 = vPerson.z, chance2 = vPerson.w;
    vec2 card = vec2(vCard.x, vCard.y * 1.21);  // the upper sixth is room for arms

    vec2 inHead = (card - vec2((chance1 - 0.5) * 0.16, 0.77)) / vec2(0.25, 0.145);
    vec2 inBody = (card - vec2(0.0, 0.05)) / vec2(0.62, 0.52);
    vec2 square = inBody * inBody;
    float head = (length(inHead) - 1.0) * 0.2;
    float body = (pow(dot(square, square * vec2(1.0, 0.6)), 0.25) - 1.0) * 0.5;
    vec2 round_ = card * vec2(0.40, 0.95);  // metres, so that arms are as thick all along
    float arms = 1.0;
    if (vArms.x > 0.1) arms = min(arms, limb(round_, vec2(-0.20, 0.45), vec2(-0.30, 0.45 + 0.62 * vArms.x), 0.045));
    if (vArms.y > 0.1) arms = min(arms, limb(round_, vec2(0.20, 0.45), vec2(0.30, 0.45 + 0.62 * vArms.y), 0.045));
    if (min(min(head, body), arms) > 0.0) discard;

    // light falls on the upper rim, blue from one side of the hall and orange from the other
    vec2 shape = head <= body ? inHead : inBody;
    float rim = clamp(shape.y * 1.2 - 0.15 + shape.x * sin(angle * 9.0) * 0.5, 0.0, 1.0)
              * smoothstep(0.35, 1.0, length(shape));
    if (arms < 0.0) rim = max(rim, 0.5);
    vec3 hallLight = mix(_FirstLight.rgb, _SecondLight.rgb, smoothstep(-0.3, 0.3, sin(angle * 5.0 + 1.0)));
    vec3 clothes = mix(vec3(0.006, 0.007, 0.011), vec3(0.02, 0.018, 0.02), chance1);
    vec3 color = clothes * (0.4 + 0.8 * vCard.y) + hallLight * rim * 0.16 * (0.3 + chance2 * chance2);

    if (chance2 > 0.955) {
        // some film with their phones, and now and then one flashes
        float phone = smoothstep(0.10, 0.04, length((card - vec2(0.1, 0.45)) * vec2(1.0, 1.6)));
        float flash = step(0.985, fract(uTime * 0.11 + chance1 * 7.0)) * 14.0;
        color += vec3(0.75, 0.85, 1.0) * phone * (2.2 + flash);
    }
    outColor = vec4(color * exp(-(away - 10.0) * 0.16), 1.0);  // back rows sink into the dark
}

#endif
