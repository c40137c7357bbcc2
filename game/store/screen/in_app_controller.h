#pragma once
#include "engine/core/object.h"
#include "game/menu/i_game_controller.h"
#include "game/menu/i_in_app_controller.h"
#include "game/menu/open_popups.h"
#include "game/menu/screen_names.h"

/// Runs the store in the menu scene: opens its screen under the top bar, shows popups over it, and leads back to where
/// the player came from. `GameController` finds it on the object "InAppUIController".
class InAppController final : public Component, public IGameController, public IInAppController {
 public:
  // ---- As one of the scene controllers ----
  eGameControllers Name() const override { return eGameControllers::InAppController; }
  std::string PreviousScreenName() const override { return ScreenNames::NONE; }
  std::string CurrentScreenName() const override { return "inapp_screen"; }
  void SetCurrentScreenName(const std::string& /*screenName*/) override {}
  eGameControllers PreviousController() const override { return m_previousController; }
  void SetPreviousController(eGameControllers controller) override { m_previousController = controller; }
  bool IsActive() const override { return object->IsActive(); }
  void SetActive(bool isActive) override;
  /// It has one screen, whatever the name.
  void Show(const std::string& screenName) override;
  bool OnBackButtonPressed() override;

  // ---- For popups and purchases ----
  IUserDataScreen* UserDataScreenObject() const override;
  IInAppScreen* obj_InAppScreen() override;
  void UpdateBatteryImage() override;
  void UpdateUserDataOnScreen() override;
  void EnableDisableUserDataIcons(ePopupType popupType, bool enable) override;
  /// The store's own popups get both numbers: the place of a pack in its section, and the section.
  void ShowCustomPopUp(ePopupType type, int index = 0, int subIndex = 0) override;
  void HideCustomPopUp(ePopupType type) override;
  void ShowLevelUpPopup() override;
  void HideLevelUpPopup() override;
  void RunAnimation(eAchievement achievement) override;

  void Update() override;

 private:
  Object* FindPopup(ePopupType type);
  bool IsShown(ePopupType type);
  void HandleBackKey();
  void BackButtonPress();

  eGameControllers m_previousController = eGameControllers::MainController;
  OpenPopups m_popups{[this](ePopupType type) { return IsShown(type); }};
};
