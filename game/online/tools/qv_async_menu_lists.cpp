// The menu's lists.
#include "game/online/qv_friend_requests.h"
#include "game/online/qv_friends.h"
#include "game/online/qv_game_scores.h"
#include "game/online/qv_leagues.h"
#include "game/online/qv_player.h"
#include "game/online/qv_sessions.h"
#include "game/online/tools/qv_async_controller.h"
#include "game/online/tools/qv_async_menu.h"

using namespace QV_Async;
using Facade = QV_AsyncMultiplayer;

/// Of the first row.
struct QV_AsyncMenu::RowPlaces {
  Rect box, button, picture;
};

/// Its text begins at the left, as buttons and a picture stand at the right.
static void DrawBox(const DebugGui::Rect& place, std::string_view text) {
  constexpr float kPadding = 8;
  DebugGui::Box(place);
  DebugGui::Label({place.x + kPadding, place.y + kPadding, place.width - kPadding, place.height - kPadding}, text);
}

/// Rows of equal height, of which the view shows some.
class QV_AsyncMenu::Rows {
 public:
  Rows(QV_AsyncMenu& menu, const Rect& view, const RowPlaces& places, size_t count)
      : m_view(view), m_places(places), m_step(places.box.height + 20 * menu.m_layout.hMulFac) {
    constexpr float kScrollBar = 20;
    const glm::vec2 size(view.width - kScrollBar, m_step * static_cast<float>(count));
    menu.ScrollPos = DebugGui::BeginScroll(view, menu.ScrollPos, size);
  }
  ~Rows() { DebugGui::EndScroll(); }
  Rows(const Rows&) = delete;
  Rows& operator=(const Rows&) = delete;

  /// Begins the next row.
  void Box(std::string_view text) {
    ++m_row;
    DrawBox(At(m_places.box), text);
  }
  /// A whole row to be pressed.
  bool ButtonRow(std::string_view text) {
    ++m_row;
    return DebugGui::Button(At(m_places.box), text);
  }
  // Of the row that was begun.
  bool Button(std::string_view text) const { return DebugGui::Button(At(m_places.button), text); }
  void Picture(const PictureRecord& record) const { DebugGui::Picture(At(m_places.picture), record.GetPic()); }
  /// A place in the first row, moved to this one.
  Rect At(const Rect& place) const {
    return {place.x - m_view.x, place.y - m_view.y + m_step * static_cast<float>(m_row), place.width, place.height};
  }

 private:
  const Rect m_view;
  const RowPlaces m_places;
  const float m_step;
  int m_row = -1;
};

namespace {

std::string Told(const std::optional<int64_t>& number) { return number ? std::to_string(*number) : ""; }
const char* Told(bool isSo) { return isSo ? "True" : "False"; }

/// The leagues that run, and so can be chosen.
QV_Leagues::List StartedLeagues() {
  QV_Leagues::List leagues = Facade::CurrentPlayer->leagues->leagueList;
  std::erase_if(leagues, [](const auto& league) { return league->Status() != QV_League::QV_LeagueStatus::Started; });
  return leagues;
}

}  // namespace

QV_AsyncMenu::RowPlaces QV_AsyncMenu::UserRow() const {
  return {m_layout.UserBtRect, m_layout.UserFightBtRect, m_layout.UserPicRect};
}

// ---- Fights ----

void QV_AsyncMenu::ShowSessions() {
  const Rect& area = m_layout.FightHistoryBgRect;
  const float title = 40 * m_layout.hMulFac;
  DebugGui::Box(area, "FIGHT HISTORY");
  const auto fights = Facade::CurrentPlayer->sessions->sessionList;
  Rows rows(*this, {area.x, area.y + title, area.width + 10 * m_layout.wMulFac, area.height - title},
            {m_layout.SessionBgRect, m_layout.RevengeBtRect, m_layout.PicRect}, fights.size());
  for (const auto& fight : fights) {
    rows.Box(fmt::format("From {} To {}\nResult {}\nLeague {}", fight->from->userName, fight->to->userName,
                         NameOf(fight->result), fight->leagueId.empty() ? "Global" : fight->leagueName));
    rows.Picture(*fight->OppnInfo());
    if (!fight->CanTakeRevenge() || !rows.Button("Revenge")) continue;
    QV_ExternDeclarations::NativeLog(fmt::format("from_state := {} to_state := {} state := {}",
                                                 NameOf(fight->from->state), NameOf(fight->to->state),
                                                 NameOf(fight->state())));
    Ref(Facade::Instance())->TakeRevenge(fight, "");
  }
}

void QV_AsyncMenu::DrawUsers() {
  const Ref facade = Facade::Instance();
  const auto users = facade->UserList();
  Rows rows(*this, m_layout.UsersBgRect, UserRow(), users.size());
  for (const auto& user : users) {
    const QV_ProfileScores& scores = *user->profileScores;
    rows.Box(fmt::format("{} Played {} Wins {}", user->userName, scores.played, scores.wins));
    rows.Picture(*user);
    if (!rows.Button("Fight ")) continue;
    const bool isInLeague = prevScreen == eMenuScreens::EventsScreen;
    facade->SelectOpponent(user, nullptr, isInLeague ? facade->CurrentLeague() : nullptr, "");
  }
}

void QV_AsyncMenu::DrawLeagues() {
  if (Facade::CurrentPlayer->leagues->leagueList.empty()) {
    return DebugGui::Heading(m_layout.UsersBgRect, "No Leagues Present");
  }
  const auto leagues = StartedLeagues();
  Rows rows(*this, m_layout.UsersBgRect, UserRow(), leagues.size());
  for (const SharedLeague& league : leagues) {
    rows.Box(league->name + " " + league->description);
    if (!rows.Button("Select")) continue;
    Ref(Facade::Instance())->SelectLeague(league);
    ShowScreen(eMenuScreens::UserSelectionScren);
  }
}

