#pragma once
#include "game/menu/i_in_app_controller.h"
#include "game/menu/i_screen.h"
#include "game/menu/popup_message_screen.h"
#include "game/menu/screen_calls.h"
#include "game/store/screen/in_app_screen.h"

/// Base of the popups that only the store has. Its controller makes them, and opens them with the place of a product in
/// its section, and the section.
template <ePopupType kType>
class StorePopup : public PopupMessageScreen, public IScreen {
 public:
  void HideScreen() override { object->SetActive(false); }
  void HandleBackKey() {
    ScreenCalls::PlayTap();
    Close();
  }

 protected:
  void Close() { Controller().HideCustomPopUp(kType); }
  /// Sells what the popup shows.
  InAppScreen& Store() { return dynamic_cast<InAppScreen&>(*Controller().obj_InAppScreen()); }

 private:
  IInAppController& Controller() { return *object->template GetInParents<IInAppController>(); }
};
