#include "game/challenges/ch_conditions.h"

#include "engine/core/log.h"
#include "engine/storage/preferences.h"
#include "game/career/tournament.h"
#include "game/challenges/ch_challenge.h"
#include "game/garage/garage_calls.h"
#include "game/garage/parts/workbench.h"
#include "game/menu/main_controller.h"
#include "game/menu/screen_calls.h"
#include "game/robots/custom_robot_handler.h"
#include "game/robots/owned_parts_info.h"
#include "game/robots/owned_robots_info.h"
#include "game/robots/player_robot_info.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/user_data.h"
#include "game/state/table_lines.h"

using enum Ch_Cond_Const;

namespace {

using Condition = ChChallenge::CondData;
using Answer = ChConditions::Answer;

/// No shop sells its parts.
bool IsOnlyWon(const PartKey& part) {
  return Globals::Contains(part.robot, "daraz") || Globals::Contains(part.robot, "dadid");
}

PartKey ReadPart(const std::string& code) {
  const auto part = PartKey::Read(code);
  if (!part) throw std::runtime_error(fmt::format("\"{}\" is no part", code));
  return *part;
}

/// Elements don't mix, so a robot without one takes the first in which the player has the part.
eElement ElementFor(const CustomRobotData& robot, const PartKey& part) {
  if (robot.IsAnyPartElement() != eElement::NONE) return robot.IsAnyPartElement();
  for (const eElement element : {eElement::FIRE, eElement::DARKMATTER, eElement::ELECTRIC, eElement::ICE}) {
    if (COwnedPartsInfo::Instance().IsPartOwned(part.robot, part.part, part.league, element)) return element;
  }
  return eElement::NONE;
}

/// With a copy of the player's that no robot wears, if there is one.
PartKey WithCopy(PartKey part) {
  part.copy = COwnedPartsInfo::Instance().GetPartIndex(part.robot, part.part, part.league, part.element);
  return part;
}

bool Fits(const PartKey& worn, const PartKey& wanted) {
  return Globals::Equals(worn.robot, wanted.robot) && worn.league == wanted.league;
}

/// What the condition asks for and the robot doesn't wear.
std::vector<PartKey> MissingParts(const Condition& condition, const CustomRobotData& robot) {
  if (condition.m_Cond == CC_REQ_PART) {
    const PartKey part = ReadPart(condition.m_Val);
    return Fits(PartKey::In(robot, part.part), part) ? std::vector<PartKey>() : std::vector{WithCopy(part)};
  }
  std::vector<PartKey> missing;
  const TableLine places(condition.m_Val, 0, '|');
  eElement element = eElement::NONE;  // one for all
  for (size_t i = 0; i < CustomRobotData::kParts; ++i) {
    if (places.Text(i).empty()) continue;
    PartKey part = ReadPart(places.Text(i));
    part.part = static_cast<eBodyPartType>(i);
    const PartKey worn = PartKey::In(robot, part.part);
    const bool isElemental = part.league == eLeague::ELEMENTAL;
    if (Fits(worn, part)) {
      if (isElemental && element == eElement::NONE) element = worn.element;
      if (!isElemental || worn.element == element) continue;
    }
    if (isElemental && element == eElement::NONE) element = ElementFor(robot, part);
    part.element = isElemental ? element : eElement::NONE;
    missing.push_back(WithCopy(part));
  }
  return missing;
}

/// Whether the condition asks for just such a robot: any built one, or one that is all of an element.
bool IsAskedFor(const CustomRobotData& build, const Condition& condition) {
  const auto isOf = [&build](eElement element) { return element != eElement::NONE && build.AllPartsElement(element); };
  if (condition.m_Cond == CC_REQ_ANY_ELEMENTROBO) return isOf(build.IsAnyPartElement());
  if (condition.m_Cond != CC_REQ_SPECIFIC_ELEMENTROBO) return condition.m_Cond == CC_REQ_BYOR;
  return isOf(TableLine(condition.m_Val).EnumInAnyCase<eElement>(0));
}

/// The player's first one, or null.
std::shared_ptr<CustomRobotData> FindBuiltRobot(const Condition& condition) {
  for (int slot = 0; slot < Globals::MAX_BYOR_SLOTS(); ++slot) {
    const auto robot = CustomRobotHandler::Instance().GetCustomRobotInfo(slot);
    if (robot && robot->IsRobotCreationComplete() && IsAskedFor(*robot, condition)) return robot;
  }
  return nullptr;
}

// ---- One condition ----

/// Whether the robot may take part at all.
bool IsRobotCompatible(const Condition& condition, const PlayerRobotInfo& robot, const CustomRobotData* build) {
  if (condition.m_Cond == CC_REQ_TIER) return TableLine(condition.m_Val).Int(0) == robot.MyTier() + 1;
  if (condition.m_Cond != CC_REQ_PART) return true;
  const PartKey part = ReadPart(condition.m_Val);
  if (!build) return false;
  const eElement element = build->IsAnyPartElement();
  const bool isOfOther = part.league == eLeague::ELEMENTAL && element != eElement::NONE && element != part.element;
  return !isOfOther && (!IsOnlyWon(part) || Globals::Equals(PartKey::In(*build, part.part).robot, part.robot));
}

bool HasParts(const Condition& condition, const CustomRobotData* build, Answer& answer) {
  if (!build) return false;
  const std::vector<PartKey> missing = MissingParts(condition, *build);
  answer.m_ShowEquipBtn =
      !missing.empty() && std::ranges::all_of(missing, [](const auto& part) { return part.copy >= 0; });
  if (condition.m_Cond == CC_REQ_PART && !missing.empty() && !answer.m_ShowEquipBtn) {
    answer.m_ShowInstantBtn = true;
    answer.m_ShowInfoBtn = IsOnlyWon(missing[0]);
  }
  return missing.empty();
}

/// A built robot can get other elements, for modules, unless there is one that needs none.
bool HasElement(const Condition& condition, const CustomRobotData* build, Answer& answer) {
  const bool isOf = build && IsAskedFor(*build, condition);
  answer.m_ShowEquipBtn = !isOf && FindBuiltRobot(condition);
  answer.m_ShowInstantBtn = build && !isOf && !answer.m_ShowEquipBtn;
  return isOf;
}

/// "3-FIRE". The flag for Help stays set, so that it shows when a later condition fails.
bool HasElementalParts(const Condition& condition, const CustomRobotData* build, Answer& answer) {
  const TableLine value(condition.m_Val, 0, '-');
  const auto element = value.EnumInAnyCase<eElement>(1);
  answer.m_ShowHelpBtn |= build != nullptr;
  return build && build->GetElementCount(element) >= value.Int(0);
}

bool IsMet(const Condition& condition, const PlayerRobotInfo& robot, const CustomRobotData* build, Answer& answer) {
  const TableLine value(condition.m_Val);
  switch (condition.m_Cond) {
    case CC_REQ_BYOR:
      if (!build) (FindBuiltRobot(condition) ? answer.m_ShowEquipBtn : answer.m_ShowHelpBtn) = true;
      return build != nullptr;
    case CC_REQ_PART:
    case CC_REQ_MULTIPLE_PARTS:
      return HasParts(condition, build, answer);
    case CC_REQ_MIN_LVL: {
      const bool isHighEnough = UserData::Instance().m_objCurrentUserLevel.CurrentLevel() >= value.Int(0);
      answer.m_ShowHelpBtn |= !isHighEnough;
      return isHighEnough;
    }
    case CC_REQ_NO_UP:
      return robot.GetUpgradeCount() < 1;
    case CC_REQ_ANY_ROBO:
    case CC_REQ_TIER:  // it is compatible
      return true;
    case CC_REQ_ROBO: {
      if (Globals::Equals(robot.RobotName(), condition.m_Val)) return true;
      const bool isOwned = COwnedRobotsInfo::Instance().IsRobotOwned(condition.m_Val);
      (isOwned ? answer.m_ShowEquipBtn : answer.m_ShowInstantBtn) = true;
      return false;
    }
    case CC_REQ_SPECIFIC_ELEMENTROBO:
    case CC_REQ_ANY_ELEMENTROBO:
      return HasElement(condition, build, answer);
    case CC_REQ_NO_OF_PART_OF_ELEMENTS:
      return HasElementalParts(condition, build, answer);
    default:
      return false;
  }
}

bool IsCareerBefore(const std::string& fight) {
  const TableLine value(fight, 0, '-');
  const Tournament& career = Tournament::Instance();
  return std::pair(career.CurrentProgressedTier(), career.PlayerProgressionFightIndex()) <=
         std::pair(value.Int(0), value.Int(1));
}

// ---- Equipping ----

/// Answers whether the robot has other parts now.
bool EquipFor(const Condition& condition) {
  const std::shared_ptr<PlayerRobotInfo> robot = GarageCalls::TakeSelectedRobot();
  const CustomRobotData* build = robot ? robot->CustomRobotData.get() : nullptr;
  if (const auto other = build && IsAskedFor(*build, condition) ? nullptr : FindBuiltRobot(condition)) {
    GarageCalls::SelectRobot(other->CustomRobotName());
  } else if (condition.m_Cond == CC_REQ_ROBO && COwnedRobotsInfo::Instance().IsRobotOwned(condition.m_Val)) {
    GarageCalls::SelectRobot(condition.m_Val);
  } else if (build && (condition.m_Cond == CC_REQ_PART || condition.m_Cond == CC_REQ_MULTIPLE_PARTS)) {
    const std::vector<PartKey> missing = MissingParts(condition, *build);
    return std::ranges::count_if(missing, Workbench::PutOn) > 0;
  }
  return false;
}

}  // namespace

