#pragma once
#include "game/menu/i_screen.h"
#include "game/menu/popup_message_screen.h"
#include "game/state/game_enums.h"

/// Sells the potions of the leagues for cash. The player drinks at once what he buys, and it takes the place of the one
/// that works. The line-up's potion button opens it.
class PotionsStorePopup final : public PopupMessageScreen, public IScreen {
 public:
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override { object->SetActive(false); }
  void UpdateScreen() override;

  void Start() override;
  void LateUpdate() override;

 private:
  Object& EntryOf(ePotion potion) const;
};
