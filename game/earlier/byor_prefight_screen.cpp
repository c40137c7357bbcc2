#include "game/career/screens/byor_pre_fight_screen_ugui.h"

class ByorPrefightScreen final : public ByorPreFightScreen_UGUI {};

static const RegisterComponent<ByorPrefightScreen> s_class;
