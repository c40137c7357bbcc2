#pragma once
#include "game/menu/popup_message_screen.h"

/// A message of its own for a player who has lost the connection on his way to the modes that need it.
class PvpEntryPoint final : public PopupMessageScreen {
 public:
  void ShowConnectionLostPopUp();
  /// Goes on to the live events, once the internet is there again.
  static void RetryPVP();
  static void CancelPVP();
  /// Asks the server of the game variable CONNECTION_TEST_URL; answers in a later frame.
  static void checkInternetConnection(std::function<void(bool isReached)> onAnswer);
};
