#include "game/daily/login/calendar_screen_ugui.h"

class CalendarScreen final : public CalendarScreen_UGUI {};

static const RegisterComponent<CalendarScreen> s_class;
