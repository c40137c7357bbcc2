// Whom the player fights next: an opponent from a search, or one who has beaten him before.
#include "game/backend/matches/lobby.h"
#include "game/backend/player/fn_user.h"
#include "game/online/qv_leagues.h"
#include "game/online/qv_player.h"
#include "game/online/qv_session.h"

using namespace QV_Async;
using Fenwright::FNException;
using Fenwright::SharedUser;

namespace {

// Settles whom the player fights and prepares currentSession for it. A search fills
// matchMakingUsers, where SelectOpponent looks up a name before its other form builds the session
// with CreateSession and tells success or failure. A revenge needs the opponent's profile first:
// TakeRevenge keeps the old session in m_revenges under the tag of that request, and
// GoOnWithRevenge or EndRevenge takes it out when the reply comes. TakeFighter copies a user into
// one side of the session and clears that side beforehand, so that nothing of a former fighter
// remains in it.
void TakeFighter(QV_SessionUserInfo& side, const QV_User& user) {
  side.Clear();
  side.userName = user.userName;
  side.uType = user.uType;
  side.firstName = user.firstName;
  side.lastName = user.lastName;
  side.email = user.email;
  side.name = user.name;
  side.picUrl = user.picUrl;
  side.SetPic(user.GetPic());
  side.gameData = user.gameData;
  side.customData = user.customData;
  side.profileScores = user.profileScores;
  side.NeedProfileScores();
}

}  // namespace

void QV_AsyncMultiplayer::GetUsers(int limit, const OrderedMap<std::string>& customQueries, const std::string& tag) {
  if (!isPlayerValid() || !currentPlayerUser || !InitialCheck(tag)) return;
  currentPlayerUser->FindRandomOpponents({.limit = limit, .custom_queries = customQueries}, tag);
}

void QV_AsyncMultiplayer::OnRandomOppnsFoundEvent(const std::vector<SharedUser>& users, const std::string& tag) {
  Log("OnRandomOppnsFoundEvent  tag " + tag);
  // An empty answer leaves the former list and the chosen opponent in place.
  if (!users.empty()) {
    opponent.reset();
    matchMakingUsers.clear();
    for (const SharedUser& user : users) {
      // Users from whom no QV_User can be made are left out, so the list may be shorter than the
      // answer.
      if (const auto found = QV_User::Create(user)) matchMakingUsers.push_back(found);
    }
  }
  OnSuccess(tag);
  if (isPlayerValid()) OnGetUsersSuccessEvent(Many<QV_User>(matchMakingUsers), tag);
}

void QV_AsyncMultiplayer::SelectOpponent(const std::string& oppnName, const SharedLeague& league,
                                         const std::string& tag) {
  if (oppnName.empty()) return;
  const auto found = std::ranges::find(matchMakingUsers, oppnName, [](const auto& user) { return user->userName; });
  const bool isFound = found != matchMakingUsers.end();
  // A name from the last search brings the very object in the list, with all its data. An unknown
  // name gets a new user who has nothing but the name to go by.
  const std::shared_ptr<QV_User> user = isFound ? *found : std::make_shared<QV_User>();
  user->userName = oppnName;
  user->name = GetName(oppnName, user->uType, user->firstName, user->lastName, user->email);
  SelectOpponent(user, nullptr, league, tag);
}

void QV_AsyncMultiplayer::SelectOpponent(const One<QV_User>& oppn, const One<QV_Session>& revenge,
                                         const SharedLeague& league, const std::string& tag) {
  // A missing opponent gives an empty name, which leads to the failure event below.
  const std::string name = oppn ? oppn->userName : "";
  Log("SelectOpponent " + name);
  if (!name.empty() && isPlayerValid()) {
    opponent = oppn;
    CreateSession(oppn, revenge, league);
  }
  // The result of CreateSession isn't used; the session itself is checked. If the player picks
  // himself, CreateSession changes nothing, and an earlier session against "bob" doesn't match the
  // name, so the failure is told.
  if (!name.empty() && currentSession && currentSession->to->userName == name) {
    OnOpponentSelectedSuccessEvent(One<QV_Session>(currentSession), oppn, tag);
  } else {
    OnOpponentSelectedFailureEvent(0, "Opps Something Went Wrong!", tag);
  }
}

