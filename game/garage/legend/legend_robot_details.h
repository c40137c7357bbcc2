#pragma once
#include "engine/core/event.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/label.h"
#include "game/garage/legend/legend_robot_offer.h"
#include "game/garage/legend/ugui_legend_robot_container.h"
#include "game/garage/upgrade/robot_abilities.h"

/// The side of the legend robot store that tells about the robot in the ring: its strength in the chosen league, its
/// abilities, and what it costs there.
class LegendRobotDetails final : public Component {
 public:
  Event<eLegendCurrency> bought;
  Event<> boughtForMoney;

  /// A robot without a record in that league has no price.
  void Show(const std::string& robotName, eLeague league);
  /// No stock robot is in the ring.
  void ShowNothing() { object->SetActive(false); }
  /// More about the robot lies over the screen.
  bool IsInfoOpen() const { return m_btnInfo->IsOn(); }
  void CloseInfo();

  void Created() override;

 private:
  void ShowRanks(const std::string& robotName, eLeague league, bool isUpgrade);
  void CallbackInfoBtnClicked();
  void ShowPrices(const LegendRobotOffer& offer);

  Child<Label> m_txtRobotName{this, "m_txtRobotName"};
  Child<Label> m_txtRobotRank{this, "m_txtRobotRank"};
  Child<Object> m_incremented_arrow{this, "m_incremented_arrow"};
  Child<Label> m_txtProjectedRank{this, "m_txtProjectedRank"};
  Child<Ugui_LegendRobotContainer> m_transThumbnailSection{this, "m_transThumbnailSection"};
  Child<Label> m_txt_stageText{this, "m_txt_stageText"};
  Child<Object> owned{this, "owned"};

  Child<Object> m_transPricingSection{this, "m_transPricingSection"};
  Child<Label> upgrade_equip_text{this, "upgrade_equip_text"};
  Child<Button> m_btnSilverBuy{this, "m_btnSilverBuy"};
  Child<Button> m_btnGoldBuy{this, "m_btnGoldBuy"};
  Child<Button> m_btnShardsBuy{this, "m_btnShardsBuy"};
  Child<Button> m_btnIAPBuy{this, "m_btnIAPBuy"};

  Child<Object> abilities{this, "abilities"};
  Child<RobotAbilities> m_transAbilitySection{this, "m_transAbilitySection"};

  Child<Toggle> m_btnInfo{this, "m_btnInfo"};
  Child<Object> m_info{this, "m_info"};
  Child<Button> m_btnOffInformation{this, "m_btnOffInformation"};
  Child<Label> m_txtSelRobotName{this, "m_txtSelRobotName"};
  Child<Label> m_txtSelRobotStage{this, "m_txtSelRobotStage"};
  Child<Label> m_txtSelRobotRank{this, "m_txtSelRobotRank"};
  Child<Label> m_txtSelRobotMaxRank{this, "m_txtSelRobotMaxRank"};
};
