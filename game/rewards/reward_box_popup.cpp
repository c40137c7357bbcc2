#include "game/rewards/reward_box_popup.h"

#include "engine/content/content_check.h"
#include "engine/scene/template.h"
#include "engine/tween/tween.h"
#include "engine/ui/controls/taps.h"
#include "game/menu/i_game_controller.h"
#include "game/menu/i_user_data_screen.h"
#include "game/menu/main_controller.h"
#include "game/menu/menu_layouts.h"
#include "game/menu/popup_host.h"
#include "game/menu/screen_calls.h"
#include "game/menu/upper_menu.h"
#include "game/menu/widgets/spark_burst.h"
#include "game/rewards/level_up_pop_up_screen.h"
#include "game/state/globals.h"

namespace {

const auto s_class = RegisterComponent<RewardBoxPopup>()
                         .Operation("ShowPopUp", &RewardBoxPopup::ShowPopUp)
                         .Operation("HideScreen", &RewardBoxPopup::HideScreen)
                         .Operation("CallBackOk", &RewardBoxPopup::CallBackOk);

const bool s_answers = (
    UpperMenu::ShowRewardBox =
        [](const RewardBox& box, const std::string& texts) {
          MainController& menu = ScreenCalls::Menu();
          auto* popup = menu.Screen<RewardBoxPopup>();
          if (!popup) return;
          popup->ParseRewardBoxes(box, true);
          popup->m_bShowAnim = true;
          popup->texts = texts;
          menu.ShowCustomPopUp(ePopupType::REWARDBOX_POPUP);
        },
    true);

constexpr const char* kEffect = "effects/menu_vfx/box_reward_win";
constexpr float kGrows = 0.5f, kBursts = 1;  // seconds

const ContentQuestions s_questions([](ContentCheck& check) {
  check.WantsAsset<Template>(kEffect);
  for (const char* texts : {RewardBoxPopup::kTexts, "old_user_module_reward"}) {
    for (const char* text : {"header", "subheader", "footer"}) {
      check.Wants("text", fmt::format("{}_{}_text", texts, text));
    }
  }
  for (const char* text : {"milestone_reward_header", "milestone_x_achcieved_text"}) check.Wants("text", text);
});

}  // namespace

void RewardBoxPopup::Start() {
  PopupMessageScreen::Start();
  object->SetActive(false);
  for (const Ref<Button> button : {m_OkButton.Get(), m_CloseBtn.Get()}) {
    button->clicked.Add([this](Control&) {
      ScreenCalls::PlayTap();
      CallBackOk();
    });
  }
}

void RewardBoxPopup::ParseRewardBoxes(const RewardBox& rewards, bool prioritise) {
  m_scrollList->Add(rewards);
  m_isByType = prioritise;
}

void RewardBoxPopup::ShowPopUp() {
  object->SetActive(true);
  PopUpwindow->SetActive(true);
  VFX_Animation->SetActive(false);
  ChangSpriteTextObject();
  ShowTexts();
  m_scrollList->Show(m_isByType);
  if (std::exchange(m_bShowAnim, false)) StartRoutine(OpenBox());
}

void RewardBoxPopup::ShowTexts() {
  const IGameController* host = PopupHost::Find();
  const bool isMilestone = host && (host->Name() == eGameControllers::LiveEventsController ||
                                    host->Name() == eGameControllers::PVPController);
  const std::string key = std::exchange(texts, kTexts);
  m_rewardMsgFooter->object->SetActive(!isMilestone);
  if (isMilestone) {
    m_rewardHeader->SetText(GetValueText("milestone_reward_header"));
    m_rewardSubHeader->SetText(GetValueText("milestone_x_achcieved_text", customStr));
  } else {
    m_rewardHeader->SetText(GetValueText(key + "_header_text"));
    m_rewardSubHeader->SetText(GetValueText(key + "_subheader_text"));
    m_rewardMsgFooter->SetText(GetValueText(key + "_footer_text"));
  }
}

/// A box grows, bursts and leaves the window with what was in it.
Routine RewardBoxPopup::OpenBox() {
  PopUpwindow->SetActive(false);
  // It would cover the box. Taps pass, for it may itself wait until the player has answered a message.
  while (FindComponent<LevelUpPopUpScreen>()) co_await NextFrame();
  const TapBlock canvas(this, Kit::Canvas), sprites(this, Kit::Sprites);
  VFX_Animation->SetActive(true);
  box->SetActive(true);
  box->SetLocalScale(glm::vec3(0));
  Tweens::Scale(box, {1, 1, 1}, {.seconds = kGrows, .ease = Ease::OutBack});
  co_await RealSeconds(kGrows);
  SpawnVfx();
  co_await RealSeconds(kBursts);
  VFX_Animation->SetActive(false);
  PopUpwindow->SetActive(true);
}

void RewardBoxPopup::SpawnVfx() {
  spawn_vfx->DestroyChildren();
  Object* effect = CreateFromResource(kEffect, spawn_vfx);
  if (auto* sparks = effect ? effect->GetBelow<SparkBurst>() : nullptr) sparks->Play();
}

void RewardBoxPopup::CallBackOk() {
  const IGameController* host = PopupHost::Find();
  PopupHost::Hide(ePopupType::REWARDBOX_POPUP);
  if (host && host->Name() == eGameControllers::MainController) {
    ScreenCalls::Menu().UserDataScreenObject()->PlayModuleAnimation();
  }
  if (Globals::bIsRobotDuplicated) PopupHost::Show(ePopupType::ROBOT_DUPLICATION_POPUP);
}

void RewardBoxPopup::HideScreen() {
  spawn_vfx->DestroyChildren();
  object->SetActive(false);
}
