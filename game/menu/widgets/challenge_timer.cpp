#include "game/menu/widgets/challenge_timer.h"

#include "engine/ui/label.h"
#include "game/state/globals_player.h"
#include "game/state/labels/utility_text.h"

static const RegisterComponent<ChallengeTimer> s_class;

void ChallengeTimer::Describe(Members& m) { m("m_TimerTxt", m_TimerTxt); }

void ChallengeTimer::Update() {
  if (m_end.Ticks() <= 0) return;
  const TimeSpan left = std::max(m_end - Globals::GetDateTime_NoPlugin(), TimeSpan());
  if (m_TimerTxt) return m_TimerTxt->SetText(Utility::GetTimeRemainingText(left.TotalSeconds()));
  auto* label = object->GetBelow<Label>(true);
  if (label) label->SetText(WithDays(left));
}

std::string ChallengeTimer::WithDays(const TimeSpan& left) {
  return fmt::format("{:02}D:{:02}H:{:02}M:{:02}S", left.Days(), left.Hours(), left.Minutes(), left.Seconds());
}
