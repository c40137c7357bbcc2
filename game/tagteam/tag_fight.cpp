/*
 * Takes a fight of teams from the choice on the map into the arena. `Prepare` readies the
 * opponents and the boosts of both sides, `Begin` resets the records, picks the first robots and
 * changes the scene, and `BeginNextTeam` goes on with the same fight and further robots. They hand
 * data on through the shared `TagProgressionController`, so `Prepare` has to come before `Begin`.
 */
#include "game/tagteam/tag_fight.h"

#include "engine/core/log.h"
#include "game/arena/fight_mode.h"
#include "game/fight/critical_damage_system.h"
#include "game/fight/game_state_machine.h"
#include "game/menu/robot_on_show.h"
#include "game/robots/player_robot_info.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/fight_details.h"
#include "game/state/globals.h"
#include "game/state/purse/user_data.h"
#include "game/state/scene_change.h"
#include "game/state/upper_game.h"
#include "game/tagteam/roster_sale.h"
#include "game/tagteam/tag_events.h"
#include "game/tagteam/tag_opponents.h"
#include "game/tagteam/tag_progression_controller.h"

namespace {

constexpr const char* kCriticalHits = "critical_damage/critical_damage_TAG_0_01.txt";

TagProgressionController& Teams() { return TagProgressionController::Instance(); }

}  // namespace

TagFightInfo& TagFight::Prepare() {
  Teams().TakeUpgrades();
  TagFightInfo& fight = Teams().CurrentFight();
  // Strengths come first, because the robots are then set up from this same fight.
  TagOpponents::GenerateOppRobotAPS(fight);
  Teams().SetupOppontRobotInfo(fight);
  BoostSystem& boosts = UserData::Instance().m_BoostSystem;
  boosts.LoadBoostsFromPref();
  UserData::Instance().CheckPlayerBoostSlotForTag();
  // Cleared before the copy, or slots that this fight leaves unfilled would keep boosts of an
  // earlier one. The fight may not list more boosts than there are slots.
  boosts.RemoveALLAIBoost();
  std::ranges::copy(fight.m_lstBuffs, boosts.m_AIBoosts.begin());
  return fight;
}

void TagFight::Begin() {
  const TagFightInfo& fight = Teams().CurrentFight();
  LogInfo("{}: {}", NameOf(Teams().SelectedLadderType()), fight.ToString());
  FightAnalysisData& record = FightAnalysisData::Instance();
  // The reset goes before the mode is written, so that it can't wipe it.
  record.ResetAnalysisData();
  record.m_eFightModePlayed = FightDetails::Instance().m_eGamemodePlayed = eGameModes::TAG_MODE;
  CriticalDamageSystem::Instance().ChooseTable(kCriticalHits);
  // Counts only fights that have an entry already; none is added here.
  if (const auto attempts = Teams().m_dictAttemptData.find(fight.m_iFightNo);
      attempts != Teams().m_dictAttemptData.end()) {
    ++attempts->second;
  }
  Globals::bIsPlayerSwappedRobot = false;
  // Set back before the player's list is made, so that a new fight starts from the top of the
  // roster. `BeginNextTeam` leaves it alone.
  Teams().rosterPtr = 0;
  Teams().ClearCarryForwardOpponent();
  Teams().SetPlayerRobotList();
  // Checked before `front()`, which needs a list that isn't empty.
  if (Teams().m_objCurrentPlayerRobotInfoList.empty() || Teams().m_objCurrentOpponentRobotInfoList.empty()) {
    return CallOffFight("a team has no robots");
  }
  Globals::playerRobot = Teams().m_objCurrentPlayerRobotInfoList.front();
  Globals::opponentRobot = Teams().m_objCurrentOpponentRobotInfoList.front();
  RemoveRobotOnShow();
  RosterSale::OfferAgain();
  // Both teams are in place by now, and the event reads them.
  TagEvents::SendStart();
  UpperGame::UploadProgressionData();
  ChangeScene(eLoadingType::LOADING7, fight.m_sArenaName);
}

void TagFight::BeginNextTeam() {
  Teams().SetPlayerRobotList();
  Teams().SetCarryForwardOpponent();
  GameStateMachine::SetState(GameState::Init);
  // Tier 2 still gets LOADING3, tier 3 and above LOADING10.
  ChangeScene(UpperGame::GetProgress().tier < 3 ? eLoadingType::LOADING3 : eLoadingType::LOADING10,
              Globals::NextLeveltoLoad);
}
