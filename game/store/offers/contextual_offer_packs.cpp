// What the packs of contextual offers hold, and their prices before the discount.
#include "game/career/tournament.h"
#include "game/robots/owned_robots_info.h"
#include "game/robots/robots_info.h"
#include "game/state/catalogue/in_app_data.h"
#include "game/state/globals_robots.h"
#include "game/state/labels/globals_text.h"
#include "game/state/table_lines.h"
#include "game/store/offers/contextual_offer_info.h"
#include "game/store/offers/offered_goods.h"
#include "game/store/offers/robot_to_upgrade.h"

namespace {

/// The league of the robots that the player may buy where he is in the career.
eLeague LeagueOfPlayer() { return static_cast<eLeague>(Tournament::Instance().CurrentProgressedTier()); }

/// The price of parts, "hexley-HEAD-GOLD;hexley-TORSO-GOLD". Nothing when there is no such part.
std::optional<int> PriceOfParts(const std::string& parts, bool isInCash) {
  int price = 0;
  for (const std::string& code : Globals::Split(parts, ';')) {
    const CPart* part = OfferedGoods::FindPart(code);
    if (!part) return {};
    price += isInCash ? part->m_objCost.Cash() : part->m_objCost.Coins();
  }
  return price;
}

bool IsCashPackInStore(const std::string& pieceOfId) {
  return std::ranges::any_of(InAppData::Instance().m_CashDataList, [&](const InAppData::CashData& pack) {
    return !pack.m_InappID.empty() && pack.m_InappID.find(pieceOfId) != std::string::npos;
  });
}

}  // namespace

int ContextualOfferInfo::CostOf(int cash) const {
  return m_eCostType == eCostType::SILVER ? Globals::GetSilverValue(cash) : cash;
}

bool ContextualOfferInfo::UpdatePackOfRobots() {
  std::string contents;
  int cash = 0;
  for (const std::string& code : Globals::Split(m_sPackContents, '_')) {
    if (code.empty()) continue;
    const bool hasLeague = code.find('-') != std::string::npos;
    const CRobot* robot = OfferedGoods::FindRobot(hasLeague ? code : code + "-" + NameOf(LeagueOfPlayer()));
    if (!robot) return false;
    contents += robot->m_sRobotName + "-" + NameOf(robot->m_eLeague);
    if (m_ePackType == ePackType::MULTIPLE_ROBOTS) contents += "_";
    cash += robot->m_objCost.Cash();
  }
  if (contents.empty()) return false;
  m_sPackContents = contents;
  m_iPackOriginalCost = CostOf(cash);
  return true;
}

/// Those that the player lacks, from the strongest down. The parameter says at which to begin, and how many.
void ContextualOfferInfo::ChooseRobots() {
  std::vector<const CRobot*> robots = CRobotsInfo::Instance().GetNonOwnedRobotsList(LeagueOfPlayer());
  std::ranges::stable_sort(robots, std::greater(), [](const CRobot* robot) {
    return robot->GetUpgradeStageInfo(eUpgradeStage::Base).m_objStageAps.Rank();
  });
  const TableLine values(m_sPrimaryParam, 0, '_');
  const int size = static_cast<int>(robots.size()), start = values.Int(0), count = std::min(size, values.Int(1));
  m_sPackContents.clear();
  for (int i = 0; i < count; ++i) {
    const CRobot* robot = robots[static_cast<size_t>(((start > 0 && start < size ? start : 0) + i) % size)];
    m_sPackContents += CRobot::Key(robot->m_sRobotName, robot->m_eLeague) + "_";
  }
}

bool ContextualOfferInfo::IsOfferActive() {
  if (!IsConditionMet(eCondition::PRIMARY_CONDITION) || !IsConditionMet(eCondition::SECONDARY_CONDITION)) return false;
  switch (m_ePackType) {
    using enum ePackType;
    case MULTIPLE_ROBOTS:
      ChooseRobots();
      // The popup shows two or more.
      return std::ranges::count(m_sPackContents, '_') >= 2 && UpdatePackOfRobots();
    case SINGLE_ROBOT: {
      const std::string robot = m_sPackContents.substr(0, m_sPackContents.find('-'));
      return !COwnedRobotsInfo::Instance().IsRobotOwned(robot) && UpdatePackOfRobots();
    }
    case FULL_UPGRADE:
    case FULL_UPGRADE_GOLD: {
      const RobotToUpgrade robot;
      if (!robot.CanBeUpgraded()) return false;
      const int cash = m_ePackType == FULL_UPGRADE_GOLD ? Globals::ConvertToInt(m_sPackContents) : 0;
      m_iPackOriginalCost = CostOf(robot.GetFullUpgradeCost() + cash);
      return true;
    }
    case TRANSFORM: {
      const RobotToUpgrade robot;
      if (!robot.CanBeTransformed()) return false;
      m_iPackOriginalCost = CostOf(robot.GetFullUpgradeCost() + robot.GetTransformCost());
      return true;
    }
    case EXTRA_BONUS_IAP:
      return IsCashPackInStore(m_sPackContents);
    case MULTIPLE_PARTS: {
      const std::optional<int> price = PriceOfParts(m_sPackContents, m_eCostType == eCostType::GOLD);
      m_iPackOriginalCost = price.value_or(0);
      return price.has_value();
    }
  }
  return false;
}
