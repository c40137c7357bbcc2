#include "game/pvp/screens/pvp_result_screen.h"

#include "engine/content/content_check.h"
#include "engine/ui/tint.h"
#include "game/career/fight_end_page.h"
#include "game/career/upper_offers.h"
#include "game/menu/screen_calls.h"
#include "game/pvp/online/async_controller.h"
#include "game/pvp/pvp_controller.h"
#include "game/pvp/pvp_result.h"
#include "game/pvp/screens/pvp_screen_names.h"
#include "game/pvp/screens/pvp_ui_controller.h"
#include "game/reports/reward_reports.h"
#include "game/rewards/reward_box_popup.h"
#include "game/rewards/videos/qv_ad_support_manager.h"
#include "game/state/globals_player.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/globals_symbols.h"

using namespace QVAdSupportManager;

namespace {

using Screen = PVPResultScreen;
const auto s_class = RegisterComponent<Screen>()
                         .Operation("HandleBackKey", &Screen::HandleBackKey)
                         .Operation("ShowMileStoneReward", &Screen::ShowMileStoneReward)
                         .Operation("ShowSessionDataOffLinePopUp", &Screen::ShowSessionDataOffLinePopUp)
                         .Operation("AddRewards", &Screen::AddRewards);

/// How a result is called, after one fight and after several.
struct Look {
  const char* ofFight;
  const char* ofSeries;
  Color color;
};
const std::map<ePvPResult, Look> kLooks = {
    {ePvPResult::WON, {"report_win", "series_win_text", {0.06f, 0.25f, 0.11f, 1}}},
    {ePvPResult::LOST, {"report_lose", "series_loose_text", {0.17f, 0.01f, 0.01f, 1}}},
    {ePvPResult::DRAW, {"series_draw_text", "series_draw_text", {0.04f, 0.25f, 0.39f, 1}}}};

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const auto& [result, look] : kLooks) {
    check.Wants("text", look.ofFight);
    check.Wants("text", look.ofSeries);
  }
  for (const char* text : {"adcolony_no_video", "rewarded_steel_text", "pvp_report_failed_msg"}) {
    check.Wants("text", text);
  }
});

PVPUIController& Leagues() { return *PVPUIController::Find(); }
PvPController& Rules() { return PvPController::Instance(); }
const PvPFightData& Series() { return Rules().currentFightData; }
PvPResult& Result() { return PvPResult::Instance(); }
std::string Steel(int amount) { return fmt::format("{} {}", Globals::STEEL_SYMBOL, amount); }

/// Of two series of one fight only the second brings one.
void ShowPageBetweenSeries() {
  if (Globals::gIsPremiumUser || !UpperOffers::IsInterstitialAvailable(PLACEMENT_PVP_FIGHT_END)) return;
  if (Series().FightCount() == 1 && ++Rules().fightCount_1V1 % 2 == 1) return;
  ShowFightEndPage(PLACEMENT_PVP_FIGHT_END);
}

}  // namespace

void PVPResultScreen::Start() {
  BaseScreen::Start();
  next_btn->clicked.Add([this](Control&) { CallbackNextBtnClicked(); });
  watch_video_btn->clicked.Add([this](Control&) { CallbackWatchVideoBtnClicked(); });
  view_reward_button->clicked.Add([](Control&) {
    ScreenCalls::PlayTap();
    if (AsyncController::Instance()) AsyncController::Instance()->ViewRewards(PvPData::Instance().CurrentLeague());
  });
  HideScreen();
}

void PVPResultScreen::ShowScreen(int, int) {
  object->SetActive(true);
  league_standing->Show();
  ShowFights();
  ShowResult();
  ShowVideoOffer();
}

// ---- What it shows ----

void PVPResultScreen::ShowFights() {
  const auto& all = Series().fights;
  fights->object->SetActive(all.size() > 1);
  duel->SetActive(all.size() == 1);
  if (all.size() > 1) fights->ShowPvPFightResult(Series());
  if (all.size() != 1) return;
  player_robot->Show(all[0].own, ePlayerType::USER_ROBOT, Series().playerName);
  opponent_robot->Show(all[0].opponent, ePlayerType::OPPONENT_ROBOT, all[0].opponentName);
  SeriesPanel::ShowWorth(*duel, all[0], Series().eResult == ePvPResult::WON);
}

void PVPResultScreen::ShowResult() {
  const auto look = kLooks.find(Series().eResult);
  const bool isSeries = Series().FightCount() > 1;
  pvp_result_bg->SetActive(look != kLooks.end());
  if (look != kLooks.end()) {
    SetTint(*pvp_result_bg, look->second.color);
    pvp_result->SetText(GetValueText(isSeries ? look->second.ofSeries : look->second.ofFight));
  }
  perfection_points->SetActive(isSeries);
  perfection_points_value->SetText(std::to_string(Series().isPerfectWin ? Rules().perfectionPoints : 0));
  total_points_value->SetText(std::to_string(Series().totalScore));
}

// ---- More steel for a video ----

void PVPResultScreen::ShowVideoOffer() {
  const int bonus = Result().Bonus();
  bonus_value->SetText(Steel(bonus));
  watch_video_btn->object->SetActive(bonus > 0 && !Globals::gIsPremiumUser &&
                                     UpperOffers::IsVideoAvailable(PLACEMENT_PVP_PREFIGHT));
}

void PVPResultScreen::CallbackWatchVideoBtnClicked() {
  ScreenCalls::PlayTap();
  if (!UpperOffers::IsVideoAvailable(PLACEMENT_PVP_POSTFIGHT)) return ScreenCalls::Tell("", "adcolony_no_video");
  watch_video_btn->object->SetActive(false);
  UpperOffers::ShowVideoRewardAd(PLACEMENT_PVP_POSTFIGHT);
}

void PVPResultScreen::AddRewards() {
  const int bonus = Result().Bonus();
  if (bonus == 0) return;
  Result().GiveBonus();
  Leagues().UpdateUserDataOnScreen();
  PlayerWalletQVA::Send_Ad_QVA({eRewardType::Steel, "Steel", bonus});
  ScreenCalls::Tell("", GetValueText("rewarded_steel_text", Steel(bonus)).c_str());
}

// ---- The report to the backend ----

void PVPResultScreen::ShowMileStoneReward() {
  const auto& reward = AsyncController::Instance()->MileStoneReward();
  auto* popup = Leagues().Screen<RewardBoxPopup>();
  if (!reward || !popup) return;
  popup->m_bShowAnim = true;
  popup->customStr = std::to_string(reward->number);
  popup->ParseRewardBoxes(reward->box, false);
  Leagues().ShowCustomPopUp(ePopupType::REWARDBOX_POPUP);
}

void PVPResultScreen::ShowSessionDataOffLinePopUp() {
  const auto close = [] {
    ScreenCalls::PlayTap();
    PopupMessageScreen::ClosePopUpMessage();
  };
  ScreenCalls::AskToRetry(
      "pvp_report_failed_msg",
      [close](Control&) {
        close();
        if (AsyncController::Instance()) AsyncController::Instance()->SendSessionData_Retry();
      },
      [close](Control&) {
        close();
        Leagues().GoToModeSelectionScreen(eLoadingType::LOADING8);
      });
}

// ---- On ----

void PVPResultScreen::CallbackNextBtnClicked() {
  ScreenCalls::PlayTap();
  HandleBackKey();
}

void PVPResultScreen::HandleBackKey() {
  ShowPageBetweenSeries();
  Leagues().ShowScreen(PVPScreenNames::PVP_ROBOT_SELECTION_SCREEN);
}
