#pragma once
#include "engine/ui/controls/button.h"
#include "game/menu/base_screen.h"
#include "game/menu/i_screen.h"

/// Tells the player that his progress on the server is newer than on this device, and fetches it.
class FNSyncPopup final : public BaseScreen, public IScreen {
 public:
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override { object->SetActive(false); }

  void FetchProgress();

  void Start() override;

 private:
  Child<Button> m_OkButton{this, "ok_button"};
};
