#include "engine/ui/widget_shape.h"

void WidgetShape::Describe(Members& m) {
  m("fill", fill)("edge", edge)("border", border)("cut", cut)("round", round)("lean", lean)("bevel", bevel);
  m("shade", shade)("sweep", sweep);
}
