#include "engine/ui/controls/button.h"
#include "game/menu/i_screen.h"
#include "game/menu/main_controller.h"
#include "game/menu/popup_message_screen.h"
#include "game/menu/screen_calls.h"
#include "game/menu/ugui_panels.h"
#include "game/robots/built_robots.h"
#include "game/robots/custom_robot_handler.h"

/// Asks whether the player wants to build another robot or to change one; he does both in the garage. No button of the
/// earlier menu leads here: see it with `./run --scene earlier_robot_choice`.
class CreateEditRobotSceen final : public PopupMessageScreen, public IScreen {
 public:
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override { object->SetActive(false); }
  void UpdateScreen() override;
  int GetIndex() override { return m_iIndex; }
  int GetSubIndex() override { return m_iSubIndex; }

  void Start() override;

 private:
  static inline int m_iIndex = 0, m_iSubIndex = 0;
  Child<Button> m_objCreateRobotBtn{this, "create_robot_btn"};
  Child<Button> m_objEditRobotBtn{this, "edit_robot_btn"};
};

static const RegisterComponent<CreateEditRobotSceen> s_class;

void CreateEditRobotSceen::Start() {
  PopupMessageScreen::Start();
  for (Button* button : {m_objCreateRobotBtn.Get(), m_objEditRobotBtn.Get()}) {
    button->clicked.Add([](Control&) {
      ScreenCalls::PlayTap();
      ScreenCalls::Open(ScreenNames::NEW_OWNED_ROBOT_SCREEN);
    });
  }
  HideScreen();
}

void CreateEditRobotSceen::ShowScreen(int index, int subIndex) {
  if (index != 0) m_iIndex = index;
  if (subIndex != 0) m_iSubIndex = subIndex;
  ScreenCalls::ShowPanels({eUGUIScreenPanels::GenericBGPanel});
  object->SetActive(true);
  UpdateScreen();
}

void CreateEditRobotSceen::UpdateScreen() {
  ChangSpriteTextObject();
  MainController::eBYORTutorialState = BYOR_TUORIAL_STATES::END_OF_THE_FTUE;  // who comes this far needs no first steps
  m_objCreateRobotBtn->SetInteractable(!Globals::AllBYORSlotsUsed());
  m_objEditRobotBtn->SetInteractable(CustomRobotHandler::Instance().IsBYORRobotExistInSlot(0));
}
