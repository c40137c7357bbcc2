#pragma once
#include "engine/ui/controls/button.h"
#include "engine/ui/label.h"
#include "game/garage/parts/part_key.h"
#include "game/garage/parts/ugui_part_container.h"

/// Describes the part that the player has chosen in the parts store: its strength, and its prices or whether it can be
/// put on. The screen does what the buttons say.
class PartInfoPanel final : public Component {
 public:
  void Show(const PartKey& part);

 private:
  void UpdateStorePartInfoOnScreen(const PartKey& part);
  void UpdateOwnedPartInfoOnScreen(const PartKey& part);
  void ShowWarning(const std::string& text);

  Child<Label> m_txtSelRobotName{this, "m_txtSelRobotName"};
  Child<Label> m_txtSelPartRank{this, "m_txtSelPartRank"};
  Child<Label> m_txtSelPartMaxRank{this, "m_txtSelPartMaxRank"};
  Child<Label> m_txtLeagueSymbol{this, "m_txtLeagueSymbol"};
  Child<Object> m_transThumbnailSection{this, "m_transThumbnailSection"};
  Child<Object> m_transPricingSection{this, "m_transPricingSection"};
  Child<Button> m_btnSilverBuy{this, "m_btnSilverBuy"};
  Child<Label> m_SilverValue{this, "m_SilverValue"};
  Child<Button> m_btnGoldBuy{this, "m_btnGoldBuy"};
  Child<Label> m_GoldValue{this, "m_GoldValue"};
  Child<Object> m_transOwnedSection{this, "m_transOwnedSection"};
  Child<Label> m_txtEquipped{this, "m_txtEquipped"};
  Child<Label> m_txtPurchaseWarning{this, "m_txtPurchaseWarning"};
  Child<Button> m_btnEquip{this, "m_btnEquip"};
};
