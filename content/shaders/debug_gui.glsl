// The developers' interface, straight on the screen.
//
//   _Size       of the screen in pixels
//   _MainTex    letters, which only cover, or a picture
#pragma draw blend=alpha depth=off cull=off
#pragma keywords LETTERS

#ifdef VERTEX_STAGE

layout(location = 0) in vec2 aPosition;  // pixels from the top left
layout(location = 3) in vec2 aTexture;
layout(location = 7) in vec4 aColor;

uniform vec2 _Size;

out vec2 vTexture;
out vec4 vColor;

void main() {
    vTexture = aTexture;
    vColor = aColor;
    gl_Position = vec4(aPosition / _Size * vec2(2.0, -2.0) + vec2(-1.0, 1.0), 0.0, 1.0);
}

#else

in vec2 vTexture;
in vec4 vColor;
out vec4 outColor;

uniform sampler2D _MainTex;

void main() {
#ifdef LETTERS
    outColor = vec4(vColor.rgb, vColor.a * texture(_MainTex, vTexture).r);
#else
    outColor = vColor * texture(_MainTex, vTexture);
#endif
}

#endif
