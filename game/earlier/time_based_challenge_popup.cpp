#include "game/challenges/screens/time_based_challenge_popup_ugui.h"
#include "game/menu/widgets/challenge_timer.h"

/// The news of a timed challenge in the earlier menu.
class TimeBasedChallengePopup final : public TimeBasedChallengePopup_UGUI {
  std::string TextOf(const TimeSpan& left) const override { return ChallengeTimer::WithDays(left); }
};

static const RegisterComponent<TimeBasedChallengePopup> s_class;
