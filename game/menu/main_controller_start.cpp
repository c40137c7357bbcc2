// How the menu scene starts: its screens are made behind the loading screen, then the first one opens.
#include "engine/render/camera.h"
#include "engine/render/shader_values.h"
#include "engine/storage/preferences.h"
#include "game/effects/motion/rotate_object.h"
#include "game/effects/motion/scale_object.h"
#include "game/effects/showroom/dealer_camera_controller.h"
#include "game/menu/earlier_menu.h"
#include "game/menu/fades/fade_in_out_complete_object.h"
#include "game/menu/game_controller.h"
#include "game/menu/main_controller.h"
#include "game/menu/menu_layouts.h"
#include "game/menu/popup_manager.h"
#include "game/menu/ugui_screen_manager.h"
#include "game/menu/upper_menu.h"
#include "game/menu/widgets/leaderboardmanager.h"
#include "game/menu/widgets/move_object.h"
#include "game/plugins/notifications/qv_push_notification.h"
#include "game/plugins/plugins_manager.h"
#include "game/sound/single_microphone_capture.h"
#include "game/state/clock/server_timer.h"
#include "game/state/globals.h"
#include "game/state/globals_saved.h"
#include "game/state/internet_cheker.h"
#include "game/state/purse/user_data.h"
#include "game/state/save/save_keys.h"
#include "game/utils/qv_progress_bar_circle.h"

namespace {

const RegisterComponent<MainController> s_class;

/// Spreads the layouts over the frames of the loading screen. Their components start meanwhile, and many hide
/// themselves then: a screen that was shown before would be gone.
constexpr double kPause = 0.01;  // seconds; it lasts a whole frame
constexpr size_t kLayoutsPerFrame = 8;
constexpr double kLookAgain = 0.2;

std::vector<MenuLayout> LayoutsOfThisMenu() {
  std::vector<MenuLayout> layouts(MenuLayouts().begin(), MenuLayouts().end());
  if (!EarlierMenu::isOn) return layouts;
  for (const EarlierScreen& screen : EarlierScreens()) layouts.push_back(screen.layout);
  return layouts;
}

template <class T>
T* FindNamed(std::string_view name) {
  const Object* found = FindObject(name);
  return found ? found->Get<T>() : nullptr;
}

/// What a new version of the tutorials needs to know of players who had an older one.
void PrepareTutorials() {
  using namespace Globals;
  if (!UserData::Instance().m_objSelectedRobot) {
    TutorialScreenInfo::TutorialModeActive = false;
    TutorialScreenInfo::TutorialNotification = eTutorialNotification::TN_9;
    TutorialScreenInfo::bIsUpgradeFTUEActive = false;
  }
  if (TutorialScreenInfo::bTutorialScreenInitilise) return;
  const std::string version = PlayerPrefData::Key_FTUE_Version;
  if (!Preferences::Shared().HasKey(version) && !CustomPlayerPref::HasKey(version)) {
    UpperMenu::CheckExistingUsers();
    Preferences::Shared().SetInt(version, 1);
    CustomPlayerPref::SetInt(version, 1, true);
  }
  if (!TutorialScreenInfo::TutorialModeActive) return;
  const int next = static_cast<int>(eTutorialNotification(TutorialScreenInfo::TutorialNotification));
  for (int i = 0; i < static_cast<int>(std::size(TutorialScreenInfo::m_bTutorialScreenShown)); ++i) {
    TutorialScreenInfo::m_bTutorialScreenShown[i] = i < next;
  }
}

}  // namespace

void MainController::Created() {
  UpperMenu::ShowLoadingScreen(true);
  IsNewsFeedEnable();
  InitHalloweenFestivalFlag();
  InitHandleBlockConditionFlag();
  BaseScreen::LoadResourcesforFont(false, false);
  obj_FadeSystem = object->GetBelow<FadeInOutCompleteObject>();
  obj_MoveSystem = object->GetBelow<MoveObject>();
  obj_ScaleSystem = object->GetBelow<ScaleObject>();
  obj_RotateSystem = object->GetBelow<RotateObject>();
  m_objLeaderboardmanager = object->GetBelow<Leaderboardmanager>();
}

