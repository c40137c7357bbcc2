#pragma once
#include "engine/core/object.h"
#include "game/menu/i_game_controller.h"

class IUserDataScreen;

/// Runs the player's profile in the menu scene: opens it under the top bar, whose other buttons rest meanwhile, and
/// leads back to where the player came from. It stands on the object of its name; `GameController` finds it.
class ProfileScreenController : public Component, public IGameController {
 public:
  eGameControllers Name() const override { return eGameControllers::ProfileScreenController; }
  /// Of the menu.
  std::string PreviousScreenName() const override;
  std::string CurrentScreenName() const override { return "profilescreen"; }
  void SetCurrentScreenName(const std::string& /*screenName*/) override {}
  eGameControllers PreviousController() const override { return m_previousController; }
  void SetPreviousController(eGameControllers controller) override { m_previousController = controller; }
  bool IsActive() const override { return object->IsActive(); }
  void SetActive(bool isActive) override;
  /// It has one screen, whatever the name.
  void Show(const std::string& screenName) override;
  bool OnBackButtonPressed() override;

  void HideCustomPopUp(ePopupType type) override;
  void UpdateUserDataOnScreen() override;
  void RunAnimation(eAchievement achievement) override;

  void Update() override;

 protected:
  /// One that does nothing where the scene has none.
  virtual IUserDataScreen& Bar() const;
  virtual void BackButtonPress();

 private:
  eGameControllers m_previousController = eGameControllers::MainController;
};
