#pragma once
#include <string>

/// The top bar with the player's level, robot, energy and money, as the controllers of all scenes use it. There are two
/// kinds of it, and neither has everything: what a bar lacks it leaves empty.
class IUserDataScreen {
 public:
  virtual ~IUserDataScreen() = default;

  virtual void ShowScreen(int /*index*/, int /*subIndex*/) {}
  virtual void HideScreen() {}
  virtual void SetActive(bool /*value*/) {}
  virtual void ShowPanel() {}
  virtual void HidePanel() {}

  // ---- What it shows ----
  /// Everything, after the player's data have changed.
  virtual void UpdateScreen() {}
  virtual void UpdateScreenHeading() {}
  virtual void UpdateUserDataRank() {}
  virtual void UpdateBatteryImage() {}
  virtual void PvPUpdateBatteryImage() {}
  virtual void UpdateCommunicationBadge() {}
  virtual void UpdateContextualOfferAnim() {}
  virtual void EnableCurrency() {}
  /// The money of the league takes the place of the robot.
  virtual void ShowHudSteel(bool /*val*/) {}
  virtual void HideCurrentRobotInfo() {}
  virtual void ShowInventoryMessage(const std::string& /*str*/) {}
  virtual void PlayModuleAnimation() {}

  // ---- Which of its buttons react to taps ----
  virtual void ShowBackButton() {}
  virtual void HideBackButton() {}
  virtual void ShowAddCashCoinButton() {}
  virtual void DisableAddCashCoinButton() {}
  virtual void SetStoreButton(bool /*val*/) {}
  virtual void ActiveAchievementButton() {}
  virtual void DeactivateAchievementButton() {}
  virtual void EnableBatteryTapButton() {}
  virtual void DisableBatteryTapButton() {}
  virtual void EnablePvPBatteryTapButton() {}
  virtual void DisablePvPBatteryTapButton() {}
  virtual void ActivateGachaInventoryBtn() {}
  virtual void DisableGachaInventoryBtn() {}
  virtual void ActivateInboxBtn() {}
  virtual void DisableInboxBtn() {}
  virtual void EnableFreeButton() {}
  virtual void DisableFreeButton() {}
  virtual void UpdateModuleBn(bool /*val*/) {}
  /// All of them.
  virtual void EnableUserData() {}
  virtual void DisableUserData() {}
  // In the tutorial the inbox stands out.
  virtual void UpdateInboxPosForTut() {}
  virtual void ResetCommunicationBtnPos() {}

  // ---- Popups that belong to it ----
  virtual void ShowLevelIncreased() {}
  virtual void ShowBatteryPopUp() {}
  virtual void HideBatteryPopUp() {}
  virtual void HideModulePopUp() {}
  virtual void HideFacebookGiftPopUp() {}
};
