// The career's modes as the arena knows them.
#include "game/arena/fight_mode.h"
#include "game/career/career_fight_events.h"
#include "game/career/career_result.h"
#include "game/career/career_screen.h"
#include "game/career/tournament.h"
#include "game/menu/main_controller.h"
#include "game/robots/custom_robot_handler.h"
#include "game/robots/player_robot_info.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals.h"
#include "game/state/globals_saved.h"
#include "game/state/purse/user_data.h"
#include "game/state/upper_game.h"

using enum eGameModes;

namespace {

class CareerMode : public FightMode {
 public:
  using FightMode::FightMode;
  /// The tutorial's first fight is free.
  int RequiredEnergy() const override {
    return Globals::CurrTutorialState == eTutorialStates::MODESEL_FORCE_INTRO ? 0 : FightMode::RequiredEnergy();
  }
  /// The garage can go on with a built robot at once.
  WayOut GiveUp() override {
    const auto& robot = UserData::Instance().m_objSelectedRobot;
    if (robot && robot->m_bIsCustomRobot && robot->CustomRobotData) {
      const int slot = robot->CustomRobotData->m_custom_robot_slot;
      MainController::m_objCustomRobotData = CustomRobotHandler::Instance().GetCustomRobotInfo(slot);
      MainController::bIsEditRobot = true;
    }
    return ScreenBefore();
  }
  void NotePause(const std::string& action) const override { CareerFightEvents::SendPause(action); }
  void NoteRetryAnswer(const std::string& answer) const override { CareerFightEvents::SendRetryAnswer(answer); }
  void Settle() override {
    CareerResult::Instance().FightEnded();
    UpperGame::UploadProgressionData();
  }
};

class SparringMode final : public CareerMode {
 public:
  SparringMode() : CareerMode({FREESPARRING}) {}
  int RequiredEnergy() const override {
    return CareerScreen::eSelDifficulty == eFreeSparringDifficulty::PRACTICE ? 0 : CareerMode::RequiredEnergy();
  }
};

class TournamentMode final : public CareerMode {
 public:
  TournamentMode() : CareerMode({TOURNAMENT}) {}
  Next FightEnded(bool isWon) override {
    const FightAnalysisData& fight = FightAnalysisData::Instance();
    const bool isLast = fight.m_iTournamentFightNo == Tournament::Instance().GetTotalFights(fight.m_FightTier);
    return isWon && isLast ? Next::Celebration : CareerMode::FightEnded(isWon);
  }
  /// This one, if it is the last of any tier.
  std::string CelebrationArena() const override {
    const Tournament& tournament = Tournament::Instance();
    const std::vector<std::string> arenas = tournament.VictoryArenas();
    const std::string& arena = Globals::NextLeveltoLoad;
    return std::ranges::find(arenas, arena) != arenas.end() ? arena : tournament.GetVictoryArenaByTier(-1);
  }
};

class DailyBattleMode final : public CareerMode {
 public:
  DailyBattleMode() : CareerMode({DAILYBATTLE}) {}
  bool CanBeRestarted() const override { return false; }
};

SparringMode s_sparring;
TournamentMode s_tournament;
CareerMode s_ladder({LADDER});
DailyBattleMode s_dailyBattle;

}  // namespace
