#include "game/career/screens/tier_reward_popup.h"

#include "engine/content/content_check.h"
#include "game/career/career_notes.h"
#include "game/career/screens/mode_tutorial.h"
#include "game/career/tournament.h"
#include "game/menu/main_controller.h"
#include "game/menu/menu_layouts.h"
#include "game/menu/popup_manager.h"
#include "game/menu/screen_calls.h"
#include "game/state/globals_saved.h"

namespace {

const auto s_class = RegisterComponent<TierRewardPopup>()
                         .Operation("ShowPopUp", &TierRewardPopup::ShowPopUp)
                         .Operation("HideScreen", &TierRewardPopup::HideScreen)
                         .Operation("CallBackOk", &TierRewardPopup::CallBackOk);

const ContentQuestions s_questions([](ContentCheck& check) {
  for (int tier = 2; tier <= Globals::TOTAL_TIERS; ++tier) {
    for (const char* text : {"title", "msg"}) check.Wants("text", fmt::format("tier{}reward_{}", tier, text));
  }
});

}  // namespace

void TierRewardPopup::Start() {
  PopUpBase::Start();
  m_objOkButton->clicked.Add([this](Control&) {
    ScreenCalls::PlayTap();
    CallBackOk();
  });
  CreateFromResource("menuprefabs/photos/handler", m_HandlerImg);
  HideScreen();
}

void TierRewardPopup::ShowPopUp() {
  const Tournament& tournament = Tournament::Instance();
  const bool isEnd = tournament.IsAllTournamentFightComplete();
  const std::string tier = fmt::format("tier{}", tournament.CurrentProgressedTier() + 1);
  m_objPopupHeaderText->SetText(GetValueText(isEnd ? "gamecomplete_reward_title" : tier + "reward_title"));
  m_objPopupMsgText->SetText(GetValueText(isEnd ? "gamecomplete_msg" : tier + "reward_msg"));
  object->SetActive(true);
}

void TierRewardPopup::CallBackOk() {
  Tournament& tournament = Tournament::Instance();
  MainController& menu = ScreenCalls::Menu();
  ModeTutorial::EndWithTier();  // the game may have been killed before the result
  tournament.SetIsTierClearRewardPopupDisplay(false);
  menu.UpdateUserDataOnScreen();
  menu.HideCustomPopUp(ePopupType::TIER_REWARD);
  PopupManager::Instance().DeactivePopup(ePopupType::TIER_REWARD, 0);
  if (tournament.IsAllTournamentFightComplete()) return;  // nothing has opened
  CareerNotes::isFromTierReward = true;
  ScreenCalls::Open(ScreenNames::CAREER_SCREEN);
}
