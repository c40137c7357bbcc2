#include "game/pvp/screens/series_calls.h"

#include "engine/content/content_check.h"
#include "game/menu/base_screen.h"
#include "game/menu/screen_calls.h"
#include "game/pvp/pvp_controller.h"
#include "game/pvp/screens/pvp_screen_names.h"
#include "game/pvp/screens/pvp_ui_controller.h"

using enum OpponentSearch::Obstacle;

namespace {

constexpr const char* kTooFewTitle = "min_robots_required_title";
constexpr const char* kTooFew = "pvp_few_robots_msg";

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* text : {kTooFewTitle, kTooFew, "warning_title", "insufficient_funds_text", "insufficient_steel_text",
                           "no_internet_msg", "pvp_backkey_warning_msg"}) {
    check.Wants("text", text);
  }
});

void TellWhatIsMissing(OpponentSearch::Obstacle obstacle, const LeaguePrice& price) {
  if (obstacle == TooFewRobots) {
    const size_t needed = PvPController::Instance().currentFightData.FightCount();
    ScreenCalls::Tell(kTooFewTitle, BaseScreen::GetValueText(kTooFew, needed).c_str());
  } else if (obstacle == TooLittleEnergy) {
    PVPUIController::Find()->ShowCustomPopUp(ePopupType::BATTERY);
  } else if (obstacle == TooLittleMoney) {
    const bool isSteel = price.currency == LeagueCurrency::Steel;
    ScreenCalls::Tell("warning_title", isSteel ? "insufficient_steel_text" : "insufficient_funds_text");
  } else if (obstacle == Offline) {
    ScreenCalls::Tell("warning_title", "no_internet_msg");
  }
}

}  // namespace

void SeriesCalls::FindOpponents(OpponentSearch::Kind kind) {
  OpponentSearch& search = OpponentSearch::Instance();
  const LeaguePrice price = search.CostOf(kind).price;
  TellWhatIsMissing(search.Begin(kind), price);
}

bool SeriesCalls::HasOpponents() {
  const PvPController& rules = PvPController::Instance();
  const PvPFightData& series = rules.currentFightData;
  const size_t robots = std::min(series.selectedRobots.size(), rules.oppSlots[0].size());
  if (robots == series.FightCount()) return true;
  PVPUIController::Find()->ShowScreen(PVPScreenNames::PVP_ROBOT_SELECTION_SCREEN);
  return false;
}

void SeriesCalls::AskToDropOpponents() {
  ScreenCalls::Ask("warning_title", "pvp_backkey_warning_msg", [](bool isSure) {
    if (isSure) PVPUIController::Find()->ShowScreen(PVPScreenNames::PVP_ROBOT_SELECTION_SCREEN);
  });
}
