/*
 * Builds and sends the wallet events for store purchases and contextual offers. StoreEvent and
 * OfferEvent fill in what was sold and where; the senders then add what was paid or gained. A
 * taken offer sends its price first, then its robots, then what the pack type brings. The store's
 * screen, game mode, clicked product type and selected robot are read from shared state at the
 * moment of sending, so they must still describe the purchase by then.
 */
#include "game/store/store_reports.h"

#include "game/analytics/player_wallet_qva.h"
#include "game/garage/upgrade/upgrade_item.h"
#include "game/reports/fight_reports.h"
#include "game/reports/payment.h"
#include "game/reports/wallet_words.h"
#include "game/robots/player_robot_info.h"
#include "game/robots/robots_info.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/user_data.h"
#include "game/store/offers/contextual_offer_info.h"
#include "game/store/offers/contextual_offer_sale.h"
#include "game/store/popups/contextual_ministore_popup_screen.h"

using enum PlayerWalletEvents;

namespace {

using namespace PlayerWalletQVA;

// ---- Stores ----

/// Around a fight the player comes from one.
std::string ModeBehindStore() {
  const std::string& screen = StoreQVA_ScreenName();
  const bool isAtFight =
      screen == NameOf(WalletScreenNames::PreFight_Screen) || screen == NameOf(WalletScreenNames::Result_Screen);
  return isAtFight ? GetGameMode() + "_" + GetSubGameMode() : "";
}

// Parameters 1 to 3 take the product, the screen and the mode. Parameter 8 splits the small
// store's packs: "0" if the popup's clicked type is "Sell", "1" for any other. That type is
// static, so it has to hold until the report is built.
QVAEvent StoreEvent(const std::string& location, const std::string& productId) {
  const bool isSmallPack = ContextualMinistorePopupScreen::m_sClickedProductType == "Sell";
  return WalletEvent(STORE)
      .SetParameters(1, {productId, StoreQVA_ScreenName(), ModeBehindStore()})
      .SetParameter(8, location != kMiniStore ? ""
                       : isSmallPack          ? "0"
                                              : "1");
}

/// What is no money has no amount here.
QVAEvent& SetGoods(QVAEvent& event, const RewardItem& item) {
  // SetGain goes first, so that for goods without a qvaId the "-1" has the last word on parameter
  // 17, the amount.
  SetGain(event, item);
  return item.GetRewadDiscription().qvaId.empty() ? event.SetParameter(17, "-1") : event;
}

// ---- Contextual offers ----

struct Place {
  WalletScreenNames screen;
  const char* mode;
};
/// Where the offer has come up.
Place PlaceOf(ePlacement placement) {
  using enum WalletScreenNames;
  // No default case: a placement that isn't listed leaves the switch and gets the screen None.
  // Championship placements are reported as "Tournament".
  switch (placement) {
    using enum ePlacement;
    case CHALLENGE_SELECTION:
      return {Challenge_Selection_Screen, "Challenge"};
    case CHALLENGE_PREFIGHT:
      return {PreFight_Screen, "Challenge"};
    case CHALLENGE_RESULT:
      return {Result_Screen, "Challenge"};
    case CHAMPIONSHIP_PREFIGHT:
      return {PreFight_Screen, "Tournament"};
    case CHAMPIONSHIP_RESULT:
      return {Result_Screen, "Tournament"};
    case TIMEATTACK_PREFIGHT:
      return {PreFight_Screen, "Time Attack"};
    case TIMEATTACK_RESULT:
      return {Result_Screen, "Time Attack"};
    case UPGRADE_LEGEND:
    case UPGRADE_BYOR:
      return {Upgrade_Screen, ""};
    case MAIN_MENU:
      return {Home_Screen, ""};
    case LEGEND:
      return {Garage_Screen, ""};
    case MAP:
      return {Map_Screen, ""};
    case IAP_SECTION:
      return {Store_Screen, ""};
  }
  return {None, ""};
}
std::string ScreenOf(const ContextualOfferInfo& offer) { return NameOf(PlaceOf(offer.m_ePlacement).screen); }
const char* DealOf(const ContextualOfferInfo& offer) { return offer.m_eDealType == eDealType::ONE_TIME ? "OT" : "LT"; }

QVAEvent OfferEvent(const ContextualOfferInfo& offer) {
  return WalletEvent(STORE)
      .SetParameters(1, {offer.m_sCOfferKey, ScreenOf(offer), PlaceOf(offer.m_ePlacement).mode})
      .SetParameter(7, DealOf(offer));
}

// Gold and silver go through Payment, which supplies the currency and the balance. Other types
// have no balance to tell: with a cost of 5, IAP sends "20", "-1", "None", and the rest send "-1",
// "5", "None".
void SendOfferPrice(const ContextualOfferInfo& offer, int cost) {
  QVAEvent event = OfferEvent(offer);
  if (offer.m_eCostType == eCostType::SILVER || offer.m_eCostType == eCostType::GOLD) {
    const Payment paid = offer.m_eCostType == eCostType::GOLD ? Payment::Cash(cost) : Payment::Coins(cost);
    event.SetParameters(15, {Sink, paid.currency, std::to_string(cost), std::to_string(paid.balance)});
  } else {
    const bool isForMoney = offer.m_eCostType == eCostType::IAP;
    event.SetParameters(15, {Sink, isForMoney ? "20" : "-1", std::to_string(isForMoney ? -1 : cost), "None"});
  }
  event.SendEvent();
}

// Parameter 4 starts as "robot", for an upgrade of the whole robot; the caller overwrites it when
// a custom robot's part is meant, and then also puts the part's robot and grade into 5 and 6,
// which are not filled here.
QVAEvent UpgradeEvent(const ContextualOfferInfo& offer, const PlayerRobotInfo& robot, PlayerWalletUpgradeType type) {
  QVAEvent event = WalletEvent(OFFER_UPGRADE);
  SetRobot(event, 7, &robot)
      .SetParameters(1, {ScreenOf(offer), offer.m_sCOfferKey, DealOf(offer), "robot"})
      .SetParameters(9, {NameOf(type), std::to_string(robot.GetUpgradeCount())});
  return SetNoExchange(event);
}

}  // namespace

