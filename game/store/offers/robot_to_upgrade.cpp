#include "game/store/offers/robot_to_upgrade.h"

#include "game/robots/catalogue_records.h"
#include "game/robots/player_robot_info.h"
#include "game/state/globals_robots.h"
#include "game/state/purse/user_data.h"

RobotToUpgrade::RobotToUpgrade() {
  const auto robot = UserData::Instance().m_objSelectedRobot;
  if (!robot) return;
  const size_t pieces = robot->m_bIsCustomRobot ? CustomRobotData::kParts : 1;
  for (size_t i = 0; i < pieces; ++i) {
    const auto piece = UpgradeItem::Find(*robot, static_cast<eBodyPartType>(i));
    if (!piece) {
      m_pieces.clear();
      return;
    }
    m_pieces.push_back(*piece);
  }
}

bool RobotToUpgrade::CanBeUpgraded() const {
  return std::ranges::any_of(m_pieces, [](const UpgradeItem& piece) { return piece.Stage() < kLastStage; });
}

bool RobotToUpgrade::CanBeTransformed() const {
  return std::ranges::any_of(m_pieces, &UpgradeItem::NextRecord) &&
         std::ranges::none_of(
             m_pieces, [](const UpgradeItem& piece) { return piece.IsPart() && piece.League() == eLeague::PLATINUM; });
}

// ---- Prices ----

int RobotToUpgrade::GetFullUpgradeCost() const {
  int cost = 0;
  for (const UpgradeItem& piece : m_pieces) {
    // A stage on its way costs what brings it at once.
    if (const auto skip = piece.PriceOf(eUpgradeWay::SKIP)) cost += skip->cash;
    cost += piece.Record().GetFullUpgradeCost(piece.Owned().PaidStage());
  }
  return cost;
}

int RobotToUpgrade::GetTransformCost() const {
  int cost = 0;
  for (const UpgradeItem& piece : m_pieces) {
    const GameCurrency& price = piece.Record().m_objTransformCost;
    cost += price.Cash() >= 1 ? price.Cash() : Globals::GetGoldValue(price.Coins());
  }
  return cost;
}

// ---- Strengths: those of the pieces together ----

int RobotToUpgrade::Rank() const {
  APS sum;
  for (const UpgradeItem& piece : m_pieces) sum = sum + piece.Owned().m_objCurrAPS;
  return sum.Rank();
}

int RobotToUpgrade::RankAfterUpgrade() const {
  APS sum;
  for (const UpgradeItem& piece : m_pieces) sum = sum + piece.Record().GetUpgradeStageInfo(kLastStage).m_objStageAps;
  return sum.Rank();
}

int RobotToUpgrade::RankAfterTransform() const {
  APS sum;
  for (const UpgradeItem& piece : m_pieces) {
    const CatalogueRecord* next = piece.NextRecord();
    sum = sum + (next ? next->GetUpgradeStageInfo(eUpgradeStage::Base).m_objStageAps : piece.Owned().m_objCurrAPS);
  }
  return sum.Rank();
}

// ---- What offers do ----

void RobotToUpgrade::Upgrade() {
  for (UpgradeItem& piece : m_pieces) piece.Give(eUpgradeWay::FULL);
}

void RobotToUpgrade::Transform() {
  for (UpgradeItem& piece : m_pieces) {
    // An elemental part would only lose its stages.
    if (piece.NextRecord()) piece.Give(eUpgradeWay::TRANSFORM_CASH);
  }
}
