#pragma once
#include "engine/core/event.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/label.h"
#include "game/garage/upgrade/upgrade_item.h"

/// Stands in place of the upgrade panel while the player looks at the offer to buy all stages of a league at once.
class FullUpgradePanel final : public Component {
 public:
  Event<> bought;
  Event<> closed;

  /// For an item that is sold so.
  void Show(const UpgradeItem& item);

  void Created() override;

 private:
  Child<Label> m_FullUpgradePartRank{this, "m_FullUpgradePartRank"};
  Child<Label> m_FullUpgradePartDiffRank{this, "m_FullUpgradePartDiffRank"};
  Child<Label> FullUpgradeDiscountText{this, "FullUpgradeDiscountText"};
  Child<Button> m_FullUpgradeBtn{this, "m_FullUpgradeBtn"};
  Child<Button> m_FullUpgradePanelCloseBtn{this, "m_FullUpgradePanelCloseBtn"};
};
