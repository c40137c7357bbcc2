#pragma once
#include "engine/render/picture.h"
#include "engine/ui/widget_part.h"
#include "engine/ui/widget_shape.h"

/// Shows a picture, what a camera draws into a texture, or an icon. Without a size of its own the widget takes the
/// picture's.
class Image : public WidgetPart {
 public:
  Paint tint;
  /// How much of it is shown, 0 to 1.
  float amount = 1;
  FillFrom fillFrom = FillFrom::Left;

  /// What is seen, or none.
  std::shared_ptr<Texture> GetPicture() const { return m_texture ? m_texture : m_picture; }
  /// On this widget alone. None leaves what is there.
  void SetPicture(std::shared_ptr<Texture> picture);
  /// The same with the path of a file.
  void LoadPicture(std::string path);
  void SetIcon(std::string name) { m_icon = std::move(name); }
  /// The widget takes the picture's size: one point for a pixel.
  void SizeToPicture();
  /// Which part of the picture fills the widget: left, bottom, right, top from 0 to 1.
  void SetPart(const glm::vec4& part) { m_part = part; }

  void Describe(Members& m) override;
  glm::vec2 Measure(float maxWidth) override;
  void Draw(Painter& painter) override;

 private:
  std::shared_ptr<::Picture> m_picture;  // from a file
  std::shared_ptr<Texture> m_texture;    // from code, in place of it
  std::string m_icon;
  glm::vec4 m_part{0, 0, 1, 1};
  glm::vec4 m_cut{0};
  bool m_isRound = false;
  // It is not stretched: shown as large as fits, or so large that it covers all, with its edges cut off.
  bool m_keepsShape = false;
  bool m_covers = false;
  float m_blur = 0;  // steps to smaller copies of the picture
};
