#include "game/garage/moves/animations_selection_screen_ugui.h"

class AnimationsSelectionScreen final : public AnimationsSelectionScreen_UGUI {};

static const RegisterComponent<AnimationsSelectionScreen> s_class;
