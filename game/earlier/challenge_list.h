#pragma once
#include <vector>

#include "engine/core/event.h"
#include "engine/ui/controls/scroll_list.h"
#include "engine/ui/controls/toggle.h"
#include "game/challenges/screens/ugui_challenge_container.h"

/// The challenges of a zone in the earlier menu, below a tab for each group of them; one of them is always chosen. The
/// list alone and the screen of a challenge have one each. `<challengetabs/>` are its tabs, a hidden "challenge" in the
/// layout the pattern of its items.
class ChallengeList final : public Component {
 public:
  /// Lists the zone of `ChStaticData` with its chosen challenge; without one, its first challenge is chosen.
  void Show();
  /// The player has chosen another challenge with a tap on it, or its group, which begins with its first one.
  Event<> challengeTapped, groupTapped;

  void Start() override;

 private:
  std::vector<RadioButton*> Tabs() const { return sub_cat->GetAllBelow<RadioButton>(true); }
  void ShowGroup(int group);
  void ShowChosen(float seconds);
  void OnGroupTapped(int group);
  void OnChallengeTapped();

  std::vector<Ref<Ugui_ChallengeContainer>> m_items;

  Child<Object> sub_cat{this, "sub_cat"};
  Child<ScrollList> m_scroll{this, "m_ScrollRect"};
  Child<Ugui_ChallengeContainer> m_pattern{this, "challenge"};
};
