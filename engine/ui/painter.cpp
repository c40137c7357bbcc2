#include "engine/ui/painter.h"

#include "engine/render/picture.h"
#include "engine/ui/font_face.h"
#include "engine/ui/glyph_atlas.h"
#include "engine/ui/icons.h"

namespace {

enum Kind : uint8_t { kShape, kCover, kPicture };
constexpr int kBevel = 8;  // added to the shade

float Tangent(float degrees) { return degrees == 0 ? 0 : std::tan(glm::radians(degrees)); }

}  // namespace

void Painter::Clear() {
  m_records.clear();
  m_batches.clear();
}

void Painter::Begin(const ScreenPlace& place, glm::vec2 size, float alpha, const glm::vec4& clip) {
  m_place = place;
  m_size = size;
  m_alpha = alpha;
  m_clip = clip;
  m_isUpright = place.IsUpright() && place.right.x > 0 && place.down.y < 0;
  m_scale = m_isUpright ? -place.down.y : glm::length(place.down);
}

uint32_t Painter::Pack(const Color& color, const Color& tint) const {
  const auto byte = [](float value) { return static_cast<uint32_t>(std::clamp(value, 0.0f, 1.0f) * 255 + 0.5f); };
  return byte(color.r * tint.r) | byte(color.g * tint.g) << 8 | byte(color.b * tint.b) << 16 |
         byte(color.a * tint.a * m_alpha) << 24;
}

Painter::Record& Painter::Add(const Box& box, const std::shared_ptr<Texture>& picture) {
  if (m_batches.empty() || (picture && m_batches.back().picture && m_batches.back().picture != picture)) {
    m_batches.push_back({picture, m_records.size(), 0});
  }
  Batch& batch = m_batches.back();
  if (picture) batch.picture = picture;
  ++batch.count;
  Record& record = m_records.emplace_back();
  record.axes = {m_place.right, m_place.down};
  record.cornerLeanBorder = {m_place.corner, 0, 0};
  record.box = box;
  record.clip = m_clip;
  record.sweep = 255;
  return record;
}

Painter::Record& Painter::AddShape(const WidgetShape& shape, const Box& box, const Color& tint,
                                   const std::shared_ptr<Texture>& picture) {
  Box snapped = box;
  if (m_isUpright) {
    // Edges between two pixels would blur.
    const glm::vec2 scale(m_place.right.x, m_place.down.y);
    const auto snap = [&](glm::vec2 point) { return (glm::round(m_place.At(point)) - m_place.corner) / scale; };
    const glm::vec2 low = snap({box.x, box.y}), high = snap({box.x + box.z, box.y + box.w});
    snapped = {low, high - low};
  }
  Record& record = Add(snapped, picture);
  record.kind = picture ? kPicture : kShape;
  record.shade = static_cast<uint8_t>(static_cast<int>(shape.shade) | (shape.bevel ? kBevel : 0));
  record.sweep = static_cast<uint8_t>(std::clamp(shape.sweep, 0.0f, 1.0f) * 255);
  record.cut = shape.round ? glm::vec4(-1) : shape.cut;
  const bool hasEdge = shape.edge.from.a > 0 || shape.edge.to.a > 0;
  record.cornerLeanBorder.z = Tangent(shape.lean);
  record.cornerLeanBorder.w = hasEdge ? shape.border : 0;
  record.fill[0] = Pack(shape.fill.from, tint);
  record.fill[1] = Pack(shape.fill.to, tint);
  record.edge[0] = Pack(shape.edge.from, tint);
  record.edge[1] = Pack(shape.edge.to, tint);
  return record;
}

void Painter::Draw(const WidgetShape& shape, const Box& box, const Color& tint) { AddShape(shape, box, tint, nullptr); }

void Painter::Draw(const std::shared_ptr<Texture>& picture, const WidgetShape& shape, const Box& box, const Color& tint,
                   const glm::vec4& part, float blur) {
  if (!picture) return;
  if (dynamic_cast<Picture*>(picture.get())) {
    // At about half its size and below it would skip pixels: jagged edges, and noise in place of details. A copy that
    // is still too large keeps it sharp.
    constexpr float kSharper = 0.8f;
    blur = std::max(blur, std::log2(picture->Width() * (part.z - part.x) / (box.z * m_scale)) - kSharper);
  }
  if (blur > 0) picture->SetFilter(Texture::Filter::Mipmaps);
  Record& record = AddShape(shape, box, tint, picture);
  record.texture = {part.x, part.w, part.z, part.y};  // the box counts from the top
  record.blur = static_cast<uint8_t>(std::clamp(blur, 0.0f, 15.0f) * 16);
}

void Painter::Draw(const Icon& icon, const Box& box, const Color& tint, const Paint* fill) {
  for (size_t i = 0; i < icon.parts.size(); ++i) {
    const Icon::Part& part = icon.parts[i];
    WidgetShape shape = part.shape;
    if (fill) shape.fill = *fill;
    const Box place(box.x + part.box.x * box.z, box.y + part.box.y * box.w, part.box.z * box.z, part.box.w * box.w);
    if (part.outlines.empty()) {
      AddShape(shape, place, tint, nullptr);
      continue;
    }
    const int width = static_cast<int>(std::lround(place.z * m_scale));
    const int height = static_cast<int>(std::lround(place.w * m_scale));
    if (width <= 0 || height <= 0) continue;
    const GlyphAtlas::Spot spot = GlyphAtlas::Get().IconPart(icon, i, width, height);
    Record& record = AddShape(shape, place, tint, nullptr);
    record.kind = kCover;
    record.texture = {spot.x, spot.y, spot.x + spot.width, spot.y + spot.height};
  }
}

void Painter::Draw(const Letter& letter, glm::vec2 pen, const Color& top, const Color& bottom, float lean) {
  glm::vec2 origin = pen;
  int quarter = 0;
  if (m_isUpright) {
    // On a whole pixel from top to bottom, on a quarter from left to right: sharp and evenly spaced.
    glm::vec2 pixel = m_place.At(pen);
    const float fine = std::floor(pixel.x * 4 + 0.5f) / 4;
    quarter = static_cast<int>((fine - std::floor(fine)) * 4);
    pixel = {std::floor(fine), std::round(pixel.y)};
    origin = (pixel - m_place.corner) / glm::vec2(m_place.right.x, m_place.down.y);
  }
  const GlyphAtlas::Spot spot =
      GlyphAtlas::Get().Letter(*letter.face, letter.glyph, letter.size * m_scale, quarter, letter.thickened);
  if (!spot.width) return;
  const float point = 1 / m_scale;
  const Box box(origin.x + spot.left * point, origin.y + spot.top * point, spot.width * point, spot.height * point);
  Record& record = Add(box);
  record.kind = kCover;
  record.texture = {spot.x, spot.y, spot.x + spot.width, spot.y + spot.height};
  if (lean != 0) {
    // The shader leans each box about its own middle, the text leans about its line.
    const float tangent = Tangent(lean);
    record.cornerLeanBorder.z = tangent;
    record.box.x += (pen.y - letter.size * 0.35f - box.y - box.w / 2) * tangent;
  }
  record.fill[0] = Pack(top, {});
  record.fill[1] = Pack(bottom, {});
}
