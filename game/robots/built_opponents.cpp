// The robots that the game builds for the player's opponents.
#include "engine/core/random.h"
#include "game/robots/built_robots.h"
#include "game/robots/custom_robot_data.h"
#include "game/robots/robots_info.h"
#include "game/state/globals_text.h"
#include "game/state/table_lines.h"
#include "game/state/utility_tables.h"

COLOR_PACK_ID Globals::GenerateColorPackID() { return static_cast<COLOR_PACK_ID>(Random::Range(0, 14)); }

std::vector<std::string> Globals::FilterRobotNames(eTier /*aT*/) {
  std::vector<std::string> names;
  for (const CPart* head : CRobotsInfo::Instance().GetPartsInfoList(eBodyPartType::HEAD, eLeague::BRONZE)) {
    names.push_back(head->m_sRobotName);
  }
  return names;
}

std::string Globals::HeavyMovesAreOf(std::string_view robot) {
  constexpr const char* kTable = "config/animation/unique_heavy_moves.txt";
  std::string owner;
  ReadTable(kTable, Utility::GetFileData(kTable).value_or(""), [&](const TableLine& line) {
    if (owner.empty() && Equals(line.Text(0), robot)) owner = line.Text(1);
  });
  return owner.empty() ? "common" : owner;
}

void Globals::GenerateElementalParts(CustomRobotData& objCRData, eElement elementType, int noOfParts,
                                     eRobotCategory cat) {
  std::array<size_t, CustomRobotData::kParts> places;
  std::iota(places.begin(), places.end(), 0);
  for (size_t i = 0; i < places.size() && std::cmp_less(i, noOfParts); ++i) {
    std::swap(places[i],
              places[static_cast<size_t>(Random::Range(static_cast<int>(i), static_cast<int>(places.size())))]);
    const RobotCommonInfo* robot = CRobotsInfo::Instance().GetRandomRobotPartFromCategory(cat);
    if (!robot) return;
    objCRData.m_custom_robot_part_info[places[i]] = robot->robot_name;
    objCRData.m_custom_robot_part_league[places[i]] = eLeague::ELEMENTAL;
    objCRData.m_custom_robot_part_element[places[i]] = elementType;
  }
}
