#include "game/garage/garage_visits.h"

#include "engine/content/content_check.h"
#include "engine/ui/controls/control.h"
#include "game/garage/garage_calls.h"
#include "game/menu/main_controller.h"
#include "game/menu/mode_controller.h"
#include "game/menu/popup_manager_ugui.h"
#include "game/menu/robot_on_show.h"
#include "game/menu/screen_calls.h"
#include "game/menu/screen_names.h"
#include "game/robots/player_robot_info.h"
#include "game/sound/sound_effect.h"
#include "game/state/purse/user_data.h"

using namespace ScreenCalls;

static const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* text : {"new_mainframe_tag_text", "legend_text", "custom_text"}) check.Wants("text", text);
});

static constexpr eLoadingType kWithOwnRobot = eLoadingType::LOADING5, kForNewRobot = eLoadingType::LOADING6;

void GarageVisits::Upgrade(ModeController& from, const std::string& robotName) {
  GarageCalls::SelectRobot(robotName);
  from.VisitGarage(ScreenNames::UPGRADE_NEW, kWithOwnRobot);
}

void GarageVisits::Edit(ModeController& from, const std::string& robotName) {
  GarageCalls::SelectRobot(robotName);
  const std::shared_ptr<PlayerRobotInfo> robot = UserData::Instance().m_objSelectedRobot;
  from.VisitGarage(
      robot && robot->m_bIsCustomRobot ? ScreenNames::NEW_PARTS_SELECTION_SCREEN : ScreenNames::PAINT_SHOP_SCREEN,
      kWithOwnRobot);
}

void GarageVisits::Buy(ModeController& from) {
  RemoveRobotOnShow();
  MainController::m_objCustomRobotData = MainController::m_objTempCustomRobotData = nullptr;
  from.VisitGarage(ScreenNames::LEGEND_ROBOT_SELECTION_SCREEN, kForNewRobot);
}

void GarageVisits::Build(ModeController& from) {
  if (GarageCalls::BeginNewRobot()) from.VisitGarage(ScreenNames::NEW_PARTS_SELECTION_SCREEN, kForNewRobot);
}

void GarageVisits::BuyOrBuild(ModeController& from, std::function<void(NewRobot)> onAnswer) {
  const auto answer = [&from, onAnswer = std::move(onAnswer)](Control& button) {
    const std::string name = button.object->Name();
    Play(name == "popup_close_btn" ? SoundEffect::Button_Tap_Negative : SoundEffect::Button_Tap);
    PopupManager_UGUI::ClosePopUpMessage();
    if (name == "yes_button") Buy(from);
    if (name == "no_button") Build(from);
    if (onAnswer)
      onAnswer(name == "yes_button" ? NewRobot::Stock : name == "no_button" ? NewRobot::Built : NewRobot::None);
  };
  PopupManager_UGUI::ShowPopupMessage(NotifyPopUp::NOTIFY_CUSTOM_TWO_BTN, "warning_title", "new_mainframe_tag_text",
                                      nullptr, nullptr, answer, "legend_text|custom_text");
}
