// What other parts of the game ask about offers and the small store.
#include "game/garage/upper_garage.h"
#include "game/home/upper_home.h"
#include "game/menu/upper_menu.h"
#include "game/store/ministore_info.h"
#include "game/store/offers/contextual_offers_handler.h"

static const bool s_answers = [] {
  UpperHome::UpdateUserTypeAndMarketTier = [] { ContextualOffersHandler::Instance().UpdateUserTypeAndMarketTier(); };
  UpperMenu::GetEndOfOffer = [] { return ContextualOffersHandler::Instance().GetEndOfOffer(); };
  UpperMenu::EndOffer = [] { ContextualOffersHandler::Instance().UpdateOfferDataInPrefs(); };
  UpperGarage::GetRequiredGold = [](int modules) -> std::optional<int> {
    const int cash = CMinistoreInfo::Instance().GetRequiredGold(modules);
    return cash > 0 ? std::optional(cash) : std::nullopt;
  };
  return true;
}();
