#include "game/challenges/screens/time_based_challenge_popup_ugui.h"

#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/challenges/ch_rewards.h"
#include "game/challenges/ch_static_data.h"
#include "game/challenges/challenges_info.h"
#include "game/challenges/time_based_challenges.h"
#include "game/home/upper_home.h"
#include "game/menu/game_controller.h"
#include "game/menu/main_controller.h"
#include "game/menu/screen_calls.h"
#include "game/menu/screen_names.h"
#include "game/menu/ugui_screen_manager.h"
#include "game/state/globals.h"
#include "game/state/globals_analytics.h"
#include "game/state/globals_player.h"
#include "game/state/labels/utility_text.h"

namespace {

const RegisterComponent<TimeBasedChallengePopup_UGUI> s_class;

const bool s_answers = [] {
  UpperHome::AnnounceChallenge = [](const std::string& id, bool isOkOnly) {
    auto* popup = ScreenCalls::Menu().Screen<TimeBasedChallengePopup_UGUI>();
    if (!popup) return;
    popup->SetChallengeID(id, isOkOnly);
    popup->ShowScreen(0, 0);
    TimeBasedChallenges& times = TimeBasedChallenges::Instance();
    times.SetChallengeTimerActivated(times.GetChallengeIndex(id), TimeBasedChallenges::Announced);
  };
  return true;
}();

void Report(const std::string& what) {
  if (Globals::gQVAEnable) TolmarMobileAnalyticsManager::getInstance().SendEvent("Timed_Challenge", what);
}
std::string CurrentScreen() { return ScreenCalls::Menu().CurrentScreenName(); }

}  // namespace

void TimeBasedChallengePopup_UGUI::Start() {
  closebtn->clicked.Add([this](Control&) {
    ScreenCalls::PlayTap();
    Report(fmt::format("Close;{};{}", activeChallengeID, CurrentScreen()));
    HideScreen();
  });
  m_ChallengeButton->clicked.Add([this](Control&) { CallbackChallengeButton(); });
  HideScreen();
}

/// However it was hidden: the flag would keep the next back key from the screen.
void TimeBasedChallengePopup_UGUI::Disabled() { Globals::bIsTimeBasedChallengedPopUpActive = false; }

void TimeBasedChallengePopup_UGUI::SetChallengeID(const std::string& challengeID, bool showOkBtn) {
  const TimeBasedChallenges& times = TimeBasedChallenges::Instance();
  activeChallengeID = challengeID;
  ChallengeEndTime = times.GetChallengeEndTime(times.GetChallengeIndex(challengeID));
  m_ShowOkBtn = showOkBtn;
}

void TimeBasedChallengePopup_UGUI::ShowScreen(int, int) {
  object->SetActive(true);
  UpdateScreen();
  GameController::Instance().UGUIScreenManagerHandle()->SetUGUIBlockInput(false);
}

void TimeBasedChallengePopup_UGUI::UpdateScreen() {
  const ChChallenge* challenge = ChallengesInfo::Instance().GetChallenge(activeChallengeID);
  if (!challenge) return HideScreen();
  Globals::bIsTimeBasedChallengedPopUpActive = true;
  ChangSpriteTextObject(object);
  m_HeaderText->SetText(GetValueText("popup_header_challenge_text"));
  m_Smalltext->SetText(GetValueText("challenge_popup_text"));
  challengeBtn_txt->SetText(GetValueText(m_ShowOkBtn ? "ok_text" : "challenge_popup_button"));
  const ChRewards::Look reward = ChRewards::GrandReward(*challenge);
  reward.item ? rawImgReward->Show(*reward.item) : rawImgReward->ShowPicture(reward.picture);
  grandrwddetails->SetText(reward.text);
  Report(fmt::format("Pop_Up;{};{}", activeChallengeID, CurrentScreen()));
}

void TimeBasedChallengePopup_UGUI::Update() {
  if (!ChallengeEndTime) return;
  const TimeSpan left = *ChallengeEndTime - Globals::GetDateTime_NoPlugin();
  m_TimerText->SetText(TextOf(std::max(left, TimeSpan())));
  if (left >= TimeSpan()) return;
  m_ShowOkBtn = true;
  m_HeaderText->SetText(GetValueText("challenge_expired_text"));
  m_Smalltext->SetText(GetValueText("challenge_expired_1_text"));
  challengeBtn_txt->SetText(GetValueText("ok_text"));
}

std::string TimeBasedChallengePopup_UGUI::TextOf(const TimeSpan& left) const {
  return Utility::GetTimeRemainingText(left.TotalSeconds());
}

void TimeBasedChallengePopup_UGUI::CallbackChallengeButton() {
  HideScreen();
  ScreenCalls::PlayTap();
  const ChChallenge* challenge = ChallengesInfo::Instance().GetChallenge(activeChallengeID);
  if (m_ShowOkBtn || !challenge) return Report("Ok_Btn;" + activeChallengeID);
  ChStaticData::m_CHCatSelected = challenge->GetChCatagoryIndex();
  ChStaticData::m_CHSelectedChKey = challenge->m_Key;
  ScreenCalls::Open(ScreenNames::CHALLENGE_SCREEN);
  Report(fmt::format("Challenge_Btn;{};{}", activeChallengeID, CurrentScreen()));
}
