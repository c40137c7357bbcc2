// Chance for patterns of every size. A part to include, no program of its own.

// 0 to 1, another number for each cell.
float chance(vec2 cell) {
    vec3 p = fract(vec3(cell.xyx) * 0.1031);
    p += dot(p, p.yzx + 33.33);
    return fract((p.x + p.y) * p.z);
}

// 0 to 1, smooth, with hills one unit wide.
float noise(vec2 p) {
    vec2 cell = floor(p), at = fract(p);
    at = at * at * (3.0 - 2.0 * at);
    return mix(mix(chance(cell), chance(cell + vec2(1.0, 0.0)), at.x),
               mix(chance(cell + vec2(0.0, 1.0)), chance(cell + vec2(1.0, 1.0)), at.x), at.y);
}
