#include "game/robots/robots_name_info_in_all_tiers.h"

#include "engine/content/content_check.h"
#include "engine/core/log.h"
#include "game/robots/custom_robot_handler.h"
#include "game/state/labels/globals_text.h"
#include "game/state/table_lines.h"

namespace {

// Won from boxes, so no list has it.
constexpr const char* kVelkanor = "velkanor";
constexpr int kTierOfVelkanor = 2;

constexpr const char* kTable = "robot_info/tierrobots.txt";

const ContentQuestions s_questions([](ContentCheck& check) {
  const RobotsNameInfoInAllTiers& tiers = RobotsNameInfoInAllTiers::Instance();
  for (int tier = 0; tier <= tiers.GetTierCount(); ++tier) {
    for (const std::string& robot : tiers.GetRobotsList(tier)) check.Wants("robot", robot, {kTable, 0});
  }
  for (const auto& [champion, tier] : {std::pair("vantor", 0), {"kordath", 3}}) {
    if (tiers.GetTierofGivenRobot(champion) != tier) {
      check.Complain(fmt::format("{} is the champion of tier {}", champion, tier + 1), {kTable, 0});
    }
  }
});

}  // namespace

const RobotsNameInfoInAllTiers& RobotsNameInfoInAllTiers::Instance() {
  static const RobotsNameInfoInAllTiers instance;
  return instance;
}

RobotsNameInfoInAllTiers::RobotsNameInfoInAllTiers() {
  ReadTable(kTable, [this](const TableLine& line) {
    std::vector<std::string>& robots = m_RobotsNamesInTier.emplace_back();
    for (size_t column = 1; column < line.Count(); ++column) {
      if (!line.Text(column).empty()) robots.push_back(line.Text(column));
    }
  });
  if (m_RobotsNamesInTier.empty()) {
    LogError("{} has no tiers, so there are no opponents", kTable);
    m_RobotsNamesInTier.emplace_back();
  }
}

std::vector<std::string> RobotsNameInfoInAllTiers::GetRobotsList(int tier, bool withGacha) const {
  if (tier < 0 || tier >= std::ssize(m_RobotsNamesInTier)) return {};
  std::vector<std::string> robots = m_RobotsNamesInTier[static_cast<size_t>(tier)];
  if (withGacha && tier == kTierOfVelkanor) robots.insert(robots.begin(), kVelkanor);
  return robots;
}

std::string RobotsNameInfoInAllTiers::GetRobotName(int tier, int index) const {
  const std::vector<std::string> robots = GetRobotsList(tier);
  return index >= 0 && index < std::ssize(robots) ? robots[static_cast<size_t>(index)] : "";
}

int RobotsNameInfoInAllTiers::GetAllRobotCount() const {
  int count = 1;
  for (int tier = 0; tier < GetTierCount(); ++tier) count += GetRobotCountInTier(tier);
  return count;
}

bool RobotsNameInfoInAllTiers::IsChampionRobot(int tier, std::string_view robotName) {
  return (tier == 0 && Globals::Equals(robotName, "vantor")) || (tier == 3 && Globals::Equals(robotName, "kordath"));
}
bool RobotsNameInfoInAllTiers::IsChampionRobot(std::string_view robotName) {
  return IsChampionRobot(0, robotName) || IsChampionRobot(3, robotName);
}

int RobotsNameInfoInAllTiers::GetTierofGivenRobot(std::string_view robotName) const {
  constexpr std::string_view kBuilt = "custom_robot_";
  const std::string name = Globals::ToLower(robotName);
  if (const size_t at = name.find(kBuilt); at != name.npos) {
    return Globals::ConvertToInt(name.substr(at + kBuilt.size(), 1)) - 1;
  }
  for (int tier = 0; tier < GetTierCount(); ++tier) {
    for (const std::string& robot : m_RobotsNamesInTier[static_cast<size_t>(tier)]) {
      if (Globals::Equals(robot, name)) return tier;
    }
  }
  if (Globals::Equals(name, kVelkanor)) return kTierOfVelkanor;
  if (const auto built = CustomRobotHandler::Selected()) return static_cast<int>(built->m_custom_robot_tier);
  LogError("It's impossible to reach here. something drastically wrong here. No tier has {}", robotName);
  return -1;
}
