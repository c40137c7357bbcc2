#pragma once
#include <string>

#include "game/state/game_enums.h"

enum class ePopupType : int;

/// Owns the screens and popups of one scene or part of the menus: the menu itself, the store, the profile, the team and
/// event modes. `GameController` finds them and switches between them.
class IGameController {
 public:
  virtual ~IGameController() = default;

  /// Constant for each class.
  virtual eGameControllers Name() const = 0;
  /// To come back to; "NONE" when there is none.
  virtual std::string PreviousScreenName() const = 0;
  virtual std::string CurrentScreenName() const = 0;
  virtual void SetCurrentScreenName(const std::string& screenName) = 0;
  /// Was active before this one, which leads back there.
  virtual eGameControllers PreviousController() const = 0;
  virtual void SetPreviousController(eGameControllers controller) = 0;

  /// Its scene object is active.
  virtual bool IsActive() const = 0;
  virtual void SetActive(bool isActive) = 0;
  /// The screen of that name, or without one its current or first screen.
  virtual void Show(const std::string& screenName) = 0;
  /// When it is active: goes back by its own rules, and answers true.
  virtual bool OnBackButtonPressed() = 0;
  /// The player wants to go to a controller that this scene doesn't have: goes to its scene, or answers false.
  virtual bool LeaveFor(eGameControllers /*controller*/) { return false; }

  // ---- What the top bar and popups ask of the active one; a controller that has no such thing does nothing ----
  virtual void ShowScreen(const std::string& /*screenName*/, bool /*hideCurrentScreen*/) {}
  virtual void ShowCustomPopUp(ePopupType /*type*/, int /*index*/ = 0, int /*subIndex*/ = 0) {}
  virtual void HideCustomPopUp(ePopupType /*type*/) {}
  // The top bar, after the player has got or spent something.
  virtual void UpdateUserDataOnScreen() {}
  virtual void UpdateBatteryImage() {}
  virtual void ShowLevelUpPopup() {}
  /// The banner of an achievement.
  virtual void RunAnimation(eAchievement /*achievement*/) {}
};
