/*
 * Builds quads in world space, among them cards, lines and bands that turn to a camera, and draws
 * sprites and lines with them. In Collect a renderer empties its QuadList, adds quads for the
 * given camera, has Fill make a mesh of them and lists that with an identity matrix, since the
 * corners are already in place. Shapes may depend on the camera, so another camera needs another
 * Collect.
 */
#include "engine/render/world_quads.h"

#include "engine/render/camera.h"
#include "engine/render/draw_list.h"

namespace {

const RegisterComponent<SpriteRenderer> s_sprite;
const RegisterComponent<LineRenderer> s_line;

struct Axes {
  glm::vec3 right, up, forward, place;
};
Axes AxesOf(const Camera& camera) {
  // The view matrix takes the world to the camera, so its inverse holds the camera's axes and
  // place as columns.
  const glm::mat4 world = glm::inverse(camera.ViewMatrix());
  return {glm::vec3(world[0]), glm::vec3(world[1]), glm::vec3(world[2]), glm::vec3(world[3])};
}

const std::shared_ptr<Material>& PlainQuads() {
  static const auto material = Material::Make("colored_quad");
  return material;
}

}  // namespace

// Adding 0.5 before the cut to whole numbers rounds: 0.5 becomes 128. Clamping keeps a bright part
// out of its neighbour's bits. Red is the lowest byte, so opaque red is 0xFF0000FF.
uint32_t QuadList::Pack(const Color& color) {
  const glm::uvec4 bytes(glm::clamp(color.Numbers(), 0.0f, 1.0f) * 255.0f + 0.5f);
  return bytes.r | bytes.g << 8 | bytes.b << 16 | bytes.a << 24;
}

void QuadList::Add(const Corner& a, const Corner& b, const Corner& c, const Corner& d) {
  for (const Corner& corner : {a, b, c, a, c, d}) m_corners.push_back(corner);
}

void QuadList::AddCard(const Camera& camera, const glm::vec3& middle, const glm::vec2& size, const Color& color,
                       float turn, const glm::vec4& texture) {
  const Axes axes = AxesOf(camera);
  const float angle = glm::radians(turn);
  // Turns both axes within the card: at 90 degrees right becomes up, and up becomes left.
  const glm::vec3 right = (axes.right * std::cos(angle) + axes.up * std::sin(angle)) * size.x * 0.5f;
  const glm::vec3 up = (axes.up * std::cos(angle) - axes.right * std::sin(angle)) * size.y * 0.5f;
  const uint32_t packed = Pack(color);
  Add({middle - right - up, packed, {texture.x, texture.y}}, {middle + right - up, packed, {texture.z, texture.y}},
      {middle + right + up, packed, {texture.z, texture.w}}, {middle - right + up, packed, {texture.x, texture.w}});
}

void QuadList::AddLine(const Camera& camera, const glm::vec3& from, const glm::vec3& to, float width,
                       const Color& fromColor, const Color& toColor) {
  const Axes axes = AxesOf(camera);
  // An orthographic camera looks the same way everywhere; otherwise the direction is taken from
  // the middle of the line.
  const glm::vec3 toCamera = camera.isOrthographic ? -axes.forward : axes.place - (from + to) * 0.5f;
  const glm::vec3 across = glm::cross(to - from, toCamera);
  const float length = glm::length(across);
  if (length < 1e-9f) return;  // seen from its end
  const glm::vec3 side = across / length * (width / 2);
  const uint32_t first = Pack(fromColor), second = Pack(toColor);
  Add({from - side, first, {0, 0}}, {from + side, first, {1, 0}}, {to + side, second, {1, 1}},
      {to - side, second, {0, 1}});
}

