#include "game/challenges/screens/challenge_screen_ugui.h"

class ChallengesScreen final : public ChallengeScreen_UGUI {};

static const RegisterComponent<ChallengesScreen> s_class;
