// For the vertex stage of flames, smoke and arcs around a body: they may stand up to _Nearer metres inside it and still be
// seen.

uniform vec3 uCamera;
uniform float _Nearer;

vec4 nearerThan(vec4 clipPlace, mat4 clipFromWorld, vec3 place) {
    vec4 nearer = clipFromWorld * vec4(place + normalize(uCamera - place) * _Nearer, 1.0);
    clipPlace.z = nearer.z / nearer.w * clipPlace.w;
    return clipPlace;
}
