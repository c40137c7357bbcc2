// The menu's frame: which screen is there, and what stands on all of them.
#include "game/online/tools/qv_async_menu.h"

#include "engine/app/program.h"
#include "engine/core/object.h"
#include "engine/input/input.h"
#include "engine/render/debug_skin.h"
#include "engine/render/screen.h"
#include "game/online/globals_online.h"
#include "game/online/qv_friend_requests.h"
#include "game/online/qv_player.h"
#include "game/online/tools/qv_async_controller.h"

using Facade = QV_AsyncMultiplayer;

static const RegisterComponent<QV_AsyncMenu> s_class;

struct QV_AsyncMenu::Page {
  const char* title;
  void (QV_AsyncMenu::*draw)();
  eMenuScreens back = eMenuScreens::None;
  bool isForPlayer = true;  // it stands on the panel with the tabs
};

const QV_AsyncMenu::Page* QV_AsyncMenu::Find(eMenuScreens screen) {
  using enum eMenuScreens;
  using Self = QV_AsyncMenu;
  static const std::map<eMenuScreens, Page> kPages = {
      {MainMenuScreen, {"GAME MENU NEW", &Self::DrawMainMenu, None, false}},
      {LoginScreen, {"", &Self::DrawLogin, MainMenuScreen, false}},
      {CreateUserNameScreen, {"", &Self::ShowCreateUserNameLayout, LoginScreen, false}},
      {HomeScreen, {"HOME MENU", &Self::ShowSessions, MainMenuScreen}},
      {ProfileScreen, {"USER PROFILE", &Self::DrawProfile, MainMenuScreen}},
      {MatchMakingScreen, {"PVP TYPES", &Self::DrawMatchMaking, ProfileScreen}},
      {EventsScreen, {"EVENTS", &Self::DrawLeagues, MatchMakingScreen}},
      {FriendsScreen, {"FRIENDS", &Self::DrawFriends, MatchMakingScreen}},
      {UserSelectionScren, {"USERS", &Self::DrawUsers, MatchMakingScreen}},
      {VsScreen, {"VS", &Self::DrawVersus, MatchMakingScreen}},
      {IngameScreen, {"FIGHT SCREEN", &Self::DrawFight, MatchMakingScreen}},
      {Leaderboards, {"LEADERBOARDS", &Self::DrawBoards, ProfileScreen}},
      {LeaderboardScreen, {"LEADERBOARDS ", &Self::DrawBoard, Leaderboards}},
      {LinkAccountsScreen, {"LINK ACCOUNTS TO USERNAME", &Self::DrawLinks, ProfileScreen}},
      {NotificationsScreen, {"NOTIFICATIONS", &Self::DrawRequests, MatchMakingScreen}},
      {SelectProfileScreen, {"SELECT PROFILE", &Self::DrawProfiles, MainMenuScreen, false}},
  };
  const auto found = kPages.find(screen);
  return found == kPages.end() ? nullptr : &found->second;
}

// ---- Start ----

void QV_AsyncMenu::Init() {
  if (!s_instance) Object::Make("QV_Menu")->Add<QV_AsyncMenu>();
}

void QV_AsyncMenu::Start() {
  if (s_instance) return Remove();
  s_instance = this;
  object->MakePersistent();
  Globals::QV_AsyncConfigureSettings();
  QV_AsyncController::Instance();  // it listens from now on
  m_layout = AsyncMenuLayout(static_cast<float>(Screen::Width()), static_cast<float>(Screen::Height()));
  buildVersion = " device id := " + Facade::DeviceID();
  ShowScreen(eMenuScreens::MainMenuScreen);
}

// ---- Ways ----

void QV_AsyncMenu::ShowScreen(eMenuScreens screen) {
  prevScreen = std::exchange(currentScreen, screen);
  ScrollPos = {0, 0};
  if (screen == eMenuScreens::IngameScreen) RollResult();
  if (screen == eMenuScreens::UserSelectionScren) Ref(Facade::Instance())->GetUsers(5, {}, "");
  if (screen != eMenuScreens::ProfileScreen) return;
  m_tab = screen;
  if (!bShowWelcomeMessage || bShowPopup) return;
  bShowWelcomeMessage = false;
  ConfigurePopup("Welcome Back!! " + Facade::UserName(), "Alert");
}

