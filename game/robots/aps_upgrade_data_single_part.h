#pragma once
#include <array>

#include "game/robots/aps.h"
#include "game/state/game_enums.h"
#include "game/state/purse/game_currency.h"

/// The way of one part through its upgrade stages: how strong it gets, and what each stage takes. All 0 until it is
/// set.
class APSUpgradeDataSinglePart {
 public:
  const APS& GetUpgradeValuesForStage(eUpgradeStage stage) const { return At(stage).strength; }
  void SetUpgradeValuesForStage(eUpgradeStage stage, float armor, float power, float speed) {
    At(stage).strength = APS(armor, power, speed);
  }
  const GameCurrency& GetUpgradeCostForStage(eUpgradeStage stage) const { return At(stage).price; }
  void SetUpgradeCostForStage(eUpgradeStage stage, const GameCurrency& price) { At(stage).price = price; }
  float GetDeliveryTimeInSecForStage(eUpgradeStage stage) const { return At(stage).seconds; }
  void SetDeliveryTimeInSecForStage(eUpgradeStage stage, float seconds) { At(stage).seconds = seconds; }
  int GetCashForInstantDelivery(eUpgradeStage stage) const { return At(stage).cashForInstantDelivery; }
  void SetCashForInstantDelivery(eUpgradeStage stage, int cash) { At(stage).cashForInstantDelivery = cash; }

 private:
  struct Stage {
    APS strength;
    GameCurrency price;
    float seconds = 0;  // of delivery
    int cashForInstantDelivery = 0;
  };
  Stage& At(eUpgradeStage stage) { return m_stages.at(static_cast<size_t>(stage)); }
  const Stage& At(eUpgradeStage stage) const { return m_stages.at(static_cast<size_t>(stage)); }

  std::array<Stage, static_cast<size_t>(eUpgradeStage::MAX_STAGE)> m_stages;
};
