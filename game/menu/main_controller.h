#pragma once
#include <map>

#include "engine/core/object.h"
#include "engine/core/routine.h"
#include "game/menu/i_game_controller.h"
#include "game/menu/menu_routes.h"
#include "game/menu/open_popups.h"
#include "game/menu/screen_names.h"
#include "game/robots/custom_robot_hps.h"
#include "game/state/purse/user_level.h"
#include "game/state/save/saved_value.h"

class Camera;
class CustomRobot;
class CustomRobotData;
class DealerCameraController;
class FadeInOutCompleteObject;
class IAchievementBanner;
class IScreen;
class IUserDataScreen;
class Image;
class Leaderboardmanager;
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

/// What the home screen's buttons ask the controller for.
NAMED_ENUM(eTitleScreenButtons, GAMECENTER = 1, ACHIEVEMENT, SETTINGS, CAREER = 5, CHALLENGE_MENU = 7)

/// Runs the menu scene "Menu3Dscene": makes its screens and popups behind the loading screen, opens the first one, then
/// opens any by its name and leads back. It stands on the object "MainUIController"; `GameController` finds it.
///
/// It knows screens only by their classes' names and IScreen: menu_layouts.h lists the layouts, menu_routes.h how each
/// screen opens, main_controller_popups.cpp how popups do, main_controller_robots.cpp what it does with the player's
/// robots.
class MainController final : public Component, public IGameController {
 public:
  // ---- Screens ----
  /// The screen, popup or panel of that class: `menu->Screen<OptionsScreen>()`. Empty until it is made.
  template <class T>
  T* Screen() const {
    return dynamic_cast<T*>(FindScreen(TypeName<T>()));
  }
  /// The same for those who can't include the class.
  Component* FindScreen(std::string_view className) const;
  /// The top bar. There is always one: until it is made, one that does nothing.
  IUserDataScreen* UserDataScreenObject() const;

  // ---- What the screens share ----
  Ref<FadeInOutCompleteObject> obj_FadeSystem;
  Ref<MoveObject> obj_MoveSystem;
  Ref<ScaleObject> obj_ScaleSystem;
  Ref<RotateObject> obj_RotateSystem;
  Ref<Leaderboardmanager> m_objLeaderboardmanager;

  // ---- Navigation ----
  /// Opens a screen by its name, see screen_names.h. The index and sub-index in `Globals::LastScreenInfo` hold for this
  /// one opening.
  void ShowScreen(const std::string& strScreenName, bool hideCurrentScreen) override;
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
  /// Back from the current screen, by the key or the top bar's button. During tutorials that may ask first.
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
  /// A screen that covers the scene blurs it in its `ShowScreen`; the next screen that opens has it sharp again.
  void BlurView(bool isBlurred);
  /// For screens of other controllers: the robot, or a quiet background.
  void Set3DRobotCamera(bool val) { ShowView(val ? MenuView::Robot : MenuView::Other); }
  /// Lets the player turn the camera around his robot. Screens that show one switch it on.
  Ref<DealerCameraController> m_objCamController;
  static void SetTimeScale(int val);
  /// Brings what sells for real money. It stays in all further scenes; nothing when it is there.
  static void InitInapp();

  // ---- The robot on show ----
  /// Its 3D model, or null. Screens that exchange it destroy the old one first. It ends with the menu scene.
  static inline std::shared_ptr<CustomRobot> m_objCustomRobot;
  /// Shows the selected robot, if there is one and none is shown.
  static void ShowSelectedRobot();
  /// The same, and lets the player turn it.
  void LoadRobot();

  // ---- Popups by their types ----
  /// The one that lies in front; NONE: no popup is open.
  ePopupType CurrentPopUpType() const { return m_popups.Front(); }
  /// `index` chooses a promotion; others have no use for it.
  void ShowCustomPopUp(ePopupType type, int index = 0, int subIndex = 0) override;
  void HideCustomPopUp(ePopupType type) override;
  /// For those who queue it; empty when it isn't there.
  Object* GetPopupObject(ePopupType type) const;
  /// Lets the popup wait for its turn on the home screen. Priority -1: that of the table.
  void QueuePopup(ePopupType type, int index = 0, int priority = -1);
  /// Closes a popup, and the next one of the queue follows if this was its turn.
  void EndPopup(ePopupType type);
  /// Closes a popup and opens another one in its place, also in the queue.
  void ReplacePopup(ePopupType type, ePopupType next, int index = 0);
  // These two wait on the home screen, and open at once on others. The second tells of a gift that came with a
  // notification; its popup gets the text by the operation "SetPayload".
  void ShowLevelUpPopup() override;
  void ShowLocalPushRewardPopUp(const std::string& payload);
  void HideLevelUpPopup();
  bool IsLevelUpPopupActive() const;
  /// The points of the daily challenge.
  void Run_DC_Score_Animation();
  // What was bought from the popup of an offer is unlocked: the popup closes in `HandleDeactivatePopup`.
  bool b_titleOfferPopupClose = false;
  bool b_ContextualOfferPopupClose = false;
  /// After each purchase, done or failed: the queue goes on if the popup on the screen has done its work.
  void HandleDeactivatePopup();
  /// Closes the popup of an offer, and opens the next one that is to follow.
  void HandleFeatureOfferPopup(ePopupType type);
  bool isNewUser = false;  ///< the login was opened

