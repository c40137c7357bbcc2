#include "game/rewards/level_up_pop_up_screen.h"

#include "engine/content/content_check.h"
#include "game/menu/popup_host.h"
#include "game/menu/popup_manager.h"
#include "game/menu/screen_calls.h"
#include "game/rewards/reward_badge.h"
#include "game/sound/sound_effect.h"
#include "game/state/globals.h"
#include "game/state/globals_rewards.h"
#include "game/state/labels/globals_labels.h"
#include "game/state/purse/user_level.h"

namespace {

const RegisterComponent<LevelUpPopUpScreen> s_class;

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* text : {"level_x_achieved_text", "rewards_text"}) check.Wants("text", text);
});

}  // namespace

void LevelUpPopUpScreen::Start() {
  PopUpBase::Start();
  twPos->ended.Add(this, &LevelUpPopUpScreen::AnimationOver);
  object->SetActive(false);
}

void LevelUpPopUpScreen::ShowPopup(ePopupType /*type*/, int index, int subIndex) { ShowScreen(index, subIndex); }

void LevelUpPopUpScreen::ShowScreen(int /*index*/, int /*subIndex*/) {
  object->SetActive(true);
  m_untouchable = TapBlock(this, Kit::Canvas);
  ScreenCalls::Play(SoundEffect::Achievement_unlocked);
  const int level = UserLevel::Instance().CurrentLevel();
  level_x_achieved->SetText(GetValueText("level_x_achieved_text", level));
  reward_text->SetText(GetValueText("rewards_text"));
  ShowRewards(level);
  twPos->Reset();
  twPos->PlayForward();
}

/// Behind a message, as after a purchase, nobody would see it.
void LevelUpPopUpScreen::Update() { twPos->SetEnabled(!m_bIsPopUpActive()); }

void LevelUpPopUpScreen::ShowRewards(int level) {
  rewards->DestroyChildren();
  const RewardBox* box = UserLevel::Instance().GetRewardBoxForLevel(level);
  reward_text->object->SetActive(box != nullptr);
  if (!box) return;
  for (const RewardItem& item : box->m_rewardItems) AddCard(item);
  ChangSpriteTextObject(rewards);
}

void LevelUpPopUpScreen::AddCard(const RewardItem& item) {
  Object* card = Object::Copy(*sample_container, rewards);
  card->SetActive(true);
  card->Need<RewardBadge>().Show(item);
  card->Need<Label>("reward_name").SetText(Globals::GetRewardItemName(item));
  card->Need<Label>("reward_qty").SetText(Globals::GetQuantityText(item.m_quantity));
}

void LevelUpPopUpScreen::AnimationOver() {
  HideScreen();
  if (Globals::bIsRobotDuplicated) PopupHost::Show(ePopupType::ROBOT_DUPLICATION_POPUP);
}

void LevelUpPopUpScreen::HideScreen() {
  if (!object->IsActive()) return;
  object->SetActive(false);
  PopupManager& queue = PopupManager::Instance();
  if (queue.PopupActive() && queue.CurrentPopupActive()->popupObject == this) {
    queue.DeactivePopup(ePopupType::LEVEL_UP_REWARD, 0);
  }
}
