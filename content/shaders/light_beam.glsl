// A beam of light in the haze of the hall: a flat card from the lamp downwards that turns around its own axis towards the
// camera.
//
//   _From, _To   both ends with half the width there
//   _Light       colour times strength
#pragma order 2900
#pragma draw blend=add cull=off depth=test

#ifdef VERTEX_STAGE

uniform mat4 uClipFromWorld;
uniform vec3 uCamera;
uniform vec4 _From;
uniform vec4 _To;

out vec2 vCard;  // x from -1 to 1 across, y from 0 at the lamp to 1 at the end

void main() {
    vec2 corner = vec2(gl_VertexID & 1, gl_VertexID >> 1);
    vCard = vec2(corner.x * 2.0 - 1.0, corner.y);
    vec3 along = _To.xyz - _From.xyz;
    vec3 across = normalize(cross(along, uCamera - _From.xyz));
    vec3 place = _From.xyz + along * vCard.y + across * (vCard.x * mix(_From.w, _To.w, vCard.y));
    gl_Position = uClipFromWorld * vec4(place, 1.0);
}

#else

in vec2 vCard;
out vec4 outColor;

uniform vec4 _Light;

void main() {
    float middle = max(1.0 - vCard.x * vCard.x, 0.0);
    float fade = pow(max(1.0 - vCard.y, 0.0), 1.4) * (0.5 + 0.5 * smoothstep(0.0, 0.08, vCard.y));
    outColor = vec4(_Light.rgb * middle * middle * fade, 0.0);
}

#endif
