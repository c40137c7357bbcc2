#pragma once
#include <vector>

#include "engine/core/routine.h"
#include "engine/ui/controls/button.h"
#include "game/career/screens/ugui_career_fight_container.h"

class ScrollList;

/// A way of fights on a screen, one after the other: the career's tournament and ladders, and each challenge. Fights
/// count from 0 here. The screen that owns it runs its routines.
struct FightWay {
  std::vector<Ref<Ugui_CareerFightContainer>> nodes;
  Ref<Button> fightButton;  ///< stands on the node of the next fight

  Ugui_CareerFightContainer* At(int index) const;

  /// Has so many nodes in a list, copies of that one.
  void Fill(ScrollList& list, const Ugui_CareerFightContainer& original, int count);
  /// Those before the next fight are won, and those behind it locked. With -1 all are locked.
  void Show(int next, bool endsWithBoss) const;

  /// How a won fight gets its tick, and the next one opens. After the last fight only the way's end lights up. Begins
  /// with what `Show` has left.
  Routine GoOn(int wonFight, bool endsWithBoss);
  Routine UnlockNode(int index, bool isBossNode);
};
