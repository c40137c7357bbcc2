// Draws the people on the stands: one upright card for each, with head, shoulders, here and there a raised arm or the
// light of a phone. They sway, and jump when they cheer. Depth of field hides how simple they are.
// Draw as instances of a strip of four vertices, back rows first.
//
// Attributes (one for each person)
//   0 aPerson        x = angle around the ring, radians; y = distance from its middle, metres; z, w = two numbers 0 to 1
//                    by chance
// Values
//   _Cheer           0 = they sit and watch, 1 = they jump and raise their arms
//   _FirstRow        metres from the middle to the first row, whose seats stand at the height _FirstSeat
//   _CoolLight, _WarmLight   the light of the hall on both sides
#pragma order 2200
#pragma draw cull=off
#pragma value _FirstRow 9.8
#pragma value _FirstSeat -0.05
#pragma value _CoolLight #5a8ad8
#pragma value _WarmLight #e6943c

#ifdef VERTEX_STAGE

layout(location = 0) in vec4 aPerson;

uniform mat4 uWorldFromObject;
uniform mat4 uClipFromWorld;
uniform float uTime;
uniform float _Cheer;
uniform float _FirstRow;
uniform float _FirstSeat;

out vec2 vCard;          // x from -1 to 1, y from 0 at the bottom to 1 at the top
flat out vec4 vPerson;

void main() {
    vec2 corner = vec2(gl_VertexID & 1, gl_VertexID >> 1);
    float angle = aPerson.x, away = aPerson.y;
    vCard = vec2(corner.x * 2.0 - 1.0, corner.y);
    vPerson = aPerson;

    float own = aPerson.z * 40.0 + aPerson.w * 17.0;
    float sway = sin(uTime * (0.7 + aPerson.w) + own) * 0.035 * corner.y;
    float jump = abs(sin(uTime * (4.5 + aPerson.z * 2.0) + own)) * 0.22 * _Cheer * step(0.3, aPerson.w);

    float seat = _FirstSeat + (away - _FirstRow) * 0.52 + aPerson.z * 0.12 + jump;  // stands rise by 52 cm a metre
    vec3 place = vec3(cos(angle) * away, seat, sin(angle) * away);
    vec3 sideways = vec3(-sin(angle), 0.0, cos(angle));
    place += sideways * (vCard.x * 0.36 + sway) + vec3(0.0, vCard.y * 0.95, 0.0);
    gl_Position = uClipFromWorld * (uWorldFromObject * vec4(place, 1.0));
}

#else

in vec2 vCard;
flat in vec4 vPerson;
out vec4 outColor;

uniform float _Cheer;
uniform float _FirstRow;
uniform vec4 _CoolLight;
uniform vec4 _WarmLight;

void main() {
    float angle = vPerson.x, away = vPerson.y, chance1 = vPerson.z, chance2 = vPerson.w;

    // distances to the shapes, negative inside
    vec2 inHead = (vCard - vec2((chance1 - 0.5) * 0.16, 0.77)) / vec2(0.27, 0.145);
    vec2 inBody = (vCard - vec2(0.0, 0.05)) / vec2(0.68, 0.52);
    vec2 square = inBody * inBody;
    float head = (length(inHead) - 1.0) * 0.2;
    float body = (pow(dot(square, square * vec2(1.0, 0.6)), 0.25) - 1.0) * 0.5;
    float arm = 1.0;
    if (chance2 > mix(0.86, 0.35, _Cheer)) {
        float side = chance1 > 0.5 ? 0.62 : -0.62;
        arm = max(abs(vCard.x - side) - 0.09, abs(vCard.y - 0.6) - 0.32);
    }
    if (min(min(head, body), arm) > 0.0) discard;

    // light falls on the upper rim, cool from one side of the hall and warm from the other
    vec2 shape = head <= body ? inHead : inBody;
    float rim = clamp(shape.y * 1.2 - 0.15 + shape.x * sin(angle * 9.0) * 0.5, 0.0, 1.0)
              * smoothstep(0.35, 1.0, length(shape));
    vec3 hallLight = mix(_CoolLight.rgb, _WarmLight.rgb, smoothstep(-0.3, 0.3, sin(angle * 5.0 + 1.0)));
    vec3 clothes = mix(vec3(0.006, 0.007, 0.011), vec3(0.02, 0.018, 0.02), chance1);
    vec3 color = clothes * (0.4 + 0.8 * vCard.y) + hallLight * rim * 0.16 * (0.3 + chance2 * chance2);

    if (chance2 > 0.965) {
        float phone = smoothstep(0.10, 0.04, length((vCard - vec2(0.1, 0.45)) * vec2(1.0, 1.6)));
        color += vec3(0.75, 0.85, 1.0) * phone * 3.0;
    }
    outColor = vec4(color * exp(-(away - _FirstRow - 0.2) * 0.16), 1.0);  // back rows sink into the dark
}

#endif
