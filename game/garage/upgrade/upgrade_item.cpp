#include "game/garage/upgrade/upgrade_item.h"

#include "engine/core/date_time.h"
#include "engine/storage/preferences.h"
#include "game/garage/parts/workbench.h"
#include "game/garage/upper_garage.h"
#include "game/robots/catalogue_records.h"
#include "game/robots/owned_parts_info.h"
#include "game/robots/owned_robots_info.h"
#include "game/robots/player_robot_info.h"
#include "game/robots/robots_info.h"
#include "game/state/globals.h"
#include "game/state/purse/gacha_inventory_data.h"
#include "game/state/purse/user_data.h"

namespace {

GachaInventoryData& Cards() { return GachaInventoryData::Instance(); }

int Count(const std::shared_ptr<GachaCard>& card) { return card ? card->qty : 0; }

std::shared_ptr<GachaCard> Tokens(const UpgradeItem& item) {
  return Cards().GetGachaCardInfo(eCardType::TransformToken, item.RobotName(), NameOf(item.Part()));
}

const CatalogueRecord* FindRecord(const std::string& robot, std::optional<eBodyPartType> part, eLeague league) {
  if (part) return CRobotsInfo::Instance().GetPartInfo(robot, *part, league);
  return CRobotsInfo::Instance().GetRobotInfo(robot, league);
}

}  // namespace

std::optional<UpgradeItem> UpgradeItem::Find(const PlayerRobotInfo& robot, eBodyPartType part) {
  UpgradeItem item;
  item.m_isPart = robot.m_bIsCustomRobot;
  item.m_part = part;
  if (item.m_isPart) {
    const auto place = static_cast<size_t>(part);
    if (!robot.CustomRobotData || place >= CustomRobotData::kParts) return {};
    item.m_robotName = robot.CustomRobotData->m_custom_robot_part_info[place];
    item.m_copy = robot.CustomRobotData->m_custom_robot_part_index[place];
    const std::shared_ptr<COwnedPart> owned = COwnedPartsInfo::Instance().GetPartInfo(item.m_robotName, part);
    if (!owned || item.m_copy < 0 || item.m_copy >= static_cast<int>(owned->m_lOwnedPartUpgradesInfo.size())) return {};
    const COwnedPartUpgrade& copy = owned->m_lOwnedPartUpgradesInfo[static_cast<size_t>(item.m_copy)];
    item.m_owned = std::shared_ptr<const OwnedUpgrade>(owned, &copy);
    item.m_element = copy.m_eElement;
    item.m_moduleElement =
        copy.m_eElement == eElement::NONE ? robot.CustomRobotData->IsAnyPartElement() : copy.m_eElement;
  } else {
    const COwnedRobotsInfo& robots = COwnedRobotsInfo::Instance();
    item.m_robotName = robot.m_strRobotName;
    if (!robots.IsRobotOwned(item.m_robotName)) return {};
    item.m_owned = robots.GetOwnedRobotInfo(item.m_robotName);
  }
  item.m_record =
      FindRecord(item.m_robotName, item.m_isPart ? std::optional(part) : std::nullopt, item.m_owned->m_eCurrLeague);
  if (!item.m_record) return {};
  return item;
}

const CatalogueRecord* UpgradeItem::NextRecord() const {
  if (League() >= eLeague::ELEMENTAL) return nullptr;
  const auto next = static_cast<eLeague>(static_cast<int>(League()) + 1);
  return FindRecord(m_robotName, m_isPart ? std::optional(m_part) : std::nullopt, next);
}

// ---- What can be done ----

eUpgradeStates UpgradeItem::State() const {
  if (m_owned->m_eStatus == eDeliveryStatus::PENDING) return eUpgradeStates::UpgradeInProgress;
  if (Stage() < kLastStage) return eUpgradeStates::Upgrade;
  return League() == eLeague::ELEMENTAL ? eUpgradeStates::max : eUpgradeStates::Transform;
}

const CUpgrade* UpgradeItem::NextStage() const {
  return Stage() < kLastStage ? &m_record->GetUpgradeStageInfo(Stage() + 1) : nullptr;
}

std::string UpgradeItem::GradeForQVA() const {
  return League() == eLeague::ELEMENTAL ? NameOf(Element())
                                        : fmt::format("{}_{}", NameOf(League()), m_owned->m_objCurrAPS.Rank());
}

