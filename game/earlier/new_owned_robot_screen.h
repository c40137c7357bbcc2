#pragma once
#include "game/garage/home/owned_robot_screen_ugui.h"

/// The garage's home screen of the earlier menu, with the robots in a row.
class NewOwnedRobotScreen final : public OwnedRobotScreen_UGUI {
 public:
  void ShowPanel() override;
  /// Closes the explanations first.
  void HandleBackKey() override;

 private:
  void CreateRobotOwnedScrollList() override;
  void FillList() { OwnedRobotScreen_UGUI::CreateRobotOwnedScrollList(); }
};
