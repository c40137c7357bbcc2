// Draws beams of light in the haze of the hall: flat cards from the lamps downwards that turn around their own axis
// towards the camera and swing slowly. They add to the picture and write no depth.
// Draw as instances of a strip of four vertices.
//
// Attributes (one for each beam)
//   0 aLamp          xyz = where it starts, w = half its width there, metres
//   1 aEnd           the same for its far end
//   2 aColor         linear light, 0.05 to 0.2
// Values
//   _Swing           metres that the far end moves
#pragma order 2600
#pragma draw blend=add depth=test cull=off
#pragma value _Swing 0.35

#ifdef VERTEX_STAGE

layout(location = 0) in vec4 aLamp;
layout(location = 1) in vec4 aEnd;
layout(location = 2) in vec3 aColor;

uniform mat4 uWorldFromObject;
uniform mat4 uClipFromWorld;
uniform vec3 uCamera;
uniform float uTime;
uniform float _Swing;

out vec2 vCard;  // x from -1 to 1 across, y from 0 at the lamp to 1 at the end
flat out vec3 vColor;

void main() {
    vec2 corner = vec2(gl_VertexID & 1, gl_VertexID >> 1);
    vCard = vec2(corner.x * 2.0 - 1.0, corner.y);
    vColor = aColor;
    float own = float(gl_InstanceID) * 1.7;
    vec3 lamp = (uWorldFromObject * vec4(aLamp.xyz, 1.0)).xyz;
    vec3 end = (uWorldFromObject * vec4(aEnd.xyz, 1.0)).xyz;
    end += vec3(sin(uTime * 0.31 + own), 0.0, cos(uTime * 0.23 + own)) * _Swing;
    vec3 along = end - lamp;
    vec3 across = normalize(cross(along, uCamera - lamp));
    vec3 place = lamp + along * vCard.y + across * (vCard.x * mix(aLamp.w, aEnd.w, vCard.y));
    gl_Position = uClipFromWorld * vec4(place, 1.0);
}

#else

in vec2 vCard;
flat in vec3 vColor;
out vec4 outColor;

void main() {
    float middle = max(1.0 - vCard.x * vCard.x, 0.0);
    float fade = pow(max(1.0 - vCard.y, 0.0), 1.4) * (0.5 + 0.5 * smoothstep(0.0, 0.08, vCard.y));
    outColor = vec4(vColor * middle * middle * fade, 0.0);
}

#endif
