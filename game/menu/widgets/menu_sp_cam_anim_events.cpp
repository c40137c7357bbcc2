#include "game/menu/widgets/menu_sp_cam_anim_events.h"

#include "engine/core/members.h"
#include "game/menu/fades/fade_in_out.h"

static const auto s_class = RegisterComponent<MenuSpCamAnimEvents>()
                                .Operation("FadeInCurrentCut", &MenuSpCamAnimEvents::FadeInCurrentCut)
                                .Operation("FadeOutCurrentCut", &MenuSpCamAnimEvents::FadeOutCurrentCut);

void MenuSpCamAnimEvents::Describe(Members& m) { m("CameraFadeHandle", CameraFadeHandle); }

void MenuSpCamAnimEvents::FadeInCurrentCut(float duration) { CameraFadeHandle->FadeIn(duration); }
void MenuSpCamAnimEvents::FadeOutCurrentCut(float duration) { CameraFadeHandle->FadeOut(duration); }
