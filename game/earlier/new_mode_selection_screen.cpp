#include "game/career/screens/new_mode_selection_screen_ugui.h"

class NewModeSelectionScreen final : public NewModeSelectionScreen_UGUI {};

static const RegisterComponent<NewModeSelectionScreen> s_class;
