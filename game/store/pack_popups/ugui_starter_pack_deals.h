#pragma once
#include <string>

#include "engine/core/object.h"
#include "engine/ui/label.h"

/// The button in the garage's screens that tells how long the starter packs are new, and opens their popup. The screens
/// show it by `UpperGarage::ShowStarterPacks`.
class Ugui_StarterPackDeals final : public Component {
 public:
  /// `place` is the event by which analytics hear of a tap.
  void EnableStarterPackDeals(const std::string& place);

  void Created() override;
  void LateUpdate() override;

 private:
  void OnTapStarterPackDeal();

  std::string qva_string;
  Child<Label> SP_Deal_Discount_text{this, "SP_Deal_Discount_text"};
  Child<Label> SP_Deal_timer_text{this, "SP_Deal_timer_text"};
};
