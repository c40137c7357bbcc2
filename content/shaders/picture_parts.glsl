// What the looks of cameras have in common. A part to include in the fragment stage of effects that work on whole pictures.
// Cameras set uDepth and uNearFar.

uniform sampler2D uDepth;
uniform vec2 uNearFar;

const vec3 BRIGHTEST = vec3(12.0);  // else single sparks flicker as large discs

float brightest(vec3 color) { return max(color.r, max(color.g, color.b)); }
float greyOf(vec3 color) { return dot(color, vec3(0.3, 0.6, 0.1)); }

// Only what is brighter than the threshold.
vec3 brightPart(vec3 color, float threshold) {
    return color * (max(brightest(color) - threshold, 0.0) / max(brightest(color), 0.001));
}

float metresAt(vec2 spot) {
    return uNearFar.x * uNearFar.y / (uNearFar.y - texture(uDepth, spot).r * (uNearFar.y - uNearFar.x));
}

// 0 = sharp, 1 = fully blurred. All is sharp up to -80 * focus metres; 32 / aperture metres behind that the blur is full.
float outOfFocus(vec2 spot, float focus, float aperture) {
    return smoothstep(0.0, 1.0, (metresAt(spot) + 80.0 * focus) * aperture / 32.0);
}

// The background is blurred by a hexagon, in three passes along its sides; `size` is that of one whole side. The first two
// read what is out of focus, the last one the second's picture. `up` is the first one's.
const vec2 UP = vec2(0.0, 1.0), DOWN_LEFT = vec2(-0.866, -0.5), DOWN_RIGHT = vec2(0.866, -0.5);

vec4 alongSide(sampler2D picture, vec2 from, vec2 way) {
    vec4 sum = vec4(0.0);
    for (int i = 0; i < 4; i++) sum += texture(picture, from + way * ((float(i) + 0.5) * 0.25));
    return sum * 0.25;
}
vec4 hexagonUp(sampler2D picture, vec2 spot, vec2 size) { return alongSide(picture, spot, UP * size); }
vec4 hexagonLeft(sampler2D up, sampler2D picture, vec2 spot, vec2 size) {
    return (texture(up, spot) + alongSide(picture, spot, DOWN_LEFT * size)) / 2.0;
}
vec4 hexagonWhole(sampler2D up, sampler2D left, vec2 spot, vec2 size) {
    return (alongSide(up, spot, DOWN_LEFT * size) + alongSide(left, spot, DOWN_RIGHT * size) * 2.0) / 3.0;
}

// A small picture's pixel: the mean of 16 spots that cover it evenly.
vec3 meanOver(sampler2D picture, vec2 middle, vec2 pixel) {
    vec3 sum = vec3(0.0);
    for (int i = 0; i < 16; i++) {
        vec2 spot = middle + pixel * ((vec2(i & 3, i >> 2) + 0.5) * 0.25 - 0.5);
        sum += min(texture(picture, spot).rgb, BRIGHTEST);
    }
    return sum / 16.0;
}

// Rays that run from the sun through what shines around it.
vec3 raysFrom(sampler2D picture, vec2 spot, vec2 sun, float length) {
    vec2 way = (spot - sun) * length / 24.0;
    vec3 sum = vec3(0.0);
    for (int i = 0; i < 24; i++) sum += texture(picture, spot - way * float(i)).rgb * (1.0 - float(i) / 24.0);
    return sum / 12.0;
}

vec3 smoothRays(sampler2D picture, vec2 spot, vec2 sun) {
    vec2 way = (spot - sun) * 0.03;
    vec3 sum = vec3(0.0);
    for (int i = -3; i <= 3; i++) sum += texture(picture, spot + way * float(i) / 3.0).rgb;
    return sum / 7.0;
}

// Changes colours by a table of 16 squares with more and more blue, red to the right and green upwards. It holds colours as
// on the screen, of light c / (1 + c), so that an artist can paint it.
vec3 gradedBy(sampler2D table, vec3 light) {
    vec3 place = pow(light / (1.0 + light), vec3(1.0 / 2.2)) * 15.0;
    float square = min(floor(place.b), 14.0);
    vec2 spot = (place.rg + 0.5) / 16.0;
    vec3 answer = mix(texture(table, vec2((spot.x + square) / 16.0, spot.y)).rgb,
                      texture(table, vec2((spot.x + square + 1.0) / 16.0, spot.y)).rgb, place.b - square);
    answer = min(pow(answer, vec3(2.2)), vec3(0.95));
    return answer / (1.0 - answer);
}
