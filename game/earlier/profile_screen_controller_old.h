#pragma once
#include "game/profile/screens/profile_screen_controller.h"

/// Runs "ProfileScene", the profile for those who come from the leagues, where no menu stands. It brings its own top
/// bar; `SceneVisits` has its ways.
class ProfileScreenController_Old final : public ProfileScreenController {
 public:
  void Show(const std::string& screenName) override;
  /// The store has a scene of its own too.
  bool LeaveFor(eGameControllers controller) override;

  void Start() override;

 protected:
  IUserDataScreen& Bar() const override;
  void BackButtonPress() override;

 private:
  bool m_isLeaving = false;
};
