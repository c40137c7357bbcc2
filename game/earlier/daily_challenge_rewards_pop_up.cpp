#include "game/challenges/screens/daily_challenge_rewards_popup_ugui.h"

class DailyChallenge_RewardsPopUp final : public DailyChallenge_RewardsPopUp_UGUI {};

static const RegisterComponent<DailyChallenge_RewardsPopUp> s_class;
