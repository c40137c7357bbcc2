#include "game/career/screens/robot_tier_selection_screen.h"

#include "engine/ui/controls/button.h"
#include "game/menu/screen_calls.h"
#include "game/menu/screen_names.h"

static const auto s_class = RegisterComponent<RobotTierSelectionScreen>().Operation(
    "HandleBackKey", &RobotTierSelectionScreen::BackButtonPress);

void RobotTierSelectionScreen::Start() {
  PopupMessageScreen::Start();
  for (Button* tier : object->GetAllBelow<Button>(true)) {
    tier->clicked.Add([this](Control&) {
      ScreenCalls::PlayTap();
      HideScreen();
    });
  }
  HideScreen();
}

void RobotTierSelectionScreen::ShowScreen(int index, int subIndex) {
  if (index != 0) m_iIndex = index;
  if (subIndex != 0) m_iSubIndex = subIndex;
  object->SetActive(true);
}

void RobotTierSelectionScreen::BackButtonPress() {
  HideScreen();
  ScreenCalls::Open(ScreenNames::TITLE);
}

std::string RobotTierSelectionScreen::GetBackScreenName() { return ScreenNames::TITLE; }
