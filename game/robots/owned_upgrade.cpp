#include "game/robots/owned_upgrade.h"

#include "game/robots/catalogue_records.h"
#include "game/state/globals_player.h"

void OwnedUpgrade::UpdateDeliveryStatus() {
  const bool isPending = Globals::GetDateTime().Ticks() < m_lDeliveryTime;
  m_eStatus = isPending ? eDeliveryStatus::PENDING : eDeliveryStatus::DELIVERED;
  if (!isPending) m_lDeliveryTime = 0;
}

bool OwnedUpgrade::FinishDelivery(const CatalogueRecord& record) {
  if (m_eStatus != eDeliveryStatus::PENDING || Globals::GetDateTime().Ticks() < m_lDeliveryTime) return false;
  const bool isNextStage = m_lDeliveryTime > 0 && m_iUpgradeStage < kLastStage;
  MoveTo(m_iUpgradeStage + (isNextStage ? 1 : 0), m_eCurrLeague, record);
  return true;
}

void OwnedUpgrade::MoveTo(int stage, eLeague league, const CatalogueRecord& record) {
  m_objCurrAPS = record.GetUpgradeStageInfo(stage).m_objStageAps;
  m_iUpgradeStage = stage;
  m_eCurrLeague = league;
  m_lDeliveryTime = 0;
  m_eStatus = eDeliveryStatus::DELIVERED;
}

void OwnedUpgrade::Upgrade(int64_t seconds, const CatalogueRecord& record) {
  if (m_iUpgradeStage >= kLastStage) return;
  if (seconds < 1) return MoveTo(m_iUpgradeStage + 1, m_eCurrLeague, record);
  m_lDeliveryTime = (Globals::GetDateTime() + TimeSpan{seconds * TimeSpan::kSecond}).Ticks();
  m_eStatus = eDeliveryStatus::PENDING;
}
