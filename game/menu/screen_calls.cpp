#include "game/menu/screen_calls.h"

#include "engine/app/program.h"
#include "engine/storage/preferences.h"
#include "engine/ui/controls/control.h"
#include "game/menu/earlier_menu.h"
#include "game/menu/game_controller.h"
#include "game/menu/kdm_ext_methods.h"
#include "game/menu/main_controller.h"
#include "game/menu/popup_manager_ugui.h"
#include "game/menu/upper_menu.h"
#include "game/sound/sound_manager.h"
#include "game/state/upper_game.h"
#include "game/state/utility_tables.h"
#include "game/utils/android_native_manager.h"

MainController& ScreenCalls::Menu() { return *GameController::Instance().MainControllerHandle(); }

void ScreenCalls::Open(const std::string& screenName) { Menu().ShowScreen(screenName, true); }

bool ScreenCalls::Call(std::string_view className, std::string_view operation, const CallArgument& argument) {
  const auto all = FindComponents<Component>(true);
  const auto found = std::ranges::find(all, ClassInThisMenu(className), &Component::ClassName);
  return found != all.end() && (*found)->object->Call(operation, argument);
}

void ScreenCalls::Play(SoundEffect sound) {
  if (SoundManager* sounds = GameController::Instance().SoundManagerHandle()) sounds->PlaySound(sound);
}

void ScreenCalls::PlayTap() { Play(SoundEffect::Button_Tap); }

void ScreenCalls::ShowPanels(std::initializer_list<eUGUIScreenPanels> panels) {
  for (const auto panel : panels) {
    if (IUGUIScreen* shown = KDMExtMethods::GetInstance(panel)) shown->ShowPanel();
  }
}

void ScreenCalls::Tell(const std::string& title, const std::string& message, std::function<void()> onRead,
                       Object* picture) {
  const auto close = [onRead = std::move(onRead)](Control&) {
    PlayTap();
    PopupManager_UGUI::ClosePopUpMessage();
    if (onRead) onRead();
  };
  PopupManager_UGUI::ShowPopupMessage(NotifyPopUp::NOTIFY_OK, title, message, picture, nullptr, close, "");
}

bool ScreenCalls::CheckOnline() {
  const bool isOnline = Utility::CheckInternetConnection();
  if (!isOnline) Tell("warning_title", "no_internet_msg");
  return isOnline;
}

void ScreenCalls::Ask(const std::string& title, const std::string& message, std::function<void(bool isYes)> onAnswer,
                      std::function<void()> onCross) {
  const auto answer = [onAnswer = std::move(onAnswer), onCross = std::move(onCross)](Control& button) {
    const bool isYes = button.object->Name() == "yes_button";
    const bool isLeftOpen = onCross && button.object->Name() == "popup_close_btn";
    Play(isLeftOpen ? SoundEffect::Button_Tap
         : isYes    ? SoundEffect::Button_Tap_Positive
                    : SoundEffect::Button_Tap_Negative);
    PopupManager_UGUI::ClosePopUpMessage();
    isLeftOpen ? onCross() : onAnswer(isYes);
  };
  PopupManager_UGUI::ShowPopupMessage(NotifyPopUp::NOTIFY_YES_NO, title, message, answer);
}

void ScreenCalls::AskToRetry(const char* message, std::function<void(Control&)> onRetry,
                             std::function<void(Control&)> onOk) {
  using Box = PopupMessageScreen;
  Box::ShowRetryPopUpMessage(NotifyPopUp::NOTIFY_RETRY_CANCEL, Box::GetValueText("pvp_no_internet_common_header"),
                             Box::GetValueText(message), Box::GetValueText("retry_btn_text"),
                             Box::GetValueText("ok_text"), std::move(onRetry), std::move(onOk));
}

const char* ScreenCalls::SaveBeforeQuitting() {
  // It is there before the player has answered, also for his other devices. But the server's answer would end a login
  // for which he waits.
  if (!UpperMenu::IsPleaseWaitOn()) UpperGame::UploadProgressionData();
  return Preferences::Shared().Save() ? "exit_confirmation_txt" : "not_saved_text";
}

void ScreenCalls::AskWhetherToQuit(std::function<void(bool leaves)> onAnswer) {
  if (AndroidNativeManager::IsAppInPinnedMode()) return;
  const auto answer = [onAnswer = std::move(onAnswer)](Control& button) {
    const bool leaves = button.object->Name() == "yes_button";
    if (onAnswer) onAnswer(leaves);
    leaves ? Program::Quit() : PopupManager_UGUI::ClosePopUpMessage();
  };
  PopupManager_UGUI::ShowPopupMessage(NotifyPopUp::NOTIFY_YES_NO, "exit_confirmation_title", SaveBeforeQuitting(),
                                      answer);
}
