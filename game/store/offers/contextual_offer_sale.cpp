#include "game/store/offers/contextual_offer_sale.h"

#include <charconv>

#include "engine/core/log.h"
#include "engine/storage/preferences.h"
#include "game/robots/legend_robot_records.h"
#include "game/robots/owned_parts_info.h"
#include "game/robots/owned_robots_info.h"
#include "game/robots/player_robot_info.h"
#include "game/robots/robots_info.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/reward_codes.h"
#include "game/state/purse/user_data.h"
#include "game/store/offers/contextual_offers_handler.h"
#include "game/store/offers/offered_goods.h"
#include "game/store/offers/robot_to_upgrade.h"

namespace {

PlayerGameCurrency& Purse() { return UserData::Instance().m_objBalance; }

/// In cash. Nothing for a robot that the player has in this league or a higher one; else no more than the way there
/// costs.
std::optional<int> PriceOf(const CRobot& robot) {
  const auto owned = COwnedRobotsInfo::Instance().FindRobot(robot.m_sRobotName);
  const int price = robot.m_objCost.Cash();
  if (!owned) return price;
  if (owned->m_eCurrLeague >= robot.m_eLeague) return {};
  const auto way = CRobotsInfo::Instance().GetLeagueUpgradeCost(robot.m_sRobotName, owned->PaidStage(),
                                                                owned->m_eCurrLeague, 0, robot.m_eLeague);
  return way && way->Cash() > 0 ? std::min(price, way->Cash()) : price;
}

std::optional<int> ReadCash(const std::string& text) {
  int cash = 0;
  const char* end = text.data() + text.size();
  const auto [last, error] = std::from_chars(text.data(), end, cash);
  return error == std::errc() && last == end && cash > 0 ? std::optional(cash) : std::nullopt;
}

}  // namespace

ContextualOfferSale::ContextualOfferSale(std::shared_ptr<const ContextualOfferInfo> offer) : m_offer(std::move(offer)) {
  switch (m_offer->m_ePackType) {
    using enum ePackType;
    case MULTIPLE_ROBOTS:
    case SINGLE_ROBOT:
      FindRobots();
      break;
    case MULTIPLE_PARTS:
      FindParts();
      break;
    case FULL_UPGRADE:
    case FULL_UPGRADE_GOLD:
    case TRANSFORM:
      FindUpgrade();
      break;
    case EXTRA_BONUS_IAP:  // the store sells it
      break;
  }
  if (m_offer->m_eCostType == eCostType::BOTH) m_isOn = false;
  originalCost = std::min(originalCost, m_offer->m_iPackOriginalCost);
  cost = Discounted(originalCost, m_offer->m_iPackDisc);
}

int ContextualOfferSale::Discounted(int cost, int percent) {
  return static_cast<int>(int64_t{cost} * (100 - std::clamp(percent, 0, 100)) / 100);
}

// ---- What is left to buy ----

void ContextualOfferSale::FindRobots() {
  int price = 0;
  for (const std::string& code : Globals::Split(m_offer->m_sPackContents, '_')) {
    const CRobot* robot = code.empty() ? nullptr : OfferedGoods::FindRobot(code);
    if (!robot) {
      if (!code.empty()) LogError("The offer {} has no robot {} to sell", m_offer->m_sCOfferKey, code);
      continue;
    }
    if (const std::optional<int> own = PriceOf(*robot)) {
      robots.push_back(robot);
      price += *own;
    }
  }
  originalCost = m_offer->CostOf(price);
  m_isOn = !robots.empty();
}

void ContextualOfferSale::FindParts() {
  for (const std::string& code : Globals::Split(m_offer->m_sPackContents, ';')) {
    const CPart* part = OfferedGoods::FindPart(code);
    if (!part) {
      LogError("The offer {} has no part {} to sell", m_offer->m_sCOfferKey, code);
      continue;
    }
    parts.push_back({part, RewardCodes::ReadPart(code)->element});
    originalCost += m_offer->m_eCostType == eCostType::GOLD ? part->m_objCost.Cash() : part->m_objCost.Coins();
  }
  m_isOn = !parts.empty();
}

void ContextualOfferSale::FindUpgrade() {
  const RobotToUpgrade robot;
  int price = robot.GetFullUpgradeCost();
  if (m_offer->m_ePackType == ePackType::TRANSFORM) {
    m_isOn = robot.CanBeTransformed();
    price += robot.GetTransformCost();
  } else {
    m_isOn = robot.CanBeUpgraded();
  }
  if (m_offer->m_ePackType == ePackType::FULL_UPGRADE_GOLD) {
    const std::optional<int> with = ReadCash(m_offer->m_sPackContents);
    if (!with) {
      LogError("The offer {} should say how much cash it brings", m_offer->m_sCOfferKey);
      m_isOn = false;
    }
    cash = with.value_or(0);
    price += cash;
  }
  originalCost = m_offer->CostOf(price);
}

// ---- The sale ----

int ContextualOfferSale::Missing() const {
  const eCostType currency = m_offer->m_eCostType;
  const int balance = currency == eCostType::GOLD     ? Purse().Cash()
                      : currency == eCostType::SILVER ? Purse().Coins()
                                                      : cost;  // nothing is taken from the purse
  return std::max(cost - balance, 0);
}

bool ContextualOfferSale::Buy() const {
  if (!m_isOn || Missing() > 0) return false;
  const Preferences::Hold together(Preferences::Shared());
  Give();
  Pay();
  ContextualOffersHandler::Instance().UpdateOfferDataInPrefs();
  return true;
}

void ContextualOfferSale::Give() const {
  COwnedRobotsInfo& ownRobots = COwnedRobotsInfo::Instance();
  for (const CRobot* robot : robots) {
    if (ownRobots.IsRobotOwned(robot->m_sRobotName)) {
      ownRobots.UpgradeRobotDuplicationToStage(robot->m_sRobotName, robot->m_eLeague, eRobotPurchaseType::GOLD);
    } else {
      ownRobots.AddRobotInOwnedList(robot->m_sRobotName, robot->m_eLeague);
    }
  }
  if (m_offer->m_ePackType == ePackType::SINGLE_ROBOT) {
    LegendRobotRecords::LastEquippedLegendRobot = robots.front()->m_sRobotName;
  }
  COwnedPartsInfo& ownParts = COwnedPartsInfo::Instance();
  for (const auto& [part, element] : parts) {
    ownParts.AddPartInOwnedList(part->m_sRobotName, part->m_ePartType, part->m_eLeague, element);
  }
  if (!parts.empty()) ownParts.SaveDataToPrefs();
  if (robots.empty() && parts.empty()) {
    RobotToUpgrade robot;
    m_offer->m_ePackType == ePackType::TRANSFORM ? robot.Transform() : robot.Upgrade();
  }
  if (cash > 0) Purse().AddCash(cash);
  if (const auto selected = UserData::Instance().m_objSelectedRobot) selected->UpdateAps();
}

void ContextualOfferSale::Pay() const {
  if (m_offer->m_eCostType == eCostType::GOLD) Purse().SubtractCash(cost);
  if (m_offer->m_eCostType == eCostType::SILVER) Purse().SubtractCoins(cost);
}
