#pragma once
#include <glm/vec2.hpp>

#include "engine/core/component.h"
#include "engine/core/enum_names.h"
#include "game/online/qv_async_events.h"
#include "game/online/tools/async_menu_layout.h"

/// Developers try out here what the online services do for a player, without the game's screens: they log in, choose a
/// league and an opponent, roll the dice instead of a fight, and read the history. `./run --scene online_menu`; two
/// copies with a `--data` each are two players. What the answers change is in `QV_AsyncController`.
class QV_AsyncMenu final : public Component, public DebugScreen {
 public:
  NAMED_ENUM_IN_CLASS(eMenuScreens, None, MainMenuScreen, LoginScreen, CreateUserNameScreen, VerifyLoginScreen,
                      HomeScreen, ProfileScreen, MatchMakingScreen, EventsScreen, FriendsScreen, UserSelectionScren,
                      VsScreen, IngameScreen, SessionsScreen, Leaderboards, LeaderboardScreen, LinkAccountsScreen,
                      NotificationsScreen, RewardsScreen, SelectProfileScreen, Max)

  /// Makes the menu, for those who have no scene with it.
  static void Init();
  /// Null until it has started.
  static QV_AsyncMenu* Instance() { return s_instance; }

  void ShowScreen(eMenuScreens screen);
  /// Nothing else can be done until it is closed.
  void ConfigurePopup(const std::string& message, const std::string& title);
  void LogOut();

  bool bShowIndicator = false;  ///< an answer is awaited
  bool bShowWelcomeMessage = false;
  eMenuScreens currentScreen{}, prevScreen{};

  void Start() override;
  void DrawDebug() override;

 private:
  using Rect = DebugGui::Rect;
  struct Page;
  struct RowPlaces;
  class Rows;

  static const Page* Find(eMenuScreens screen);
  void StepBack();
  void DrawPopup();
  void CreateHomeScreenLayout();
  void RollResult();
  void SendResult();

  // ---- What the screens show (qv_async_menu_screens.cpp) ----
  void DrawMainMenu();
  void DrawLogin();
  void ShowCreateUserNameLayout();
  void DrawProfile();
  void DrawMatchMaking();
  void DrawVersus();
  void DrawFight();
  void DrawLinks();

  // ---- Lists (qv_async_menu_lists.cpp) ----
  void ShowSessions();
  void DrawLeagues();
  void DrawFriends();
  void DrawUsers();
  void DrawBoards();
  void DrawBoard();
  void DrawRequests();
  void DrawProfiles();
  RowPlaces UserRow() const;
  void OpenBoard(const std::string& name, const std::string& leaderboardId);

  static inline Ref<QV_AsyncMenu> s_instance;

  AsyncMenuLayout m_layout{960, 640};
  std::string buildVersion;
  eMenuScreens m_tab{};  ///< the highlighted one
  glm::vec2 ScrollPos{0};

  bool bShowPopup = false;
  std::string popupTitle, popupMsg;

  std::string uName;   ///< as he has typed it
  std::string LBName;  ///< of the board that is shown
  int score = 0;       ///< of the fight
  QV_AsyncEvents::QV_Result_Type fightResult{};
};
