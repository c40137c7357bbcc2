#pragma once
#include <optional>
#include <string>

#include "game/reports/payment.h"

class CustomRobotData;

/// Gives built robots another element, for modules and cash. The garage changes the elemental parts; challenges that
/// want a certain element have the whole robot made of it at once. Both save the robot. Main thread only.
namespace ElementConversion {

struct Price {
  int modules = 0;  ///< of the new element
  int cash = 0;
};

/// Takes modules only, as many as `CustomRobotData::GetConversionCost` says. False: there are too few, and nothing
/// happens.
bool ChangeElement(CustomRobotData& robot, eElement element);
/// Tells analytics that the player has done so, and where: "Edit_Section".
void SendChanged(const std::string& place, eElement from, eElement to, const Payment& payment);

/// Of all its parts. Only a robot that is made of one element already is paid for with modules, and with cash for those
/// that the player lacks. Nothing: it can't be had, because parts are missing or nobody sells modules.
std::optional<Price> PriceOfWholeRobot(const CustomRobotData& robot, eElement element);
/// Answers what was paid. Nothing: the player hasn't enough, or it can't be had.
std::optional<Price> ConvertWholeRobot(CustomRobotData& robot, eElement element);

// ---- What the popups show ----

/// So many of the element's modules, with their sign.
std::string ModulesText(eElement element, int count);
/// How many the player has, and in a second line how many he lacks to change the robot's element.
std::string BalanceText(const CustomRobotData& robot, eElement element);

}  // namespace ElementConversion