void QV_AsyncMenu::StepBack() {
  if (currentScreen == eMenuScreens::MainMenuScreen) return Program::Quit();
  if (prevScreen != eMenuScreens::None) {
    ShowScreen(prevScreen);
    prevScreen = eMenuScreens::None;
  } else if (currentScreen != eMenuScreens::ProfileScreen) {
    ShowScreen(eMenuScreens::ProfileScreen);
    prevScreen = eMenuScreens::MainMenuScreen;
  }
}

void QV_AsyncMenu::LogOut() {
  QV_AsyncController::Instance().LogOut();
  bShowWelcomeMessage = false;
  ShowScreen(eMenuScreens::MainMenuScreen);
  prevScreen = eMenuScreens::None;
}

// ---- What stands on all screens ----

void QV_AsyncMenu::DrawDebug() {
  const AsyncMenuLayout& at = m_layout;
  DebugGui::Box(at.fullScreenRect);
  DebugGui::Heading(at.BuildVersionRect, buildVersion);
  if (Input::IsBackPressed() && !bShowIndicator) StepBack();
  if (bShowPopup) return DrawPopup();
  if (bShowIndicator) return DebugGui::Box(at.PleaseWaitRect, "Please Wait ...");
  if (DebugGui::Button(at.LogoutBtRect, "Log out")) return LogOut();

  const Page* page = Find(currentScreen);
  if (!page) return;
  DebugGui::Heading(at.TitleTextRect, page->title);
  if (page->isForPlayer) CreateHomeScreenLayout();
  if (!page->isForPlayer || Facade::isPlayerValid()) {
    (this->*page->draw)();
  } else {
    DebugGui::Heading(at.UsersBgRect, "Nobody is logged in");
  }
  const bool hasWayBack = page->back != eMenuScreens::None;
  if (hasWayBack && DebugGui::Button(at.BackBtRect, "Back")) ShowScreen(page->back);
}

void QV_AsyncMenu::ConfigurePopup(const std::string& message, const std::string& title) {
  LogInfo("ConfigurePopup := {}", message);
  popupMsg = message;
  popupTitle = title;
  bShowPopup = true;
}

void QV_AsyncMenu::DrawPopup() {
  DebugGui::Box(m_layout.PopupBoxArea);
  DebugGui::Box(m_layout.MessageTitleRect, popupTitle);
  DebugGui::Heading(m_layout.MessageRect, popupMsg);
  if (!DebugGui::Button(m_layout.CloseBtRect, "Close")) return;
  if (currentScreen == eMenuScreens::VerifyLoginScreen) ShowScreen(eMenuScreens::LoginScreen);
  bShowPopup = false;
}

void QV_AsyncMenu::CreateHomeScreenLayout() {
  static const auto kHighlight = [] {
    const auto skin = std::make_shared<DebugSkin>();
    skin->button = skin->hovered = skin->pressed;
    return skin;
  }();
  const struct {
    Rect place;
    const char* text;
    eMenuScreens screen;
  } tabs[] = {{m_layout.ProfileBtRect, "Profile", eMenuScreens::ProfileScreen},
              {m_layout.PvpBtRect, "PVP", eMenuScreens::MatchMakingScreen},
              {m_layout.LeaderboardsBtRect, "Leaderboards", eMenuScreens::Leaderboards},
              {m_layout.LinkAccountsBtRect, "Link Accounts", eMenuScreens::LinkAccountsScreen},
              {m_layout.NotificationsBtRect, "Notifications", eMenuScreens::NotificationsScreen}};
  for (const auto& [place, text, screen] : tabs) {
    if (screen == m_tab) DebugGui::Wear(kHighlight);
    if (DebugGui::Button(place, text)) {
      ShowScreen(screen);
      m_tab = screen;
    }
    DebugGui::Wear(nullptr);
  }
  const auto& player = Facade::CurrentPlayer;
  const int requests = player && player->friendRequests ? player->friendRequests->PendingReplies() : 0;
  if (requests > 0) DebugGui::Box(m_layout.NotificationBadgeRect, std::to_string(requests));
  DebugGui::Box(m_layout.BgRect);
}
