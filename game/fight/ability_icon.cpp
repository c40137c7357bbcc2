#include "game/fight/ability_icon.h"

static const RegisterComponent<AbilityIcon> s_class;

void AbilityIcon::Describe(Members& m) { m("abilityProgress", abilityProgress)("qtyTxt", qtyTxt); }

void AbilityIcon::UpdateProgress(float value) {
  if (abilityProgress) abilityProgress->SetValue(value);
}

void AbilityIcon::UpdateQuantitiy(int quantity) {
  if (qtyTxt) qtyTxt->SetText(quantity < 1 ? "" : std::to_string(quantity));
}
