#include "game/earlier/new_owned_robot_screen.h"

#include "engine/ui/widget_tweens.h"
#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/career/tournament.h"
#include "game/garage/home/ugui_owned_robot_container.h"
#include "game/home/title_screen_ugui.h"
#include "game/home/top_bar.h"
#include "game/menu/i_user_data_screen.h"
#include "game/menu/main_controller.h"
#include "game/menu/new_achievements.h"
#include "game/menu/popup_type.h"
#include "game/menu/screen_calls.h"
#include "game/state/globals_saved.h"

namespace {

using Screen = NewOwnedRobotScreen;

const auto s_class = RegisterComponent<Screen>().Operation("HideInboxTutorial", &Screen::HideInboxTutorial);

constexpr double kSecondsToList = 0.3;
constexpr float kSecondsToRobot = 0.2f;
// In units of the sprite kit.
constexpr glm::vec3 kHigher(0, 0.3f, 0);
constexpr float kWayOfGlow = 4.8f;

}  // namespace

void NewOwnedRobotScreen::Created() {
  OwnedRobotScreen_UGUI::Created();
  m_PhotoShare->clicked.Add(this, &Screen::OnPhotoShareBtnPressed);
  StarterPackDealsButton->Need<Button>().clicked.Add([this](Control&) {
    StopRoutine<&Screen::animate>();
    m_ObjStarterpackGlow->SetActive(false);
  });
  m_transInboxTutorial->clicked.Add([this](Control&) {
    ScreenCalls::PlayTap();
    HideInboxTutorial();
  });
}

void NewOwnedRobotScreen::Start() {
  for (const Ref<Object> hidden : {m_PhotoShare->object, m_transInboxTutorial->object}) hidden->SetActive(false);
  OwnedRobotScreen_UGUI::Start();
}

void NewOwnedRobotScreen::ShowPanel() {
  OwnedRobotScreen_UGUI::ShowPanel();
  ShowNewAchievements(eAchievementCause::MOVES_READ);
  if (Globals::RewardOldUserModules != 1 || Globals::BYORTutorialModeActive) {
    TitleScreen_UGUI::CheckForTimeBasedChallenge();
  }
  if (Globals::bIsInboxTutorialActive) ShowInboxTutorial();
}

void NewOwnedRobotScreen::HideScreen() {
  HideInboxTutorial();
  OwnedRobotScreen_UGUI::HideScreen();
}

void NewOwnedRobotScreen::HandleBackKey() {
  if (m_btnInfo_on->object->IsActive()) return InfoOnOffClicked(*m_btnInfo_on);
  OwnedRobotScreen_UGUI::HandleBackKey();
}

void NewOwnedRobotScreen::OnPhotoShareBtnPressed(Control&) {
  TolmarMobileAnalyticsManager::getInstance().SendEvent("Robot_Menu", "FB_Share");
  ScreenCalls::Open(ScreenNames::BYOR_SHOWCASE_SCREEN);
}

// ---- The robots ----

void NewOwnedRobotScreen::CreateRobotOwnedScrollList() {
  OwnedRobotScrollView->Clear();
  In<&NewOwnedRobotScreen::FillList>(kSecondsToList);
}

void NewOwnedRobotScreen::FillList() {
  OwnedRobotScreen_UGUI::CreateRobotOwnedScrollList();
  ShowEquipped();
}

void NewOwnedRobotScreen::UpdateRobotInfo() {
  OwnedRobotScreen_UGUI::UpdateRobotInfo();
  ShowEquipped();
}

/// The row glides to his tile, which stands higher than the others. There may be no tiles yet.
void NewOwnedRobotScreen::ShowEquipped() {
  if (m_raised) m_raised->SetLocalPosition(m_raised->LocalPosition() - kHigher);
  const auto tiles = OwnedRobotScrollView->object->GetAllBelow<Ugui_OwnedRobotContainer>();
  const auto equipped = std::ranges::find_if(tiles, &Ugui_OwnedRobotContainer::IsEquipped);
  m_raised = equipped == tiles.end() ? nullptr : (*equipped)->object;
  if (!m_raised) return;
  OwnedRobotScrollView->ScrollToItem(m_raised, kSecondsToRobot);  // lays new tiles out
  m_raised->SetLocalPosition(m_raised->LocalPosition() + kHigher);
}

// ---- The starter packs ----

/// In a new tier, or with his first transformed part, the player sees them at once.
void NewOwnedRobotScreen::UpdateStarterPackDetails() {
  OwnedRobotScreen_UGUI::UpdateStarterPackDetails();
  StopRoutine<&Screen::animate>();
  if (!StarterPackDealsButton->IsActive()) return;
  StartRoutine(animate());
  if (!std::exchange(Globals::bShowStarterPackPopUp, false)) return;
  ScreenCalls::Menu().ShowCustomPopUp(ePopupType::BYORSTARTERPACK_POPUP);
}

/// A glow sweeps over their button, again and again.
Routine NewOwnedRobotScreen::animate() {
  Object* glow = m_ObjStarterpackGlow;
  glow->SetActive(true);
  for (;;) {
    if (m_sweep) m_sweep->Kill();
    glow->SetLocalPosition({-kWayOfGlow / 2, 0, 0});
    glow->Need<Widget>().alpha = 1;
    m_sweep = Tweens::Move(glow, {.x = kWayOfGlow / 2}, {.seconds = 1.5f});
    co_await Seconds(1.2);
    Tweens::Fade(glow, 0, {.seconds = 0.2f});
    co_await Seconds(0.5);
  }
}

// ---- The inbox ----

void NewOwnedRobotScreen::ShowInboxTutorial() {
  Globals::bIsInboxTutorialActive = false;
  TopBar::bInboxFTUEShown = true;
  m_transInboxTutorial->object->SetActive(true);
  IUserDataScreen& bar = *ScreenCalls::Menu().UserDataScreenObject();
  bar.ActivateInboxBtn();
  bar.UpdateInboxPosForTut();
  ScreenCalls::Menu().UpdateUserDataOnScreen();
}

void NewOwnedRobotScreen::HideInboxTutorial() {
  if (!m_transInboxTutorial->object->IsSelfActive()) return;
  TopBar::bInboxFTUEShown = false;
  m_transInboxTutorial->object->SetActive(false);
  ScreenCalls::Menu().UserDataScreenObject()->ResetCommunicationBtnPos();
}