void MainController::Enabled() { PopupManager::OnActivatePopupEvent.Add(this, &MainController::OnActivatePopup); }

void MainController::Disabled() {
  PopupManager::OnActivatePopupEvent.Remove(this, &MainController::OnActivatePopup);
  // It outlives the scene, whose popups are gone: one that was open would hold up all others.
  if (auto* popups = FindComponent<PopupManager>()) popups->EmptyPopups();
}

void MainController::StartMenu() {
  if (Globals::isFirstFTUECompleted() && Globals::DisableFTUE) Globals::DISABLEDFTUE();
  StartRoutine(MakeScreens());
}

Routine MainController::MakeScreens() {
  std::vector<std::pair<const char*, Ref<Object>>> made;
  for (const MenuLayout& layout : LayoutsOfThisMenu()) {
    if (m_screens.contains(layout.className)) continue;  // from an earlier start in this scene
    Object* screen = CreateFromResource(std::string("menu_scene_prefab/") + layout.name, object);
    if (!screen) {
      LogError("the menu has no {0}: there is no layout menu_scene_prefab/{0}", layout.name);
      continue;
    }
    screen->SetName(layout.name);
    screen->SetLocalPosition({0, 0, screen->LocalPosition().z});  // what lies in front stays there
    made.emplace_back(layout.className, screen);
    if (made.size() % kLayoutsPerFrame == 0) co_await RealSeconds(kPause);
  }
  co_await RealSeconds(kPause);  // the last ones start
  // Only now: a popup that hasn't started yet would seem to be open.
  for (const auto& [className, screen] : made) {
    if (screen) m_screens[className] = ComponentOfClass(*screen, className);
  }
  AfterStart();
}

void MainController::AfterStart() {
  ShaderValues::Global().SetFloat("fPlaneLocY", 0);
  SetTimeScale(1);
  PrepareTutorials();
  if (Globals::gIsPremiumUser) Globals::gChartboostEnable = false;
  m_camRobot = FindNamed<Camera>("ArenaCamera");
  m_camHome = FindNamed<Camera>("HomeCamera");
  m_camOther = FindNamed<Camera>("OtherCamera");
  m_objCamController = FindNamed<DealerCameraController>("ArenaCamera");
  if (m_objCamController) m_objCamController->SetEnabled(false);
  microphoneCapture = FindNamed<SingleMicrophoneCapture>("microphoneCapture");
  UpperMenu::OnStarted();
  In<&MainController::HideALLScreen>(0);
  if (UpperMenu::IsDownloadComplete()) {
    In<&MainController::InitScreen>(0);
  } else {
    In(0, "CheckAssetDownload", [] {
      UpperMenu::ShowLoadingScreen(false);  // the download shows how far it is
      UpperMenu::DownloadAssets(false);
    });
  }
  QVPushNotification::GetPendingPushData();
  In<&MainController::CheckForRewardPushNotification>(0.5);
  In<&MainController::CheckForRewardLocalPushNotification>(0.5);
  ServerTimer::Instance()->GetCurrentTimerDetails();
}

void MainController::InitScreen() {
  if (!m_opening.IsRunning()) m_opening = StartRoutine(OpenFirstScreen());
}

Routine MainController::OpenFirstScreen() {
  const auto isReady = [] {
    const UGUIScreenManager* panels = GameController::Instance().UGUIScreenManagerHandle();
    return UpperMenu::IsAccountReady() && (!panels || panels->IsInitialized());
  };
  while (!isReady()) {
    if (PluginsManager::IsApplicationQuit) co_return;
    co_await RealSeconds(kLookAgain);
  }
  UpperMenu::ShowLoadingScreen(false);
  QVProgressBar_Circle::HideProgressBar();
  InitInapp();
  const bool isLoggingIn = !Globals::bIsLoginPopupShown && InternetCheker::bInternetAvailable();
  if (isLoggingIn) Globals::bIsLoginPopupShown = true;
  if (!isLoggingIn || !UpperMenu::LogIn(*this)) SetMenuScreen();
}

void MainController::Paused(bool isPaused) {
  if (isPaused) return;
  In<&MainController::CheckForRewardPushNotification>(0.25);
  In<&MainController::CheckForRewardLocalPushNotification>(0.25);
}
