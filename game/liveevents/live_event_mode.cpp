// The fights of live events as the arena knows them.
#include "game/arena/fight_mode.h"
#include "game/liveevents/event_result.h"
#include "game/liveevents/live_events_controller.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals.h"
#include "game/state/upper_game.h"

namespace {

LiveEventsController& Events() { return LiveEventsController::Instance(); }

WayOut Screen(const char* name) {
  return {name, "Menu3Dscene", eLoadingType::LOADING8, eController::LIVE_ENVENT_CONTROLLER};
}

class LiveEventMode final : public FightMode {
 public:
  LiveEventMode() : FightMode({eGameModes::LIVE_EVENTS}) {}
  int RequiredEnergy() const override { return 0; }

  eTappableBuff OpponentBoost() const override {
    return Globals::opponentRobot ? Globals::opponentRobot->tappableBuff : eTappableBuff::INVALID;
  }
  std::optional<float> HealthOfPlayer(float /*maxHealth*/) const override {
    const auto& robot = Events().selectedRobot;
    return robot ? std::optional(Events().GetHealth(robot->healthPercent)) : std::nullopt;
  }

  bool CanBeRestarted() const override { return false; }
  WayOut ScreenBefore() const override { return Screen("EventPrefightScreen"); }
  /// Costs a defeat, but the robot keeps the armor that it has left.
  WayOut GiveUp() override {
    Events().AssignRemainingHealth(Remaining());
    Settle(false);
    return ResultScreen();
  }
  std::string SubGameMode() const override {
    const auto& event = Events().selectedEvent;
    return event ? fmt::format("{}_{}_{}", UpperGame::GetValueText(event->eventDispKey), event->eventName,
                               NameOf(static_cast<ePvPDifficulty>(event->selectedDifficulty)))
                 : "";
  }
  std::string FightName() const override {
    return Events().selectedEvent ? std::to_string(Events().selectedEvent->fightsPlayed) : "";
  }
  std::string MileStoneString() const override {
    const auto& event = Events().selectedEvent;
    return event ? fmt::format("{}|0|{}|0", event->GetCurrentMileStoneNumber() - 1, event->TotalScorePoints) : "-1";
  }

  Next FightEnded(bool isWon) override {
    Events().AssignRemainingHealth(isWon ? Remaining() : 0);
    return Next::Result;
  }
  bool IsSettledByKnockOut() const override { return true; }
  void Settle() override { Settle(true); }
  WayOut ResultScreen() const override { return Screen("EventResultScreen"); }

 private:
  static void Settle(bool isFightEnd) {
    EventResult::Instance().FightEnded(isFightEnd);
    UpperGame::UploadProgressionData();
  }
  static float Remaining() { return FightAnalysisData::Instance().m_objUserRobotAnalysisData.m_iHealthRemaining; }
};

LiveEventMode s_mode;

}  // namespace
