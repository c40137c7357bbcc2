#include "game/daily/login/calendar_screen_ugui.h"

#include "engine/content/content_check.h"
#include "engine/scene/template.h"
#include "engine/ui/widget_tweens.h"
#include "game/daily/login/calendar_system.h"
#include "game/home/upper_home.h"
#include "game/menu/base_screen.h"
#include "game/menu/main_controller.h"
#include "game/menu/menu_layouts.h"
#include "game/menu/screen_calls.h"
#include "game/menu/widgets/spark_burst.h"
#include "game/state/globals.h"
#include "game/state/globals_rewards.h"
#include "game/state/labels/globals_labels.h"
#include "game/state/labels/globals_text.h"
#include "game/state/utility_tables.h"

namespace {

const RegisterComponent<CalendarScreen_UGUI> s_class;

constexpr const char* kReward = "menu_scene_prefab/unity_ui/calendar_reward_ugui";
constexpr float kSlam = 0.3f, kHeaderStands = 0.6f;  // seconds

const ContentQuestions s_questions([](ContentCheck& check) {
  check.WantsAsset<Template>(kReward);
  for (const char* text : {"spl_reward_header", "primary_reward_header", "calendar_rwds_claimed_text", "day_text",
                           "calendar_reset_text", "day_reset_text", "primary_calendar_text", "special_calendar_text",
                           "tooltip20_hdr_rwdbox", "box_description_text"}) {
    check.Wants("text", text);
  }
});

/// Comes down from three times its size.
void Slam(Object* object) {
  object->SetLocalScale(glm::vec3(3));
  Tweens::Fade(object, 0, {0});
  Tweens::Scale(object, {1, 1, 1}, {.seconds = kSlam, .ease = Ease::OutBack});
  Tweens::Fade(object, 1, {kSlam});
}

}  // namespace

void CalendarScreen_UGUI::Start() {
  for (const Ref<RadioButton> tab : {m_btnPrimary.Get(), m_btnSpecial.Get()}) {
    tab->changed.Add([this, tab](Control&) {
      if (tab->IsOn()) CallbackCalendarTypeSelected(*tab);
    });
  }
  m_btnClose->clicked.Add(this, &CalendarScreen_UGUI::CallbackCloseBtnClicked);
  m_btnTapToCont->clicked.Add(this, &CalendarScreen_UGUI::CallbackTapToContClicked);
  object->SetActive(false);
}

void CalendarScreen_UGUI::ShowScreen(int index, int subIndex) {
  if (index != 0) m_iIndex = index;
  if (subIndex != 0) m_iSubIndex = subIndex;
  ScreenCalls::ShowPanels({eUGUIScreenPanels::GenericBGPanel});
  object->SetActive(true);
  m_transWaitinPopup->SetActive(true);
  m_transRewardSection->SetActive(false);
  CheckDateFromServer();
}

void CalendarScreen_UGUI::HideScreen() {
  if (m_transRewardSection->IsActive()) Globals::bIsRobotDuplicated = false;  // nobody shows it any more
  object->SetActive(false);
}

bool CalendarScreen_UGUI::OnBackButtonPressed() {
  if (!IsActive()) return false;
  HideScreen();
  return true;
}

void CalendarScreen_UGUI::CheckDateFromServer() {
  const bool isOnline = Utility::CheckInternetConnection();
  serverDate = CalendarSystem::Today();
  const std::optional<LoginReward> reward = isOnline ? ClaimLoginReward(serverDate) : std::nullopt;
  const bool isSpecialOn = m_transSpecialCal->IsRunning(serverDate);
  const bool isAnyOn = isSpecialOn || m_transPrimaryCal->IsRunning(serverDate);
  if (!isOnline || (!reward && !(UpperHome::m_bIsCalendarBtnClicked && isAnyOn))) {
    StartRoutine(GoHome());
    return;
  }
  UpdateScreen();
  SelectTab((reward ? reward->isSpecial : isSpecialOn) ? *m_btnSpecial : *m_btnPrimary);
  if (reward) ShowTodaysReward(*reward);
}

