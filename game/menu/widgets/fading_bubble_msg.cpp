#include "game/menu/widgets/fading_bubble_msg.h"

#include "engine/core/clock.h"
#include "engine/ui/label.h"
#include "engine/ui/tint.h"

static const RegisterComponent<FadingBubbleMsg> s_class;

void FadingBubbleMsg::Start() {
  if (m_time < 0) ShowParts(false);
}

void FadingBubbleMsg::ShowMsg(const std::string& msg) {
  m_time = 0;
  ShowParts(true);
  if (auto* label = m_message->Get<Label>()) {
    label->SetText(msg);
    label->SetColor({0, 0, 0, 1});
  }
}

void FadingBubbleMsg::ShowParts(bool isShown) {
  for (Object* part : {&*m_box, &*m_pointer, &*m_message}) part->SetActive(isShown);
}

void FadingBubbleMsg::Update() {
  if (m_time < 0) return;
  constexpr float kFade = 0.5f, kStay = 3;
  m_time += Time::kFixedStep;  // each frame counts the same, however long it was
  const float alpha = std::clamp(std::min(m_time, 2 * kFade + kStay - m_time) / kFade, 0.0f, 1.0f);
  for (Object* part : {&*m_box, &*m_pointer}) SetTint(*part, {1, 1, 1, alpha});
  if (m_time < 2 * kFade + kStay) return;
  m_time = -1;
  ShowParts(false);
}
