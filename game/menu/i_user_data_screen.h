#pragma once

/// The top bar with the player's name, level and money, as the controllers of all scenes use it.
class IUserDataScreen {
 public:
  virtual ~IUserDataScreen() = default;

  virtual void ShowScreen(int index, int subIndex) = 0;
  virtual void HideScreen() = 0;

  virtual void ShowBackButton() = 0;
  virtual void HideBackButton() = 0;
  virtual void ShowAddCashCoinButton() = 0;
  virtual void DisableAddCashCoinButton() = 0;
  virtual void ActiveAchievementButton() = 0;
  virtual void EnableBatteryTapButton() = 0;
  virtual void ActivateGachaInventoryBtn() = 0;
  virtual void DisableGachaInventoryBtn() = 0;
  virtual void DisableInboxBtn() = 0;
  /// The button of the modules reacts to taps.
  virtual void UpdateModuleBn(bool val) = 0;
};
