// Draws a whole menu: every panel, button, bar, letter, icon and picture is one rectangle record, an instance of a strip
// of four vertices, in the order in which they lie over each other. Painter::Record holds the same fields.
#pragma draw blend=premultiplied cull=off depth=off

#ifdef VERTEX_STAGE

layout(location = 0) in vec4 aAxes;      // pixels for a point to the right (xy) and down (zw)
layout(location = 1) in vec4 aCorner;    // pixel of the widget's upper left corner; tangent of the lean; width of the edge
layout(location = 2) in vec4 aBox;       // left, top, width, height in points from that corner
layout(location = 3) in vec4 aCut;       // corners cut at 45 degrees, clockwise from the top left; below 0: a circle
layout(location = 4) in vec4 aTexture;   // left, top, right, bottom: pixels of the atlas, or 0 to 1 of the picture
layout(location = 5) in vec4 aClip;      // left, bottom, right, top in pixels
layout(location = 6) in vec4 aKind;      // kind, shade (+ 8: bevelled), blur, sweep; bytes
layout(location = 7) in vec4 aFill0;     // colours, not multiplied by alpha
layout(location = 8) in vec4 aFill1;
layout(location = 9) in vec4 aEdge0;     // at the top and at the bottom
layout(location = 10) in vec4 aEdge1;

uniform vec4 uScreen;                    // width and height in pixels
uniform vec4 uAtlasSize;

out vec2 vFromMiddle;  // points
out vec2 vShare;       // (0, 0) top left, (1, 1) bottom right
out vec2 vTexture;
flat out vec4 vHalf;   // half width and height, width of the edge, pixels per point
flat out vec4 vCut;
flat out vec4 vClip;
flat out ivec4 vKind;
flat out vec4 vFill0, vFill1, vEdge0, vEdge1;

void main() {
  vec2 corner = vec2(gl_VertexID & 1, gl_VertexID >> 1);
  vKind = ivec4(aKind * 255.0 + 0.5);
  float scale = max(length(aAxes.zw), 0.001);
  vec2 size = aBox.zw;
  float margin = vKind.x == 1 ? 0.0 : 1.0 / scale;  // room for the soft rim of a shape
  vec2 inBox = mix(vec2(-margin), size + margin, corner);
  vShare = inBox / size;
  vFromMiddle = inBox - size * 0.5;
  vTexture = mix(aTexture.xy, aTexture.zw, vShare);
  if (vKind.x == 1) vTexture /= uAtlasSize.xy;

  vec2 point = aBox.xy + inBox;
  point.x += (size.y * 0.5 - inBox.y) * aCorner.z;
  vec2 pixel = aCorner.xy + aAxes.xy * point.x + aAxes.zw * point.y;
  gl_Position = vec4(pixel / uScreen.xy * 2.0 - 1.0, 0.0, 1.0);

  vHalf = vec4(size * 0.5, aCorner.w, scale);
  vCut = aCut;
  vClip = aClip;
  vFill0 = aFill0;
  vFill1 = aFill1;
  vEdge0 = aEdge0;
  vEdge1 = aEdge1;
}

#else

const int COVER = 1, PICTURE = 2;                                  // kinds
const int RIGHT = 1, GLOW = 2, FADE = 3, BALL = 4, BEVEL = 8;      // shades

in vec2 vFromMiddle;
in vec2 vShare;
in vec2 vTexture;
flat in vec4 vHalf;
flat in vec4 vCut;
flat in vec4 vClip;
flat in ivec4 vKind;
flat in vec4 vFill0, vFill1, vEdge0, vEdge1;
out vec4 outColor;

uniform sampler2D uAtlas;  // one channel: how much of the pixel a letter covers
uniform sampler2D uImage;

// 0 where the first colour stands, 1 where the second does
float ShadeAt(vec2 share, int shade) {
  if (shade == RIGHT) return share.x;
  if (shade == GLOW) return length((share - 0.5) * 1.4142);
  if (shade == FADE) return share.x * 1.7;
  if (shade == BALL) return length(share - vec2(0.36, 0.30)) * 1.35;
  return share.y;
}

// To the outline in points, negative inside.
float DistanceToShape(vec2 p, vec2 halfSize, vec4 cut) {
  if (cut.x < 0.0) return length(p) - min(halfSize.x, halfSize.y);
  vec2 beyond = abs(p) - halfSize;
  vec4 corners = vec4(-p.x - p.y, p.x - p.y, p.x + p.y, -p.x + p.y) - (halfSize.x + halfSize.y) + cut;
  corners *= 0.70711;
  return max(max(beyond.x, beyond.y), max(max(corners.x, corners.y), max(corners.z, corners.w)));
}

void main() {
  if (any(lessThan(gl_FragCoord.xy, vClip.xy)) || any(greaterThan(gl_FragCoord.xy, vClip.zw))) discard;
  int shade = vKind.y & 7;
  vec4 color = mix(vFill0, vFill1, clamp(ShadeAt(vShare, shade), 0.0, 1.0));
  if (shade == FADE) color.a *= 1.0 - smoothstep(0.6, 1.0, vShare.x);

  if (vKind.x == COVER) {
    color.a *= texture(uAtlas, vTexture).r;
    outColor = vec4(color.rgb * color.a, color.a);
    return;
  }
  if (vKind.x == PICTURE) color *= textureLod(uImage, vTexture, float(vKind.z) / 16.0);

  float pixels = vHalf.w;
  if (vKind.y >= BEVEL) {
    float fromTop = vFromMiddle.y + vHalf.y;
    color.rgb = mix(color.rgb, vec3(1.0), 0.14 * clamp((2.0 - fromTop) * pixels + 0.5, 0.0, 1.0));
    color.rgb *= 1.0 - 0.35 * clamp((fromTop - vHalf.y * 2.0 + 3.0) * pixels + 0.5, 0.0, 1.0);
  }
  float outside = DistanceToShape(vFromMiddle, vHalf.xy, vCut);
  if (vHalf.z > 0.0) {
    float onEdge = clamp((outside + vHalf.z) * pixels + 0.5, 0.0, 1.0);
    color = mix(color, mix(vEdge0, vEdge1, vShare.y), onEdge);
  }
  color.a *= clamp(0.5 - outside * pixels, 0.0, 1.0);
  if (vKind.w < 255) {
    // The hand of a clock, from the top to the right.
    float turned = atan(vFromMiddle.x, -vFromMiddle.y) / 6.28319;
    if (turned < 0.0) turned += 1.0;
    color.a *= clamp((float(vKind.w) / 255.0 - turned) * length(vFromMiddle) * 6.28319 * pixels + 0.5, 0.0, 1.0);
  }
  outColor = vec4(color.rgb * color.a, color.a);
}

#endif
