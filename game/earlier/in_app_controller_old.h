#pragma once
#include "game/menu/i_in_app_controller.h"
#include "game/menu/mode_controller.h"

/// Runs "InappScene", the store for those who come from the leagues or from a fight, where no menu stands. Popups and
/// purchases find it as they find the menu's store; `SceneVisits` has its ways.
class InAppController_Old final : public ModeController, public IInAppController {
 public:
  InAppController_Old();

  IUserDataScreen* UserDataScreenObject() const override;
  IInAppScreen* obj_InAppScreen() override;
  void EnableDisableUserDataIcons(ePopupType popupType, bool enable) override;
  void HideLevelUpPopup() override;
  /// The profile has a scene of its own too.
  bool LeaveFor(eGameControllers controller) override;

  // ---- Operations of both interfaces ----
  void UpdateBatteryImage() override { ModeController::UpdateBatteryImage(); }
  void UpdateUserDataOnScreen() override { ModeController::UpdateUserDataOnScreen(); }
  void ShowCustomPopUp(ePopupType type, int index = 0, int subIndex = 0) override {
    ModeController::ShowCustomPopUp(type, index, subIndex);
  }
  void HideCustomPopUp(ePopupType type) override { ModeController::HideCustomPopUp(type); }
  void RunAnimation(eAchievement achievement) override { ModeController::RunAnimation(achievement); }

  void Start() override;

 protected:
  void Open() override;
  void Leave() override;

 private:
  Routine Begin();

  bool m_isLeaving = false;
};
