#include "game/challenges/screens/daily_challenge_milestone_popup_ugui.h"

class DailyChallengeMilestonePopup final : public DailyChallengeMilestonePopup_UGUI {};

static const RegisterComponent<DailyChallengeMilestonePopup> s_class;
