#include "game/pvp/pvp_fight.h"

#include "game/arena/fight_mode.h"
#include "game/pvp/pvp_controller.h"
#include "game/pvp/pvp_data.h"
#include "game/pvp/pvp_events.h"
#include "game/robots/player_robot_info.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/fight_details.h"
#include "game/state/globals.h"
#include "game/state/save/player_pref_data.h"
#include "game/state/scene_change.h"
#include "game/state/upper_game.h"

static PvPController& Rules() { return PvPController::Instance(); }

void PvPFight::Pair() {
  PvPFightData& series = Rules().currentFightData;
  const size_t slot = Rules().selectedOppSlot;
  const ePvPDifficulty difficulty = Rules().difficultyArray[slot];
  series.m_listResult.clear();
  series.m_currFightNo = 0;
  series.eResult = ePvPResult::NONE;
  series.fights.clear();
  Rules().PredictFightScore();
  for (size_t fight = 0; fight < series.FightCount(); ++fight) {
    series.fights.push_back({.own = series.selectedRobots.at(fight),
                             .opponent = Rules().oppSlots[slot].at(fight),
                             .opponentName = PvPData::GetDisplayName(*Rules().sortedUser[slot].at(fight)),
                             .points = series.m_listScore.at(fight),
                             .steelWhenWon = Rules().GetFightSteel(difficulty, fight, true),
                             .steelWhenLost = Rules().GetFightSteel(difficulty, fight, false)});
  }
}

void PvPFight::Begin() {
  PvPFightData& series = Rules().currentFightData;
  series.timeStamp = std::to_string(QV_AsyncMultiplayer::TimeInSeconds());
  series.playerName = PvPData::OwnDisplayName();
  Pair();
  Rules().MoveModsWithRobots();
  PvPEvents::SendStart();

  FightAnalysisData& record = FightAnalysisData::Instance();
  record.ResetAnalysisData();
  record.m_eFightModePlayed = FightDetails::Instance().m_eGamemodePlayed = eGameModes::PVP;
  series.PrepareNext();
  const std::string league = PvPData::Instance().CurrentLeagueId();
  PlayerPrefData::SavePVPFightNo(league, PlayerPrefData::GetPVPFightNo(league) + 1);
  UpperGame::UploadProgressionData();
  ChangeScene(eLoadingType::LOADING11, Globals::GetRandomArenaName());
}
