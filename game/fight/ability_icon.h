#pragma once
#include "engine/core/object.h"
#include "engine/ui/controls/progress_bar.h"
#include "engine/ui/label.h"

/// The picture of an ability that is at work, beside its robot's bars: how long it lasts, or how often it still works.
/// The health system has the fight's screens make it, and fills it.
class AbilityIcon final : public Component {
 public:
  void UpdateProgress(float value);
  /// Nothing is shown for less than 1.
  void UpdateQuantitiy(int quantity);

  void Describe(Members& m) override;

 private:
  // An ability needs one of them, or none.
  Ref<ProgressBar> abilityProgress;
  Ref<Label> qtyTxt;
};