  // ---- Messages ----
  /// The banner of an achievement, or another message in its place.
  void RunAnimation(eAchievement eCurrentAchievement) override;
  void RunAnimation(const std::string& message);

  // ---- The player's data ----
  /// Adds the experience of an event, with all that a new level brings, in whatever controller the player is. Money
  /// that is spent comes here by itself.
  static void UpdateXp(UserLevel::eXPCategory categoryEvent, int qty = 0);
  /// The top bar shows the player's data anew. For all else about it, see `UserDataScreenObject`.
  void UpdateUserDataOnScreen() override;
  void UpdateBatteryImage() override;
  /// Delivers upgrades whose time has come.
  void UpdateUpgradeTimers();
  /// The store sold the first deal: gives what is in it.
  static void CallBackFirstDealPurchessSucess();
  // Give what came with the notification that opened the game.
  void CheckForRewardPushNotification();
  void CheckForRewardLocalPushNotification();

  // ---- Ways out of the menu ----
  /// For screens that start a fight, when they have set it up: with a new robot the player also sees a new arena.
  static void CheckForNewArena();
  void TitleScreenButtonClicked(eTitleScreenButtons eBtn);
  void OpenStore();

  // ---- Building a robot; the garage's screens share these ----
  /// The one that is being built or changed, or null.
  static inline std::shared_ptr<CustomRobotData> m_objCustomRobotData;
  /// The parts that the player tries on it; empty places: none. Null while no screen for that is open.
  static inline std::shared_ptr<CustomRobotData> m_objTempCustomRobotData;
  CustomRobotHPS m_objTempRobotHPS;         ///< its strength, part by part, while the player chooses
  static inline bool bIsEditRobot = false;  ///< the player had it before
  static inline eTier m_eSelectedTier = eTier::UW1;
  /// It is finished: saves it with its pictures and its voice, and selects it.
  void SaveBYOR();
  /// Saves it with the parts that were chosen for it, and the player's parts and moves. `bDestroy`: it leaves the ring.
  void SaveBYORData(bool bDestroy);
  /// The same without the chosen parts, for a player who leaves without saving.
  void SaveBYORUnsavedData(bool bDestroy);
  /// Its strength by its parts as they are offered in the selected tier.
  static void UpdateTotalHPS();
  /// The picture of a robot on the card of an offer, by the name of the card's object. One that isn't there changes
  /// nothing.
  static void SetPromotionalOfferBiosCard(Image& card, int DecalValue);
  /// What the player must do to get a part or a move, from its condition: "RO_hexley", or "TM_1_F3" for the fourth
  /// fight of the tournament. Empty for any other.
  static std::string GetMessageForUnlockedCondition(const std::string& aUnlockCond);

  // ---- The words with which the player introduces it, by its slot ----
  Ref<SingleMicrophoneCapture> microphoneCapture;
  std::shared_ptr<Sound> tempVOClip;  ///< just recorded or loaded
  bool bIsVORecorded = false;         ///< and not saved yet
  void SaveVOSound(int slotIndex);
  bool IsVOSoundExist(int slotIndex) const;
  void ResetVOSound();
  /// Loads them and plays them, for any screen to run.
  Routine LoadVOSound(int slot);

  // ---- The first robot ----
  static SavedValue<BYOR_TUORIAL_STATES> eBYORTutorialState;

  void Created() override;
  void Enabled() override;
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
  Component* FindPopupScreen(ePopupType type) const;
  bool IsPopupShown(ePopupType type) const;
  void ShowOrQueue(ePopupType type);
  void HidePopup(std::string_view className);
  void OnActivatePopup();
  void TakePhoto();
  // Read at the start.
  void IsNewsFeedEnable();
  void InitHalloweenFestivalFlag();
  void InitHandleBlockConditionFlag();
  void GetAddTimeInterval();

  std::map<std::string, Ref<Component>, std::less<>> m_screens;  // by class
  OpenPopups m_popups{[this](ePopupType type) { return IsPopupShown(type); }};
  Ref<IScreen> m_objCurrentScreen;
  std::string m_strCurrentScreenName = ScreenNames::NONE;
  std::string m_strPreviousScreenName = ScreenNames::NONE;
  eGameControllers m_previousController = eGameControllers::MainController;
  RoutineHandle m_opening;
  bool m_isOpen = false;  // it has opened its first screen
  Ref<Camera> m_camRobot, m_camHome, m_camOther;
};
