#pragma once
#include <glm/vec2.hpp>
#include <glm/vec4.hpp>
#include <memory>
#include <vector>

#include "engine/ui/paint.h"

class Font;
class FontFace;
class Texture;
struct Icon;
struct TextLayout;
struct WidgetShape;

/// Where a widget lies on the screen: the pixel of its upper left corner and the pixels that one point takes to the
/// right and down. Pixels count from the lower left corner of the screen.
struct ScreenPlace {
  glm::vec2 corner{0};
  glm::vec2 right{1, 0};
  glm::vec2 down{0, -1};

  glm::vec2 At(glm::vec2 point) const { return corner + right * point.x + down * point.y; }
  glm::vec2 From(glm::vec2 pixel) const {
    const float area = right.x * down.y - right.y * down.x;
    const glm::vec2 way = pixel - corner;
    if (area == 0) return glm::vec2(-1e9f);  // squeezed to a line: no pixel lies in it
    return glm::vec2(way.x * down.y - way.y * down.x, way.y * right.x - way.x * right.y) / area;
  }
  bool IsUpright() const { return right.y == 0 && down.x == 0; }
};

/// Collects what widgets draw as a list of rectangles; widgets.glsl draws thousands of them in one call. Places are
/// points from the upper left corner of the widget, +y down; a box is left, top, width, height.
class Painter {
 public:
  using Box = glm::vec4;

  // ---- For widget parts ----
  glm::vec2 Size() const { return m_size; }
  void Draw(const WidgetShape& shape, const Box& box, const Color& tint = {});
  /// A texture over a shape, multiplied with its colours. `part` is left, bottom, right, top of the texture; `blur`
  /// takes it from smaller copies of it, if it has any.
  void Draw(const std::shared_ptr<Texture>& picture, const WidgetShape& shape, const Box& box, const Color& tint = {},
            const glm::vec4& part = {0, 0, 1, 1}, float blur = 0);
  /// `fill` takes the place of the icon's own colours.
  void Draw(const Icon& icon, const Box& box, const Color& tint = {}, const Paint* fill = nullptr);
  /// One letter with its pen at `pen`. The colour runs from `top` to `bottom` over the letter.
  struct Letter {
    const FontFace* face;
    uint32_t glyph;
    float size;
    bool thickened;
  };
  void Draw(const Letter& letter, glm::vec2 pen, const Color& top, const Color& bottom, float lean = 0);

  // ---- For the layout ----
  /// What follows belongs to this widget. `clip`: left, bottom, right, top in pixels.
  void Begin(const ScreenPlace& place, glm::vec2 size, float alpha, const glm::vec4& clip);
  void Clear();

  /// One rectangle as the shader reads it, see content/shaders/widgets.glsl.
  struct Record {
    glm::vec4 axes;
    glm::vec4 cornerLeanBorder;
    glm::vec4 box;
    glm::vec4 cut;
    glm::vec4 texture;
    glm::vec4 clip;
    uint8_t kind, shade, blur, sweep;
    uint32_t fill[2];
    uint32_t edge[2];
  };
  /// Neighbours in the list that show the same picture, or none, go together.
  struct Batch {
    std::shared_ptr<Texture> picture;
    size_t first;
    size_t count;
  };
  const std::vector<Record>& Records() const { return m_records; }
  const std::vector<Batch>& Batches() const { return m_batches; }

 private:
  Record& Add(const Box& box, const std::shared_ptr<Texture>& picture = nullptr);
  Record& AddShape(const WidgetShape& shape, const Box& box, const Color& tint,
                   const std::shared_ptr<Texture>& picture);
  uint32_t Pack(const Color& color, const Color& tint) const;

  ScreenPlace m_place;
  glm::vec2 m_size{0};
  float m_alpha = 1;
  glm::vec4 m_clip{0};
  float m_scale = 1;  // pixels for a point
  bool m_isUpright = true;
  std::vector<Record> m_records;
  std::vector<Batch> m_batches;
};
