#include "game/garage/voice/record_robot_vo_screen.h"

#include "engine/audio/microphone.h"
#include "engine/audio/sound.h"
#include "engine/content/content_check.h"
#include "engine/core/clock.h"
#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/career/tournament.h"
#include "game/garage/garage_calls.h"
#include "game/garage/home/owned_robot_screen_ugui.h"
#include "game/menu/main_controller.h"
#include "game/menu/popup_type.h"
#include "game/menu/screen_calls.h"
#include "game/robots/custom_robot_handler.h"
#include "game/sound/single_microphone_capture.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/player_text.h"
#include "game/state/purse/user_data.h"
#include "game/utils/android_permission_util.h"

namespace {

using namespace ScreenCalls;

const RegisterComponent<RecordRobotVOScreen> s_class;

constexpr const char* kNoName = "PLAYER BOT";
constexpr const char* kNoMicrophone = "no_microphone_text";
const ContentQuestions s_questions([](ContentCheck& check) { check.Wants("text", kNoMicrophone); });

constexpr const char* kMicrophone = AndroidPermissionUtil::PERMISSION_RECORD_AUDIO;

SingleMicrophoneCapture* Capture() { return Menu().microphoneCapture; }

std::string Tier() { return ";R" + std::to_string(Tournament::Instance().CurrentProgressedTier() + 1); }

/// "Record", "Listen" or "OK".
void SendEvent(const std::string& what) {
  const float seconds = Capture() ? Capture()->GetMaxRecordTime() : 0;
  TolmarMobileAnalyticsManager::getInstance().SendEvent("Record_Sound", fmt::format("{}{};{}", what, Tier(), seconds));
}

void NameRobot(const std::string& name) {
  const std::shared_ptr<CustomRobotData> robot = CustomRobotHandler::Selected();
  if (!robot) return;
  robot->m_custom_robot_display_name = name;
  CustomRobotHandler::Instance().SaveCustomRobot(robot);
  UserData::Instance().SetPlayerRobotName(robot->CustomRobotName());
  GarageCalls::TakeSelectedRobot();
  Menu().UpdateUserDataOnScreen();
  if (auto* garage = Menu().Screen<OwnedRobotScreen_UGUI>()) garage->UpdateRobotInfo();
}

}  // namespace

std::string RecordRobotVOScreen::ValidateUserName(const std::string& name) {
  std::string valid;
  std::ranges::copy_if(name, std::back_inserter(valid), [](char letter) {
    const auto isIn = [letter](char first, char last) { return letter >= first && letter <= last; };
    return isIn('a', 'z') || isIn('A', 'Z') || isIn('0', '9') ||
           std::string_view("_:#!-+").find(letter) != std::string_view::npos;
  });
  return valid;
}

void RecordRobotVOScreen::Start() {
  PopupMessageScreen::Start();
  object->SetActive(false);
  m_objCloseBtn->clicked.Add([this](Control&) {
    PlayTap();
    Close();
  });
  m_objRecordBtn->clicked.Add([this](Control&) { RecordBtnClicked(); });
  m_objListenBtn->clicked.Add([this](Control&) { ListenBtnClicked(); });
  m_objOkBtn->clicked.Add([this](Control&) { OkBtnClicked(); });
  m_objCustRobName->committed.Add([this](Control&) { GetInputFromUser(); });
}

// ---- Show and hide ----

void RecordRobotVOScreen::ShowScreen(int, int) {
  object->SetActive(true);
  ChangSpriteTextObject();
  const std::shared_ptr<CustomRobotData> robot = CustomRobotHandler::Selected();
  const std::string name = robot ? robot->m_custom_robot_display_name : "";
  m_objCustRobName->SetValue(name.empty() ? kNoName : PlayerText::InCapitals(name));
  Menu().tempVOClip = nullptr;
  Menu().ResetVOSound();
  const bool hasVoice = robot && Menu().IsVOSoundExist(robot->m_custom_robot_slot);
  if (hasVoice) StartRoutine(Menu().LoadVOSound(robot->m_custom_robot_slot));
  SetButtons(true);
  m_objListenBtn->SetInteractable(hasVoice);
  m_objTimeProgress->SetValue(0);
  ShowTime(0);
  ShowTutorial();
}

void RecordRobotVOScreen::HideScreen() {
  if (!object->IsActive()) return;
  StopRoutines();
  if (Capture()) {
    Capture()->StopRecording();
    Capture()->StopSound();
  }
  Menu().tempVOClip = nullptr;
  Menu().ResetVOSound();
  object->SetActive(false);
}

