#include "game/career/screens/career_reward_screen_ugui.h"

class NewRewardscreen final : public CareerRewardScreen_UGUI {};

static const RegisterComponent<NewRewardscreen> s_class;
