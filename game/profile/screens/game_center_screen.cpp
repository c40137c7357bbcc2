#include "game/profile/screens/game_center_screen.h"

#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/menu/screen_calls.h"
#include "game/menu/screen_names.h"
#include "game/profile/game_center.h"
#include "game/profile/leaderboard.h"

using GamesAccount::Page;

static const RegisterComponent<GameCenterScreen> s_class;

void GameCenterScreen::Start() {
  BaseScreen::Start();
  m_objleaderboard->clicked.Add([](Control&) { OpenPage(Page::LEADERBOARDS, "Leaderboards"); });
  m_objachievement->clicked.Add([](Control&) { OpenPage(Page::ACHIEVEMENTS, "Achievements"); });
  m_objCloseButton->clicked.Add([](Control&) {
    ScreenCalls::PlayTap();
    ScreenCalls::Open(ScreenNames::TITLE);
  });
  HideScreen();
}

void GameCenterScreen::ShowScreen(int index, int subIndex) {
  if (index != 0) m_iIndex = index;
  if (subIndex != 0) m_iSubIndex = subIndex;
  object->SetActive(true);
  ChangSpriteTextObject();
}

void GameCenterScreen::OpenPage(Page page, const char* event) {
  ScreenCalls::PlayTap();
  if (GameCenter::IsUserLoggedIn()) {
    GameCenter::SyncAchievementsWithGameCenter();
    Leaderboard::SyncLeaderboardData();
    GamesAccount::Pages().Ask(page, nullptr);
  }
  TolmarMobileAnalyticsManager::getInstance().SendEvent("Gamecenter", event);
  ScreenCalls::Open(ScreenNames::TITLE);
}
