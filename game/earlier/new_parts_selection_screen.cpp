#include "game/garage/parts/new_parts_selection_screen_ugui.h"

class NewPartsSelectionScreen final : public NewPartsSelectionScreen_UGUI {};

static const RegisterComponent<NewPartsSelectionScreen> s_class;
