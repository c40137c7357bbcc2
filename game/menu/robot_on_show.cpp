#include "game/menu/robot_on_show.h"

#include "game/menu/main_controller.h"
#include "game/robots/model/custom_robot.h"

void RemoveRobotOnShow() {
  if (MainController::m_objCustomRobot) MainController::m_objCustomRobot->DestroyRobot();
  MainController::m_objCustomRobot = nullptr;
}