// ---- Stores ----

void PlayerWalletQVA::SendStoreSinkQVA(const std::string& location, const std::string& productId) {
  StoreEvent(location, productId).SetParameters(15, {Sink, "20", "-1", "-1"}).SendEvent();
}

void PlayerWalletQVA::SendStoreSourceQVA(const std::string& location, const std::string& productId,
                                         const RewardItem& item) {
  QVAEvent event = StoreEvent(location, productId);
  SetGoods(event, item).SendEvent();
  SendIfRobot(STORE, item);
}

void PlayerWalletQVA::SendStoreSourceQVA(const std::string& productId, const std::string& name) {
  // The location is fixed to kStore, so parameter 8 never gets a mark of the small store.
  StoreEvent(kStore, productId).SetParameter(4, name).SetParameters(15, {Source, "-1", "-1", "-1"}).SendEvent();
}

// ---- Contextual offers ----

void PlayerWalletQVA::SendContextualOfferQVA(const ContextualOfferInfo& offer, const ContextualOfferSale& sale) {
  SendOfferPrice(offer, sale.cost);
  for (const CRobot* robot : sale.robots) {
    SendContextualOfferSourceQVA(offer, {eRewardType::Legend, robot->m_sRobotName + "-" + NameOf(robot->m_eLeague), 1});
  }
  switch (offer.m_ePackType) {
    using enum ePackType;
    case MULTIPLE_PARTS:  // reports count the empty one after the last separator, too
      for (const std::string& code : Globals::Split(offer.m_sPackContents, ';')) {
        SendContextualOfferSourceQVA(offer, {eRewardType::Parts, code, 1});
      }
      break;
    // Both full upgrades report alike. Cash that came along is a thing of its own, and is left out
    // when there is none.
    case FULL_UPGRADE:
    case FULL_UPGRADE_GOLD:
      SendContextualOfferUpgradeQVA(offer, PlayerWalletUpgradeType::Full);
      if (sale.cash > 0) SendContextualOfferSourceQVA(offer, {eRewardType::Currency, "cash", sale.cash});
      break;
    case TRANSFORM:
      SendContextualOfferUpgradeQVA(offer, PlayerWalletUpgradeType::Stage);
      break;
    default:
      break;
  }
}

void PlayerWalletQVA::SendContextualOfferSourceQVA(const ContextualOfferInfo& offer, const RewardItem& item) {
  QVAEvent event = OfferEvent(offer);
  SetGoods(event, item).SendEvent();
  SendIfRobot(STORE, item);
}

// A robot that isn't custom gives one event, a custom one gives an event for each of its kParts
// places. Without a selected robot nothing is sent.
void PlayerWalletQVA::SendContextualOfferUpgradeQVA(const ContextualOfferInfo& offer, PlayerWalletUpgradeType type) {
  const auto robot = UserData::Instance().m_objSelectedRobot;
  if (!robot) return;
  if (!robot->m_bIsCustomRobot) return UpgradeEvent(offer, *robot, type).SendEvent();
  // Only custom robots get this far: their Stage is reported as Grade, while Full stays Full.
  if (type == PlayerWalletUpgradeType::Stage) type = PlayerWalletUpgradeType::Grade;
  for (size_t i = 0; i < CustomRobotData::kParts; ++i) {
    const auto place = static_cast<eBodyPartType>(i);
    QVAEvent event = UpgradeEvent(offer, *robot, type).SetParameter(4, Globals::ToLower("part_" + NameOf(place)));
    // A place without a part still sends its event, just without a part's robot and grade.
    if (const auto part = UpgradeItem::Find(*robot, place)) {
      event.SetParameters(5, {GetRobotName(part->RobotName()), Globals::ToLower(part->GradeForQVA())});
    }
    event.SendEvent();
  }
}
