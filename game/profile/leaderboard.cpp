#include "game/profile/leaderboard.h"

#include "game/menu/upper_menu.h"
#include "game/online/my_face_book.h"
#include "game/profile/game_center.h"
#include "game/profile/stats_data.h"
#include "game/robots/owned_robots_info.h"
#include "game/robots/robots_info.h"
#include "game/state/clock/custom_real_timer.h"
#include "game/state/purse/amounts.h"
#include "game/state/purse/user_data.h"
#include "game/state/upper_game.h"
#include "game/store/purchases/upper_purchases.h"

using enum eTolmarLeaderboardItemType;

namespace {

constexpr int kCoinsForCash = 1000;

/// While he is logged in to the social network.
void ShowFriends(eTolmarLeaderboardItemType type, int score) {
  if (MyFaceBook::IsSessionValid()) MyFaceBook::Instance().SubmitScore(type, score);
}

bool s_areScoresWanted = false;

void ShowFriendsAll() {
  // The social network can answer before the catalogue has loaded. Whoever asks for the player's robots then gets none
  // that can fight.
  s_areScoresWanted = CRobotsInfo::Instance().State() != eCatalogueState::READY;
  if (s_areScoresWanted) return;
  const UserData& player = UserData::Instance();
  ShowFriends(PrizeMoneyEarned, Leaderboard::PrizeMoneyEarned);
  ShowFriends(PlayerLevel, UserLevel::Instance().CurrentLevel());
  ShowFriends(RobotsOwned, StatsData::TotalRobotBought());
  ShowFriends(TimePlayed, static_cast<int>(CustomRealTimer::getCustomRealTime()));
  ShowFriends(UpgradesInstalled, player.TotalUpdateCount);
}

const bool s_answers = [] {
  UpperGame::UpdateLeaderboard_UpgradesInstalled = &Leaderboard::UpdateLeaderboard_UpgradesInstalled;
  UpperGame::UpdateLeaderboard_OverAllFight = &Leaderboard::UpdateLeaderboard_OverAllFight;
  UpperGame::UpdateLeaderboard_PrizeMoneyEarned = &Leaderboard::UpdateLeaderboard_PrizeMoneyEarned;
  UpperGame::UpdateLeaderboard_TimePlayed = &Leaderboard::UpdateLeaderboard_TimePlayed;
  UpperMenu::UpdateLeaderboard_PlayerLevel = &Leaderboard::UpdateLeaderboard_PlayerLevel;
  UpperPurchases::UpdateLeaderboard_RobotOwned = &Leaderboard::UpdateLeaderboard_RobotOwned;
  MyFaceBook::OnScoresWanted.Add(&ShowFriendsAll);
  UpperMenu::OnStarted.Add([] {
    if (s_areScoresWanted) ShowFriendsAll();
  });
  return true;
}();

void SubmitPrizeMoney() {
  GameCenter::SubmitDatatoLeaderboard(eLeaderBoard::LEADERBOARD0, Leaderboard::PrizeMoneyEarned);
  ShowFriends(PrizeMoneyEarned, Leaderboard::PrizeMoneyEarned);
}
void SubmitFights() { GameCenter::SubmitDatatoLeaderboard(eLeaderBoard::LEADERBOARD3, Leaderboard::OverAllFightPlay); }
void SubmitCurrencySpent() {
  const PlayerGameCurrency& purse = UserData::Instance().m_objBalance;
  Leaderboard::OverAllCurrencySpent = AddLimited(purse.CoinsSpent(), int64_t{kCoinsForCash} * purse.CashSpent());
  GameCenter::SubmitDatatoLeaderboard(eLeaderBoard::LEADERBOARD4, Leaderboard::OverAllCurrencySpent);
}

}  // namespace

void Leaderboard::UpdateLeaderboard_OverAllFight() {
  OverAllFightPlay = AddLimited(OverAllFightPlay, 1);
  SubmitFights();
}
void Leaderboard::UpdateLeaderboard_PrizeMoneyEarned(int coins) {
  PrizeMoneyEarned = AddLimited(PrizeMoneyEarned, coins);
  SubmitPrizeMoney();
}
void Leaderboard::UpdateLeaderboard_AchievementPts(int points) {
  AchievementPts = points;
  ShowFriends(eTolmarLeaderboardItemType::AchievementPts, points);
}
void Leaderboard::UpdateLeaderboard_PlayerLevel(int level) { ShowFriends(PlayerLevel, level); }
void Leaderboard::UpdateLeaderboard_TimePlayed(int seconds) { ShowFriends(TimePlayed, seconds); }
void Leaderboard::UpdateLeaderboard_UpgradesInstalled(int count) { ShowFriends(UpgradesInstalled, count); }
void Leaderboard::UpdateLeaderboard_RobotOwned() {
  RobotOwned = static_cast<int>(COwnedRobotsInfo::Instance().GetOwnedRobotsList().Size());
  ShowFriends(RobotsOwned, StatsData::TotalRobotBought());
}

void Leaderboard::SyncLeaderboardData() {
  SubmitPrizeMoney();
  SubmitFights();
  SubmitCurrencySpent();
}
