#include "game/pvp/pvp_controller.h"

#include "game/fight/perks/mod_system.h"
#include "game/online/qv_league.h"
#include "game/robots/player_robot_info.h"

namespace {

std::unique_ptr<PvPController> s_instance;

/// The first grade whose bound the rank doesn't pass; the last one for those above all.
template <size_t Count>
int GradeOf(int rank, const std::array<int, Count>& bounds) {
  const auto grade = std::ranges::find_if(bounds, [=](int bound) { return bound >= rank; });
  return static_cast<int>(std::min<std::ptrdiff_t>(grade - bounds.begin(), Count - 1));
}

}  // namespace

PvPController& PvPController::Instance() {
  if (!s_instance) s_instance.reset(new PvPController);
  return *s_instance;
}

void PvPController::ClearInstance() { s_instance.reset(); }

PvPController::PvPController() { PvPVariables::Read(); }

bool PvPController::LoadLeaguePrams(const QV_Async::QV_League& league) {
  auto terms = LeagueTerms::Read(league);
  if (!terms) return false;
  static_cast<LeagueTerms&>(*this) = std::move(*terms);
  currentFightData.m_eSelectedPVPMode = mode;
  currentFightData.m_listResult.clear();
  return true;
}

// ---- The player's robots ----

void PvPController::LoadOwnedRobotData() {
  m_lstOwnedRobots = PlayerRobotInfo::AllThatCanFight();
  SortOwnedRobotByRank();
}

void PvPController::SortOwnedRobotByRank() {
  std::ranges::stable_sort(m_lstOwnedRobots, std::greater(), [](const auto& robot) { return robot->MyAPS().Rank(); });
}

int PvPController::UpdatePlayerTotalRank() {
  currentFightData.playerTotalRank = 0;
  for (const auto& robot : currentFightData.selectedRobots) currentFightData.playerTotalRank += robot->MyAPS().Rank();
  return currentFightData.playerTotalRank;
}

void PvPController::AssingModsToRobots() {
  const auto& fitted = ModSystem::Instance().m_arrPlayerSelMods;
  for (size_t fight = 0; fight < currentFightData.selectedRobots.size(); ++fight) {
    auto& mod = currentFightData.selectedRobots[fight]->m_objModValues;
    mod.reset();
    if (fitted.at(fight).m_eMod != eMods::NONE) mod.emplace(fitted[fight].m_eMod, fitted[fight].m_ePotency);
  }
}

void PvPController::MoveModsWithRobots() const {
  ModSystem& mods = ModSystem::Instance();
  for (size_t fight = 0; fight < currentFightData.FightCount(); ++fight) {
    const auto& mod = currentFightData.selectedRobots.at(fight)->m_objModValues;
    mods.m_arrPlayerSelMods.at(fight) = mod ? PlayerModInfo{mod->m_eMod, mod->m_ePotency} : PlayerModInfo();
  }
  mods.SaveSelectedMods();
}

// ---- His opponents ----

eLeague PvPController::GetByorPartsGrade(int rank) const { return static_cast<eLeague>(GradeOf(rank, byorPartGrade)); }

eRobotCategory PvPController::GetLegendPartsGrade(int rank) const {
  return static_cast<eRobotCategory>(static_cast<int>(eRobotCategory::CAT_3) + GradeOf(rank, legendPartGrade));
}
