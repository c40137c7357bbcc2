#pragma once
#include "engine/core/routine.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/label.h"
#include "game/menu/base_screen.h"
#include "game/menu/i_screen.h"

/// Shows off the player's robot: nothing but the robot, its name, and a button that posts a picture of both to the
/// social network. Who logs in there for the first time gets some cash.
class BYORShowCaseScreen final : public BaseScreen, public IScreen {
 public:
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override { object->SetActive(false); }
  void UpdateScreen() override;
  int GetIndex() override { return m_iIndex; }
  int GetSubIndex() override { return m_iSubIndex; }
  void HandleBackKey();

  void Start() override;

 private:
  static inline int m_iIndex = 0, m_iSubIndex = 0;

  Routine TakeScreenShot();
  void ShareScreenShotOnFB();
  void Post();
  void EndSharing() { m_isSharing = false; }
  void SetButtons(bool areShown);

  std::string m_aScreenShotBytes;  // PNG
  bool m_isSharing = false;

  Child<Label> robot_name{this, "robot_name"};
  Child<Label> fshare_text{this, "fshare_text"};
  Child<Button> post_to_fb{this, "post_to_fb"};
  Child<Button> backbutton{this, "backbutton"};
};
