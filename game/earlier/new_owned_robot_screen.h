#pragma once
#include "engine/tween/tween.h"
#include "game/garage/home/owned_robot_screen_ugui.h"

/// The garage's home screen of the earlier menu, with the robots in a row: the equipped one stands higher. It also
/// shows players the inbox, once.
class NewOwnedRobotScreen final : public OwnedRobotScreen_UGUI {
 public:
  void ShowPanel() override;
  void HideScreen() override;
  /// Closes the explanations first.
  void HandleBackKey() override;
  void UpdateRobotInfo() override;
  void UpdateStarterPackDetails() override;
  void HideInboxTutorial();

  void Created() override;
  void Start() override;

 private:
  void CreateRobotOwnedScrollList() override;
  void FillList();
  void ShowEquipped();
  void ShowInboxTutorial();
  Routine animate();
  void OnPhotoShareBtnPressed(Control&);

  Ref<Object> m_raised;  // the tile of the equipped robot
  TweenHandle m_sweep;   // of the glow

  Child<Object> m_ObjStarterpackGlow{this, "m_ObjStarterpackGlow"};
  Child<Button> m_PhotoShare{this, "m_PhotoShare"};
  Child<Button> m_transInboxTutorial{this, "inbox_tutorial"};
};
