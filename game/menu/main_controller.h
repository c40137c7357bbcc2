#pragma once
#include <map>

#include "engine/core/object.h"
#include "engine/core/routine.h"
#include "game/menu/i_game_controller.h"
#include "game/menu/menu_routes.h"
#include "game/menu/screen_names.h"
#include "game/state/save_keys.h"
#include "game/state/saved_value.h"

class Camera;
class CustomRobot;
class DealerCameraController;
class FadeInOutCompleteObject;
class IAchievementBanner;
class IScreen;
class IUserDataScreen;
class MoveObject;
class RotateObject;
class ScaleObject;
class SingleMicrophoneCapture;
class Sound;

/// The steps in which a new player builds his first robot.
NAMED_ENUM(BYOR_TUORIAL_STATES, NONE = -1, CREATE_ROBOT, SELECT_TIER, WELCOME_TO_PARTS_ASSEMBLY,
           DISPLAY_HPS_INFORMATION, SELECT_PART, BUY_FIRST_PART, PART_PURCHASE_SUCCESS, GO_TO_OWNED_PARTS_SECTION,
           OWNED_SECTION_DETAILS, ASSEMBLE_REST_OF_THE_ROBOT, ASSEMBLE_COMPLETE, WELCOME_TO_FIGHT_MOVES_ASSEMBLY,
           SELECT_MOVE, SAVE_ANIMATIONS, SAVE_ROBOT, END_OF_THE_FTUE)

/// Runs the menu scene "Menu3Dscene": makes its screens and popups behind the loading screen, opens the first one, then
/// opens any by its name and leads back. It stands on the object "MainUIController"; `GameController` finds it.
///
/// It knows screens only by their classes' names and IScreen: menu_layouts.h lists the layouts, menu_routes.h how each
/// screen opens. Its other duties stand in main_controller_services.cpp.
class MainController final : public Component, public IGameController {
 public:
  // ---- Screens ----
  /// The screen, popup or panel of that class: `menu->Screen<OptionsScreen>()`. Empty until it is made.
  template <class T>
  T* Screen() const {
    return dynamic_cast<T*>(FindScreen(TypeName<T>()));
  }
  /// The same for those who can't include the class. An `EmptyScreen` may stand in its place.
  Component* FindScreen(std::string_view className) const;
  /// The top bar; empty until it is made.
  IUserDataScreen* UserDataScreenObject() const;

  // ---- What the screens share ----
  Ref<FadeInOutCompleteObject> obj_FadeSystem;
  Ref<MoveObject> obj_MoveSystem;
  Ref<ScaleObject> obj_ScaleSystem;
  Ref<RotateObject> obj_RotateSystem;

  // ---- Navigation ----
  /// Opens a screen by its name, see screen_names.h. The index and sub-index in `Globals::LastScreenInfo` hold for this
  /// one opening.
  void ShowScreen(const std::string& strScreenName, bool hideCurrentScreen);
  void HideCurrentScreen();
  void ClearCurrentScreen() { m_objCurrentScreen = nullptr; }
  /// One of the challenges' screens; other names do nothing.
  void HideScreen(const std::string& screenName);
  /// Every screen and popup.
  void HideALLScreen();
  /// The first screen: the one to come back to from another scene, or what the player's tutorials and rewards ask for.
  void SetMenuScreen();
  /// The phone's back key, which goes to whatever lies in front.
  void HandleBackKey();
  /// Back from the current screen.
  void BackButtonPress();

  // ---- As one of the scene controllers ----
  eGameControllers Name() const override { return eGameControllers::MainController; }
  std::string PreviousScreenName() const override { return m_strPreviousScreenName; }
  std::string CurrentScreenName() const override { return m_strCurrentScreenName; }
  void SetCurrentScreenName(const std::string& screenName) override { m_strCurrentScreenName = screenName; }
  eGameControllers PreviousController() const override { return m_previousController; }
  void SetPreviousController(eGameControllers controller) override { m_previousController = controller; }
  bool IsActive() const override { return object->IsActive(); }
  void SetActive(bool isActive) override { object->SetActive(isActive); }
  void Show(const std::string& screenName) override;
  bool OnBackButtonPressed() override;

  // ---- Start ----
  /// Makes what is not there yet and opens the first screen; once more after another save has come.
  void StartMenu();
  /// Opens the first screen when the online services are ready.
  void InitScreen();
  void InvokeInitScreen(float delay) { In<&MainController::InitScreen>(delay); }

  // ---- Behind the screens ----
  void ShowView(MenuView view);
  /// For screens of other controllers: the robot, or a quiet background.
  void Set3DRobotCamera(bool val) { ShowView(val ? MenuView::Robot : MenuView::Other); }
  /// Lets the player turn the camera around his robot. Screens that show one switch it on.
  Ref<DealerCameraController> m_objCamController;
  static void SetTimeScale(int val);

  // ---- The robot on show ----
  /// Its 3D model, or null. Screens that exchange it destroy the old one first. It ends with the menu scene.
  static inline std::shared_ptr<CustomRobot> m_objCustomRobot;
  /// Shows the selected robot, if there is one and none is shown.
  static void ShowSelectedRobot();
  /// The same, and lets the player turn it.
  void LoadRobot();

  // ---- Popups and other services, see main_controller_services.cpp ----
  ePopupType currentPopUpType = ePopupType::NONE;
  ePopupType previousPopUpType = ePopupType::NONE;
  void HideCustomPopUp(ePopupType type);
  /// The banner of an achievement, or another message in its place.
  void RunAnimation(eAchievement eCurrentAchievement);
  void RunAnimation(const std::string& message);
  void IsNewsFeedEnable();
  void InitHalloweenFestivalFlag();
  void InitInapp();
  void GetAddTimeInterval();
  void UpdateUpgradeTimers();
  void CheckForRewardPushNotification();
  void CheckForRewardLocalPushNotification();

  // ---- The voice of a built robot ----
  Ref<SingleMicrophoneCapture> microphoneCapture;
  std::shared_ptr<Sound> tempVOClip;  ///< the last one loaded
  /// Loads that of a slot and plays it, for any screen to run.
  Routine LoadVOSound(int slot);

  // ---- The first robot ----
  static inline SavedValue<BYOR_TUORIAL_STATES> eBYORTutorialState{PlayerPrefData::Key_BYOR_Tutorial_State};
  static inline eTier m_eSelectedTier = eTier::UW1;
  static inline bool bIsEditRobot = false;

  void Created() override;
  void Start() override { StartMenu(); }
  void Update() override;
  void Disabled() override;
  void Destroyed() override { m_objCustomRobot = nullptr; }
  void Paused(bool isPaused) override;

 private:
  Routine MakeScreens();
  void AfterStart();
  Routine OpenFirstScreen();
  void ShowScreenInternal(const std::string& strScreenName);
  void Open(const MenuRoute& route);
  void BackKeyOnPopup();
  /// Runs an operation of a screen by its name. False while there is no such screen.
  bool CallScreen(std::string_view className, std::string_view operation);
  IAchievementBanner* OpenBanner();

  std::map<std::string, Ref<Component>, std::less<>> m_screens;  // by class
  Ref<IScreen> m_objCurrentScreen;
  std::string m_strCurrentScreenName = ScreenNames::NONE;
  std::string m_strPreviousScreenName = ScreenNames::NONE;
  eGameControllers m_previousController = eGameControllers::MainController;
  RoutineHandle m_opening;
  bool m_isOpen = false;  // it has opened its first screen
  Ref<Camera> m_camRobot, m_camHome, m_camOther;
};
