/*
 * Builds a fight from a live backend session or from a history record, and gives each of its two
 * sides what belongs to it. Both CopyFrom methods first settle the creator as `from`, then sort
 * scores, names and pictures by comparing user names with his, and read the custom data that he
 * has sent. PopulateSessionUserInfo comes last, because it derives the results of the sides from
 * the ids, creator and winner gathered before. Describe writes both sides flat, under names of the
 * fight itself.
 */
#include "game/online/qv_session.h"

#include "engine/render/picture.h"
#include "game/online/attributes.h"
#include "game/online/qv_extern_declarations.h"
#include "game/online/qv_player.h"

namespace QV_Async {

using Fenwright::FNHistoryRecord;
using Fenwright::FNUser;
using Fenwright::SharedSession;
using Fenwright::SharedUser;
using Result = QV_AsyncMultiplayer::QV_Result_Type;

std::shared_ptr<QV_User> QV_SessionUserInfo::GetUser() {
  QV_User::KeepUpWith(*this, m_user);
  return m_user;
}

QV_ProfileScores& QV_SessionUserInfo::NeedProfileScores() {
  // Name and type are written only into new scores; existing ones may be shared with others and
  // are returned untouched.
  if (!profileScores) {
    profileScores = std::make_shared<QV_ProfileScores>();
    profileScores->userName = userName;
    profileScores->uType = uType;
  }
  return *profileScores;
}

void QV_SessionUserInfo::TakeNames(const SharedUser& user) {
  // Stands in for the attributes of a null user, so that every field below is cleared and nothing
  // of an earlier player is left.
  const FNUser::Attributes nothing;
  const Attributes attributes(user ? user->attribs() : nothing);
  attributes.TakeOrClear("username", userName);
  attributes.TakeOrClear("uType", uType);
  attributes.TakeOrClear("first_name", firstName);
  attributes.TakeOrClear("last_name", lastName);
  attributes.TakeOrClear("email", email);
  name = QV_AsyncMultiplayer::GetName(userName, uType, firstName, lastName, email);
}

void QV_SessionUserInfo::TakePicture(const SharedUser& user) {
  // Unlike TakeNames, a null user changes nothing here: the former address and picture stay.
  if (!user) return;
  Attributes(*user).Take("picture_url", picUrl);
  SetPic(user->picture);
}

void QV_SessionUserInfo::ClearNames() {
  for (std::string* text : {&userName, &firstName, &lastName, &email, &name}) text->clear();
  uType = {};
  customData.reset();
  gameData.reset();
  // Gives up the old user, so that GetUser doesn't go on with the record of a player who was
  // dropped; those who hold it keep it.
  m_user.reset();
  DropPic();
}

void QV_SessionUserInfo::Clear() {
  ClearNames();
  leagueId.clear();
  picUrl.clear();
  score = 0;
  result = {};
  bIsCreator = false;
}

// state isn't listed here; the fight writes it for both sides as from_state and to_state.
void QV_SessionUserInfo::Describe(Members& m) {
  m("id", id)("userName", userName)("uType", uType)("firstName", firstName)("lastName", lastName)("email", email);
  m("name", name)("leagueId", leagueId)("customData", customData)("gameData", gameData);
  m("profileScores", profileScores)("score", score)("result", result)("picUrl", picUrl)("bIsCreator", bIsCreator);
}

bool QV_Session::IsRevengeTaken() const {
  constexpr auto kTaken = QV_Session_State::RevengeTaken;
  // Both parts are needed: a state of RevengeTaken on either side doesn't count while the fight
  // names no earlier one.
  return !revengeSessionId.empty() && (from->state == kTaken || to->state == kTaken);
}

std::shared_ptr<QV_Session> QV_Session::Create(const SharedSession& session) {
  return session ? MakeFrom<QV_Session>(session) : nullptr;
}

std::shared_ptr<QV_Session> QV_Session::Create(const FNHistoryRecord& record) { return MakeFrom<QV_Session>(record); }

void QV_Session::CopyFrom(const SharedSession& session) {
  if (!session) return;
  id = session->sess_id;
  updatedOn = static_cast<int64_t>(session->start_time_timestamp);
  const Attributes attributes(session->attribs);
  attributes.Take("gameType", leagueName);
  // Read second on purpose of order: if both attributes are there, leagueName replaces what
  // gameType has given.
  attributes.Take("leagueName", leagueName);
  if (!session->league_id.empty()) leagueId = session->league_id;
  // Has to come before the rows, which are told apart by comparing their player with
  // from->userName.
  TakeCreator(session->current_initiator.lock());

  // A fight that is over has one round, in which each of the two has a score.
  const size_t players = session->round_scores.Size() <= 2 ? session->round_scores.Size() : 0;
  for (const auto& row : session->round_scores) {
    // With three or more rows players is 0 and the loop ends at once, so no scores are taken; one
    // or two rows are read in full.
    if (players == 0) break;
    const SharedUser user = row.Player();
    const Fenwright::RoundScore& round = row.value;
    QV_SessionUserInfo player;
    player.TakeNames(user);
    const auto& here = QV_AsyncMultiplayer::CurrentPlayer;
    // Must precede the comparison in the next line: once the row of the player here sets userName,
    // that same row also gives the fight its result. If neither row is his, userName stays as it
    // was.
    if (here && here->userName == player.userName) userName = player.userName;
    if (player.userName == userName) TakeResult(NameOf(round.result));
    if (round.result == Fenwright::SessionResult::WIN) {
      winner = player.userName;
      winnerName = player.name;
    }
    const bool isCreator = player.userName == from->userName;
    QV_SessionUserInfo& side = isCreator ? *from : *to;
    // The names of the creator are in `from` already; only the other side still needs them.
    if (!isCreator) side.TakeNames(user);
    side.score = round.score;
    // Only the creator's data is read, since it tells of both sides.
    if (isCreator) TakeCustomData(round.extra);
    // Comes after the custom data, so that for this side an address in the user's own attributes
    // replaces the one that was sent.
    side.TakePicture(user);
  }
  PopulateSessionUserInfo();
}

void QV_Session::CopyFrom(const FNHistoryRecord& record) {
  id = record.sess_id;
  updatedOn = static_cast<int64_t>(record.start_time_timestamp);
  if (!record.league_id.empty()) leagueId = record.league_id;
  TakeCreator(record.creator);
  TakeResult(record.result);

  QV_SessionUserInfo owner, oppn;
  owner.TakeNames(record.owner);
  oppn.TakeNames(record.oppn);
  userName = owner.userName;
  // The record is told from its owner's view, the sides from the creator's. If "a" has sent the
  // fight and the owner "b" has my_score 3 and oppn_score 5, isOwn is false, so `from` gets 5,
  // `to` gets 3 and the names of the owner.
  const bool isOwn = from->userName == userName;
  from->score = isOwn ? record.my_score : record.oppn_score;
  to->score = isOwn ? record.oppn_score : record.my_score;
  to->TakeNames(isOwn ? record.oppn : record.owner);

  const JsonValue& sent = isOwn ? record.my_custom_data : record.oppn_custom_data;
  // Anything but a map is passed over, and the fight goes without custom data.
  if (sent.AsMap()) TakeCustomData(TextsIn(*sent.AsMap()));
  from->TakePicture(isOwn ? record.creator : record.oppn);
  to->TakePicture(isOwn ? record.oppn : record.owner);

  // Runs after the custom data, so that the record's own outcome replaces a winner that was sent.
  // The result is the owner's: a loss makes the opponent the winner. For other results the winner
  // isn't touched.
  if (result == Result::Win || result == Result::Loss) {
    const QV_SessionUserInfo& best = result == Result::Win ? owner : oppn;
    winner = best.userName;
    winnerName = best.name;
  }
  PopulateSessionUserInfo();
  QV_ExternDeclarations::NativeLog(ToJson(), QV_ExternDeclarations::LogType::Error);
}

void QV_Session::TakeCreator(const SharedUser& user) {
  from->TakeNames(user);
  creator = from->userName;
  creator_name = from->name;
}

void QV_Session::TakeResult(std::string_view name) {
  // A name that isn't known leaves the earlier result in place.
  if (const auto known = NamesOf(Result()).ValueIgnoringCase(name)) result = static_cast<Result>(*known);
}

/// What the sender has told: "user_..." is about himself, "oppn_..." about the player whom he has fought.
void QV_Session::TakeCustomData(const OrderedMap<std::string>& sent) {
  OrderedMap<std::string> told;
  for (const auto& [key, value] : sent) {
    QV_ExternDeclarations::NativeLog("populate " + key + " " + value);
    // Empty values are left out, so that they can't overwrite what the session or record has
    // already given.
    if (!value.empty()) told[key] = value;
  }
  const Attributes data(told);
  // The prefix picks the side: "user_gameData" goes to from->gameData, "oppn_gameData" to
  // to->gameData.
  for (const auto& [side, prefix] : {std::pair(from.get(), "user_"), {to.get(), "oppn_"}}) {
    const std::string name = prefix;
    if (const std::string* json = told.Find(name + "gameData")) side->gameData = QV_GameData::Create(*json);
    if (const std::string* json = told.Find(name + "profileScores")) {
      side->profileScores = QV_ProfileScores::Create(*json);
    }
    data.Take(name + "customData", side->customData);
  }
  data.Take("group", group);
  data.Take("customData", customData);
  data.Take("from_state", from->state);
  data.Take("to_state", to->state);
  data.Take("winner", winner);
  // The sent value is a user name, so it serves as the shown name only while no better one is
  // known.
  if (winnerName.empty()) data.Take("winner", winnerName);
  data.Take("gameType", leagueName);
  data.Take("leagueName", leagueName);
  data.Take("leagueId", leagueId);
  data.Take("revengeSessionId", revengeSessionId);
  data.Take("fromPicUrl", from->picUrl);
  data.Take("toPicUrl", to->picUrl);
}

void QV_Session::PopulateSessionUserInfo() {
  for (const auto& side : {from, to}) {
    side->id = id;
    side->leagueId = leagueId;
    side->bIsCreator = creator == side->userName;
    // An empty winner means a tie for both. With winner "a", the side of "a" gets Win and the
    // other Loss.
    side->result = winner.empty() ? Result::Tie : winner == side->userName ? Result::Win : Result::Loss;
    // Noted before the name is filled in, because the last step still has to know whether the side
    // came without one.
    const bool isNameless = side->name.empty();
    if (isNameless) {
      side->name =
          QV_AsyncMultiplayer::GetName(side->userName, side->uType, side->firstName, side->lastName, side->email);
    }
    if (!side->profileScores) continue;
    // Scores may be shared, so this new name shows wherever else the same record is held.
    side->profileScores->name = side->name;
    if (isNameless) side->profileScores->uType = side->uType;
  }
}

void QV_Session::LoadOppnPicture() {
  QV_ExternDeclarations::NativeLog(QV_AsyncMultiplayer::log_prefix + ("LoadOppnPicture " + OppnInfo()->picUrl));
  // Not forced, unlike the download that QV_Player starts for a new address.
  OppnInfo()->LoadPicture(false);
}

void QV_Session::Clear() {
  // The two sides are made with the fight and can't be replaced, so they are emptied in place;
  // resetting the scores only lets go of a record that others may hold.
  for (const auto& side : {from, to}) {
    side->ClearNames();
    side->profileScores.reset();
  }
  customData.clear();
}

void QV_Session::Describe(Members& m) {
  m("type", type)("id", id)("userName", userName)("uType", uType)("updatedOn", updatedOn)("leagueName", leagueName);
  m("leagueId", leagueId)("group", group)("bTempSession", bTempSession)("result", result)("winner", winner);
  m("winnerName", winnerName)("customData", customData)("from_state", from->state)("to_state", to->state);
  m("from_user", from->userName)("from_uType", from->uType)("to_user", to->userName)("to_uType", to->uType);
  m("from_name", from->name)("to_name", to->name)("from_score", from->score)("to_score", to->score);
  m("fromPicUrl", from->picUrl)("toPicUrl", to->picUrl);
  m("fromProfileScores", from->profileScores)("toProfileScores", to->profileScores);
  m("fromGameData", from->gameData)("toGameData", to->gameData);
  m("fromCustomData", from->customData)("toCustomData", to->customData)("revengeSessionId", revengeSessionId);
  m("creator", creator)("creator_name", creator_name);
  m.ReadOnly("UserInfo", [&] { return UserInfo(); }).ReadOnly("OppnInfo", [&] { return OppnInfo(); });
  m.ReadOnly("state", [&] { return state(); }).ReadOnly("CanTakeRevenge", [&] { return CanTakeRevenge(); });
  m.ReadOnly("IsRevengeTaken", [&] { return IsRevengeTaken(); });
}

}  // namespace QV_Async
