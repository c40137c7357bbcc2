// The fights of the leagues as the arena knows them.
#include "engine/content/content_check.h"
#include "game/arena/fight_mode.h"
#include "game/fight/perks/potions_system.h"
#include "game/pvp/pvp_controller.h"
#include "game/pvp/pvp_events.h"
#include "game/pvp/pvp_result.h"
#include "game/reports/fight_reports.h"
#include "game/state/labels/player_text.h"
#include "game/state/purse/user_data.h"
#include "game/state/upper_game.h"

namespace {

constexpr const char* kGiveUp = "leave_series";  // a title and a description

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* part : {"_title", "_description"}) check.Wants("text", std::string(kGiveUp) + part);
});

class PvPMode final : public FightMode {
 public:
  PvPMode() : FightMode({eGameModes::PVP}) {}

  EnergyBattery& Battery() const override { return UserData::Instance().BatteryOf(eGameModes::PVP); }
  /// Of a whole series. It is paid with the search for opponents.
  int RequiredEnergy() const override { return PvPController::Instance().energyConsumption; }

  std::optional<std::pair<std::string, std::string>> NamesOfPlayers() const override {
    const PvPFightData& series = PvPController::Instance().currentFightData;
    if (series.IsOver()) return {};
    return std::pair(PlayerText::InCapitals(series.playerName),
                     PlayerText::InCapitals(series.fights[series.m_currFightNo].opponentName));
  }

  bool CanBeRestarted() const override { return false; }
  WayOut ScreenBefore() const override { return To("pvp_robot_selection_screen"); }
  WayOut ResultScreen() const override { return To("pvp_result_screen"); }
  std::string QuestionBeforeGivingUp() const override { return kGiveUp; }
  /// The series is lost, as are the fights that were left.
  WayOut GiveUp() override {
    Series()->GiveUp();
    Settle();
    return ResultScreen();
  }

  std::string SubGameMode() const override { return PvPEvents::SubGameMode(); }
  std::string FightName() const override { return PvPEvents::FightName(); }
  std::string MileStoneString() const override { return PvPEvents::MileStoneString(); }
  void ReportQuit() const override {
    PlayerWalletQVA::SetFightModePlayed();
    PvPEvents::SendPVPModeFightEndQVA(0, false);
  }

  void Foresee(bool isWon) override { PvPResult::Instance().Foresee(isWon); }
  Next FightEnded(bool isWon) override {
    const Next next = FightMode::FightEnded(isWon);
    if (next == Next::Series) PvPResult::Instance().FightEnded();
    return next;
  }
  void CalledOff() override {
    if (Series()->m_currFightNo == 0) return FightMode::CalledOff();
    PvPResult::Instance().SettleUnfinished();
  }
  FightSeries* Series() override { return &PvPController::Instance().currentFightData; }
  void Settle() override {
    PvPResult::Instance().SeriesEnded();
    UpperGame::UploadProgressionData();
  }

 private:
  static WayOut To(const char* screen) {
    return {screen, "PVPScene", eLoadingType::LOADING11, eController::PVP_CONTROLLER};
  }
};

PvPMode s_mode;

/// That of the series works to its end, also when its time is over.
const bool s_answers = (
    UpperGame::PotionPercent =
        [](ePotion effect) {
          return PotionsSystem::Instance().PercentFor(effect,
                                                      PvPController::Instance().currentFightData.m_eActivePotionType);
        },
    true);

}  // namespace
