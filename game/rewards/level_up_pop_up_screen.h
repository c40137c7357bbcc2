#pragma once
#include "engine/tween/tweener.h"
#include "engine/ui/controls/taps.h"
#include "engine/ui/label.h"
#include "game/menu/i_screen.h"
#include "game/menu/pop_up_base.h"

struct RewardItem;

/// Celebrates a new level: slides in with the rewards that the player has got for it, and leaves by itself. On the home
/// screen it waits in the queue for its turn; every scene of the menus opens it at once elsewhere.
class LevelUpPopUpScreen final : public PopUpBase, public IScreen {
 public:
  void ShowPopup(ePopupType type, int index, int subIndex) override;
  void ShowScreen(int index, int subIndex) override;
  /// Also for the back key, and when all screens are hidden. The next one in the queue may open then.
  void HideScreen() override;

  void Start() override;
  void Update() override;

 private:
  void ShowRewards(int level);
  void AddCard(const RewardItem& item);
  void AnimationOver();

  TapBlock m_untouchable;                     // the panels behind it
  Child<PositionTweener> twPos{this, "bg0"};  // in, a while, and out again
  Child<Label> level_x_achieved{this, "level_x_achieved"};
  Child<Label> reward_text{this, "reward_text"};
  Child<Object> rewards{this, "rewards"};
  Child<Object> sample_container{this, "sample_container"};
};
