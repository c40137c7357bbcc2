#include "game/rewards/inbox/inbox_countdown.h"

#include "engine/core/clock.h"
#include "engine/ui/label.h"
#include "game/menu/base_screen.h"
#include "game/state/labels/utility_text.h"

static const RegisterComponent<InboxCountdown> s_class;

void InboxCountdown::Show(std::shared_ptr<InboxMessage> message) {
  m_message = std::move(message);
  m_toNextSecond = 0;
  object->SetActive(m_message->m_bIsTimerActive);
  if (m_message->m_bIsTimerActive) ShowTime();
}

void InboxCountdown::ShowTime() {
  const int64_t seconds = m_message->ElapseTime();
  std::string text;
  if (seconds > 0) {
    text = BaseScreen::GetValueText("inbox_expires_text") + " : " +
           Utility::GetTimeRemainingText(static_cast<double>(seconds));
  }
  object->Need<Label>().SetText(text);
}

void InboxCountdown::Update() {
  if (!m_message || (m_toNextSecond -= Time::RealFrame()) > 0) return;
  m_toNextSecond = 1;
  ShowTime();
  if (m_message->ElapseTime() > 0) return;
  const auto message = m_message;  // the screen may take this row away
  InboxEvents::OnInboxExpireEvent(message);
  InboxEvents::OnBadgeRefresh();
}
