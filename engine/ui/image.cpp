#include "engine/ui/image.h"

#include "engine/ui/icons.h"
#include "engine/ui/painter.h"

static const auto s_class = RegisterComponent<Image>().Operation("LoadPicture", &Image::LoadPicture);

void Image::Describe(Members& m) {
  m("picture", m_picture)("shape", m_icon)("tint", tint)("amount", amount)("fillfrom", fillFrom)("part", m_part);
  m("picturecut", m_cut)("pictureround", m_isRound)("keepshape", m_keepsShape)("covers", m_covers);
  m("blur", m_blur);
}

void Image::SetPicture(std::shared_ptr<Texture> picture) {
  if (picture) m_texture = std::move(picture);
}
void Image::LoadPicture(std::string path) { SetPicture(LoadAsset<::Picture>(path)); }

glm::vec2 Image::Measure(float) {
  const auto picture = GetPicture();
  return picture ? glm::vec2(picture->Width(), picture->Height()) * glm::vec2(m_part.z - m_part.x, m_part.w - m_part.y)
                 : glm::vec2(0);
}
void Image::SizeToPicture() {
  const glm::vec2 size = Measure(0);
  widget.SetSize(size.x, size.y);
}

void Image::Draw(Painter& painter) {
  glm::vec2 size = painter.Size();
  if (const Icon* icon = m_icon.empty() ? nullptr : Icon::Find(m_icon)) {
    painter.Draw(*icon, {0, 0, size}, {}, tint == Paint() ? nullptr : &tint);
    return;
  }
  const auto picture = GetPicture();
  if (!picture) return;
  glm::vec2 corner(0);
  glm::vec4 part = m_part;
  if (const glm::vec2 own = Measure(0); own.x > 0 && own.y > 0) {
    const glm::vec2 scales = size / own;
    if (m_keepsShape) {
      const glm::vec2 fitted = own * std::min(scales.x, scales.y);
      corner = (size - fitted) / 2.0f;
      size = fitted;
    } else if (m_covers) {
      const glm::vec2 cutOff = (1.0f - scales / std::max(scales.x, scales.y)) / 2.0f;
      const glm::vec2 edges = cutOff * glm::vec2(part.z - part.x, part.w - part.y);
      part += glm::vec4(edges, -edges);
    }
  }
  WidgetShape frame;
  frame.fill = tint;
  frame.cut = m_cut;
  frame.round = m_isRound;
  const float shown = std::clamp(amount, 0.0f, 1.0f);
  if (shown <= 0) return;
  const glm::vec2 hidden = (1 - shown) * size, away = (1 - shown) * glm::vec2(part.z - part.x, part.w - part.y);
  switch (fillFrom) {
    case FillFrom::Left:
      size.x -= hidden.x;
      part.z -= away.x;
      break;
    case FillFrom::Right:
      size.x -= hidden.x;
      corner.x += hidden.x;
      part.x += away.x;
      break;
    case FillFrom::Bottom:
      size.y -= hidden.y;
      corner.y += hidden.y;
      part.w -= away.y;
      break;
    case FillFrom::Top:
      size.y -= hidden.y;
      part.y += away.y;
      break;
    case FillFrom::Clock:
      frame.sweep = shown;
  }
  painter.Draw(picture, frame, {corner, size}, {}, part, m_blur);
}
