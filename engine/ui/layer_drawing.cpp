// Brings the layers of widgets to the screen, among the cameras.
#include "engine/render/camera.h"
#include "engine/render/drawing.h"
#include "engine/render/material.h"
#include "engine/render/mesh.h"
#include "engine/render/picture.h"
#include "engine/render/render_texture.h"
#include "engine/render/screen.h"
#include "engine/ui/glyph_atlas.h"
#include "engine/ui/layout.h"
#include "engine/ui/widget.h"

namespace {

/// One list of rectangles and the meshes that carry it to the device.
class LayerDrawer {
 public:
  /// Draws the layers up to that depth that were not drawn in this frame yet.
  void DrawUpTo(float depth) {
    const auto& layers = Layout::Get().Layers();
    if (m_next == 0) GlyphAtlas::Get().BeginFrame();
    m_painter.Clear();
    for (; m_next < layers.size() && layers[m_next].depth < depth; ++m_next) layers[m_next].Paint(m_painter);
    Show(nullptr, {Screen::Width(), Screen::Height()});
    if (depth == std::numeric_limits<float>::infinity()) m_next = m_mesh = 0;
  }

  std::shared_ptr<Picture> TakePicture(const std::vector<Layout::Layer>& layers, int width, int height) {
    const auto texture = RenderTexture::Temporary(width, height, 0, RenderTexture::Format::Screen);
    texture->Clear({0, 0, 0, 1});
    for (const Layout::Layer& layer : layers) layer.Paint(m_painter);
    Show(texture, {width, height});
    return texture->Read();
  }

 private:
  /// What the painter has. No target: the screen.
  void Show(const std::shared_ptr<RenderTexture>& target, glm::vec2 size) {
    if (m_painter.Records().empty()) return;
    static const VertexLayout layout{{{0, 4},
                                      {1, 4},
                                      {2, 4},
                                      {3, 4},
                                      {4, 4},
                                      {5, 4},
                                      {6, 4, VertexLayout::Kind::Byte},
                                      {7, 4, VertexLayout::Kind::Byte},
                                      {8, 4, VertexLayout::Kind::Byte},
                                      {9, 4, VertexLayout::Kind::Byte},
                                      {10, 4, VertexLayout::Kind::Byte}}};
    if (!m_material) m_material = Material::Make("widgets");
    const auto& atlas = GlyphAtlas::Get().Texture();
    m_material->SetTexture("uAtlas", atlas);
    m_material->SetVector("uAtlasSize", {atlas->Width(), atlas->Height(), 0, 0});
    m_material->SetVector("uScreen", {size, 0, 0});
    Drawing::SetTarget(target);
    const auto records = std::as_bytes(std::span(m_painter.Records()));
    for (const Painter::Batch& batch : m_painter.Batches()) {
      if (m_mesh == m_meshes.size()) {
        m_meshes.push_back(Mesh::Make("widgets"));
        m_meshes.back()->SetVertexCount(4);
        m_meshes.back()->SetShape(Mesh::Shape::Strip);
      }
      Mesh& mesh = *m_meshes[m_mesh++];
      mesh.SetInstances(layout,
                        records.subspan(batch.first * sizeof(Painter::Record), batch.count * sizeof(Painter::Record)));
      m_material->SetTexture("uImage", batch.picture);
      Drawing::Draw(mesh, *m_material);
    }
  }

  Painter m_painter;
  std::shared_ptr<Material> m_material;
  std::vector<std::shared_ptr<Mesh>> m_meshes;  // one for each batch of a frame
  size_t m_mesh = 0;
  size_t m_next = 0;
};

const bool s_draws = [] {
  Camera::SetDrawBehind([drawer = std::make_shared<LayerDrawer>()](float depth) { drawer->DrawUpTo(depth); });
  return true;
}();

}  // namespace

std::shared_ptr<Picture> Widget::TakePicture(int width, int height) {
  if (!Screen::HasDevice()) return nullptr;
  return LayerDrawer().TakePicture(Layout::Get().LayersOf(*this, {width, height}), width, height);
}
