/*
 * Registers the canvas component and gives its object a widget if it lacks one.
 */
#include "engine/ui/canvas.h"

#include "engine/ui/widget.h"

static const auto s_class = RegisterComponent<Canvas>();

Canvas::Canvas() { object->GetOrAdd<Widget>(); }

void Canvas::Describe(Members& m) { m("kit", kit)("depth", depth)("order", order)("takestaps", takesTaps); }
