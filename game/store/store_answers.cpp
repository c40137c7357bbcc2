// What other parts of the game ask about offers and the small store.
#include "game/garage/upper_garage.h"
#include "game/home/upper_home.h"
#include "game/menu/upper_menu.h"
#include "game/state/catalogue/in_app_data.h"
#include "game/state/upper_game.h"
#include "game/store/ministore_info.h"
#include "game/store/offers/cohorted_info_handler.h"
#include "game/store/offers/contextual_offers_handler.h"
#include "game/store/packs/custom_pack_data.h"
#include "game/store/packs/featured_offer_manager.h"
#include "game/store/packs/starter_pack_data.h"

static const bool s_answers = [] {
  UpperHome::UpdateUserTypeAndMarketTier = [] { ContextualOffersHandler::Instance().UpdateUserTypeAndMarketTier(); };
  UpperMenu::GetEndOfOffer = [] { return ContextualOffersHandler::Instance().GetEndOfOffer(); };
  UpperMenu::EndOffer = [] { ContextualOffersHandler::Instance().UpdateOfferDataInPrefs(); };
  UpperGarage::GetRequiredGold = [](int modules) -> std::optional<int> {
    const int cash = CMinistoreInfo::Instance().GetRequiredGold(modules);
    return cash > 0 ? std::optional(cash) : std::nullopt;
  };
  UpperGarage::IsAnyOfferRunningInStore = [] { return CohortedInfoHandler::Instance().IsAnyOfferRunningInStore(); };
  UpperGame::GetStarterPacksForStore = [](int tier) {
    return StarterPackData::Instance().GetStarterPacksForStore(tier);
  };
  UpperGame::ExpireStarterPacks = [](int tier) {
    StarterPackData::Instance().SetStarterPackExpired(tier);
    InAppData::Instance().LoadStarterPackData();  // the next tier has packs of its own
  };
  UpperGame::GetCustomPacks = [] { return CustomPackData::Instance().CustomPackList(); };
  UpperGame::InitialiseFeaturedOffers = [] { FeaturedOfferManager::Instance(); };  // reads its table
  return true;
}();
