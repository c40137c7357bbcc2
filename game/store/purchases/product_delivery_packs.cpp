// Robots, and bundles of several things.
#include "engine/core/log.h"
#include "game/menu/game_controller.h"
#include "game/menu/i_user_data_screen.h"
#include "game/menu/main_controller.h"
#include "game/menu/new_achievements.h"
#include "game/menu/popup_host.h"
#include "game/plugins/billing/iap_controller.h"
#include "game/rewards/give_reward.h"
#include "game/robots/built_robots.h"
#include "game/robots/owned_robots_info.h"
#include "game/robots/robots_info.h"
#include "game/state/catalogue/in_app_data.h"
#include "game/state/globals_prices.h"
#include "game/state/globals_rewards.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/reward_codes.h"
#include "game/state/purse/user_level.h"
#include "game/state/upper_game.h"
#include "game/store/packs/custom_pack_data.h"
#include "game/store/packs/starter_pack_data.h"
#include "game/store/purchases/product_delivery.h"
#include "game/store/purchases/upper_purchases.h"

bool ProductDelivery::IsRepeated() const {
  return m_isRestored || InAppData::Instance().IsAlreadyRestored(m_order.productId);
}

void ProductDelivery::GiveRobot(const std::string& name, eLeague league) {
  COwnedRobotsInfo& robots = COwnedRobotsInfo::Instance();
  if (robots.IsRobotOwned(name)) {
    ++m_duplicates;
    robots.UpgradeRobotDuplicationToStage(name, league, eRobotPurchaseType::IAP);
  } else {
    robots.AddRobotInOwnedList(name, league);
  }
  TellReceived({eRewardType::Legend, name + "-" + NameOf(league), 1});
}

void ProductDelivery::GiveExperience() {
  if (!UserLevel::Instance().UpdateXP(UserLevel::eXPCategory::BUY_ROBOT)) return;
  Later([] {
    const int level = UserLevel::Instance().CurrentLevel();
    for (IUserDataScreen* bar : FindComponents<IUserDataScreen>()) bar->ShowLevelIncreased();
    UpperGame::SendEvent("Level_Up", std::to_string(level), "", "", "");
    ShowNewAchievements(eAchievementCause::LEVEL);
    UpperMenu::UpdateLeaderboard_PlayerLevel(level);
  });
}

ProductDelivery::Outcome ProductDelivery::GiveRobotPack() {
  std::vector<std::string> robots = InAppData::Instance().getRobotPackList(m_order.productId);
  std::erase_if(robots, [this](const std::string& name) {
    const bool isKnown = CRobotsInfo::Instance().GetRobotInfo(name, eLeague::BRONZE) != nullptr;
    if (!isKnown) LogError("{} has a robot in it that doesn't exist: {}", m_order.productId, name);
    return !isKnown;
  });
  if (robots.empty()) return Outcome::WAITS;
  const auto isOwned = [](const std::string& name) { return COwnedRobotsInfo::Instance().IsRobotOwned(name); };
  if (IsRepeated() && std::ranges::all_of(robots, isOwned)) return Outcome::NOTHING;
  TellPaid();
  for (const std::string& name : robots) {
    const bool isNew = !isOwned(name);
    GiveRobot(name, eLeague::BRONZE);
    if (isNew) GiveExperience();
  }
  Later([] { UpperPurchases::UpdateLeaderboard_RobotOwned(); });
  if (m_terms.cash > 0) {
    TellMoney("Store", fmt::format("IAP;{};;;;;;;;;Source", m_order.productId), true, m_terms.cash);
  } else {
    Tell("Store", "IAP;" + m_order.productId);
  }
  return Outcome::GIVEN;
}

ProductDelivery::Outcome ProductDelivery::GiveLegendRobot() {
  const auto robot = RewardCodes::ReadRobot(CRobotsInfo::Instance().GetRobotNameForIAP(m_order.productId));
  if (!robot) return Outcome::WAITS;
  if (IsRepeated() && COwnedRobotsInfo::Instance().IsStageRobotOwned(robot->name, robot->league)) return Outcome::GIVEN;
  TellPaid();
  GiveRobot(robot->name, robot->league);
  return Outcome::GIVEN;
}

// ---- Packs of early versions, which somebody may still restore ----

ProductDelivery::Outcome ProductDelivery::GiveFirstDeal() {
  if (m_order.productId != "hlxstarterpack1") return Outcome::NOT_MINE;
  MainController::CallBackFirstDealPurchessSucess();
  Tell("SpecialDeal", "Starterpack_buy");
  return Outcome::GIVEN;
}

