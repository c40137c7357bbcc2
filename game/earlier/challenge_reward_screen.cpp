#include "game/challenges/screens/challenge_reward_screen_ugui.h"

class Challenge_RewardScreen final : public ChallengeRewardScreen_UGUI {};

static const RegisterComponent<Challenge_RewardScreen> s_class;
