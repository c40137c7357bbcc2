// Prints the offers that the game has for a kind of player, to look at their tables:
//
//     build/list_offers SPENT SESSION LEVEL TIER [COUNTRY]        e.g. build/list_offers 12 10 5 2 DE
//
// SPENT are the dollars that he has paid in all, SESSION is the number of this start of the game, TIER the one of the
// career that he has come to, from 1. COUNTRY is a code like "US"; without it nobody knows where he lives. He has a
// robot, and the money that the career left him. Offers that run only online need `build/services`.
#include <fmt/core.h>

#include "engine/app/platform.h"
#include "engine/core/world.h"
#include "engine/storage/data_folder.h"
#include "engine/storage/preferences.h"
#include "game/career/tournament.h"
#include "game/plugins/pricing/pricing_plugin.h"
#include "game/plugins/qv_plugins_manager.h"
#include "game/robots/owned_robots_info.h"
#include "game/robots/player_robot_info.h"
#include "game/robots/robots_info.h"
#include "game/state/catalogue/in_app_data.h"
#include "game/state/clock/server_timer.h"
#include "game/state/globals_player.h"
#include "game/state/globals_saved.h"
#include "game/state/internet_cheker.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/user_data.h"
#include "game/state/save/save_keys.h"
#include "game/state/utility_tables.h"
#include "game/store/offers/cohorted_info_handler.h"
#include "game/store/offers/contextual_offers_handler.h"
#include "game/store/offers/promotion_event_manager.h"
#include "game/store/offers/robot_offers_handler.h"
#include "game/store/offers/roster_offers.h"
#include "game/store/offers/title_offers_handler.h"
#include "game/store/packs/custom_pack_data.h"
#include "game/store/packs/featured_offer_manager.h"
#include "game/store/packs/starter_pack_data.h"
#include "game/store/upper_store.h"