APS UpgradeItem::GainOf(int stage) const {
  return m_record->GetUpgradeStageInfo(std::clamp(stage, 0, kLastStage)).m_objStageAps - m_owned->m_objCurrAPS;
}

bool UpgradeItem::NeedsElement() const {
  return m_isPart && League() == eLeague::PLATINUM && State() == eUpgradeStates::Transform;
}

bool UpgradeItem::IsNextLeagueLocked() const {
  return m_isPart && League() == eLeague::PLATINUM && !Workbench::IsElementalLeagueOpen();
}

int UpgradeItem::FullDiscount(eLeague league) {
  switch (league) {
    case eLeague::BRONZE:
      return Globals::FULL_UPGRADE_BRONZE_DISCOUNT;
    case eLeague::SILVER:
      return Globals::FULL_UPGRADE_SILVER_DISCOUNT;
    case eLeague::GOLD:
      return Globals::FULL_UPGRADE_GOLD_DISCOUNT;
    case eLeague::PLATINUM:
      return Globals::FULL_UPGRADE_PLATINUM_DISCOUNT;
    default:
      return 0;
  }
}

std::optional<UpgradePrice> UpgradeItem::PriceOf(eUpgradeWay way) const {
  if (way == eUpgradeWay::FULL) return FullPrice();
  const eUpgradeStates needed = way < eUpgradeWay::SKIP    ? eUpgradeStates::Upgrade
                                : way == eUpgradeWay::SKIP ? eUpgradeStates::UpgradeInProgress
                                                           : eUpgradeStates::Transform;
  if (State() != needed) return {};
  return needed == eUpgradeStates::Transform ? TransformPrice(way) : StagePrice(way);
}

/// Each stage has one price in cash, and one in coins, modules or both.
std::optional<UpgradePrice> UpgradeItem::StagePrice(eUpgradeWay way) const {
  const CUpgrade* next = NextStage();
  if (!next) return {};
  if (way == eUpgradeWay::SKIP) return UpgradePrice{.cash = next->m_iCashForInstDelivery};
  const int coins = next->m_objPrice.Coins(), cash = next->m_objPrice.Cash();
  const int modules = m_isPart ? next->m_iReqModules : 0;  // a stock robot's are what it gives back when it comes twice
  if (way == eUpgradeWay::CASH) return cash > 0 ? std::optional(UpgradePrice{.cash = cash}) : std::nullopt;
  const eUpgradeWay sold = coins > 0 && modules > 0 ? eUpgradeWay::COINS_AND_MODULES
                           : coins > 0              ? eUpgradeWay::COINS
                                                    : eUpgradeWay::MODULES;
  if (way != sold || (coins <= 0 && modules <= 0)) return {};
  return UpgradePrice{.coins = std::max(coins, 0), .modules = std::max(modules, 0)};
}

std::optional<UpgradePrice> UpgradeItem::TransformPrice(eUpgradeWay way) const {
  using enum eUpgradeWay;
  const GameCurrency& cost = m_record->m_objTransformCost;
  const int tokens = m_isPart ? static_cast<const CPart*>(m_record)->m_iTransformCards : 0;
  // The tokens are prizes of that zone.
  if (tokens > 0 && !UpperGarage::IsChallengeZoneOver("RC6")) {
    return way == TRANSFORM_TOKENS ? std::optional(UpgradePrice{.tokens = tokens}) : std::nullopt;
  }
  if (cost.Shards() > 0 && (!m_isPart || cost.Coins() > 0)) {
    if (way != TRANSFORM_SHARDS) return {};
    return UpgradePrice{.coins = m_isPart ? cost.Coins() : 0, .shards = cost.Shards()};
  }
  if (way == TRANSFORM_COINS && cost.Coins() > 0) return UpgradePrice{.coins = cost.Coins()};
  if (way == TRANSFORM_CASH && cost.Cash() > 0) return UpgradePrice{.cash = cost.Cash()};
  return {};
}

