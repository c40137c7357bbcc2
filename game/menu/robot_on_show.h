#pragma once

/// Takes `MainController::m_objCustomRobot` off the stage, if one stands there: for screens that show no robot or make
/// another one, and on the way to a fight.
void RemoveRobotOnShow();
