#include "game/menu/fades/fade_in_out_object.h"

#include "game/menu/fades/widget_alpha.h"

static const RegisterComponent<FadeInOutObject> s_class;

void FadeInOutObject::Show(float alpha) {
  SetWidgetAlpha(*object, alpha);
  for (Object* child : object->Children()) SetWidgetAlpha(*child, alpha);
}
