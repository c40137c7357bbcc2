// Where in the key light's shadow map a surface lies, for shadowAt in lighting.glsl. Worked out at the corners, which costs
// less than for each pixel. A part to include in both stages.
//
//   uShadowFromWorld   projection * view of lamp 0, as used to draw uShadowMap; cameras set it
#ifdef VERTEX_STAGE

uniform mat4 uShadowFromWorld;

out vec4 vInShadowMap;

void findInShadowMap(vec3 place, vec3 normal) {
    // 2 cm along the normal and 0.0006 in depth: found by trying, less gives stripes on plates
    vec4 seen = uShadowFromWorld * vec4(place + normal * 0.02, 1.0);
    vInShadowMap = vec4(seen.xyz * 0.5 + seen.w * vec3(0.5, 0.5, 0.4994), seen.w);
}

#else

in vec4 vInShadowMap;

#endif
