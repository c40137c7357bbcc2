#pragma once
#include "engine/ui/controls/scroll_list.h"
#include "engine/ui/controls/taps.h"
#include "game/arena/result/series_robot_card.h"
#include "game/menu/i_screen.h"
#include "game/menu/popup_message_screen.h"
#include "game/pvp/opponent_search.h"
#include "game/pvp/pvp_fight_data.h"
#include "game/pvp/screens/league_standing.h"

/// The player's line-up for a series in the league that he has entered: his strongest robots, unless he sends in others
/// from the bench, each with a mod. From here he visits the garage, and pays for a search for opponents.
class PVPRobotSelectionScreen final : public PopupMessageScreen, public IScreen {
 public:
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override { object->SetActive(false); }
  std::string GetBackScreenName() override;
  void UpdateScreen() override;
  void PopUpClosed(int popup);

  void Start() override;
  void Enabled() override;
  void Disabled() override;

 private:
  using Robot = std::shared_ptr<PlayerRobotInfo>;
  static std::vector<Robot>& LineUp();

  void ChooseStrongest();
  void ShowLineUp();
  void ShowBench();
  void ShowBenchRobot(Object& tile, const Robot& robot);
  void CallbackRobotSelected(Object& tile);
  void UpdateModsSection();

  void ReportSearch(const OpponentSearch::Bill* bill);

  std::vector<Robot> m_benchRobots;  // the strongest first
  size_t m_selectedSlot = 0;         // in the line-up
  std::array<SeriesRobotCard*, kMostFights> m_cards{};
  TapBlock m_untouchable;  // a moment after the store of mods

  Child<LeagueStanding> league_standing{this, "league_standing"};
  Child<Label> total_rating_text{this, "total_rating_txt"};
  Child<ScrollList> m_scrollRobots{this, "robots_scroll"};
  Child<Label> find_cost{this, "find_cost"};
  Child<Label> find_energy{this, "find_energy"};
};
