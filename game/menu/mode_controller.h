#pragma once
#include <map>
#include <optional>

#include "engine/core/object.h"
#include "engine/core/routine.h"
#include "game/menu/i_game_controller.h"
#include "game/menu/menu_layouts.h"
#include "game/menu/menu_popups.h"
#include "game/menu/menu_routes.h"
#include "game/menu/open_popups.h"

class ContentCheck;
class IAchievementBanner;
class IScreen;
class IUserDataScreen;

/// What a mode brings to its controller; a constant in that one's source file.
struct ModeScreens {
  eGameControllers controller;
  /// In `LastScreenInfo`, for the way back from fights and the garage. Nothing for a place that players only visit:
  /// what stands there stays their way back.
  std::optional<eController> recordedAs;
  eGameModes fights = eGameModes::NONE;  ///< what the fights belong to that begin on its screens
  /// What the controller makes when the player first comes, in this order. Names are whole paths.
  std::vector<MenuLayout> layouts;
  /// The first one opens when no other is recorded, and its back key leaves the mode. The inventory opens too.
  std::vector<MenuRoute> screens;
  /// In addition to those of the menu, which all open here by their types.
  std::vector<MenuPopup> popups;

  /// For a content question: layouts without their classes, and back keys that their popups don't have.
  void Check(ContentCheck& check) const;
};

/// The common part of the controllers of teams, live events and leagues, which open over the menu or in a scene of
/// their own. It makes the mode's screens behind the busy overlay, opens them by name under the top bar, remembers
/// which popups are open over each other, hands the back key to what lies in front, and leads back to the mode hub.
///
/// A new mode is a class that derives from it and hands over its ModeScreens, and an inactive object with that class in
/// the scene: `game/tagteam/screens/tag_ui_controller.cpp` is the pattern. Its screens are IScreens; what they do about
/// the back key when `GetBackScreenName` is "NONE" is their operation "HandleBackKey". The open screen also hears, by
/// its operation "PopUpClosed" with the type, which popup has closed over it.
///
/// In a scene without the menu's controller, `layouts` also has the shared popups and the busy overlay, and
/// `UserDataScreenObject` is overridden.
class ModeController : public Component, public IGameController {
 public:
  /// Keeps `mode`, which must outlive it.
  explicit ModeController(const ModeScreens& mode);

  const ModeScreens& Mode() const { return m_mode; }

  // ---- Screens and popups ----
  /// By its class: the mode's own, else the menu's. Empty while it isn't made.
  Component* FindScreen(std::string_view className) const;
  template <class T>
  T* Screen() const {
    return dynamic_cast<T*>(FindScreen(TypeName<T>()));
  }
  /// The top bar. There is always one: until it is made, one that does nothing.
  virtual IUserDataScreen* UserDataScreenObject() const;
  /// A name that it can't open leads to the mode hub, so that the player is never left without a screen.
  void ShowScreen(const std::string& screenName, bool hideCurrentScreen = true) override;
  void HideALLScreen();
  /// False until the first one has opened.
  bool HasOpenScreen() const { return m_shown; }
  /// The busy overlay is never remembered.
  void ShowCustomPopUp(ePopupType type, int index = 0, int subIndex = 0) override;
  /// The one underneath, if it is still open, is the current one again.
  void HideCustomPopUp(ePopupType type) override;
  ePopupType CurrentPopUpType() const { return m_popups.Front(); }

  // ---- Ways out ----
  /// The phone's back key.
  void HandleBackKey();
  /// Back from the current screen, by the key or the top bar's button. Nothing while the screens are made.
  void BackButtonPress();
  // `loadingType` is seen by those who come from a scene of their own.
  /// Ends the mode.
  void GoToModeSelectionScreen(eLoadingType loadingType = eLoadingType::LOADING11);
  /// To a screen of the garage, from which the player comes back to the current one.
  void VisitGarage(const std::string& screenName, eLoadingType loadingType);

  // ---- As one of the scene controllers ----
  eGameControllers Name() const override { return m_mode.controller; }
  std::string PreviousScreenName() const override { return m_previousScreen; }
  std::string CurrentScreenName() const override { return m_currentScreen; }
  /// It opens with the next `Show`.
  void SetCurrentScreenName(const std::string& screenName) override;
  eGameControllers PreviousController() const override { return m_previousController; }
  void SetPreviousController(eGameControllers controller) override { m_previousController = controller; }
  bool IsActive() const override { return object->IsActive(); }
  void SetActive(bool isActive) override;
  /// The player comes: for the first time, from a fight, from the garage or the store. Opens the screen that
  /// `LastScreenInfo` records. While the screens are made, that waits for them.
  void Show(const std::string& screenName) override;
  bool OnBackButtonPressed() override;
  void UpdateUserDataOnScreen() override;
  void UpdateBatteryImage() override;
  void ShowLevelUpPopup() override;
  void RunAnimation(eAchievement achievement) override;
  /// The same banner for other good news.
  void RunAnimation(const std::string& message);

  void Update() override;

 protected:
  /// Opens the current screen; all are made by now. Override it for what must be there before, or comes later.
  virtual void Open() { ShowScreen(m_currentScreen); }
  /// Back from the first screen.
  virtual void Leave() { GoToModeSelectionScreen(); }

 private:
  const char* FirstScreen() const { return m_mode.screens.front().screenName; }
  const MenuRoute* FindScreenRoute(std::string_view screenName) const;
  const MenuPopup* FindPopupRoute(ePopupType type) const;
  Component* FindPopup(ePopupType type) const;
  IAchievementBanner* OpenBanner();
  Routine MakeScreens();
  void GoToMenu(const std::string& screenName, eLoadingType loadingType);

  const ModeScreens& m_mode;
  std::map<std::string, Ref<Component>, std::less<>> m_screens;  // by class
  std::string m_currentScreen = FirstScreen();
  std::string m_previousScreen = FirstScreen();
  Ref<IScreen> m_shown;
  OpenPopups m_popups;
  eGameControllers m_previousController = eGameControllers::MainController;
  RoutineHandle m_loading;
  bool m_isLoaded = false;
  bool m_wasInFront = false;  // in the last frame
};
