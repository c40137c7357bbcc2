/*
 * Fills the tag from one DiscountedPrice: the discount section and the old price show only above 0
 * percent, while the final price gets its text regardless.
 */
#include "game/tagteam/popups/discount_tag.h"

#include "game/state/labels/globals_symbols.h"

static const RegisterComponent<DiscountTag> s_class;

void DiscountTag::Show(const DiscountedPrice& price) {
  discount_section->SetActive(price.percent > 0);
  original_cost->object->SetActive(price.percent > 0);
  disc_amt->SetText(fmt::format("{}%", price.percent));
  original_cost->SetText(Globals::GOLD_SYMBOL + std::to_string(price.original));
  offer_cost->SetText(Globals::GOLD_SYMBOL + std::to_string(price.cost));
}
