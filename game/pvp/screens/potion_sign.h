#pragma once
#include "engine/ui/controls/button.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/state/game_enums.h"

/// The player's potion on the screens of the leagues, with the time that it still works. Without one there is nothing
/// to see, except where he can get one. `<potionsign>` (content/ui/leagues.xml) is its look.
class PotionSign final : public Component {
 public:
  void Describe(Members& m) override;
  void Start() override { potion_bg->SetTouchArea(m_isOffer); }
  void Enabled() override;
  void LateUpdate() override;

 private:
  bool m_isOffer = false;  // a tap on it leads to the store

  Child<Button> potion_bg{this, "potion_bg"};
  Child<Image> potion_icon{this, "potion_icon"};
  Child<Label> potion_timer{this, "potion_timer"};
};
