#include "game/career/screens/career_screen_ugui.h"

class CareerScreen final : public CareerScreen_UGUI {};

static const RegisterComponent<CareerScreen> s_class;