void QuadList::AddBand(const Camera& camera, std::span<const BandPoint> points) {
  const Axes axes = AxesOf(camera);
  std::array<Corner, 2> last;
  for (size_t i = 0; points.size() > 1 && i < points.size(); ++i) {
    const BandPoint& point = points[i];
    // From the point before to the one after, or from one side alone at the ends. The two quads
    // that meet at a point share its corners, so a bend leaves no gap.
    const glm::vec3 way =
        points[std::min(i + 1, points.size() - 1)].position - points[i - std::min<size_t>(i, 1)].position;
    const glm::vec3 toCamera = camera.isOrthographic ? -axes.forward : axes.place - point.position;
    const glm::vec3 across = glm::cross(way, toCamera);
    const float length = glm::length(across);
    // Where the band is seen from its end it narrows to nothing instead of skipping the point, so
    // it stays connected.
    const glm::vec3 side = length < 1e-9f ? glm::vec3(0) : across / length * (point.width / 2);
    const float share = static_cast<float>(i) / static_cast<float>(points.size() - 1);
    const uint32_t color = Pack(point.color);
    const std::array<Corner, 2> corners{Corner{point.position - side, color, {0, share}},
                                        Corner{point.position + side, color, {1, share}}};
    if (i > 0) Add(last[0], last[1], corners[1], corners[0]);
    last = corners;
  }
}

const Mesh& QuadList::Fill() {
  if (!m_mesh) m_mesh = Mesh::Make("quads");
  // The corners go over as raw bytes, so the fields of Corner have to match
  // VertexLayout::Colored() in order and size.
  m_mesh->SetVertexBytes(VertexLayout::Colored(), std::as_bytes(std::span(m_corners)));
  return *m_mesh;
}

// ---- Sprites ----

Bounds SpriteRenderer::WorldBounds() const {
  // Half the diagonal to each side, in depth too, as the card may turn to the camera: 3 by 4
  // reaches 2.5.
  const glm::vec3 reach(glm::length(size) / 2);
  return Bounds{-reach, reach}.In(object->WorldMatrix());
}

void SpriteRenderer::Collect(const Camera& camera, DrawList& list) {
  m_quads.Clear();
  if (facesCamera) {
    m_quads.AddCard(camera, object->Position(), size * glm::vec2(object->Scale()), color);
  } else {
    const uint32_t packed = QuadList::Pack(color);
    const auto corner = [&](float x, float y) {
      return QuadList::Corner{object->ToWorld({(x - 0.5f) * size.x, (y - 0.5f) * size.y, 0}), packed, {x, y}};
    };
    m_quads.Add(corner(0, 0), corner(1, 0), corner(1, 1), corner(0, 1));
  }
  static const ShaderName kPicture("_MainTex");
  // SetTexture raises the version even for an equal value, so it is called only for a different
  // picture.
  if (m_values.GetTexture(kPicture) != picture) m_values.SetTexture(kPicture, picture);
  const Material& material = SharedMaterial() ? *SharedMaterial() : *PlainQuads();
  list.Add(m_quads.Fill(), 0, material, glm::mat4(1), picture ? &m_values : nullptr);
}

void SpriteRenderer::Describe(Members& m) {
  Renderer::Describe(m);
  m("picture", picture)("color", color)("size", size)("facesCamera", facesCamera);
}

// ---- Lines ----

void LineRenderer::Collect(const Camera& camera, DrawList& list) {
  m_quads.Clear();
  // The number of segments. With fewer than two points it is 0 or -1, but then nothing below
  // divides by it.
  const auto count = static_cast<float>(points.size()) - 1;
  const auto place = [&](size_t i) { return isInWorld ? points[i] : object->ToWorld(points[i]); };
  const auto colorAt = [&](size_t i) {
    const glm::vec4 color = glm::mix(startColor.Numbers(), endColor.Numbers(), static_cast<float>(i) / count);
    return Color{color.r, color.g, color.b, color.a};
  };
  for (size_t i = 0; i + 1 < points.size(); ++i) {
    // A segment has one width, taken at its middle: from 1 to 0 over two segments gives 0.75 and
    // 0.25. Colours are taken at the points and so run on smoothly.
    const float width = glm::mix(startWidth, endWidth, (static_cast<float>(i) + 0.5f) / count);
    m_quads.AddLine(camera, place(i), place(i + 1), width, colorAt(i), colorAt(i + 1));
  }
  if (!m_quads.IsEmpty()) {
    list.Add(m_quads.Fill(), 0, SharedMaterial() ? *SharedMaterial() : *PlainQuads(), glm::mat4(1));
  }
}

void LineRenderer::Describe(Members& m) {
  Renderer::Describe(m);
  m("points", points)("isInWorld", isInWorld)("startWidth", startWidth)("endWidth", endWidth);
  m("startColor", startColor)("endColor", endColor);
}
