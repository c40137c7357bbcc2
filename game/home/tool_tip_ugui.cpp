#include "game/home/tool_tip_ugui.h"

#include "engine/core/clock.h"
#include "engine/input/input.h"
#include "engine/tween/tween.h"
#include "engine/ui/canvas.h"
#include "engine/ui/utf8.h"
#include "game/menu/kdm_ext_methods.h"
#include "game/menu/popup_message_screen.h"

namespace {

const RegisterComponent<ToolTip_UGUI> s_class;

constexpr float kSeconds = 3;
constexpr float kNearEdge = 4;  // world units
// Points.
constexpr float kPointer = 16;
constexpr float kMargin = 24;

void Show(Label& label, const std::string& text, int width, int characterWrapLimit) {
  label.object->SetActive(!text.empty());
  label.SetText(text);
  const bool wraps = FromUtf8(text).size() > static_cast<size_t>(characterWrapLimit);
  label.SetMaxWidth(wraps ? static_cast<float>(width) : 0);
}

}  // namespace

ToolTip_UGUI* ToolTip_UGUI::Instance() { return KDMExtMethods::GetInstance<ToolTip_UGUI>(eUGUIScreenPanels::ToolTip); }

void ToolTip_UGUI::ShowTooltip(Object* target, const std::string& header, const std::string& description,
                               Direction direction, float offsetX, float offsetY, int width, int characterWrapLimit) {
  if (const auto* widget = target->Get<Widget>(); widget && widget->GetKit() == Kit::Sprites) {
    return PopupMessageScreen::ShowTooltip(target, header, description);
  }
  m_target = target;
  m_lifeTime = 0;
  m_offset = glm::vec2(offsetX, offsetY) * kPointsPerWorldUnit;
  object->SetActive(true);
  Show(*m_header, header, width, characterWrapLimit);
  Show(*m_description, description, width, characterWrapLimit);
  const float edge = object->Need<Widget>().Size().x / 2;
  m_side = SideOf(direction, target->Position().x / kPointsPerWorldUnit, edge / kPointsPerWorldUnit);
  Place();
  for (const Ref<const Widget> part : {m_box.Get(), m_pointer.Get()}) {
    part->object->SetLocalScale(glm::vec3(0));
    Tweens::Scale(part->object, {1, 1, 1}, {.seconds = 0.3f, .delay = 0.1f, .ease = Ease::OutBack});
  }
}

ToolTip_UGUI::Side ToolTip_UGUI::SideOf(Direction direction, float x, float screenEdge) {
  const bool isNearEdge = std::abs(x) + kNearEdge > screenEdge;
  switch (direction) {
    case Direction::UP:
    case Direction::UPPERCORNERS:
      return Side::Above;
    case Direction::DOWN:
      return Side::Below;
    case Direction::RIGHT:
      return Side::Right;
    case Direction::LEFT:
      return Side::Left;
    case Direction::LOWERCORNERS:
      return isNearEdge ? Side::Below : Side::Above;
    case Direction::NONE:
      break;
  }
  if (!isNearEdge) return Side::Above;
  return x < 0 ? Side::Right : Side::Left;
}

/// The pointer touches the target's edge, and the box the pointer. Both change over when there is no room on that side.
void ToolTip_UGUI::Place() {
  const auto* widget = m_target->Get<Widget>();
  const glm::vec2 half = (widget ? widget->Size() : glm::vec2(0)) / 2.0f;
  const glm::vec2 target(m_target->Position());
  object->Need<Widget>().LayoutNow();
  const glm::vec2 boxHalf = m_box->Size() / 2.0f;
  const glm::vec2 room = glm::max(object->Need<Widget>().Size() / 2.0f - kMargin - boxHalf, glm::vec2(0));

  const int axis = m_side == Side::Right || m_side == Side::Left ? 0 : 1;
  const float toPointer = half[axis] + kPointer / 2 + m_offset[axis], toBox = toPointer + kPointer / 2 + boxHalf[axis];
  float sign = m_side == Side::Above || m_side == Side::Right ? 1 : -1;
  if (std::abs(target[axis] + sign * toBox) > room[axis]) sign = target[axis] > 0 ? -1 : 1;

  glm::vec2 pointer = target, box = target;
  pointer[axis] += sign * toPointer;
  box[axis] += sign * toBox;
  if (axis == 1) box.x += target.x < 0 ? m_offset.x : -m_offset.x;
  m_pointer->object->SetPosition({pointer, 0});
  m_pointer->object->SetLocalAngles({0, 0, axis == 0 ? 90 * sign : 90 + 90 * sign});
  m_box->object->SetPosition({glm::clamp(box, -room, room), 0});
}

void ToolTip_UGUI::LateUpdate() {
  m_lifeTime += Time::Frame();
  const bool isOver = m_lifeTime > kSeconds || !m_target || !m_target->IsActive();
  if (isOver || (m_lifeTime > Time::Frame() && Input::IsAnythingPressed())) return HidePanel();
  Place();
}
