#include "game/pvp/screens/pvp_league_selection_screen.h"

#include "engine/content/content_check.h"
#include "engine/scene/template.h"
#include "game/menu/menu_layouts.h"
#include "game/menu/screen_calls.h"
#include "game/online/qv_game_scores.h"
#include "game/online/qv_league.h"
#include "game/pvp/online/async_controller.h"
#include "game/pvp/pvp_controller.h"
#include "game/pvp/screens/league_card.h"
#include "game/pvp/screens/pvp_screen_names.h"
#include "game/pvp/screens/pvp_ui_controller.h"
#include "game/state/globals_analytics.h"

namespace {

using Screen = PVPLeagueSelectionScreen;
const auto s_class = RegisterComponent<Screen>()
                         .Operation("RefreshScreen", &Screen::UpdateScreen)
                         .Operation("ShowStandings", &Screen::ShowStandings)
                         .Operation("ShowCompletedLeagues", &Screen::ShowCompletedLeagues);

constexpr const char* kCard = "menuprefabs/LiveEvents/pvp_league_container";

const ContentQuestions s_questions([](ContentCheck& check) {
  check.WantsAsset<Template>(kCard);
  for (const char* text :
       {"select_league_text", "concluded_league_text", "no_leagues_text", "no_concluded_leagues_text",
        "league_cutoff_time_msg", "existing_account_title", "existing_account_msg", "running_btn", "expiered_btn"}) {
    check.Wants("text", text);
  }
});

PvPController& Rules() { return PvPController::Instance(); }
AsyncController* Online() { return AsyncController::Instance(); }

void ReportChoice(const QV_Async::QV_League& league) {
  if (!Globals::gQVAEnable) return;
  Globals::SendQVA("PVP_League_Select", league.id, {fmt::format("{}", league.timeRemaining), NameOf(Rules().mode)});
}

}  // namespace

void PVPLeagueSelectionScreen::Start() {
  PopupMessageScreen::Start();
  for (const Ref<RadioButton> tab : {running_btn.Get(), expiered_btn.Get()}) {
    tab->changed.Add([this](Control& tapped) {
      if (!tapped.IsOn()) return;
      ScreenCalls::PlayTap();
      ShowPage(&tapped == running_btn);
    });
  }
  HideScreen();
}

void PVPLeagueSelectionScreen::ShowScreen(int, int) {
  object->SetActive(true);
  ChangSpriteTextObject();
  UpdateScreen();
}

void PVPLeagueSelectionScreen::UpdateScreen() {
  running_btn->SetOnSilently(true);
  ShowPage(true);
  if (!std::exchange(AsyncController::isFBlinked, false)) return;
  ScreenCalls::Tell("existing_account_title", "existing_account_msg");
}

void PVPLeagueSelectionScreen::ShowPage(bool isOfRunning) {
  league_header_text->SetText(GetValueText(isOfRunning ? "select_league_text" : "concluded_league_text"));
  if (!isOfRunning) {
    if (Online()) Online()->FetchCompletedLeagues();
    return;
  }
  Rules().LoadOwnedRobotData();  // by which some are locked
  std::vector<PvPData::League> leagues = Rules().SortedRunningLeagues();
  const auto& upcoming = PvPData::Instance().FutureLeagues;
  leagues.insert(leagues.end(), upcoming.begin(), upcoming.end());
  ShowLeagues(leagues, "no_leagues_text");
}

/// The player may have gone back to the running ones meanwhile.
void PVPLeagueSelectionScreen::ShowCompletedLeagues() {
  if (!expiered_btn->IsOn()) return;
  const PvPData& player = PvPData::Instance();
  std::vector<PvPData::League> leagues = player.CompletedLeagueInfo;
  std::erase_if(leagues, [&player](const auto& league) {
    const auto row = player.m_objLeagueGameScores.find(league->id);
    return row == player.m_objLeagueGameScores.end() || row->second->score <= 0;
  });
  ShowLeagues(leagues, "no_concluded_leagues_text");
}

void PVPLeagueSelectionScreen::ShowStandings() {
  for (int i = 0; i < m_scrollLeagues->Count(); ++i) m_scrollLeagues->ItemAt(i)->Need<LeagueCard>().ShowStanding();
}

void PVPLeagueSelectionScreen::ShowLeagues(const std::vector<PvPData::League>& leagues, const char* textOfNone) {
  m_scrollLeagues->Clear();
  for (const PvPData::League& league : leagues) {
    Object* made = CreateFromResource(kCard);
    if (!made) return;
    m_scrollLeagues->Add(made);
    auto& card = made->Need<LeagueCard>();
    card.SetLeague(league);
    card.league_btn->clicked.Add([this, league](Control&) { CallbackLeagueSelected(league); });
    card.view_rewards_btn->clicked.Add([league](Control&) {
      ScreenCalls::PlayTap();
      if (Online()) Online()->ViewRewards(league);
    });
  }
  no_league_text->object->SetActive(leagues.empty());
  no_league_text->SetText(GetValueText(textOfNone));
}

void PVPLeagueSelectionScreen::CallbackLeagueSelected(const PvPData::League& league) {
  ScreenCalls::PlayTap();
  if (league->Status() != QV_AsyncMultiplayer::QV_LeagueStatus::Started || !Rules().LockOf(*league).empty()) return;
  if (PvPController::IsCutOff(*league)) return ScreenCalls::Tell("warning_title", "league_cutoff_time_msg");
  if (!Online() || !Rules().LoadLeaguePrams(*league)) return;
  Online()->SelectLeague(league);
  ReportChoice(*league);
  PVPUIController::Find()->ShowScreen(PVPScreenNames::PVP_ROBOT_SELECTION_SCREEN);
}