/// All stages that the player has not bought yet, at a discount; the one on its way costs what brings it at once.
std::optional<UpgradePrice> UpgradeItem::FullPrice() const {
  const bool isPending = State() == eUpgradeStates::UpgradeInProgress;
  const int first = Stage() + (isPending ? 2 : 1);
  if (first > kLastStage) return {};
  int sum = isPending ? NextStage()->m_iCashForInstDelivery : 0;
  for (int stage = first; stage <= kLastStage; ++stage) {
    const int cash = m_record->GetUpgradeStageInfo(stage).m_objPrice.Cash();
    if (cash <= 0) return {};  // that one isn't sold for cash
    sum += cash;
  }
  const auto left = static_cast<float>(100 - FullDiscount(League()));
  return UpgradePrice{.cash = static_cast<int>(left * static_cast<float>(sum) / 100.0f)};
}

UpgradePrice UpgradeItem::MissingFor(const UpgradePrice& price) const {
  const PlayerGameCurrency& purse = UserData::Instance().m_objBalance;
  const auto missing = [](int wanted, int held) { return wanted > held ? wanted - held : 0; };
  return {.coins = missing(price.coins, purse.Coins()),
          .cash = missing(price.cash, purse.Cash()),
          .modules = missing(price.modules, purse.GetElementalCurrency(m_moduleElement)),
          .shards = price.shards ? missing(price.shards, Count(Cards().GetGachaCardInfo(eCardType::Shards))) : 0,
          .tokens = price.tokens ? missing(price.tokens, Count(Tokens(*this))) : 0};
}

// ---- What changes it ----

bool UpgradeItem::Buy(eUpgradeWay way, eElement element) {
  const std::optional<UpgradePrice> price = PriceOf(way);
  if (!price || !MissingFor(*price).IsNothing()) return false;
  const bool needsElement = NeedsElement();
  if (needsElement && element == eElement::NONE) return false;
  const Preferences::Hold together(Preferences::Shared());
  Give(way, needsElement ? element : eElement::NONE);
  Take(*price);
  return true;
}

void UpgradeItem::Give(eUpgradeWay way, eElement element) {
  COwnedPartsInfo& parts = COwnedPartsInfo::Instance();
  COwnedRobotsInfo& robots = COwnedRobotsInfo::Instance();
  if (way == eUpgradeWay::FULL) {
    m_isPart ? parts.FullUpgradePart(m_robotName, m_part, m_copy) : robots.FullUpgradeRobot(m_robotName);
  } else if (way >= eUpgradeWay::TRANSFORM_COINS) {
    m_isPart ? parts.TransformPart(m_robotName, m_part, m_copy, element) : robots.TransformRobot(m_robotName);
  } else {
    const bool isAtOnce = way == eUpgradeWay::CASH || way == eUpgradeWay::SKIP;
    Raise(isAtOnce ? 0 : NextStage()->m_lDeliveryDuration);
  }
}

void UpgradeItem::Raise(int64_t seconds) {
  if (m_isPart) {
    COwnedPartsInfo::Instance().UpgradePart(m_robotName, m_part, m_copy, seconds);
  } else {
    COwnedRobotsInfo::Instance().UpgradeRobot(m_robotName, seconds);
  }
}

void UpgradeItem::Take(const UpgradePrice& price) const {
  PlayerGameCurrency& purse = UserData::Instance().m_objBalance;
  if (price.modules) purse.SubtractElementalCurrency(m_moduleElement, price.modules);
  if (price.coins) purse.SubtractCoins(price.coins);
  if (price.cash) purse.SubtractCash(price.cash);
  if (price.shards) {
    const auto card = Cards().GetGachaCardInfo(eCardType::Shards);
    card->qty -= price.shards;
    Cards().UpdatePref(*card);
  }
  if (price.tokens) {
    const auto card = Tokens(*this);
    card->qty -= price.tokens;
    if (card->qty < 1) {
      Cards().DeleteCardData(eCardType::TransformToken, m_robotName, NameOf(m_part));
    } else {
      Cards().UpdatePref(*card);
    }
  }
}

void UpgradeItem::CutDelivery(int64_t seconds) {
  if (State() != eUpgradeStates::UpgradeInProgress) return;
  // A time in the past delivers; 0 would mean that nothing is on its way.
  const int64_t time = std::max<int64_t>(m_owned->m_lDeliveryTime - seconds * TimeSpan::kSecond, 1);
  if (m_isPart) {
    COwnedPartsInfo::Instance().UpdatePartDeliveryTime(m_robotName, m_part, m_copy, time);
  } else {
    COwnedRobotsInfo::Instance().UpdateRobotDeliveryTime(m_robotName, time);
  }
}
