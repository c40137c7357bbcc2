#include "game/gallery/described_robot.h"

#include "game/career/tournament.h"
#include "game/robots/robot_info.h"
#include "game/robots/robot_rules.h"
#include "game/robots/robots_info.h"
#include "game/state/labels/globals_text.h"

namespace {

std::shared_ptr<RobotInfo> BuildFrom(const std::vector<std::string>& donors) {
  auto build = std::make_shared<CustomRobotData>();
  for (size_t part = 0; part < CustomRobotData::kParts; ++part) {
    build->m_custom_robot_part_info[part] = donors[part % donors.size()];
  }
  build->m_custom_robot_anim_info.fill(donors.front());
  auto robot = std::make_shared<RobotInfo>(build->CustomRobotName());
  robot->CustomRobotData = build;
  if (const CRobot* strength = CRobotsInfo::Instance().GetRobotInfo(donors.front(), eLeague::BRONZE)) {
    robot->SetBaseAps(strength->GetUpgradeStageInfo(0).m_objStageAps);
  }
  return robot;
}

void SetParts(RobotInfo& robot, eLeague league, eElement element) {
  if (!robot.CustomRobotData) return;
  robot.CustomRobotData->m_custom_robot_part_element.fill(element);
  robot.CustomRobotData->m_custom_robot_part_league.fill(league);
}

/// As the career's opponents and the player's upgraded robots have it.
void GiveAbility(RobotInfo& robot, eLeague league) {
  const CRobot* record = CRobotsInfo::Instance().GetRobotInfo(robot.m_strRobotName, league);
  if (!record) return;
  robot.m_eRobotAbility = record->m_eAbility;
  robot.m_RobotAbilityValues.LoadValues(record->m_AbilityValue, record->m_eAbility);
}

/// As opponents of the career have it.
void SetRank(RobotInfo& robot, int rank) {
  robot.SetOverriddenAPS(Globals::GetAPSFromRank(static_cast<float>(rank), robot), robot.MyTier());
  robot.eSpLevel = rank < 71 ? eSP_LEVEL::LEVEL_1 : rank < 128 ? eSP_LEVEL::LEVEL_2 : eSP_LEVEL::LEVEL_3;
}

}  // namespace

std::shared_ptr<RobotInfo> DescribeRobot(const std::string& words) {
  CRobotsInfo::Instance().LoadNow();
  int tier = 0, fight = 0;
  if (std::sscanf(words.c_str(), "fight%d.%d", &tier, &fight) == 2) {
    return Tournament::Instance().GetTournamentFightInfo(tier - 1, fight - 1).MakeOpponent(tier - 1);
  }
  std::vector<std::string> robots;
  std::optional<COLOR_PACK_ID> colors;
  std::optional<eTextureType> finish;
  std::optional<eLeague> league;
  std::optional<eElement> element;
  int rank = 0;
  bool isAble = false;
  std::string sheet;
  for (const std::string& word : Globals::Split(words, ' ')) {
    if (const auto pack = EnumOf<COLOR_PACK_ID>(word)) {
      colors = pack;
    } else if (const auto texture = EnumOf<eTextureType>(word)) {
      finish = texture;
    } else if (const auto madeOf = EnumOf<eElement>(word)) {
      element = madeOf;
    } else if (const auto grade = EnumOf<eLeague>(word)) {
      league = grade;
    } else if (std::isdigit(static_cast<unsigned char>(word.front()))) {
      rank = Globals::ConvertToInt(word);
    } else if (word.starts_with("AI")) {
      sheet = word;
    } else if (word == "able") {
      isAble = true;
    } else {
      robots.push_back(word);
    }
  }
  auto robot = robots.size() == 1 ? std::make_shared<RobotInfo>(robots.front()) : BuildFrom(robots);
  if (league) SetParts(*robot, *league, eElement::NONE);
  if (element) SetParts(*robot, eLeague::ELEMENTAL, *element);
  if (rank > 0) SetRank(*robot, rank);
  if (isAble) GiveAbility(*robot, league.value_or(eLeague::BRONZE));
  if (!sheet.empty()) Globals::SetSheet(*robot, sheet);
  auto& paint = robot->m_objRobotColorPackInfo;
  if (finish) paint.SetSelectedTexture(*finish);
  for (int i = 0; colors && i < 3; ++i) {
    const auto option = static_cast<eRobotBodyColorOptions>(i);
    paint.GetSelectedColorProperties(option) = {option, *colors, i + 1};
  }
  return robot;
}
