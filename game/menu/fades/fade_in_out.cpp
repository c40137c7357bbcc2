#include "game/menu/fades/fade_in_out.h"

#include "engine/core/members.h"
#include "game/menu/fades/widget_alpha.h"

static const RegisterComponent<FadeInOut> s_class;

void FadeInOut::Show(float alpha) { SetWidgetAlpha(*object, alpha); }

void FadeInOut::Describe(Members& m) { m("bIsRealTime", m_isInRealTime); }
