#pragma once
#include "game/garage/paint/paint_shop_screen_ugui.h"

/// The paint shop of the earlier menu. The head of the list names the place being painted, and arrows beside it lead to
/// the next one.
class PaintShopScreen final : public PaintShopScreen_UGUI {
 public:
  void Created() override;

 private:
  void ShowPlaces() override;
  float SecondsToCurrent() const override { return 0.25f; }
  void GoOn(int places);

  Child<ScrollList> m_objBodyPartScrollList{this, "m_objBodyPartScrollList"};
  Child<Button> left_arrow{this, "left_arrow"};
  Child<Button> right_arrow{this, "right_arrow"};
};
