#include "game/challenges/screens/challenge_fight_screen_ugui.h"

class Challenge_FightsScreen final : public ChallengeFightScreen_UGUI {};

static const RegisterComponent<Challenge_FightsScreen> s_class;
