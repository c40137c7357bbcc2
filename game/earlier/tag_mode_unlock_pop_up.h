#pragma once
#include "engine/ui/controls/button.h"
#include "engine/ui/label.h"
#include "game/career/screens/tag_mode_unlock_popup_ugui.h"

/// Tells in the earlier menu that a mode is locked, and what opens it, or that it is open now. What it tells, and who
/// waits for its end, stands in `TagModeUnlockPopup_UGUI`.
class TagModeUnlockPopUp final : public PopUpBase {
 public:
  void ShowPopup(ePopupType, int, int) override { ShowScreen(); }
  void ShowScreen();
  void HideScreen();
  void HandleBackKey();

  void Start() override;

 private:
  void UpdateScreen();

  Child<Object> m_transTagOrPvP{this, "tag_or_pvp"};
  Child<Object> m_transTagAndPvP{this, "tag_and_pvp"};
  Child<Object> m_pictures{this, "pictures"};
  Child<Label> m_txtModeUnlockHeader{this, "mode_unlock_header_text"};
  Child<Label> m_txtModeLock{this, "mode_lock_text"};
  Child<Label> m_txtModeReward{this, "mode_reward_text"};
  Child<Object> m_txtGrandReward{this, "grand_reward_txt"};
  Child<Button> m_objCloseButton{this, "popup_close_btn"};
};
