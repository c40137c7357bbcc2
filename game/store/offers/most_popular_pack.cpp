// Which robot or parts the store sells the missing money for.
#include "game/career/tournament.h"
#include "game/robots/owned_robots_info.h"
#include "game/robots/robots_info.h"
#include "game/state/globals_player.h"
#include "game/state/globals_robots.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/user_data.h"
#include "game/store/offers/cohorted_info_handler.h"
#include "game/store/offers/offered_goods.h"
#include "game/store/offers/pack_extras.h"

const IAPRangeInfo* CohortedInfoHandler::GetProductInfo(eCostType type, int shortfall) const {
  const auto found = std::ranges::find_if(m_lstIAPRangeInfo, [&](const IAPRangeInfo& range) {
    return range.eCType == type && range.m_iStartVal <= shortfall &&
           shortfall <= range.m_iEndVal + PackExtras::OfTier(range.m_sProductID);
  });
  return found == m_lstIAPRangeInfo.end() ? nullptr : &*found;
}

/// Nothing when the row names what doesn't exist.
std::optional<CohortedInfoHandler::Shortfall> CohortedInfoHandler::GetShortfall(const MostPopulatPackInfo& pack) {
  std::vector<const CatalogueRecord*> goods;
  if (pack.m_eOfferType == eCOfferType::PARTS) {
    for (const std::string& code : Globals::Split(pack.m_sOfferContents, '|')) {
      goods.push_back(OfferedGoods::FindPart(code));
    }
  } else {
    const CRobot* robot = OfferedGoods::FindRobot(pack.m_sOfferContents);
    if (!robot || !COwnedRobotsInfo::Instance().IsRobotOwned(robot->m_sRobotName)) goods.push_back(robot);
  }
  Shortfall needed;
  for (const CatalogueRecord* good : goods) {
    if (!good) return {};
    const int cash = good->m_objCost.Cash(), coins = good->m_objCost.Coins();
    if (pack.m_eCostType != eCostType::SILVER) needed.cash += cash;
    if (pack.m_eCostType != eCostType::GOLD) needed.coins += coins < 1 ? Globals::GetSilverValue(cash) : coins;
  }
  const PlayerGameCurrency& purse = UserData::Instance().m_objBalance;
  return Shortfall{needed.coins - purse.Coins(), needed.cash - purse.Cash()};
}

const IAPRangeInfo* CohortedInfoHandler::ChooseProduct(eCostType type, const Shortfall& shortfall) const {
  using enum eCostType;
  const IAPRangeInfo* coins = type == SILVER || type == BOTH ? GetProductInfo(SILVER, shortfall.coins) : nullptr;
  const IAPRangeInfo* cash =
      type == BOTH || (type == GOLD && shortfall.cash > 0) ? GetProductInfo(GOLD, shortfall.cash) : nullptr;
  if (coins && cash) return coins->m_iPrice < cash->m_iPrice ? coins : cash;
  return coins ? coins : cash;
}

MostPopulatPackInfo* CohortedInfoHandler::IsMostPopularPackAvailable() {
  m_objCurrMPPackInfo = nullptr;
  const auto type = static_cast<size_t>(Globals::m_eUserType);
  if (type >= m_arrReqSessions.size() || Globals::UserSessions < m_arrReqSessions[type]) return nullptr;
  for (MostPopulatPackInfo& pack : m_lstMostPopularPacks) {
    if (pack.m_eUserType != Globals::m_eUserType) continue;
    if (pack.m_iReqTier != Tournament::Instance().CurrentProgressedTier() + 1) continue;
    const std::optional<Shortfall> shortfall = GetShortfall(pack);
    const IAPRangeInfo* product = shortfall ? ChooseProduct(pack.m_eCostType, *shortfall) : nullptr;
    if (!product) continue;
    pack.m_eCostType = product->eCType;
    pack.m_sProductID = product->m_sProductID;
    pack.m_iQuantity = product->eCType == eCostType::SILVER ? shortfall->coins : shortfall->cash;
    m_objCurrMPPackInfo = &pack;
    break;
  }
  return m_objCurrMPPackInfo;
}
