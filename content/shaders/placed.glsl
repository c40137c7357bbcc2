// The vertex stage of surfaces that only need to know where in the world they are, as `vPlace`. For shadows they count as
// lying flat.
#include "in_shadow_map.glsl"

#ifdef VERTEX_STAGE

layout(location = 0) in vec3 aPosition;

uniform mat4 uWorldFromObject;
uniform mat4 uClipFromWorld;

out vec3 vPlace;

void main() {
    vPlace = (uWorldFromObject * vec4(aPosition, 1.0)).xyz;
    findInShadowMap(vPlace, vec3(0.0, 1.0, 0.0));
    gl_Position = uClipFromWorld * vec4(vPlace, 1.0);
}

#else

in vec3 vPlace;

#endif
