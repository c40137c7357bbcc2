// The career's modes as the arena knows them.
#include "game/arena/fight_mode.h"
#include "game/career/career_fight_events.h"
#include "game/career/career_notes.h"
#include "game/career/career_result.h"
#include "game/career/ladder.h"
#include "game/career/tournament.h"
#include "game/menu/main_controller.h"
#include "game/reports/fight_reports.h"
#include "game/robots/custom_robot_handler.h"
#include "game/robots/player_robot_info.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals_saved.h"
#include "game/state/purse/user_data.h"
#include "game/state/scene_change.h"
#include "game/state/upper_game.h"

using enum eGameModes;

namespace {

class CareerMode : public FightMode {
 public:
  CareerMode(eGameModes mode, const char* name) : FightMode({mode}), m_name(name) {}
  /// The tutorial's first fight is free.
  int RequiredEnergy() const override {
    return Globals::CurrTutorialState == eTutorialStates::MODESEL_FORCE_INTRO ? 0 : FightMode::RequiredEnergy();
  }
  /// The garage can go on with a built robot at once.
  WayOut GiveUp() override {
    const auto& robot = UserData::Instance().m_objSelectedRobot;
    if (robot && robot->CustomRobotData) {
      const int slot = robot->CustomRobotData->m_custom_robot_slot;
      MainController::m_objCustomRobotData = CustomRobotHandler::Instance().GetCustomRobotInfo(slot);
      MainController::bIsEditRobot = true;
    }
    return ScreenBefore();
  }
  void NotePause(const std::string& action) const override { CareerFightEvents::SendPause(action); }
  void NoteRetryAnswer(const std::string& answer) const override { CareerFightEvents::SendRetryAnswer(answer); }
  std::string SubGameMode() const override { return m_name; }
  std::string FightName() const override { return Region(); }
  void ReportQuit() const override {
    PlayerWalletQVA::SetFightModePlayed();
    CareerFightEvents::SendCarrierModeFightEndQVA(false);
  }
  void Foresee(bool isWon) override { CareerResult::Instance().Foresee(isWon); }
  void Settle() override {
    PlayerWalletQVA::SetFightModePlayed();
    CareerResult::Instance().FightEnded();
    UpperGame::UploadProgressionData();
  }

 protected:
  static std::string Region() { return fmt::format("Region{}", FightAnalysisData::Instance().m_FightTier + 1); }
  static std::string FightInRegion(int number) { return fmt::format("{}_Fight{}", Region(), number); }

 private:
  const char* m_name;  // for analytics
};

class SparringMode final : public CareerMode {
 public:
  SparringMode() : CareerMode(FREESPARRING, "Free Sparring") {}
  int RequiredEnergy() const override {
    return CareerNotes::eSelDifficulty == eFreeSparringDifficulty::PRACTICE ? 0 : CareerMode::RequiredEnergy();
  }
  std::string FightName() const override {
    constexpr const char* kLevels[] = {"Rookie", "Amateur", "Pro", "Practice"};
    return fmt::format("{}_{}", Region(), kLevels[static_cast<size_t>(CareerNotes::eSelDifficulty)]);
  }
};

class TournamentMode final : public CareerMode {
 public:
  TournamentMode() : CareerMode(TOURNAMENT, "Tournament") {}
  std::string FightName() const override { return FightInRegion(FightAnalysisData::Instance().m_iTournamentFightNo); }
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

class LadderMode final : public CareerMode {
 public:
  LadderMode() : CareerMode(LADDER, "Time Attack") {}
  /// Without a record of the fight it is the next one, or the one that was won last.
  std::string FightName() const override {
    const FightAnalysisData& fight = FightAnalysisData::Instance();
    const int isNext = fight.m_ePlayerWon != ePlayerType::USER_ROBOT;
    return FightInRegion(fight.m_iCurrentLadderFightNo > 0
                             ? fight.m_iCurrentLadderFightNo
                             : Ladder::GetLadderFightNoFinished(fight.m_FightTier) + isNext);
  }
};

class DailyBattleMode final : public CareerMode {
 public:
  DailyBattleMode() : CareerMode(DAILYBATTLE, "Daily Battle") {}
  bool CanBeRestarted() const override { return false; }
};

SparringMode s_sparring;
TournamentMode s_tournament;
LadderMode s_ladder;
DailyBattleMode s_dailyBattle;
CareerMode s_surpriseMatch(SURPRISE_MATCH, "Surprise Match");

}  // namespace
