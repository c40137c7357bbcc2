#pragma once
#include "engine/ui/controls/button.h"
#include "engine/ui/label.h"
#include "game/menu/i_screen.h"
#include "game/menu/popup_message_screen.h"
#include "game/pvp/opponent_search.h"

/// Three opponents who were found for a series in the leagues, beside the player's line-up: how hard each one is, with
/// which robots, and what a victory pays. The player goes on with one of them, or has others found for money or a
/// video.
class PVPOpponentSelectionScreen final : public PopupMessageScreen, public IScreen {
 public:
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override { object->SetActive(false); }
  void UpdateScreen() override;
  void HandleBackKey();
  /// The player has paid with a video, or wants to pay.
  void FindNewOpponents(bool isAdv);

  void Start() override;
  void Enabled() override;
  void Disabled() override;

 private:
  void UpdatePlayerSection();
  void UpdateOpponentSection();
  void ShowWaysToOthers();
  void CallbackDifficultySelected(size_t slot);
  void CallbackWatchVideoBtnClicked();
  void CallbackContinueBtnClicked();
  void OnSearchEnded(const OpponentSearch::Bill* bill);

  int findNewCount = 0;  // paid searches since the screen was opened

  Child<Object> player_section{this, "player_section"};
  Child<Button> m_btnContinue{this, "continue_btn"};
  Child<Button> m_btnFindNew{this, "find_new_btn"};
  Child<Label> find_new_cost{this, "find_new_cost"};
  Child<Button> m_btnWatchVideo{this, "watch_video_btn"};
};
