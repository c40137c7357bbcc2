#include "game/challenges/screens/ugui_challenge_container.h"

#include "engine/content/content_check.h"
#include "engine/scene/template.h"
#include "game/challenges/ch_conditions.h"
#include "game/challenges/ch_prefs.h"
#include "game/challenges/ch_rewards.h"
#include "game/challenges/ch_static_data.h"
#include "game/challenges/challenges_info.h"
#include "game/challenges/time_based_challenges.h"
#include "game/home/tool_tip_ugui.h"
#include "game/menu/base_screen.h"
#include "game/menu/menu_layouts.h"
#include "game/menu/screen_calls.h"
#include "game/state/purse/reward_codes.h"

namespace {

const RegisterComponent<Ugui_ChallengeContainer> s_class;

constexpr const char* kLayout = "menu_scene_prefab/unity_ui/Ugui_ChallengeContainer";
const ContentQuestions s_questions([](ContentCheck& check) { check.WantsAsset<Template>(kLayout); });

}  // namespace

Ugui_ChallengeContainer* Ugui_ChallengeContainer::Make(Object* parent) {
  Object* made = CreateFromResource(kLayout, parent);
  return made ? made->Get<Ugui_ChallengeContainer>() : nullptr;
}

void Ugui_ChallengeContainer::Start() {
  btnChallenge->clicked.Add(this, &Ugui_ChallengeContainer::CallBackChallengeClicked);
  btnLock->clicked.Add(this, &Ugui_ChallengeContainer::CallBackLockClicked);
}

void Ugui_ChallengeContainer::EnableChallenge(ChChallenge& challenge, int index) {
  selectedChallenge = &challenge;
  object->SetActive(true);
  object->SetName(challenge.m_Key);
  tut_arrow->SetActive(false);
  BaseScreen::ChangSpriteTextObject(object);
  labelHeader->SetText(fmt::format("{} {}", BaseScreen::GetValueText("challenge_text"), index + 1));
  UpdateGrandReward();
  const int won = ChPrefs::TotalRewardsWonFor(challenge.m_Key), all = challenge.GetTotalRewardsCount();
  labelProgress->SetText(fmt::format("{} {}/{}", BaseScreen::GetValueText("rewards_text"), won, all));
  imgProgressbar->SetValue(all > 0 ? static_cast<float>(won) / static_cast<float>(all) : 0);
  transTimerSection->object->SetActive(challenge.IsTimed());
  if (challenge.IsTimed()) {
    transTimerSection->SetParameters(TimeBasedChallenges::Instance().GetChallengeIndex(challenge.m_Key));
  }
  translockSection->SetActive(ChConditions::CheckChallengeLockCondition(challenge));
}

void Ugui_ChallengeContainer::UpdateGrandReward() {
  const ChRewards::Look reward = ChRewards::GrandReward(*selectedChallenge);
  labelReward->SetText(reward.text);
  const bool isOne = reward.item.has_value();
  isOne ? m_badge->Show(*reward.item) : m_badge->ShowPicture(reward.picture);
  const bool isRobot = isOne && reward.item->m_type == eRewardType::Legend;
  const auto robot = isRobot ? RewardCodes::ReadRobot(reward.item->m_name) : std::nullopt;
  labelStage->object->SetActive(robot.has_value());
  if (!robot) return;
  labelStage->SetText(
      fmt::format("{} {}", BaseScreen::GetValueText("stage_text"), static_cast<int>(robot->league) + 1));
}

void Ugui_ChallengeContainer::CallBackChallengeClicked(Control&) {
  ScreenCalls::PlayTap();
  ChStaticData::m_CHSelectedChKey = selectedChallenge->m_Key;
  OnChosen();
}

void Ugui_ChallengeContainer::CallBackLockClicked(Control& button) {
  ScreenCalls::PlayTap();
  if (ToolTip_UGUI* toolTip = ToolTip_UGUI::Instance()) {
    toolTip->ShowTooltip(button.object, "", selectedChallenge->m_UnCondData.GetText(), ToolTip_UGUI::Direction::NONE, 0,
                         0, 400, 20);
  }
}