bool ChConditions::CheckChallengeLockCondition(const ChChallenge& challenge) {
  using enum Ch_UCond_Const;
  const std::string& value = challenge.m_UnCondData.m_Val;
  const UserData& player = UserData::Instance();
  try {
    switch (challenge.m_UnCondData.m_UCond) {
      case NONE:
        return false;
      case CC_UC_CROSS_TIER:
        return IsCareerBefore(value);
      case CC_UC_OWN_ROBOT:
        return !COwnedRobotsInfo::Instance().IsRobotOwned(value);
      case CC_UC_EQUIP_ROBOT:
        return !Globals::Equals(player.PlayerRobotName(), value);
      case CC_UC_EQUIP_BYOR:
        return !player.m_objSelectedRobot || !player.m_objSelectedRobot->m_bIsCustomRobot;
    }
  } catch (const std::exception& error) {
    LogError("{} stays locked: {}", challenge.m_Key, error.what());
  }
  return true;
}

Answer ChConditions::DoesPlayerFulfillAllChCond(const ChChallenge& challenge) {
  Answer answer;
  const std::shared_ptr<PlayerRobotInfo> robot = UserData::Instance().m_objSelectedRobot;
  if (!robot) return answer;
  answer.m_CompatibleRobot = answer.isFulfilled = true;
  const CustomRobotData* build = robot->CustomRobotData.get();
  for (const Condition& condition : challenge.m_CondData) {
    try {
      answer.m_CompatibleRobot = IsRobotCompatible(condition, *robot, build);
      answer.isFulfilled = answer.m_CompatibleRobot && IsMet(condition, *robot, build, answer);
    } catch (const std::exception& error) {
      LogError("Nobody can meet a condition of {}: {}", challenge.m_Key, error.what());
      answer.m_ShowHelpBtn = true;
      answer.isFulfilled = false;
    }
    if (!answer.isFulfilled) break;
  }
  return answer;
}

void ChConditions::Equip(const ChChallenge& challenge) {
  bool areThereNewParts = false;
  for (const Condition& condition : challenge.m_CondData) {
    try {
      areThereNewParts |= EquipFor(condition);
    } catch (const std::exception& error) {
      LogError("Nothing can be equipped for {}: {}", challenge.m_Key, error.what());
    }
  }
  MainController& menu = ScreenCalls::Menu();
  if (areThereNewParts) menu.SaveBYOR();
  if (const auto robot = UserData::Instance().m_objSelectedRobot) robot->UpdateAps();
  menu.UpdateUserDataOnScreen();
}
