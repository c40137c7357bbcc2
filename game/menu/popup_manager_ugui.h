#pragma once
#include "game/menu/popup_message_screen.h"

/// The message box for screens of the canvas kit. Titles and messages may be keys of texts.
namespace PopupManager_UGUI {

void ShowPopupMessage(NotifyPopUp kind, const std::string& title, const std::string& message,
                      PopupMessageScreen::ButtonCallback callback);
void ShowPopupMessage(NotifyPopUp kind, const std::string& title, const std::string& message, Object* leftPicture,
                      Object* rightPicture, PopupMessageScreen::ButtonCallback callback, const std::string& buttonText);
void ClosePopUpMessage();
bool IsPopupActive();

}  // namespace PopupManager_UGUI
