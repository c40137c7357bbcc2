#include "game/menu/widgets/challenge_timer.h"

#include "engine/ui/label.h"
#include "game/state/globals_player.h"

static const RegisterComponent<ChallengeTimer> s_class;

void ChallengeTimer::Update() {
  auto* label = object->GetBelow<Label>(true);
  if (!label || m_end.Ticks() <= 0) return;
  const TimeSpan left = std::max(m_end - Globals::GetDateTime_NoPlugin(), TimeSpan());
  label->SetText(fmt::format("{:02}D:{:02}H:{:02}M:{:02}S", left.Days(), left.Hours(), left.Minutes(), left.Seconds()));
}
