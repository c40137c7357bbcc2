#include "game/career/smart_reward_system.h"

#include "engine/core/log.h"
#include "engine/core/random.h"
#include "game/robots/robots_name_info_in_all_tiers.h"
#include "game/state/globals_player.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/save/save_keys.h"
#include "game/state/table_lines.h"

const SmartRewardSystem& SmartRewardSystem::Instance() {
  static const SmartRewardSystem instance;
  return instance;
}

SmartRewardSystem::SmartRewardSystem() {
  constexpr const char* kTable = "srs_data/srs_data.txt";
  ReadTable(kTable, [this](const TableLine& line) {
    const int number = line.Number();  // each line has its place
    if (number == 3) {
      m_iTotalGamplayDurFactor = line.IntOrZero(0);
      m_iDurSinceLastLoginFactor = line.IntOrZero(1);
    } else if (number >= 6 && number < 6 + MAX_GROUPS) {
      std::vector<std::string>& robots = m_listGrpRobots[static_cast<size_t>(number - 6)];
      for (size_t column = 1; column < line.Count(); ++column) {
        if (!line.Text(column).empty()) robots.push_back(line.Text(column));
      }
      m_listRobots.insert(m_listRobots.end(), robots.begin(), robots.end());
    } else if (number >= 15 && number < 21) {
      RewardProbInfo row{.m_iScore = line.IntOrZero(0)};
      int sum = 0;
      for (size_t group = 0; group < row.m_arrGrpProb.size(); ++group) {
        row.m_arrGrpProb[group] = sum += line.IntOrZero(group + 1);
      }
      m_listSRSInfo.push_back(row);
    }
  });
  if (m_listSRSInfo.empty()) m_listSRSInfo.emplace_back();
}

int SmartRewardSystem::GetTotalDurationGamePlayWeightedScore() const {
  const float seconds = CustomPlayerPref::GetFloat(PlayerPrefData::Key_Stats_Total_Time_Played_in_Secs_Real);
  return static_cast<int>(seconds / 3600) * m_iTotalGamplayDurFactor;
}

int SmartRewardSystem::GetDurationSinceLastLoginWeightedScore() const {
  return Globals::GetSRSLastLoginTime() * m_iDurSinceLastLoginFactor;
}

const SmartRewardSystem::RewardProbInfo& SmartRewardSystem::GetRewardProbInfo(int iScore) const {
  const auto row = std::ranges::find_if(m_listSRSInfo, [=](const auto& row) { return row.m_iScore < iScore; });
  return row == m_listSRSInfo.end() ? m_listSRSInfo.front() : *row;
}

std::string SmartRewardSystem::GetRobotCoreName() const {
  const auto& chances =
      GetRewardProbInfo(GetTotalDurationGamePlayWeightedScore() + GetDurationSinceLastLoginWeightedScore())
          .m_arrGrpProb;
  const int roll = Random::Range(0, 100);
  const auto drawn = std::ranges::find_if(chances, [=](int chance) { return roll < chance; });
  const size_t first = drawn == chances.end() ? 0 : static_cast<size_t>(drawn - chances.begin());
  for (size_t i = 0; i < m_listGrpRobots.size(); ++i) {  // an empty group leaves it to the next one
    const std::vector<std::string>& robots = m_listGrpRobots[(first + i) % m_listGrpRobots.size()];
    if (!robots.empty()) return robots[static_cast<size_t>(Random::Range(0, static_cast<int>(robots.size())))];
  }
  LogError("No robot can be chosen for cores: the first one of the career gets them");
  return RobotsNameInfoInAllTiers::Instance().GetRobotName(0, 0);
}
