#pragma once
#include "engine/ui/controls/scroll_list.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/label.h"
#include "game/menu/i_screen.h"
#include "game/menu/popup_message_screen.h"
#include "game/pvp/pvp_data.h"

/// The first screen of the leagues: those that run or come soon, and on a page of their own those that are over and in
/// which the player has scored. From a running one he goes on to his line-up.
class PVPLeagueSelectionScreen final : public PopupMessageScreen, public IScreen {
 public:
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override { object->SetActive(false); }
  /// Shows the running ones, also when the player was on the other page.
  void UpdateScreen() override;
  /// The player's points have changed.
  void ShowStandings();
  /// All is known of those that are over.
  void ShowCompletedLeagues();

  void Start() override;

 private:
  void ShowPage(bool isOfRunning);
  void ShowLeagues(const std::vector<PvPData::League>& leagues, const char* textOfNone);
  void CallbackLeagueSelected(const PvPData::League& league);

  Child<ScrollList> m_scrollLeagues{this, "leagues_scroll"};
  Child<RadioButton> running_btn{this, "running_btn"};
  Child<RadioButton> expiered_btn{this, "expiered_btn"};
  Child<Label> no_league_text{this, "no_league_text"};
  Child<Label> league_header_text{this, "select_league_text"};
};
