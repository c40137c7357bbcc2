#include "game/garage/elements/instant_conversion_popup_ugui.h"

class InstantConversionPopup final : public InstantConversionPopup_UGUI {};

static const RegisterComponent<InstantConversionPopup> s_class;
