#include "game/home/plain_panels.h"

#include "engine/ui/widget.h"
#include "game/effects/showroom/dealer_camera_controller.h"

namespace {

const RegisterComponent<BackgroundPanel_UGUI> s_background;
const RegisterComponent<GenericBg_Panel_UGUI> s_generic;
const RegisterComponent<InnerWindowPanel_UGUI> s_innerWindow;
const RegisterComponent<PrefightBg_Panel_UGUI> s_prefight;
const RegisterComponent<HomeScreen3DRobot_UGUI> s_robot;

}  // namespace

void HomeScreen3DRobot_UGUI::Start() {
  const float height = glm::distance(upperpoint->LocalPosition(), bottompoint->LocalPosition());
  object->Need<Widget>().SetSize(height, height);
}

void HomeScreen3DRobot_UGUI::ShowPanel() {
  PlainPanel::ShowPanel();
  if (auto* camera = FindComponent<DealerCameraController>(true)) camera->ContinueCameraController();
}

void HomeScreen3DRobot_UGUI::HidePanel() {
  PlainPanel::HidePanel();
  if (auto* camera = FindComponent<DealerCameraController>(true)) camera->StopCameraController();
}
