#include "game/challenges/screens/challenge_selection_screen_ugui.h"

class ChallengeSelectionScreen final : public ChallengeSelectionScreen_UGUI {};

static const RegisterComponent<ChallengeSelectionScreen> s_class;
