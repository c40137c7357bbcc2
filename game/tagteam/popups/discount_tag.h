#pragma once
#include "engine/ui/label.h"
#include "game/tagteam/discounted_price.h"

/// What several things cost together: how much the player saves, if anything, and the price before and after.
/// `<discountedsale>` (content/ui/tag_popups.xml) is its look in the popups that help before a fight of the teams.
class DiscountTag final : public Component {
 public:
  void Show(const DiscountedPrice& price);

 private:
  Child<Object> discount_section{this, "discount_section"};
  Child<Label> disc_amt{this, "disc_amt"};
  Child<Label> original_cost{this, "original_cost"};
  Child<Label> offer_cost{this, "offer_cost"};
};
