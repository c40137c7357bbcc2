#include "game/career/fight_event_words.h"

#include "game/robots/built_robots.h"
#include "game/robots/robot_info.h"
#include "game/robots/robots_info.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/user_data.h"

std::string FightEventWords::IdOf(const RobotInfo& robot) {
  return robot.CustomRobotData ? fmt::format("Custom_{}", robot.CustomRobotData->m_custom_robot_slot)
                               : Globals::ToLower(robot.RobotName());
}

std::string FightEventWords::OpponentName() { return Globals::ToLower(Globals::GivenNameOf(*Globals::opponentRobot)); }

std::string FightEventWords::PartsOf(const CustomRobotData& robot) {
  std::string all;
  for (size_t i = 0; i < CustomRobotData::kParts; ++i) {
    const std::string& part = robot.m_custom_robot_part_info[i];
    const eLeague league = robot.m_custom_robot_part_league[i];
    all += fmt::format("{}{}.{}", i > 0 ? ";" : "", part, NameOf(league));
    if (league == eLeague::ELEMENTAL) all += "_" + NameOf(robot.m_custom_robot_part_element[i]);
    all += "." + NameOf(CRobotsInfo::Instance().GetRobotCategory(part));
  }
  return all;
}

int FightEventWords::RankOf(const RobotInfo& robot) { return robot.MyAPS().Rank(); }

std::string FightEventWords::NameOfBoost(eTappableBuff boost) {
  return boost == eTappableBuff::INVALID ? "NoBuff" : NameOf(boost);
}

std::string FightEventWords::PlayerBoost() {
  const eTappableBuff boost = FightAnalysisData::Instance().m_PlayerBuff;
  if (boost == eTappableBuff::INVALID) return NameOfBoost(boost);
  const bool isLeft = UserData::Instance().CurrentTappableBuff() != eTappableBuff::INVALID;
  return NameOf(boost) + (isLeft ? "_NC" : "_C");
}

bool FightEventWords::IsWon() { return FightAnalysisData::Instance().m_ePlayerWon == ePlayerType::USER_ROBOT; }
