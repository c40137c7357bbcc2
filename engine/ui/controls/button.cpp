/*
 * Registers the button component with Tap as a named operation.
 */
#include "engine/ui/controls/button.h"

static const auto s_class = RegisterComponent<Button>().Operation("Tap", &Button::Tap);
