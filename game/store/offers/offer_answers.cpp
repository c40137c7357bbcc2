// What lower parts of the game ask about offers.
#include "game/home/upper_home.h"
#include "game/menu/upper_menu.h"
#include "game/store/offers/contextual_offers_handler.h"

static const bool s_answers = [] {
  UpperHome::UpdateUserTypeAndMarketTier = [] { ContextualOffersHandler::Instance().UpdateUserTypeAndMarketTier(); };
  UpperMenu::GetEndOfOffer = [] { return ContextualOffersHandler::Instance().GetEndOfOffer(); };
  UpperMenu::EndOffer = [] { ContextualOffersHandler::Instance().UpdateOfferDataInPrefs(); };
  return true;
}();
