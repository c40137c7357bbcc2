#include "game/liveevents/event_fight.h"

#include "game/career/screens/difficulty_dial.h"
#include "game/fight/critical_damage_system.h"
#include "game/liveevents/event_reports.h"
#include "game/liveevents/live_events_controller.h"
#include "game/menu/robot_on_show.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/fight_details.h"
#include "game/state/globals.h"
#include "game/state/scene_change.h"

namespace {

constexpr const char* kCriticalHits = "critical_damage/critical_damage_LE.txt";

LiveEventsController& Events() { return LiveEventsController::Instance(); }
bool IsChosen() { return Events().selectedEvent && Events().selectedRobot; }

}  // namespace

bool EventFight::FindOpponent() {
  if (!IsChosen()) return false;
  PlayerRobotInfo& player = *Events().selectedRobot->r_playerRobotInfo;
  player.TakeUpgrades();
  const auto opponent = LiveEventsController::GetOpponentRobot(player, *Events().selectedEvent);
  if (opponent) Globals::opponentRobot = opponent;
  return opponent != nullptr;
}

float EventFight::CalculateDifficulty() {
  const PlayerRobotInfo& robot = *Events().selectedRobot->r_playerRobotInfo;
  const int rank = (robot.CustomRobotData ? robot.CustomRobotData->CustomRobotHPS() : robot.MyAPS()).Rank();
  const float health = Events().GetHealthInPercent(robot.m_strRobotName);
  return FightAnalysisData::Instance().m_fightDifficulty =
             DifficultyDial::Compare(std::trunc(static_cast<float>(rank) * health / 100),
                                     static_cast<float>(Globals::opponentRobot->MyAPS().Rank()));
}

void EventFight::Begin() {
  if (!IsChosen() || !Globals::opponentRobot) return;
  EventRobot& robot = *Events().selectedRobot;
  robot.healthPercent = Events().GetHealthInPercent(robot.r_playerRobotInfo->m_strRobotName);
  Globals::playerRobot = robot.r_playerRobotInfo;
  Globals::m_bPlayAnimation = true;
  Globals::aiRipOffLevel = Events().selectedEvent->SelectedMode().GetAiRipOffLevel();
  FightAnalysisData& record = FightAnalysisData::Instance();
  record.ResetAnalysisData();
  record.m_eFightModePlayed = FightDetails::Instance().m_eGamemodePlayed = eGameModes::LIVE_EVENTS;
  CriticalDamageSystem::Instance().ChooseTable(kCriticalHits);
  EventReports::SendStart();
  RemoveRobotOnShow();
  ChangeScene(eLoadingType::LOADING2, Globals::GetRandomArenaName());
}