ProductDelivery::Outcome ProductDelivery::GiveOriginPack() {
  if (m_order.productId != "hlxstarterpack1a" || Globals::ShowOfferInApp == 2) return Outcome::NOT_MINE;
  Globals::ShowOfferInApp = 2;
  if (!COwnedRobotsInfo::Instance().IsRobotOwned("vantor")) {
    GiveRobot("vantor", eLeague::BRONZE);
    GiveExperience();
    Later([] { UpperPurchases::UpdateLeaderboard_RobotOwned(); });
  }
  Globals::GiveStarterPackAmounts();
  Tell("Store", "IAP;" + m_order.productId);
  return Outcome::GIVEN;
}

// ---- Packs of the store ----

ProductDelivery::Outcome ProductDelivery::GiveStarterPack() {
  const auto pack = StarterPackData::Instance().GetStarterPackForProductId(m_order.productId);
  if (!pack) return Outcome::WAITS;
  const bool isForGood = IAPController::GetQVPurchaseType(m_order.productId) == QVPurchaseType::NON_CONSUMABLE;
  if (isForGood && pack->IsPurchased()) return Outcome::GIVEN;
  pack->SetPurchased(true);
  TellPaid();
  GiveItems(pack->ItemList, "Starterpack");
  Later([] {
    if (const auto& tell = StarterPackData::Instance().OnSuccessPurchase) tell();
  });
  Tell("Store", pack->m_StarterPackId + ";" + m_order.productId);
  return Outcome::GIVEN;
}

ProductDelivery::Outcome ProductDelivery::GiveCustomPack() {
  const auto pack = CustomPackData::Instance().GetCustomPackForProductId(m_order.productId);
  if (!pack) return Outcome::WAITS;
  if (pack->IsPurchased()) return Outcome::GIVEN;
  pack->SetPurchased(true);
  TellPaid();
  GiveItems(pack->Contents(), "Custompack");
  Tell("Custom_Pack_Purchase", (m_order.isStoreOpen ? "Store;" : "FeaturedPopUp;") + m_order.productId);
  Tell("Store", pack->m_CustomPackId + ";" + m_order.productId);
  return Outcome::GIVEN;
}

void ProductDelivery::GiveItems(const std::vector<StarterPackItem>& items, const char* event) {
  for (const StarterPackItem& item : items) {
    const std::string what = fmt::format("{} {}", NameOf(item.ItemType), fmt::join(item.ItemInfo, " "));
    bool isGiven = false;
    Guarded("a thing in a pack", [&] { isGiven = GiveItem(item); });
    if (!isGiven) {
      LogError("{} has something in it that can't be given: {}", m_order.productId, what);
      continue;
    }
    TellItem(event, item);
  }
}

/// Of robots only the events "Wallet" tell.
void ProductDelivery::TellItem(const char* event, const StarterPackItem& item) {
  using enum eStaterPackItemType;
  if (item.ItemType == LEGENDROBOT) return;
  const std::string screen = m_order.isStoreOpen ? "Store" : PopupHost::CurrentScreenName();
  if (item.ItemType == CASH || item.ItemType == COINS) {
    const bool isCash = item.ItemType == CASH;
    return TellMoney(event, fmt::format("{};{}_Coins;;;;;;;;;Source", screen, isCash ? "Gold" : "Silver"), isCash,
                     item.Quantity);
  }
  const bool hasTwo = item.ItemType == PART || item.ItemType == ANIMATION;  // which one, and of which robot
  const std::string which = item.ItemInfo.empty() ? "" : item.ItemInfo[0];
  Tell(event, fmt::format("{};{};{};{}", screen, hasTwo ? which : NameOf(item.ItemType),
                          hasTwo ? item.ItemInfo.at(1) : which, item.Quantity));
}

bool ProductDelivery::GiveItem(const StarterPackItem& item) {
  using enum eStaterPackItemType;
  if (item.ItemType == SLOT) {
    Globals::SetTOTAL_BYOR_SLOTS(Globals::TOTAL_BYOR_SLOTS() + item.Quantity);
    return true;
  }
  if (item.ItemType == LEGENDROBOT) {
    const auto robot = RewardCodes::ReadRobot(item.ItemInfo.empty() ? "" : item.ItemInfo[0]);
    if (!robot || !CRobotsInfo::Instance().GetRobotInfo(robot->name, robot->league)) return false;
    GiveRobot(robot->name, robot->league);
    return true;
  }
  const std::optional<RewardItem> reward = Globals::GetRewardItem(item);
  if (!reward) return false;
  // Asking for a move has given it.
  if (item.ItemType != ANIMATION && !GiveReward(*reward)) return false;
  TellReceived(*reward);
  return true;
}
