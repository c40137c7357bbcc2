#pragma once
#include "game/menu/popup_message_screen.h"
#include "game/menu/popup_type.h"

/// A large popup that waits for its turn in the queue, see PopupManager: rewards, offers, news.
class PopUpBase : public PopupMessageScreen {
 public:
  /// Its turn has come: it fills and shows itself. When the player closes it, it calls `PopupManager::DeactivePopup`.
  virtual void ShowPopup(ePopupType type, int index, int subIndex) = 0;
};
