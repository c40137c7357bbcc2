#pragma once
#include <cstdint>

#include "game/robots/aps.h"
#include "game/robots/robot_enums.h"
#include "game/state/game_enums.h"

class CatalogueRecord;

/// How far one owned robot, or one copy of a part, has been upgraded, and what is on its way to it.
struct OwnedUpgrade {
  int m_iUpgradeStage = 0;  ///< 0 to 7
  eLeague m_eCurrLeague = eLeague::BRONZE;
  int64_t m_lDeliveryTime = 0;  ///< ticks of `Globals::GetDateTime` when the next stage comes; 0 without one on its way
  eDeliveryStatus m_eStatus = eDeliveryStatus::DELIVERED;
  APS m_objCurrAPS;  ///< the catalogue's, of that league and stage
  int m_iInstantCashDelivery = 0;

  /// The stage that it has when all has come that is paid for. Whatever else is sold begins with the next one.
  int PaidStage() const { return m_iUpgradeStage + (m_eStatus == eDeliveryStatus::PENDING ? 1 : 0); }

  /// By the clock. It forgets a time that has passed, without raising the stage: `FinishDelivery` does that.
  void UpdateDeliveryStatus();
  /// Raises the stage if its time has come. Answers whether anything changed.
  bool FinishDelivery(const CatalogueRecord& record);
  /// At once, and without what was on its way. `record` is the one of `league`.
  void MoveTo(int stage, eLeague league, const CatalogueRecord& record);
  /// The next stage, after so many seconds or at once. There is none after the seventh.
  void Upgrade(int64_t seconds, const CatalogueRecord& record);
};
