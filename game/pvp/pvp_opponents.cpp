// The opponents from whom the player chooses: who they are, how hard each one is, and their robots, which are made to
// measure for his own.
#include <set>

#include "engine/core/random.h"
#include "game/online/qv_user.h"
#include "game/pvp/pvp_controller.h"
#include "game/robots/built_robots.h"
#include "game/robots/player_robot_info.h"
#include "game/robots/robot_rules.h"
#include "game/robots/robots_info.h"
#include "game/state/globals.h"
#include "game/state/utility_geometry.h"

namespace {

std::shared_ptr<RobotInfo> DrawStockRobot(eRobotCategory category) {
  const CRobot* drawn = CRobotsInfo::Instance().GetRandomRobotFromCategory(category, eLeague::BRONZE);
  return std::make_shared<RobotInfo>(drawn ? drawn->m_sRobotName : "vantor");
}

void AddElements(RobotInfo& robot, const RobotInfo& playerRobot, const PVPDifficulty& difficulty) {
  const int parts = difficulty.GetAIElemetalPartNo(playerRobot.MyAPS().Rank(), Globals::ElementOf(playerRobot));
  if (parts == 0 || !robot.CustomRobotData) return;
  const eElement element = Globals::GetConditionalElement(playerRobot, difficulty.GetRPSCondition());
  if (element == eElement::NONE) return;
  Globals::GenerateElementalParts(*robot.CustomRobotData, element, parts, difficulty.GetAIPartCategory());
}

}  // namespace

bool PvPController::GenrateOpponents(const Users& users) {
  const size_t fights = currentFightData.FightCount();
  if (users.empty() || currentFightData.selectedRobots.size() < fights) {
    LogError("No opponents for {} fights: there are {} players and {} robots in the line-up", fights, users.size(),
             currentFightData.selectedRobots.size());
    return false;
  }
  for (const auto& robot : currentFightData.selectedRobots) robot->TakeUpgrades();
  UpdatePlayerTotalRank();
  const int streak = GetWinSteak();
  RandomizeOpponent(users);
  GenrateDifficulties(streak);
  for (const ePvPDifficulty difficulty : std::set(difficultyArray.begin(), difficultyArray.end())) {
    pvpDifficulty[static_cast<size_t>(difficulty)].CheckForMod();
    pvpDifficulty[static_cast<size_t>(difficulty)].CheckForLegend();
  }
  for (size_t slot = 0; slot < oppSlots.size(); ++slot) {
    const PVPDifficulty& difficulty = pvpDifficulty[static_cast<size_t>(difficultyArray[slot])];
    std::array<eMods, 3> mods{eMods::NONE, eMods::NONE, eMods::NONE};
    if (difficulty.isModFight) mods = difficulty.GetOpponnetsMod();
    std::array<bool, 3> legends{};
    if (difficulty.isLegendFight) legends = difficulty.GetLegendAIArray();
    oppSlots[slot].clear();
    for (size_t fight = 0; fight < fights; ++fight) {
      oppSlots[slot].push_back(GetPvPOpponentRobot(*currentFightData.selectedRobots[fight], streak, difficulty,
                                                   mods[fight], legends[fight]));
    }
  }
  Globals::aiRipOffLevel = eRipOffLevel::High;
  return true;
}

/// Too few players meet him more than once.
void PvPController::RandomizeOpponent(const Users& users) {
  const size_t fights = currentFightData.FightCount();
  const std::vector<int> order = Utility::GenerateRandomIntArray(static_cast<int>(users.size()));
  size_t next = 0;
  for (Users& slot : sortedUser) {
    slot.clear();
    while (slot.size() < fights) slot.push_back(users[static_cast<size_t>(order[next++ % order.size()])]);
  }
}

void PvPController::GenrateDifficulties(int winStreak) {
  if (difficultyData.empty()) return difficultyArray.fill(ePvPDifficulty::EASY);
  auto row = std::ranges::find_if(difficultyData, [winStreak](const auto& each) { return winStreak <= each.first; });
  if (row == difficultyData.end()) --row;
  for (size_t slot = 0; slot < difficultyArray.size(); ++slot) {
    difficultyArray[slot] = row->second[4 * slot + static_cast<size_t>(Random::Range(0, 4))];
  }
}

std::shared_ptr<RobotInfo> PvPController::GetPvPOpponentRobot(const RobotInfo& playerRobot, int winStreak,
                                                              const PVPDifficulty& difficulty, eMods mod,
                                                              bool isLegend) const {
  const bool hasPotion = currentFightData.m_eActivePotionType != ePotion::NONE;
  const int rank = difficulty.GetOpponetRank(playerRobot.MyAPS().Rank(), hasPotion, easeFactor);
  const APS strength = Globals::GetAPSFromRank(static_cast<float>(rank));
  std::shared_ptr<RobotInfo> robot;
  if (!isLegend || Globals::ElementOf(playerRobot) != eElement::NONE) {
    robot = Globals::GenerateCustomRobot(eTier::UW1, "CR21", GetByorPartsGrade(strength.Rank()));
    if (robot) AddElements(*robot, playerRobot, difficulty);
  }
  if (!robot) robot = DrawStockRobot(GetLegendPartsGrade(strength.Rank()));
  difficulty.SetUp(*robot, strength, difficulty.GetAIbehavior(winStreak));
  if (mod != eMods::NONE) robot->m_objModValues.emplace(mod, difficulty.GetAiPotency(hasPotion));
  return robot;
}
