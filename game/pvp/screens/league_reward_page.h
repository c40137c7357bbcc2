#pragma once
#include "engine/ui/controls/scroll_list.h"
#include "game/pvp/league_view.h"

/// A tab's page in the popup about a league's rewards: a list that is made when the player first turns to it, and what
/// stands around the list.
class LeagueRewardPage : public Component {
 public:
  void Show(const LeagueView& view);
  /// For another league, or newer rows.
  void Clear() { m_list->Clear(); }

 protected:
  virtual void ShowAround(const LeagueView& view) = 0;
  virtual void Fill(const LeagueView& view) = 0;
  /// Null when there is no such layout.
  Object* AddRow(const char* layout);

  Child<ScrollList> m_list{this, "Scrollist"};
};
