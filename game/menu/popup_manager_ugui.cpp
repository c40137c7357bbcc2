#include "game/menu/popup_manager_ugui.h"

namespace {

std::string TextOf(const std::string& keyOrText) {
  const std::string text = BaseScreen::GetValueText(keyOrText);
  return text.empty() || text == "NULL" ? keyOrText : text;
}

}  // namespace

void PopupManager_UGUI::ShowPopupMessage(NotifyPopUp kind, const std::string& title, const std::string& message,
                                         PopupMessageScreen::ButtonCallback callback) {
  PopupMessageScreen::ShowPopUpMessage(kind, TextOf(title), TextOf(message), std::move(callback));
}

void PopupManager_UGUI::ShowPopupMessage(NotifyPopUp kind, const std::string& title, const std::string& message,
                                         Object* leftPicture, Object* rightPicture,
                                         PopupMessageScreen::ButtonCallback callback, const std::string& buttonText) {
  PopupMessageScreen::ShowPopUpMessage(kind, TextOf(title), TextOf(message), leftPicture, rightPicture,
                                       std::move(callback), buttonText);
}

void PopupManager_UGUI::ClosePopUpMessage() { PopupMessageScreen::ClosePopUpMessage(); }
bool PopupManager_UGUI::IsPopupActive() { return PopupMessageScreen::m_bIsPopUpActive(); }
