#include "game/pvp/screens/pvp_league_reward_popup.h"

#include "engine/content/content_check.h"
#include "engine/ui/controls/toggle.h"
#include "game/menu/popup_host.h"
#include "game/menu/screen_calls.h"
#include "game/online/qv_league.h"
#include "game/pvp/league_rewards.h"
#include "game/pvp/online/async_controller.h"
#include "game/pvp/screens/league_reward_page.h"
#include "game/pvp/screens/pvp_screen_names.h"
#include "game/state/globals_analytics.h"

namespace {

const auto s_class = RegisterComponent<PvPLeagueRewardPopup>()
                         .Operation("ShowPopUp", &PvPLeagueRewardPopup::ShowPopUp)
                         .Operation("HideScreen", &PvPLeagueRewardPopup::HideScreen);

constexpr struct {
  ePopupTabs tab;
  const char* button;
  const char* page;
} kTabs[] = {{ePopupTabs::LEADERBOARD_TAB, "leaderboard_tab", "Leaderboard"},
             {ePopupTabs::RANK_REWARD_TAB, "rank_reward_tab", "RankReward"},
             {ePopupTabs::MILESTONE_REWARD_TAB, "milestone_reward_tab", "MilestoneReward"},
             {ePopupTabs::DAILY_REWARD_TAB, "daily_reward_tab", "DailyReward"}};

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const auto& [tab, button, page] : kTabs) check.Wants("text", button);  // on its label
});

void Report(ePopupTabs tab, const LeagueView& view) {
  if (!Globals::gQVAEnable) return;
  Globals::SendQVA("PVP_View_Rewards", PopupHost::CurrentScreenName(),
                   {NameOf(tab), std::to_string(view.GetWinSteak()), fmt::format("{:.2f}", view.GetMultiplier()),
                    fmt::format("{}", view.GetScore())});
}

}  // namespace

void PvPLeagueRewardPopup::Start() {
  PopupMessageScreen::Start();
  for (const auto& [tab, button, page] : kTabs) {
    object->Need<RadioButton>(button).changed.Add([this, tab](Control& tapped) {
      if (!tapped.IsOn()) return;
      ScreenCalls::PlayTap();
      DisplayPopupType(tab);
    });
  }
  m_CloseBtn->clicked.Add([](Control&) { PopupHost::Hide(ePopupType::PVP_REWARD_POPUP); });
  HideScreen();
}

void PvPLeagueRewardPopup::ShowPopUp() {
  const AsyncController& online = *AsyncController::Instance();
  m_view = {online.ViewedLeague(), online.ViewedScores()};
  LeagueRewards::CheckForPreviousDayReward(*m_view.league, true);
  object->SetActive(true);
  ChangSpriteTextObject();
  league_name->SetText(LeagueTerms::GetLeagueName(*m_view.league));
  league_info->SetLeague(m_view.league);
  for (const auto& [tab, button, page] : kTabs) object->Need<LeagueRewardPage>(page).Clear();
  const bool isInList = PopupHost::CurrentScreenName() == PVPScreenNames::PVP_LEAGUE_SELECTION_SCREEN;
  DisplayPopupType(isInList ? ePopupTabs::RANK_REWARD_TAB : ePopupTabs::MILESTONE_REWARD_TAB);
}

void PvPLeagueRewardPopup::DisplayPopupType(ePopupTabs chosen) {
  for (const auto& [tab, button, page] : kTabs) object->Need(page).SetActive(false);
  const auto& [tab, button, page] = kTabs[static_cast<size_t>(chosen)];
  object->Need<RadioButton>(button).SetOnSilently(true);
  object->Need<LeagueRewardPage>(page).Show(m_view);
  Report(chosen, m_view);
}