/// The countdown has ended: the next reward is due.
void CalendarScreen_UGUI::LateUpdate() {
  const bool isNextDay = CalendarSystem::Today() > serverDate;
  if (isNextDay && !m_transRewardSection->IsActive() && Utility::CheckInternetConnection()) CheckDateFromServer();
}

/// The menu would take this screen for the open one if it led on from within its `ShowScreen`.
Routine CalendarScreen_UGUI::GoHome() {
  co_await NextFrame();
  ScreenCalls::Open(ScreenNames::TITLE);
}

void CalendarScreen_UGUI::UpdateScreen() {
  m_transWaitinPopup->SetActive(false);
  BaseScreen::ChangSpriteTextObject(object);
  m_btnPrimary->SetText(BaseScreen::GetValueText("primary_calendar_text"));
  m_btnSpecial->SetText(BaseScreen::GetValueText("special_calendar_text"));
  m_btnPrimary->object->SetActive(m_transPrimaryCal->IsRunning(serverDate));
  m_btnSpecial->object->SetActive(m_transSpecialCal->IsRunning(serverDate));
  m_transPrimaryCal->Show(serverDate);
  m_transSpecialCal->Show(serverDate);
}

void CalendarScreen_UGUI::SelectTab(RadioButton& tab) {
  tab.SetOnSilently(true);
  CallbackCalendarTypeSelected(tab);
}

void CalendarScreen_UGUI::CallbackCalendarTypeSelected(Control& tab) {
  ScreenCalls::PlayTap();
  const bool isPrimary = &tab == m_btnPrimary.Get();
  m_transPrimaryCal->object->SetActive(isPrimary);
  m_transSpecialCal->object->SetActive(!isPrimary);
  (isPrimary ? m_transPrimaryCal : m_transSpecialCal)->UpdateScrollValue();
}

// ---- The reward of the day ----

void CalendarScreen_UGUI::ShowTodaysReward(const LoginReward& reward) {
  m_transRewardSection->SetActive(true);
  m_txtCalType->SetText(BaseScreen::GetValueText(reward.isSpecial ? "spl_reward_header" : "primary_reward_header"));
  m_rewards->DestroyChildren();
  if (reward.day.empty()) return m_txtDay->SetText(BaseScreen::GetValueText("calendar_rwds_claimed_text"));
  const int day = m_transPrimaryCal->NumberOf(Globals::ConvertToInt(reward.day));
  m_txtDay->SetText(BaseScreen::GetValueText("day_text", day));
  for (const RewardItem& item : reward.items) {
    Object* card = CreateFromResource(kReward, m_rewards);
    if (!card) return;
    card->Need<RewardBadge>("reward_img").Show(item);
    card->Need<Label>("reward_qty").SetText(Globals::GetQuantityText(item.m_quantity));
    std::string name = Globals::GetRewardItemName(item);
    std::ranges::replace(name, '\n', ' ');
    card->Need<Label>("reward_name").SetText(name);
  }
  BaseScreen::ChangSpriteTextObject(m_rewards);
  StartRoutine(Animate());
}

Routine CalendarScreen_UGUI::Animate() {
  for (Object* card : m_rewards->Children()) Tweens::Fade(card, 0, {0});
  Slam(m_txtCalType->object);
  co_await RealSeconds(kHeaderStands);
  for (Object* card : m_rewards->Children()) Slam(card);
  co_await RealSeconds(kSlam);
  for (SparkBurst* sparks : m_rewards->GetAllBelow<SparkBurst>()) sparks->Play();
}

void CalendarScreen_UGUI::CallbackTapToContClicked(Control&) {
  ScreenCalls::PlayTap();
  HideAnim();
}

void CalendarScreen_UGUI::HideAnim() {
  m_transRewardSection->SetActive(false);
  const std::optional<LoginReward> next = ClaimLoginReward(serverDate);
  UpdateScreen();  // the primary calendar is known from here on
  if (next) {
    ShowTodaysReward(*next);
  } else if (Globals::bIsRobotDuplicated) {
    ScreenCalls::Menu().ShowCustomPopUp(ePopupType::ROBOT_DUPLICATION_POPUP);
  }
}

void CalendarScreen_UGUI::CallbackCloseBtnClicked(Control&) {
  ScreenCalls::PlayTap();
  ScreenCalls::Open(ScreenNames::TITLE);
}
