// Sparks: short bright streaks, hot at the head. They write depth, else the depth of field would blur them together with
// the crowd behind them.
//
// Attributes (VertexLayout::Colored)
//   0 aPosition   in the world
//   7 aColor      as on the screen; alpha is the heat
//   3 aTexture
// Values
//   _Strength     times white
#pragma order 2950
#pragma draw blend=add cull=off
#pragma value _Strength 11

#ifdef VERTEX_STAGE

layout(location = 0) in vec3 aPosition;
layout(location = 7) in vec4 aColor;
layout(location = 3) in vec2 aTexture;

uniform mat4 uWorldFromObject;
uniform mat4 uClipFromWorld;

out vec4 vColor;
out vec2 vTexture;

void main() {
    gl_Position = uClipFromWorld * (uWorldFromObject * vec4(aPosition, 1.0));
    vColor = vec4(pow(aColor.rgb, vec3(2.2)), aColor.a);
    vTexture = aTexture;
}

#else

in vec4 vColor;
in vec2 vTexture;
out vec4 outColor;

uniform float _Strength;

void main() {
    vec2 fromMiddle = vTexture * 2.0 - 1.0;
    vec2 inside = max(1.0 - fromMiddle * fromMiddle, 0.0);
    float heat = vColor.a * inside.x * inside.y;
    if (heat < 0.02) discard;
    // from yellow to red while it cools
    vec3 color = vColor.rgb * vec3(1.0, mix(0.35, 1.0, vColor.a), mix(0.15, 1.0, vColor.a));
    outColor = vec4(color * _Strength * heat, 0.0);
}

#endif
