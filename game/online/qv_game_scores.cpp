/*
 * Builds leaderboard rows from the backend's entries and collects them in pages. Each row is made
 * by QV_GameScore::Create and gets its board's id from the page afterwards. Profile scores may
 * come later: a row asks for them, and UpdateProfileScores on the page offers the answer to every
 * row, which takes it only if player and board match.
 */
#include "game/online/qv_game_scores.h"

#include "engine/render/picture.h"
#include "game/online/attributes.h"
#include "game/online/qv_user.h"
#include "game/online/upper_online.h"

namespace QV_Async {

std::shared_ptr<QV_GameScore> QV_GameScore::Create(const Fenwright::LBEntry& entry, int64_t totalEntries) {
  auto row = std::make_shared<QV_GameScore>();
  row->score = entry.score;
  row->rank = static_cast<int64_t>(entry.rank);
  row->rankFriends = static_cast<int64_t>(entry.rank_friends);
  row->totalEntries = totalEntries;
  row->delta = entry.pos_delta;
  row->timestamp = QV_AsyncMultiplayer::TimeInSeconds();
  // An entry without a user still gives a row with score and ranks, but with empty names and no
  // picture.
  if (!entry.user) return row;

  const Attributes attributes(*entry.user);
  attributes.Take("uType", row->uType);
  attributes.Take("username", row->userName);
  attributes.Take("picture_url", row->picUrl);
  attributes.Take("first_name", row->firstName);
  attributes.Take("last_name", row->lastName);
  attributes.Take("email", row->email);
  if (!entry.user->profile_scores.scores.IsEmpty()) row->profileScores = QV_ProfileScores::Create(entry.user);
  row->SetPic(entry.user->picture);
  // The shown name is put together from the fields read above, so it must come after them.
  row->name = attributes.DisplayName(row->userName, row->uType, row->firstName, row->lastName, row->email);
  // The picture's key is userName and its address is picUrl; both have to be set by now.
  row->LoadPicture(false);
  return row;
}

std::shared_ptr<QV_User> QV_GameScore::GetUser() {
  QV_User::KeepUpWith(*this, m_user);
  return m_user;
}

void QV_GameScore::GetProfileScores() {
  // The tag names the row by type, board and player, like "QV_Async.QV_GameScore;board1;ann".
  if (!userName.empty()) UpperOnline::GetProfileScores(GetUser(), type + ";" + id + ";" + userName);
}

void QV_GameScore::UpdateProfileScores(const std::shared_ptr<QV_ProfileScores>& pScores, const std::string& lb_id) {
  // Two empty names would be equal, so a row without a player must not match scores without one.
  // The same goes for the board's id on the next line.
  const bool isHis = pScores && !pScores->userName.empty() && pScores->userName == userName;
  if (isHis && !id.empty() && id == lb_id) profileScores = pScores;
}

void QV_GameScore::Describe(Members& m) {
  m("timestamp", timestamp)("type", type)("userName", userName)("uType", uType)("firstName", firstName);
  m("lastName", lastName)("email", email)("name", name)("id", id)("score", score)("rank", rank)("bestRank", bestRank);
  m("delta", delta)("rankFriends", rankFriends)("totalEntries", totalEntries)("picUrl", picUrl);
  m("profileScores", profileScores);
  m.ReadOnly("DidPlayed", [&] { return DidPlayed(); });
}

void QV_GameScores::PopulateYou(const Fenwright::LBEntry& own, int64_t entries) {
  you = QV_GameScore::Create(own, entries);
  // An entry doesn't tell its board, so Create leaves the id empty and the page's own is used.
  you->id = id;
}

void QV_GameScores::Populate(Rows& list, const Fenwright::SharedLeaderboard& lb) {
  if (!lb) return;
  for (const Fenwright::LBEntry& entry : lb->entries) {
    const auto row = QV_GameScore::Create(entry, lb->total_entries);
    // The id in the reply comes first; the page's own stands in when the reply has none.
    row->id = lb->lb_id.empty() ? id : lb->lb_id;
    list.push_back(row);
    // The player's own row may have been made while the page had no id yet. It then takes the id
    // of the first row that arrives here.
    if (you && you->id.empty()) you->id = row->id;
  }
}

void QV_GameScores::UpdateProfileScores(const std::shared_ptr<QV_ProfileScores>& profileScores,
                                        const std::string& lb_id) {
  if (you) you->UpdateProfileScores(profileScores, lb_id);
  // Pointers keep the braced list from copying the three vectors. A player can stand in several
  // lists, so the search doesn't stop at the first match.
  for (const Rows* rows : {&global, &friends, &nearBy}) {
    for (const auto& row : *rows) row->UpdateProfileScores(profileScores, lb_id);
  }
}

// Populate only appends, so filling a page again without this would leave the old rows in front of
// the new ones. The board's id and gameType stay.
void QV_GameScores::Clear() {
  totalEntries = -1;
  timestamp = 0;
  you.reset();
  for (Rows* rows : {&global, &friends, &nearBy}) rows->clear();
}

}  // namespace QV_Async
