// Prints the offers that the game has for a kind of player, to look at their tables:
//
//     build/list_offers SPENT SESSION LEVEL TIER [COUNTRY]        e.g. build/list_offers 12 10 5 2 DE
//
// SPENT are the dollars that he has paid in all, SESSION is the number of this start of the game, TIER the one of the
// career that he has come to, from 1. COUNTRY is a code like "US"; without it nobody knows where he lives. He has a
// robot, and the money that the career left him. Offers that run only online need `build/services`.
#include <fmt/core.h>

#include "engine/core/world.h"
#include "engine/storage/data_folder.h"
#include "engine/storage/preferences.h"
#include "game/career/tournament.h"
#include "game/plugins/pricing/pricing_plugin.h"
#include "game/plugins/qv_plugins_manager.h"
#include "game/robots/owned_robots_info.h"
#include "game/robots/robots_info.h"
#include "game/state/catalogue/in_app_data.h"
#include "game/state/clock/server_timer.h"
#include "game/state/globals_player.h"
#include "game/state/globals_saved.h"
#include "game/state/internet_cheker.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/user_data.h"
#include "game/store/offers/cohorted_info_handler.h"
#include "game/store/offers/contextual_offers_handler.h"
#include "game/store/offers/title_offers_handler.h"

namespace {

struct Player {
  int spent, session, level, tier;
  std::string country;
};

void WaitFor(const std::function<bool()>& isDone) {
  constexpr int kFrames = 150;
  for (int i = 0; i < kFrames && !isDone(); ++i) World::Get().RunFrame(1.0 / 30);
}

void LoadTables() {
  QVPluginsManager::Initialize();
  InternetCheker::Initialize();
  ServerTimer::Instance()->GetCurrentTimerDetails();
  bool isLoaded = false;
  PricingPlugin::Instance()->RefreshPricingItems([&isLoaded] { isLoaded = true; }, 1);
  WaitFor([&isLoaded] { return isLoaded; });
  WaitFor([] { return ServerTimer::Instance()->IsInitialized() && Utility::CheckInternetConnection(); });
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
  fmt::print("\n{} player in market {}. Deals that come up by themselves, and whether they would now:\n",
             NameOf(Globals::m_eUserType), NameOf(Globals::m_eUserMarketTier));
  for (const auto& [name, place] : NamesOf(ePlacement{}).All()) {
    for (const auto& offer : offers.GetAvailableOffers(static_cast<ePlacement>(place))) {
      const bool isNow = offer->m_bIsOfferAvailable && offer->IsOfferActive();
      fmt::print("  {} {:22} {:18} {} {}, {} {} - {} %, {} {}\n", isNow ? "now  " : "later", name,
                 NameOf(offer->m_ePackType), offer->m_sPackContents, NameOf(offer->m_eDealType),
                 offer->m_iPackOriginalCost, NameOf(offer->m_eCostType), offer->m_iPackDisc,
                 NameOf(offer->m_ePrimaryCondition), offer->m_sPrimaryParam);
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
  PrintTitleOffers();
  std::filesystem::remove_all(folder);
}
