// The numbers that the backend keeps of players.
#include "game/backend/player/fn_user.h"
#include "game/online/qv_game_scores.h"
#include "game/online/qv_player.h"

using namespace QV_Async;
using Fenwright::FNProfileScores;
using Fenwright::SharedUser;

// Without a tag the user name serves as one, so that the answer can still be matched. InitialCheck
// stands last in the condition because it counts the request; nothing may refuse it afterwards.
void QV_AsyncMultiplayer::UpdateProfileScores(const std::string& userName, const OrderedMap<std::string>& scores,
                                              const std::string& tag) {
  const std::string& sentTag = tag.empty() ? userName : tag;
  if (scores.IsEmpty() || userName.empty() || !isPlayerValid() || !InitialCheck(sentTag)) return;
  GetUser(QV_Login_Type::UserName, userName)->profile_scores.UpdateScores(scores, sentTag);
}

void QV_AsyncMultiplayer::GetProfileScores(const std::string& userName, const std::string& tag) {
  const std::string& sentTag = tag.empty() ? userName : tag;
  if (userName.empty() || !isPlayerValid() || !InitialCheck(sentTag)) return;
  GetUser(QV_Login_Type::UserName, userName)->RefreshScores(sentTag);
}

void QV_AsyncMultiplayer::GetProfileScores(const std::shared_ptr<QV_User>& user, const std::string& tag) {
  if (!user || user->userName.empty() || !isPlayerValid()) return;
  // The tag is chosen only after the null check, since it may be read from the user.
  const std::string& sentTag = tag.empty() ? user->userName : tag;
  if (InitialCheck(sentTag)) user->GetFNUser()->RefreshScores(sentTag);
}

/// Null while nobody is logged in.
std::shared_ptr<QV_ProfileScores> QV_AsyncMultiplayer::ProcessScores(const SharedUser& user) {
  if (!isPlayerValid()) return nullptr;
  // Another user gets a fresh record. The player's own is overwritten in place, so whoever holds
  // that pointer sees the new numbers.
  if (!IsNamed(*user, CurrentPlayer->userName)) return QV_ProfileScores::Create(user);
  CurrentPlayer->profileScores->CopyFrom(user);
  return CurrentPlayer->profileScores;
}

void QV_AsyncMultiplayer::OnProfileScoresUpdatedEvent(const SharedUser& user, const FNProfileScores&,
                                                      const std::string& tag) {
  Log("OnProfileScoresUpdatedEvent tag " + tag);
  // Done before OnSuccess, so that listeners to the shared event already find the player's numbers
  // up to date.
  const auto scores = ProcessScores(user);
  OnSuccess(tag);
  if (isPlayerValid()) OnUpdateProfileScoresSuccessEvent(scores, tag);
}

void QV_AsyncMultiplayer::OnProfileScoresRetrievedEvent(const SharedUser& user, const FNProfileScores&,
                                                        const std::string& tag) {
  Log("OnProfileScoresRetrievedEvent tag " + tag);
  const auto scores = ProcessScores(user);
  // "QV_Async.QV_GameScore;BOARD;PLAYER": a row has asked for its player.
  const std::string row = std::string(QV_GameScore::kType) + ";";
  // With "QV_Async.QV_GameScore;daily;ann" the board starts at 22 and ends at 27, which gives
  // "daily". Without the row's text, find gives npos and the sum wraps round to 21, a position
  // without meaning; the condition below therefore searches for the row again before the result is
  // used.
  const size_t board = tag.find(row) + row.size(), end = tag.find(';', board);
  if (scores && tag.find(row) != tag.npos && end != tag.npos) {
    const std::string id = tag.substr(board, end - board);
    if (GameScores) GameScores->UpdateProfileScores(scores, id);
    if (MyGameScore) MyGameScore->UpdateProfileScores(scores, id);
  }
  OnSuccess(tag);
  if (isPlayerValid()) OnGetProfileScoresSuccessEvent(scores, tag);
}
