#include "game/challenges/screens/ugui_grand_reward_popup.h"

#include "game/challenges/ch_challenge.h"
#include "game/challenges/ch_rewards.h"
#include "game/menu/base_screen.h"
#include "game/menu/screen_calls.h"
#include "game/state/labels/globals_text.h"

static const RegisterComponent<UGUI_GrandRewardPopup> s_class;

void UGUI_GrandRewardPopup::Created() {
  closebtn->clicked.Add([this](Control&) { CallBackClose(); });
  okbtn->clicked.Add([this](Control&) { CallBackClose(); });
}

void UGUI_GrandRewardPopup::EnableGrandReward(const ChChallenge& challenge) {
  const ChRewards::Look reward = ChRewards::GrandReward(challenge);
  std::string description = BaseScreen::GetValueText("ch_gr_earned_desc");
  if (Globals::StartsWith(challenge.m_GrandReward, "T-"))
    description += "\n" + BaseScreen::GetValueText("transform_gr_text");
  object->SetActive(true);
  headerTxt->SetText(BaseScreen::GetValueText("ch_gr_earned_header"));
  grandrwddescTxt->SetText(description);
  grandrwddetails->SetText(reward.text);
  reward.item ? rawImgReward->Show(*reward.item) : rawImgReward->ShowPicture(reward.picture);
}

void UGUI_GrandRewardPopup::CallBackClose() {
  ScreenCalls::PlayTap();
  DisableGrandRewardPopup();
  closed();
}