// ---- Leaderboards ----

void QV_AsyncMenu::DrawBoards() {
  const auto leagues = StartedLeagues();
  const auto& global = QV_ServerLayer::Instance().GlobalLeaderboardId;
  Rows rows(*this, m_layout.UsersBgRect, UserRow(), leagues.size() + 1);
  if (rows.ButtonRow("Global")) OpenBoard("Global", global);
  for (const SharedLeague& league : leagues) {
    if (!rows.ButtonRow(league->name + " " + league->description)) continue;
    const bool hasBoard = !league->leaderboardConfigs.empty();
    OpenBoard(hasBoard ? league->name : "Global", hasBoard ? league->leaderboardConfigs[0]->id : global);
  }
}

void QV_AsyncMenu::OpenBoard(const std::string& name, const std::string& leaderboardId) {
  LBName = name;
  Ref(Facade::Instance())->GetGameScores(leaderboardId, 10, "");
  ShowScreen(eMenuScreens::LeaderboardScreen);
}

void QV_AsyncMenu::DrawBoard() {
  const AsyncMenuLayout& at = m_layout;
  DebugGui::Heading(at.LBNameRect, LBName);
  const auto board = Facade::GameScores;
  if (!board) return DebugGui::Heading(at.UsersBgRect, "No Records Found!");

  if (const auto& you = board->you) {
    DrawBox(at.YouBtRect, fmt::format("You Rank {}\nScore {} Delta {} Played {} Entries {}", you->rank, you->score,
                                      Told(you->delta), Told(you->DidPlayed()), you->totalEntries));
    DebugGui::Picture(at.YouPicRect, you->GetPic());
  }
  Rect view = at.UsersBgRect;
  view.height -= at.UserBtRect.height;
  Rect friendButton = at.FriendRequestBtRect;
  friendButton.x = at.UserPicRect.x - 2 * friendButton.width;
  friendButton.y = at.UserPicRect.y + (at.UserPicRect.height - friendButton.height) / 2;
  Rows rows(*this, view, {at.UserBtRect, friendButton, at.UserPicRect}, board->global.size());
  for (const auto& row : QV_GameScores::Rows(board->global)) {
    rows.Box(fmt::format("Rank {}\nName {}\nScore {} Delta {} Played {}", row->rank, row->userName, row->score,
                         Told(row->delta), Told(row->DidPlayed())));
    rows.Picture(*row);
    if (row->userName == Facade::UserName() || !rows.Button("+")) continue;
    if (const auto user = row->GetUser()) Ref(Facade::Instance())->SendFriendRequests({user}, "");
    row->GetProfileScores();
  }
}

// ---- Friends ----

void QV_AsyncMenu::DrawFriends() {
  const auto friends = Facade::CurrentPlayer->friends->friendList;
  if (friends.empty()) return DebugGui::Heading(m_layout.UsersBgRect, "No Friends Found!");
  Rows rows(*this, m_layout.UsersBgRect, UserRow(), friends.size());
  for (const auto& person : friends) {
    const bool isPlaying = person->status == Facade::QV_Friend_Status::Playing;
    rows.Box(fmt::format("{} {} status {}{}", person->firstName, person->lastName, NameOf(person->status),
                         isPlaying ? " userName " + person->userName : ""));
    rows.Picture(*person);
    if (!rows.Button(isPlaying ? "Fight" : "Invite") || !isPlaying || !person->user) continue;
    Ref(Facade::Instance())->SelectOpponent(person->user, nullptr, nullptr, "");
  }
}

void QV_AsyncMenu::DrawRequests() {
  auto requests = Facade::CurrentPlayer->friendRequests->requestList;
  std::erase_if(requests, [](const auto& request) { return request->userName == Facade::UserName(); });
  if (requests.empty()) return DebugGui::Heading(m_layout.UsersBgRect, "No Records Found!");
  Rows rows(*this, m_layout.UsersBgRect, UserRow(), requests.size());
  const Ref facade = Facade::Instance();
  for (const auto& request : requests) {
    rows.Box("Friend Request " + request->userName);
    rows.Picture(*request);
    if (request->bReplied) {
      DebugGui::Label(rows.At(m_layout.UserFightBtRect), request->bAccepted ? "Accepted" : "Denied");
      continue;
    }
    Rect deny = m_layout.UserFightBtRect;
    deny.x = m_layout.UserPicRect.x - 10 * m_layout.wMulFac - deny.width;
    if (rows.Button("Accept")) facade->ReplyFriendRequest(request, true, "");
    if (DebugGui::Button(rows.At(deny), "Deny")) facade->ReplyFriendRequest(request, false, "");
  }
}

// ---- Accounts of this device ----

void QV_AsyncMenu::DrawProfiles() {
  QV_AsyncController& controller = QV_AsyncController::Instance();
  const auto profiles = controller.ValidLoginDetails;
  if (profiles.empty()) return;
  Rows rows(*this, m_layout.UsersBgRect, UserRow(), profiles.size() + 1);
  rows.Box("Create New");
  if (rows.Button("Select ")) ShowScreen(eMenuScreens::LoginScreen);
  for (const auto& profile : profiles) {
    rows.Box("UserName " + profile->userName);
    rows.Picture(*profile);
    if (rows.Button("Select ")) controller.LoginWith(profile);
  }
}
