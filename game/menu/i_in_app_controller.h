#pragma once
#include "game/state/game_enums.h"

class IInAppScreen;
class IUserDataScreen;
enum class ePopupType : int;

/// The store's controller as its popups and the purchases see it. Popups that also open in the menu ask the menu's
/// controller first.
class IInAppController {
 public:
  virtual ~IInAppController() = default;

  virtual IUserDataScreen* UserDataScreenObject() const = 0;
  virtual IInAppScreen* obj_InAppScreen() = 0;
  virtual void UpdateBatteryImage() = 0;
  /// After a purchase, a gift or an advertisement.
  virtual void UpdateUserDataOnScreen() = 0;
  /// The icons of the top bar that belong to a popup.
  virtual void EnableDisableUserDataIcons(ePopupType popupType, bool enable) = 0;
  // These two are in IGameController too: one operation of the store's controller serves both.
  virtual void ShowCustomPopUp(ePopupType popupType, int index = 0, int subIndex = 0) = 0;
  virtual void RunAnimation(eAchievement eCurrentAchievement) = 0;
  virtual void HideCustomPopUp(ePopupType popupType) = 0;
  virtual void HideLevelUpPopup() = 0;
};
