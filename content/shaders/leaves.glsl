// Leaves that hang between lamps and ring: flat pieces, cut into leaves that sway in the wind.
//
// Attributes
//   0 aPosition, 1 aNormal   of thin upright plates
// Values
//   _Color           of the leaves
//   _Light           what shines through them from behind
//   _LeafSize        metres
//   _Dense           share of the plate that is covered, 0 to 1
#pragma value _Color #0c1a0c
#pragma value _Light #9fd36a
#pragma value _LeafSize 0.45
#pragma value _Dense 0.8
#pragma draw cull=off

#ifdef VERTEX_STAGE

layout(location = 0) in vec3 aPosition;
layout(location = 1) in vec3 aNormal;

uniform mat4 uWorldFromObject;
uniform mat4 uClipFromWorld;
uniform float uTime;

out vec3 vPlace;
out vec2 vOnPlate;

void main() {
    vPlace = (uWorldFromObject * vec4(aPosition, 1.0)).xyz;
    vOnPlate = vec2(abs(aNormal.x) > abs(aNormal.z) ? aPosition.z : aPosition.x, aPosition.y);
    vPlace.x += sin(uTime * 0.8 + vPlace.z + vPlace.y * 0.7) * 0.06;
    gl_Position = uClipFromWorld * vec4(vPlace, 1.0);
}

#else

#include "lighting.glsl"
#include "noise.glsl"

in vec3 vPlace;
in vec2 vOnPlate;
out vec4 outColor;

uniform vec4 _Color, _Light;
uniform float uTime;
uniform float _LeafSize, _Dense;

// How far a point lies within the leaf of a cell: 0 at its rim, 1 on its rib.
float inLeaf(vec2 p, vec2 cell) {
    vec2 luck = vec2(chance(cell), chance(cell + 31.7));
    if (luck.x > _Dense) return 0.0;
    vec2 from = p - cell - 0.5 - (luck - 0.5) * 0.7;
    float angle = luck.y * 6.28 + sin(uTime * 1.3 + luck.x * 20.0) * 0.12;
    from = mat2(cos(angle), -sin(angle), sin(angle), cos(angle)) * from;
    float width = 0.30 * (1.0 - from.x * from.x * 1.9);  // pointed at both ends
    return clamp(1.0 - abs(from.y) / max(width, 0.001), 0.0, 1.0) * step(abs(from.x), 0.72);
}

void main() {
    vec2 p = vOnPlate / _LeafSize;
    float leaf = 0.0, luck = 0.0;
    for (int x = -1; x <= 1; x++) {
        for (int y = -1; y <= 1; y++) {
            vec2 cell = floor(p) + vec2(x, y);
            float here = inLeaf(p, cell);
            if (here > 0.0 && chance(cell + 5.0) > luck) {  // the leaf in front
                leaf = here;
                luck = chance(cell + 5.0);
            }
        }
    }
    if (leaf <= 0.0) discard;
    float through = luck * luck * (0.55 + 0.45 * leaf);
    vec3 color = _Color.rgb * (0.5 + luck) + _Light.rgb * through * 0.22;
    outColor = vec4(throughFog(color, vPlace), 1.0);
}

#endif