namespace {

struct Player {
  int spent, session, level, tier;
  std::string country;
};

void RunUntil(const std::function<bool()>& isDone) {
  constexpr int kFrames = 300;
  for (int i = 0; i < kFrames && !isDone(); ++i) {
    World::Get().RunFrame(1.0 / 30);
    std::this_thread::sleep_for(std::chrono::milliseconds(5));  // the services need real time
  }
}

void LoadTables() {
  QVPluginsManager::Initialize();
  InternetCheker::Initialize();
  ServerTimer::Instance()->GetCurrentTimerDetails();
  bool hasVariables = false, isLoaded = false;
  GameBalancingPlugin::Initialize(
      Platform::Language(), false, [&hasVariables] { hasVariables = true; }, false);
  RunUntil([&hasVariables] { return hasVariables; });
  PricingPlugin::Instance()->RefreshPricingItems([&isLoaded] { isLoaded = true; }, 1);
  RunUntil([&isLoaded] { return isLoaded; });
  RunUntil([] { return ServerTimer::Instance()->IsInitialized() && Utility::CheckInternetConnection(); });
  CustomPlayerPref::LoadAllGameData();
  CRobotsInfo::Instance().LoadNow();
}

void Become(const Player& player) {
  using namespace PlayerPrefData;
  CustomPlayerPref::SetInt(key_TotalSumSpent, player.spent, true);
  CustomPlayerPref::SetInt(key_MaxSumSpent, player.spent, true);
  Globals::UserSessions = player.session;
  Globals::BYORTutorialModeActive = false;
  if (!player.country.empty()) Preferences::Shared().SetString(Key_Country, player.country);
  if (player.tier > 1) Tournament::Instance().EnterTier(player.tier - 1);
  COwnedRobotsInfo::Instance().AddRobotInOwnedList("vantor", eLeague::BRONZE);
  UserData::Instance().SetPlayerRobotName("vantor");
  UserLevel& level = UserLevel::Instance();
  while (level.CurrentLevel() < player.level) level.UpdateXP(UserLevel::eXPCategory::TIER_UNLOCK);
}

void PrintContextualOffers() {
  const ContextualOffersHandler& offers = ContextualOffersHandler::Instance();
  fmt::print("\n{} in market {}. Deals that come up by themselves; with a price those that fit him now:\n",
             NameOf(Globals::m_eUserType), NameOf(Globals::m_eUserMarketTier));
  for (const auto& [name, place] : NamesOf(ePlacement{}).All()) {
    for (const auto& offer : offers.GetAvailableOffers(static_cast<ePlacement>(place))) {
      const bool isNow = offer->m_bIsOfferAvailable && offer->IsOfferActive();
      fmt::print("  {:21} {} {}: {}, {} {}\n", name, NameOf(offer->m_ePrimaryCondition), offer->m_sPrimaryParam,
                 offer->m_sCOfferKey, NameOf(offer->m_ePackType), offer->m_sPackContents);
      if (isNow) {
        fmt::print("  {:>21} {} {}, {} %\n", "now", offer->m_iPackOriginalCost, NameOf(offer->m_eCostType),
                   offer->m_iPackDisc);
      }
    }
  }
}

/// What a pack of the store brings more.
void PrintExtras(const std::string& product, int quantity) {
  CohortedInfoHandler& store = CohortedInfoHandler::Instance();
  fmt::print("  {:45} {:7}", product, quantity);
  if (const auto offer = store.m_objCohortedIAPOffer.CheckForValidIAPOffer(product)) {
    fmt::print(" + {} by offer {}\n", offer->bonusValue, offer->id);
    return;
  }
  const auto tier = static_cast<size_t>(Tournament::Instance().CurrentProgressedTier());
  const auto extra = store.m_dicIncrementalPayout.find(product);
  if (extra != store.m_dicIncrementalPayout.end()) fmt::print(" + {} for the tier", extra->second.at(tier));
  store.CreateBonusOffers(Globals::m_eUserType);
  if (const BounsPayout* bonus = store.GetBonusOffers(product)) fmt::print(" + {} at some hours", bonus->bonusValue);
  fmt::print("\n");
}

void PrintStore() {
  CohortedInfoHandler& store = CohortedInfoHandler::Instance();
  fmt::print("\nStore:\n");
  if (const MostPopulatPackInfo* pack = store.IsMostPopularPackAvailable()) {
    fmt::print("  for {} he misses {} {}: {}\n", pack->m_sOfferContents, pack->m_iQuantity,
               pack->m_eCostType == eCostType::SILVER ? "coins" : "cash", pack->m_sProductID);
  }
  if (const SilverBonusPackInfo* pack = store.IsSilverBonusPackAvailable(true)) {
    fmt::print("  for {} minutes {} coins: {}\n", pack->m_lDuration, pack->m_iQuantity, pack->m_sProductID);
  }
  const InAppData& catalogue = InAppData::Instance();
  for (const auto& pack : catalogue.m_CoinsDataList) PrintExtras(pack.m_InappID, pack.m_iQuantity[0]);
  for (const auto& pack : catalogue.m_CashDataList) PrintExtras(pack.m_InappID, pack.m_iQuantity);
}

void PrintTitleOffers() {
  fmt::print("\nHome screen in the first week:\n");
  TitleOffersHandler& offers = TitleOffersHandler::Instance();
  for (const TitleOfferInfo& offer : offers.GetOffersList()) {
    fmt::print("  {:8} {} {} %\n", NameOf(offer.m_eRewardType), offer.m_sRewardVal, offer.m_arrDisc.ForPlayer());
  }
}

void PrintItems(const std::vector<StarterPackItem>& items) {
  for (const StarterPackItem& item : items) {
    fmt::print(" {} {} {}", item.Quantity, NameOf(item.ItemType), fmt::join(item.ItemInfo, "-"));
  }
  fmt::print("\n");
}

void PrintPacks(int tier) {
  fmt::print("\nPacks of the store:\n");
  for (const auto& pack : CustomPackData::Instance().CustomPackList()) {
    fmt::print("  {:14} {:13} {} % off:", pack->m_CustomPackId, NameOf(pack->priceGrp), pack->m_discntPercent);
    PrintItems(pack->ItemList);
  }
  for (const auto& pack : StarterPackData::Instance().GetStarterPacksForStore(tier)) {
    fmt::print("  {} as {}:", pack->m_StarterPackId, pack->GetProductId());
    PrintItems(pack->ItemList);
  }
  fmt::print("\nOne of these opens on the home screen:\n");
  for (const cFeaturePack& pack : FeaturedOfferManager::Instance().GetValidPacks()) {
    fmt::print("  {} weighs {}\n", pack.productId, pack.probability);
  }
}

template <class Offer>
void PrintRobot(const char* what, const Offer* offer) {
  if (!offer) return;
  fmt::print("  {}: {} with rank {} for {} cash, {} % off\n", what, offer->m_sRobotName, offer->m_iRank, offer->m_iCost,
             offer->m_arrDisc.ForPlayer());
}

/// As if his one robot were in all modes, and at the fifth fight of the first team ladder.
void PrintRobots() {
  UpperStore::GetRobots = [](eGameModes) { return std::vector{UserData::Instance().m_objSelectedRobot}; };
  UpperStore::GetLadderPosition = [] { return std::optional(UpperStore::LadderPosition{0, 5}); };
  fmt::print("\nRobots:\n");
  const RobotOffersHandler& offers = RobotOffersHandler::Instance();
  PrintRobot("live events", offers.GetLegendOffer(eGameModes::LIVE_EVENTS));
  PrintRobot("live events", offers.GetBYOROffer(eGameModes::LIVE_EVENTS));
  PrintRobot("leagues", offers.GetLegendOffer(eGameModes::PVP));
  PrintRobot("leagues", offers.GetBYOROffer(eGameModes::PVP));
  RosterOffers& roster = RosterOffers::Instance();
  roster.ReadRosterOffersData(0);
  if (const int index = roster.IsOffer1Available(); index >= 0) {
    const RosterOffer1Data& offer = roster.GetOffer1Item(index);
    fmt::print("  team ladder: {} {} for {} cash\n", offer.m_LegendRobotName, NameOf(offer.m_RobotLeague),
               offer.m_DiscountedCost);
  }
  if (const int index = roster.IsOffer2Available(); index >= 0) {
    const RosterOffer2Data& offer = roster.GetOffer2Item(index);
    fmt::print("  team ladder: built robot {} with rank {} for {} cash\n", offer.m_OfferID, offer.m_Rank,
               offer.m_DiscountedCost);
  }
}

void PrintPromotions() {
  fmt::print("\nPromotions:\n");
  PromotionEventManager& promotions = PromotionEventManager::Instance();
  promotions.LoadAndInit();
  promotions.CheckForPromo();
  for (const auto& [name, kind] : NamesOf(ePromotionPopup{}).All()) {
    const Promotion* promotion = promotions.GetPromotion(static_cast<ePromotionPopup>(kind));
    if (promotion) fmt::print("  {}: {}\n", name, promotion->PromoID);
  }
}

}  // namespace

int main(int argc, char** argv) {
  if (argc < 5) {
    fmt::print(stderr, "Describe the player: list_offers SPENT SESSION LEVEL TIER [COUNTRY], e.g. 12 10 5 2 DE\n");
    return 1;
  }
  const auto number = [&](int i) { return Globals::ConvertToInt(argv[i]); };
  const Player player{number(1), number(2), std::min(number(3), 100), std::clamp(number(4), 1, Globals::TOTAL_TIERS),
                      argc > 5 ? argv[5] : ""};
  const std::filesystem::path folder = std::filesystem::temp_directory_path() / fmt::format("list_offers_{}", getpid());
  SetDataFolder(folder);
  LoadTables();
  Become(player);
  PrintContextualOffers();
  PrintStore();
  PrintPacks(player.tier - 1);
  PrintTitleOffers();
  PrintRobots();
  PrintPromotions();
  std::filesystem::remove_all(folder);
}
