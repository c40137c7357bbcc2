#pragma once
#include "engine/render/color.h"
#include "game/menu/i_screen.h"
#include "game/menu/popup_message_screen.h"

/// Covers the screen and takes all taps while the game waits for the online services, or a mode makes its screens. All
/// scene controllers show it as the popup PLEASE_WAIT_POPUP.
class PVP_PleaseWait_Screen final : public PopupMessageScreen, public IScreen {
 public:
  static bool isPleaseWaitOn();

  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override { object->SetActive(false); }

  void Describe(Members& m) override;
  void Start() override;

 private:
  Color darkcolor, faintcolor;  // of what it covers the screen with: over the menu, and over the leagues
  bool m_isWanted = false;      // it was opened before it started
};
