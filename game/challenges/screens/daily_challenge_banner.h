#pragma once
#include "engine/tween/tweener.h"
#include "engine/ui/label.h"
#include "game/menu/base_screen.h"
#include "game/menu/i_screen.h"

/// A banner that slides in over the result of a fight that brought points for the daily challenge.
class DailychallengePopUp final : public BaseScreen, public IScreen {
 public:
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override { object->SetActive(false); }
  /// Does nothing while it is on its way.
  void RunBannerAnim();

  void Start() override;

 private:
  Child<PositionTweener> tw_position{this, "bg"};
  Child<Label> m_discText{this, "discText"};
};
