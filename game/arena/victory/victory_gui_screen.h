#pragma once
#include "engine/ui/controls/button.h"
#include "game/menu/i_screen.h"
#include "game/menu/popup_message_screen.h"

/// Lies over the last picture of a tier's celebration: on to the reward, or first a photo of it for the player's
/// friends.
class VictoryGUIScreen final : public PopupMessageScreen, public IScreen {
 public:
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override { object->SetActive(false); }
  std::string GetBackScreenName() override { return ""; }

  void Created() override;

 private:
  void CallBackNextButtonClicked(Control&);
  void CallBackShareSnapShotButtonClicked(Control&);
  void TakeVictoryScreenShot();
  void SnapshotPosted(const std::string& error);
  /// The player reads it and goes on.
  void Tell(const std::string& title, const std::string& message);
  void VictorySnapShotCompletion();

  Child<Button> m_objNextBtn{this, "next_button"};
  Child<Button> m_objShareSnapShotBtn{this, "facebook_share_button"};
};
