#pragma once
#include <optional>

#include "engine/ui/controls/button.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/label.h"
#include "game/menu/i_screen.h"
#include "game/menu/popup_type.h"
#include "game/state/game_enums.h"

/// Before a fight of the career a built robot whose parts all have the last stage of one league gets a bonus: the
/// player chooses between more health, stronger blows and stronger special moves. The screen beneath then starts the
/// fight. The back key closes the popup before any energy is spent.
class FullUpgradeByorPopup final : public Component, public IScreen {
 public:
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override { object->SetActive(false); }
  void UpdateScreen() override;

  void Start() override;

 private:
  void OnFightButtonClicked();

  Child<Button> fight_button{this, "fight_button"};
};

/// A message with a title and a cross, about a full upgrade.
class FullUpgradeMessage : public Component, public IScreen {
 public:
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override { object->SetActive(false); }

  void Start() override;

 protected:
  explicit FullUpgradeMessage(ePopupType type) : m_type(type) {}
  void Close() const;

 private:
  ePopupType m_type;
  Child<Button> popup_close_btn{this, "popup_close_btn"};
};

struct FullUpgradeAchievedByorPopup final : FullUpgradeMessage {
  FullUpgradeAchievedByorPopup() : FullUpgradeMessage(ePopupType::FULL_UPGRADE_ACHIEVED_BYOR_POPUP) {}
};
/// With what the player's stock robot can do from now on.
struct FullUpgradeAchievedLegendPopup final : FullUpgradeMessage {
  FullUpgradeAchievedLegendPopup() : FullUpgradeMessage(ePopupType::FULL_UPGRADE_ACHIEVED_LEGEND_POPUP) {}
  void UpdateScreen() override;
};

/// Shows a stock robot's rank beside the one that fits the player's tier, and leads to the upgrades.
class FullUpgradeLegendPopup final : public FullUpgradeMessage {
 public:
  FullUpgradeLegendPopup() : FullUpgradeMessage(ePopupType::FULL_UPGRADE_LEGEND_POPUP) {}

  void UpdateScreen() override;
  void Start() override;

 private:
  Child<Button> upgrade_button{this, "upgrade_button"};
};
