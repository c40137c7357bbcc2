#pragma once
#include "game/menu/base_screen.h"
#include "game/menu/i_screen.h"

/// Lies over all scenes of the menus, and takes the taps, while the player waits for the online services.
class PVP_PleaseWait_Screen final : public BaseScreen, public IScreen {
 public:
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override { object->SetActive(false); }

  void Start() override;

 private:
  bool m_isWanted = false;  // it was opened before it started
};