void RecordRobotVOScreen::Close() { Menu().HideCustomPopUp(ePopupType::RECORD_ROBOT_VO_POPUP); }

void RecordRobotVOScreen::ShowTutorial() {
  const bool isOn = Globals::bIsPersonalizeTutorialActive;
  m_transNameInputTutorial->SetActive(isOn);
  m_transRecordVOTutorial->SetActive(isOn);
}

void RecordRobotVOScreen::SetButtons(bool isOn) {
  for (const Ref<Control> control :
       {static_cast<Control*>(m_objOkBtn.Get()), static_cast<Control*>(m_objListenBtn.Get()),
        static_cast<Control*>(m_objRecordBtn.Get()), static_cast<Control*>(m_objCustRobName.Get())}) {
    control->SetInteractable(isOn);
  }
  m_objRecording->SetActive(false);
}

void RecordRobotVOScreen::ShowTime(float seconds) { m_objTimeTxt->SetText(fmt::format("{:.2f}", seconds)); }

// ---- The name ----

void RecordRobotVOScreen::GetInputFromUser() {
  const std::string name = ValidateUserName(m_objCustRobName->Value());
  m_objCustRobName->SetValue(name);
  NameRobot(name.empty() ? kNoName : name);
  TolmarMobileAnalyticsManager::getInstance().SendEvent("Robot_Name", name + Tier());
}

// ---- The voice ----

void RecordRobotVOScreen::RecordBtnClicked() {
  if (AndroidPermissionUtil::IsPermissionGranted(kMicrophone)) return StartRecording();
  // Also after he has refused for good: the request then leads to the phone's settings.
  AndroidPermissionUtil::RequestSelectiveAndroidPermission(GetValueText("record_permission_text"),
                                                           GetValueText("record_permission_settings_text"), kMicrophone,
                                                           [self = Ref(this)](const auto&) {
                                                             if (self && self->object->IsActive())
                                                               self->CbPermissionStatus();
                                                           });
}

void RecordRobotVOScreen::CbPermissionStatus() {
  if (!AndroidPermissionUtil::IsPermissionGranted(kMicrophone)) return Close();
  PlayTap();
  StartRecording();
  SendEvent("Record");
}

void RecordRobotVOScreen::StartRecording() {
  if (!Capture()) return;
  if (Microphone::Devices().empty()) return Tell("", kNoMicrophone);
  Capture()->StartRoutine(Capture()->StartRecording("TempRecording"));
  StartRoutine(startProgressbar());
  m_objRecording->SetActive(true);
}

void RecordRobotVOScreen::ListenBtnClicked() {
  if (!Capture()) return;
  PlayTap();
  Capture()->StartRoutine(Capture()->PlayCurrentSound());
  StartRoutine(startProgressbar());
  SendEvent("Listen");
}

Routine RecordRobotVOScreen::startProgressbar() {
  SetButtons(false);
  const float whole = Capture()->GetMaxRecordTime();
  for (float time = 0; time < whole; time += Time::Frame()) {
    m_objTimeProgress->SetValue(time / whole);
    ShowTime(time);
    co_await NextFrame();
  }
  m_objTimeProgress->SetValue(1);
  ShowTime(whole);
  SetButtons(true);
}

// ---- What becomes of them ----

void RecordRobotVOScreen::OkBtnClicked() {
  PlayTap();
  GetInputFromUser();
  const std::shared_ptr<Sound> clip = Capture() ? Capture()->GetCurrentClip() : nullptr;
  const bool isNew = clip && clip != Menu().tempVOClip;
  if (Globals::bIsPersonalizeTutorialActive) Globals::bIsPersonalizeTutorialActive = false;
  SendEvent("OK");
  isNew&& Menu().tempVOClip ? AskWhetherToReplace() : Finish(isNew);
}

void RecordRobotVOScreen::AskWhetherToReplace() {
  Ask(
      "", "replace_sound_text", [this](bool isYes) { Finish(isYes); }, [] {});
}

void RecordRobotVOScreen::Finish(bool keepsRecording) {
  if (const std::shared_ptr<CustomRobotData> robot = CustomRobotHandler::Selected(); robot && keepsRecording) {
    Menu().tempVOClip = Capture()->GetCurrentClip();
    Menu().bIsVORecorded = true;
    Menu().SaveVOSound(robot->m_custom_robot_slot);
  }
  Close();
}
