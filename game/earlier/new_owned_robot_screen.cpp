#include "game/earlier/new_owned_robot_screen.h"

#include "game/home/title_screen_ugui.h"
#include "game/menu/new_achievements.h"
#include "game/state/globals_saved.h"

namespace {

const RegisterComponent<NewOwnedRobotScreen> s_class;

constexpr double kSecondsToList = 0.3;

}  // namespace

void NewOwnedRobotScreen::ShowPanel() {
  OwnedRobotScreen_UGUI::ShowPanel();
  ShowNewAchievements(eAchievementCause::MOVES_READ);
  if (Globals::RewardOldUserModules != 1 || Globals::BYORTutorialModeActive) {
    TitleScreen_UGUI::CheckForTimeBasedChallenge();
  }
}

void NewOwnedRobotScreen::HandleBackKey() {
  if (m_btnInfo_on->object->IsActive()) return InfoOnOffClicked(*m_btnInfo_on);
  OwnedRobotScreen_UGUI::HandleBackKey();
}

void NewOwnedRobotScreen::CreateRobotOwnedScrollList() {
  OwnedRobotScrollView->Clear();
  In<&NewOwnedRobotScreen::FillList>(kSecondsToList);
}
