#include "game/challenges/screens/daily_challenge_rewards_popup_ugui.h"

#include "game/menu/game_controller.h"
#include "game/menu/main_controller.h"
#include "game/menu/popup_type.h"
#include "game/menu/screen_calls.h"
#include "game/menu/ugui_screen_manager.h"
#include "game/state/globals_analytics.h"
#include "game/state/purse/user_level.h"

namespace {

const auto s_class = RegisterComponent<DailyChallenge_RewardsPopUp_UGUI>().Operation(
    "HandleBackKey", &DailyChallenge_RewardsPopUp_UGUI::HandleBackKey);

void Report(int milestone, const RewardItem& reward) {
  if (!Globals::gQVAEnable) return;
  const DailyChallenge& daily = DailyChallenge::Instance();
  const auto* objective = daily.Objective();
  const RewardDiscription gain = reward.GetRewadDiscription();
  Globals::SendQVA(
      "Challenges_Milestone_Complete", fmt::format("Milestone{}", milestone + 1),
      {fmt::format("Challenge_Day{}", daily.DayNumber()), objective ? NameOf(objective->m_ChallengeCnd) : "",
       reward.m_name, std::to_string(reward.m_quantity), "", std::to_string(UserLevel::Instance().CurrentLevel()), "",
       "", "", gain.sourceStr},
      gain.qvaId, gain.qty, gain.balance);
}

}  // namespace

void DailyChallenge_RewardsPopUp_UGUI::Start() {
  for (const Ref<Button> button : {m_OkButton.Get(), m_CloseBtn.Get()}) {
    button->clicked.Add([this](Control&) {
      ScreenCalls::PlayTap();
      HandleBackKey();
    });
  }
  object->SetActive(false);
}

void DailyChallenge_RewardsPopUp_UGUI::ShowScreen(int, int) {
  auto& unclaimed = DailyChallenge::Instance().m_listUnclaimedMilestone;
  if (unclaimed.empty()) return HandleBackKey();
  const DailyChallenge::Reached reached = std::move(unclaimed.front());
  unclaimed.pop_front();
  object->SetActive(true);
  ChangSpriteTextObject(object);
  m_scrollList->Add({.m_rewardItems = reached.rewards});
  m_scrollList->Show(false);
  for (const RewardItem& reward : reached.rewards) Report(reached.milestone, reward);
  GameController::Instance().UGUIScreenManagerHandle()->SetUGUIBlockInput(false);
}

void DailyChallenge_RewardsPopUp_UGUI::HideScreen() {
  if (!object->IsActive()) return;
  object->SetActive(false);
}

void DailyChallenge_RewardsPopUp_UGUI::HandleBackKey() {
  MainController& menu = ScreenCalls::Menu();
  menu.HideCustomPopUp(ePopupType::DAILY_CHALLENGE_REWRADS_POPUP);
  if (DailyChallenge::Instance().m_listUnclaimedMilestone.empty()) return menu.Run_DC_Score_Animation();
  menu.ShowCustomPopUp(ePopupType::DAILY_CHALLENGE_REWRADS_POPUP);
}
