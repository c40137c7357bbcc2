// The boards of the leagues, and the player's place on them.
#include "game/backend/leagues/leaderboards.h"

#include "game/backend/player/fn_user.h"
#include "game/online/qv_game_scores.h"
#include "game/online/qv_player.h"

using namespace QV_Async;
using Fenwright::FNException;
using Fenwright::LBEntry;
using Fenwright::SharedLeaderboard;

namespace {

/// How requests name the board when the game names none.
std::string IdOrNull(const std::string& leaderboardId) { return leaderboardId.empty() ? "null" : leaderboardId; }

std::string ScoresOf(const SharedLeaderboard& board) {
  std::string scores;
  for (const LBEntry& entry : board->entries) scores += fmt::format("{} ", entry.score);
  return scores;
}

/// Each reply gets a page of its own: rows of two boards never mix.
std::shared_ptr<QV_GameScores> MakePage(const SharedLeaderboard& board, const LBEntry* own) {
  auto page = std::make_shared<QV_GameScores>();
  page->id = board->lb_id;
  page->totalEntries = board->total_entries;
  if (own) page->PopulateYou(*own, board->total_entries);
  return page;
}

}  // namespace

void QV_AsyncMultiplayer::GetMyGameScores(const std::string& leaderboardId, const std::string& tag) {
  if (!isPlayerValid() || !currentPlayerUser || !InitialCheck(tag)) return EndRewardCheck(tag, false);
  currentPlayerUser->FetchMyLBEntry(IdOrNull(leaderboardId), tag);
}

void QV_AsyncMultiplayer::GetGameScores(const std::string& leaderboardId, int max, const std::string& tag) {
  if (!isPlayerValid() || !currentPlayerUser || !InitialCheck(tag)) return;
  currentPlayerUser->FetchLeaderboards({.limit = max, .lb_id = IdOrNull(leaderboardId)}, tag);
}

void QV_AsyncMultiplayer::GetNearByGameScores(const std::string& leaderboardId, int top, int higher, int lower,
                                              const std::string& tag) {
  if (!isPlayerValid() || !currentPlayerUser || !InitialCheck(tag)) return;
  const int around = std::max(higher, 0) + std::max(lower, 0);
  Fenwright::LBNeighbours wanted;
  if (around > 0) {
    wanted = {.top_count = top, .limit = around + 1, .higher_count = higher, .lower_count = lower};
  } else if (top != 0) {
    wanted = {.top_count = top, .limit = 0};
  }
  currentPlayerUser->FetchMyLBNearbyEntries(IdOrNull(leaderboardId), wanted, tag);
}

void QV_AsyncMultiplayer::OnUserLBEntryRetrievedEvent(const LBEntry& own, int64_t total,
                                                      const std::string& leaderboardId, const std::string& tag) {
  Log("OnUserLBEntryRetrievedEvent tag " + tag);
  const std::shared_ptr<QV_GameScore> row = MyGameScore = QV_GameScore::Create(own, total);
  row->id = leaderboardId;
  OnSuccess(tag);
  if (isPlayerValid()) OnGetMyGameScoreSuccessEvent(row, tag);
  if (isPlayerValid()) TakeCheckedRow(row, tag);
}

void QV_AsyncMultiplayer::OnUserLBEntryFailedEvent(const FNException& exception, const std::string& tag) {
  Log(fmt::format("OnUserLBEntryFailedEvent {} tag {}", exception.what(), tag));
  OnFaliure(exception, tag);
  OnGetMyGameScoreFailureEvent(exception.err_code, exception.err_str, tag);
  constexpr int kNoSuchBoard = -11002;
  EndRewardCheck(tag, exception.err_code == kNoSuchBoard);
}

void QV_AsyncMultiplayer::OnGlobalLBRetrievedEvent(const SharedLeaderboard& board, const std::string& tag) {
  const int type = board->type ? static_cast<int>(*board->type) : -1;
  Log(fmt::format("Global LB (type = {}) fetched with {} entries tag {}", type, board->entries.size(), tag));
  const auto page = GameScores = MakePage(board, nullptr);
  page->Populate(page->global, board);
  OnSuccess(tag);
  if (isPlayerValid()) OnGetGameScoresSuccessEvent(page, tag);
}

void QV_AsyncMultiplayer::OnUserLBRetrievedEvent(const LBEntry& own, const SharedLeaderboard& global,
                                                 const SharedLeaderboard& friends, const std::string& tag) {
  Log("\tUSER LB - Global entry score: " + ScoresOf(global));
  const auto page = GameScores = MakePage(global, &own);
  page->Populate(page->global, global);
  page->Populate(page->friends, friends);
  OnSuccess(tag);
  if (isPlayerValid()) OnGetGameScoresSuccessEvent(page, tag);
}

void QV_AsyncMultiplayer::OnUserLBNearbyEntriesRetrieved(const LBEntry& own, const SharedLeaderboard& nearby,
                                                         const SharedLeaderboard& top, const std::string& tag) {
  Log("\tUSER LB - Top entry score: " + ScoresOf(top));
  const auto page = GameScores = MakePage(top, &own);
  page->Populate(page->global, top);
  page->Populate(page->nearBy, nearby);
  OnSuccess(tag);
  if (isPlayerValid()) OnGetNearByGameScoresSuccessEvent(page, tag);
}
