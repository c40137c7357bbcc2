#include "game/home/guest_robot.h"

#include "game/menu/main_controller.h"

static const RegisterComponent<GuestRobot> s_class;

void GuestRobot::LateUpdate() {
  for (Object* model : object->Children()) model->SetActive(!MainController::m_objCustomRobot);
}
