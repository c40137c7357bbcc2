#include "game/store/offers/cash_sale.h"

#include "engine/storage/preferences.h"
#include "game/robots/owned_parts_info.h"
#include "game/robots/owned_robots_info.h"
#include "game/robots/player_robot_info.h"
#include "game/robots/robots_info.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/reward_codes.h"
#include "game/state/purse/user_data.h"
#include "game/state/utility_pictures.h"
#include "game/store/offers/contextual_offer_sale.h"
#include "game/store/offers/offered_goods.h"
#include "game/store/offers/title_offers_handler.h"

// ---- What it is ----

std::optional<CashSale> CashSale::Find(const TitleOfferInfo& offer) {
  CashSale sale;
  switch (offer.m_eRewardType) {
    using enum TitleOfferType;
    case LEGEND:
      sale.robot = OfferedGoods::FindRobot(offer.m_sRewardVal);
      if (!sale.robot) return {};
      sale.SetPrice(sale.robot->m_objCost.Cash(), offer.m_arrDisc);
      return sale;
    case BYOR: {
      const BYOROfferInfo* built = RobotOffersHandler::Instance().GetRobotOfferInfo(offer.m_sRewardVal);
      return built ? std::optional(CashSale(*built, offer.m_arrDisc)) : std::nullopt;
    }
    case PART:
      sale.part = OfferedGoods::FindPart(offer.m_sRewardVal);
      if (!sale.part) return {};
      sale.element = RewardCodes::ReadPart(offer.m_sRewardVal)->element;
      sale.SetPrice(sale.part->m_objCost.Cash(), offer.m_arrDisc);
      return sale;
    case IAP_PACK:
      break;
  }
  return {};
}

std::optional<CashSale> CashSale::Find(const LegendOfferInfo& offer) {
  CashSale sale;
  sale.robot = CRobotsInfo::Instance().GetRobotInfo(offer.m_sRobotName, offer.m_eLeague);
  if (!sale.robot) return {};
  sale.SetPrice(offer.m_iCost, offer.m_arrDisc);
  return sale;
}

CashSale::CashSale(const BYOROfferInfo& offer, const Discounts& discounts) : built(offer) {
  SetPrice(offer.m_iCost, discounts);
}

std::string CashSale::Name() const {
  if (built) return built->m_sRobotName;
  return robot ? robot->m_sRobotName : part->m_sRobotName;
}

std::string CashSale::PicturePath() const {
  if (part) return Utility::PartPicturePath(part->m_sRobotName, part->m_ePartType, part->m_eLeague);
  return (built ? "byor/robot_offer_thumbnails/" : "byor/legend_thumbnails/") + Globals::ToLower(Name());
}

int CashSale::Rank() const {
  if (built) return built->m_iRank;
  return (part ? part->GetPartStageAPS(eUpgradeStage::Base)
               : robot->GetUpgradeStageInfo(eUpgradeStage::Base).m_objStageAps)
      .Rank();
}

int CashSale::MaxRank() const {
  const CRobotsInfo& catalogue = CRobotsInfo::Instance();
  const auto ofPart = [&](std::string_view owner, eBodyPartType type) {
    return catalogue.GetPartAPS(owner, type, eLeague::ELEMENTAL, eUpgradeStage::Stage7).Rank();
  };
  if (part) return ofPart(part->m_sRobotName, part->m_ePartType);
  if (robot) return catalogue.GetRobotAPS(robot->m_sRobotName, eLeague::ELEMENTAL, eUpgradeStage::Stage7).Rank();
  int rank = 0;
  for (size_t i = 0; i < RobotOfferInfo::kParts; ++i) {
    rank += ofPart(built->m_objRobotInfo.m_arrParts[i], static_cast<eBodyPartType>(i));
  }
  return rank;
}

// ---- The price ----

void CashSale::SetPrice(int price, const Discounts& discounts) {
  originalCost = price;
  percent = discounts.ForPlayer();
  cost = ContextualOfferSale::Discounted(price, percent);
}

int CashSale::Missing() const { return std::max(cost - UserData::Instance().m_objBalance.Cash(), 0); }

// ---- The sale ----

bool CashSale::IsOn() const {
  const auto owned = robot ? COwnedRobotsInfo::Instance().FindRobot(robot->m_sRobotName) : nullptr;
  return !owned || owned->m_eCurrLeague < robot->m_eLeague;
}

std::optional<RewardItem> CashSale::Buy() const {
  if (!IsOn() || Missing() > 0) return {};
  const Preferences::Hold together(Preferences::Shared());
  const RewardItem bought = Give();
  UserData::Instance().m_objBalance.SubtractCash(cost);
  if (const auto selected = UserData::Instance().m_objSelectedRobot) selected->UpdateAps();
  return bought;
}

RewardItem CashSale::Give() const {
  if (built) {
    const int slot = built->m_objRobotInfo.Give(Globals::ToUpper(built->m_sRobotName));
    return {eRewardType::Byor, fmt::format("{}-{}-{}", built->m_sRobotName, slot, built->m_iRank), 1};
  }
  if (part) {
    COwnedPartsInfo& parts = COwnedPartsInfo::Instance();
    parts.AddPartInOwnedList(part->m_sRobotName, part->m_ePartType, part->m_eLeague, element);
    parts.SaveDataToPrefs();
    return {eRewardType::Parts,
            RewardCodes::Write(RewardCodes::Part{part->m_sRobotName, part->m_ePartType, part->m_eLeague, element}), 1};
  }
  COwnedRobotsInfo& robots = COwnedRobotsInfo::Instance();
  if (robots.IsRobotOwned(robot->m_sRobotName)) {
    robots.UpgradeRobotDuplicationToStage(robot->m_sRobotName, robot->m_eLeague, eRobotPurchaseType::GOLD);
  } else {
    robots.AddRobotInOwnedList(robot->m_sRobotName, robot->m_eLeague);
  }
  return {eRewardType::Legend, robot->m_sRobotName + "-" + NameOf(robot->m_eLeague), 1};
}