std::shared_ptr<QV_Session> QV_AsyncMultiplayer::CreateSession(const One<QV_User>& oppnUser,
                                                               const One<QV_Session>& revenge,
                                                               const SharedLeague& league) {
  if (!oppnUser || oppnUser->userName.empty() || !isPlayerValid()) return nullptr;
  const std::shared_ptr<QV_User> player = CurrentPlayer->CreateUser();
  if (oppnUser->userName == player->userName) return nullptr;

  const bool isSame = currentSession && currentSession->from->userName == player->userName &&
                      currentSession->to->userName == oppnUser->userName;
  // Choosing the same opponent again reuses the session object and overwrites its fields, while a
  // revenge gets a new one even against the same opponent.
  if (revenge || !isSame) currentSession = std::make_shared<QV_Session>();
  QV_Session& fight = *currentSession;
  fight.userName = fight.creator = player->userName;
  fight.creator_name = player->name;
  TakeFighter(*fight.from, *player);
  TakeFighter(*fight.to, *oppnUser);
  // The sides change places: the player is now "from" and takes the state that "to" had in the old
  // fight, and the opponent the other way round. Without a revenge both begin with None.
  fight.from->state = revenge ? revenge->to->state : QV_Session_State::None;
  fight.to->state = revenge ? revenge->from->state : QV_Session_State::None;
  fight.revengeSessionId = revenge ? revenge->id : "";
  fight.leagueName = league ? league->name : "";
  fight.leagueId = league ? league->id : "";
  fight.result = QV_Result_Type::None;
  // A reused session may still hold these from the fight before.
  for (std::string* text : {&fight.group, &fight.customData, &fight.winner, &fight.winnerName}) text->clear();
  fight.PopulateSessionUserInfo();
  return currentSession;
}

void QV_AsyncMultiplayer::TakeRevenge(const One<QV_Session>& revenge, const std::string& tag) {
  if (!revenge || revenge->from->userName.empty() || revenge->to->userName.empty() || !isPlayerValid()) return;
  const std::string name = revenge->OppnInfo()->userName;
  if (name == CurrentPlayer->userName) return;
  Log("revengeSession " + revenge->id);
  // Without a tag the id of the old session serves as one, since m_revenges can find the revenge
  // again only by the tag of the reply.
  const std::string& sentTag = tag.empty() ? revenge->id : tag;
  constexpr bool bIgnoreRequestCount = true;  // the request for the profile counts
  if (!InitialCheck(sentTag, bIgnoreRequestCount)) return;
  // This has to come before GetProfile, so that the reply finds the revenge waiting.
  m_revenges.Add(sentTag, revenge);
  GetProfile(name, sentTag);
}

/// The profile of another player has come.
void QV_AsyncMultiplayer::GoOnWithRevenge(const One<QV_User>& user, const std::string& tag) {
  // Each profile that comes while a player is valid leads here, so a tag without a revenge is
  // normal. Taking the entry out makes sure that it is used once.
  const auto revenge = m_revenges.Take(tag);
  if (!revenge) return;
  const std::string& leagueId = (*revenge)->leagueId;
  // The revenge is fought in the league of the old session, looked up by its id.
  SelectOpponent(user, *revenge, CurrentPlayer->leagues->GetLeague(leagueId), tag);
}

void QV_AsyncMultiplayer::EndRevenge(const FNException& exception, const std::string& tag) {
  // The failure is told as one of the selection only if a revenge was waiting under this tag.
  if (m_revenges.Take(tag)) OnOpponentSelectedFailureEvent(exception.err_code, exception.err_str, tag);
}
