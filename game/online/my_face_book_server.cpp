// The maker's social server: it hears who the player is and how well he plays, tells which of his friends play too, and
// carries what they ask each other for. Both sides speak JSON.
#include "engine/app/platform.h"
#include "engine/core/log.h"
#include "engine/core/routine.h"
#include "engine/net/http.h"
#include "engine/net/network.h"
#include "game/online/my_face_book.h"
#include "game/state/utility_tables.h"
#include "game/utils/device_info_manager.h"
#include "game/utils/json_value.h"
#include "game/utils/loose_value.h"

namespace {

using List = JsonValue::List;
using Map = JsonValue::Map;

// ---- Questions. The server wants the members in this order, and the game's id sometimes as a text ----

const std::string kGameId = std::to_string(MyFaceBook::GAME_ID);

Map MapOf(std::initializer_list<std::pair<const char*, JsonValue>> members) {
  Map map;
  for (const auto& [name, value] : members) map[name] = value;
  return map;
}

List ListOf(const char* member, const std::vector<std::string>& values) {
  List list;
  for (const std::string& value : values) list.emplace_back(MapOf({{member, value}}));
  return list;
}
List IdList(const std::vector<std::string>& ids) { return ListOf("FacebookId", ids); }

Map TicketQuestion(const std::string& playerId, eTicketType unlockTicket) {
  std::vector<std::string> types = {NameOf(eTicketType::battery), NameOf(eTicketType::freerobot)};
  if (unlockTicket != eTicketType::undefined) types.push_back(NameOf(unlockTicket));
  return MapOf({{"GameId", kGameId}, {"FacebookId", playerId}, {"AcceptStatusType", ListOf("Type", types)}});
}

/// Takes what the answer says under "Status"; null when it is no answer. It throws for what it can't read.
using Take = std::function<void(const JsonValue& status)>;

void Exchange(const std::string& path, const Map& question, Take take = {}, std::shared_ptr<int> turn = {}) {
  const std::string root = Utility::GetVariableValue("SOCIAL_SERVER");
  const bool isKnown = !MyFaceBook::Instance().MySelf().id.empty();  // each question is about him or his friends
  if (root.empty() || !isKnown || NetworkReachability() == Reachability::None) return;
  HttpRequest request{.url = root + "/Facebook/" + path,
                      .method = HttpMethod::Post,
                      .headers = {{"Content-Type", "application/json"}, {"X-Social-Key", MyFaceBook::accessToken()}},
                      .body = JsonValue(question).ToJson()};
  Send(std::move(request), [path, take = std::move(take), turn = std::move(turn)](const HttpResponse& answer) {
    if (!answer.IsSuccess()) return LogWarning("The social server doesn't answer {}: {}", path, answer.error);
    if (take && !answer.body.empty()) Guarded(path, [&] { take(Json::Deserialize(answer.body)["Status"]); });
  });
}

// ---- Answers ----

std::string TextOf(const JsonValue& element, std::string_view member) {
  return Convert<std::string>(LooseFromJson(element[member]));
}

/// Anything but a list counts as an empty one.
const List& ListIn(const JsonValue& status) {
  static const List none;
  if (status.IsNull()) throw JsonError("the social server has sent no \"Status\"");
  return status.AsList() ? *status.AsList() : none;
}

void ReadIds(const JsonValue& status, std::vector<std::string>& ids) {
  ids.clear();
  for (const JsonValue& element : ListIn(status)) {
    if (!element.IsNull()) ids.push_back(TextOf(element, "FacebookId"));
  }
}

/// Of the player or a friend, whose members begin with "From" or "To".
FriendInfo ReadPerson(const JsonValue& ticket, const std::string& prefix, bool withNames) {
  FriendInfo person{.id = TextOf(ticket, prefix)};
  if (!withNames) return person;
  person.first_name = TextOf(ticket, prefix + "FirstName");
  person.last_name = TextOf(ticket, prefix + "LastName");
  person.picURL = TextOf(ticket, prefix + "PicUrl");
  return person;
}

SocialCircle::Ticket ReadTicket(const JsonValue& element, bool withNames) {
  SocialCircle::Ticket ticket{.from = ReadPerson(element, "From", withNames),
                              .to = ReadPerson(element, "To", withNames),
                              .status = TextOf(element, "Status")};
  const std::string type = TextOf(element, "Type");
  const auto known = EnumOf<eTicketType>(type);
  if (!known) throw JsonError("there are no tickets of the type " + type);
  ticket.type = *known;
  return ticket;
}

void NoteFriend(SocialCircle& circle, const FriendInfo& person) {
  if (!circle.lstFacebookFriend.Has(person.id)) circle.lstFacebookFriend[person.id] = person;
  std::vector<std::string>& playing = circle.lstFBPlayingFriendIds;
  if (std::ranges::find(playing, person.id) == playing.end()) playing.push_back(person.id);
}

}  // namespace

// ---- The player ----

void MyFaceBook::SubmitProfile(bool withToken) {
  Map profile = MapOf({{"GameId", GAME_ID}, {"FacebookId", mySelf.id}});
  if (withToken) profile["AccessToken"] = accessToken();
  for (const auto& [name, value] : {std::pair("FirstName", mySelf.first_name),
                                    {"LastName", mySelf.last_name},
                                    {"PicUrl", mySelf.picURL},
                                    {"Email", mySelf.email},
                                    {"UniqueId", DeviceInfoManager::GetDeviceUniqueIdentifier()},
                                    {"VendorId", std::to_string(Platform::GetGraphics().vendorId)}}) {
    profile[name] = value;
  }
  if (!withToken) return Exchange("submitUserInfo.php", profile);
  Exchange("submitUserInfoEx.php", profile, [this](const JsonValue& status) {
    m_circle.lstFBPlayingFriendIds.clear();
    for (const JsonValue& element : ListIn(status)) {
      if (element.IsNull()) continue;
      NoteFriend(m_circle, {.id = TextOf(element, "FacebookId"),
                            .first_name = TextOf(element, "FirstName"),
                            .last_name = TextOf(element, "LastName"),
                            .picURL = TextOf(element, "PicUrl")});
    }
    m_circle.isFBFriendFatched = m_circle.isFBPlayingFriendFatched = true;
    if (getTicketCountCallback) AskForTicketCount();
  });
}

void MyFaceBook::SubmitScore(eTolmarLeaderboardItemType type, int score) const {
  [](Map question) -> Task {
    // One after the other, so that of two scores the later one counts.
    static std::weak_ptr<int> last;
    const std::weak_ptr<int> earlier = last;
    auto turn = std::make_shared<int>();
    last = turn;
    if (!earlier.expired()) co_await Until([&] { return earlier.expired(); });
    Exchange("submitData.php", question, {}, std::move(turn));
  }(MapOf({{"GameId", GAME_ID}, {"FacebookId", mySelf.id}, {"ScoreType", NameOf(type)}, {"Score", score}}));
}

void MyFaceBook::SubmitNewsfeed(const std::string& newsfeed) const {
  Exchange("submitFeed.php", MapOf({{"GameId", GAME_ID}, {"FacebookId", mySelf.id}, {"Message", newsfeed}}));
}

// ---- His friends ----

void MyFaceBook::GetFBPlayingFrined() {
  std::vector<std::string> ids;
  for (const auto& [id, person] : m_circle.lstFacebookFriend) {
    if (id != mySelf.id) ids.push_back(id);
  }
  m_circle.isFBFriendFatched = true;
  if (getTicketCountCallback) AskForTicketCount();
  Exchange("getFriend.php", MapOf({{"GameId", kGameId}, {"Ids", IdList(ids)}}), [this](const JsonValue& status) {
    ReadIds(status, m_circle.lstFBPlayingFriendIds);
    m_circle.isFBPlayingFriendFatched = true;
  });
}

void MyFaceBook::GetTolmarLeaderboard(eTolmarLeaderboardItemType type) {
  std::vector<std::string> ids = m_circle.lstFBPlayingFriendIds;
  ids.push_back(mySelf.id);
  const Map question = MapOf({{"GameId", kGameId}, {"ScoreType", NameOf(type)}, {"Ids", IdList(ids)}});
  Exchange("getData.php", question, [this](const JsonValue& status) {
    m_circle.lstRankBasedScore.clear();
    m_circle.lstIdBasedScore.clear();
    const auto note = [this](const SocialCircle::Score& score) {
      m_circle.lstRankBasedScore[score.rank] = m_circle.lstIdBasedScore[score.id] = score;
    };
    int rank = 0;
    for (const JsonValue& element : ListIn(status)) {
      ++rank;  // also where somebody is missing
      if (!element.IsNull()) note({TextOf(element, "FacebookId"), TextOf(element, "Score"), rank});
    }
    if (!m_circle.lstIdBasedScore.contains(mySelf.id)) note({mySelf.id, "0", rank + 1});
    m_circle.isScoreFatched = true;
  });
}

void MyFaceBook::GetTolmarNewsfeed() {
  const Map question = MapOf({{"GameId", kGameId}, {"Ids", IdList(m_circle.lstFBPlayingFriendIds)}});
  Exchange("getFeed.php", question, [this](const JsonValue& status) {
    m_circle.lstNewsfeed.clear();
    for (const JsonValue& element : ListIn(status)) {
      if (!element.IsNull()) m_circle.lstNewsfeed[TextOf(element, "FacebookId")] = TextOf(element, "Message");
    }
    m_circle.isNewsfeedFatched = true;
  });
}

void MyFaceBook::GetInactiveFriends(int hours) {
  const Map question = MapOf(
      {{"GameId", kGameId}, {"InactiveTime", std::to_string(hours)}, {"Ids", IdList(m_circle.lstFBPlayingFriendIds)}});
  Exchange("getInactiveFriends.php", question, [this](const JsonValue& status) {
    ReadIds(status, m_circle.lstInactiveFriends);
    m_circle.isInactiveFriendsDataFetched = true;
  });
}

// ---- Tickets ----

void MyFaceBook::SendTicketRequest(const std::vector<std::string>& ids) const {
  Exchange("sendTicketRequest.php",
           MapOf({{"GameId", kGameId}, {"From", mySelf.id}, {"Type", NameOf(m_eRequestType)}, {"To", IdList(ids)}}));
}

void MyFaceBook::SendTicketResponse(const std::vector<std::string>& ids) const {
  List answers;
  for (const std::string& id : ids) {
    const auto request = lstResponses->find(id);
    if (request == lstResponses->end()) continue;  // he hasn't asked
    answers.emplace_back(MapOf({{"From", id}, {"To", mySelf.id}, {"Type", NameOf(request->second)}}));
  }
  Exchange("sendTicketResponse.php", MapOf({{"GameId", kGameId}, {"Data", answers}}));
}

void MyFaceBook::AcknowledgeTicket(const std::vector<std::string>& entries) const {
  List seen;
  for (const std::string& entry : entries) {
    const size_t sign = entry.find('~');
    if (sign == entry.npos) continue;
    seen.emplace_back(MapOf({{"From", mySelf.id}, {"To", entry.substr(0, sign)}, {"Type", entry.substr(sign + 1)}}));
  }
  Exchange("sendTicketAck.php", MapOf({{"GameId", kGameId}, {"Data", seen}}));
}

void MyFaceBook::GetTicketCount(eTicketType unlockTicket, std::function<void(int count)> callback) {
  if (NetworkReachability() == Reachability::None) return;
  getTicketCountCallback = std::move(callback);
  m_countedTicket = unlockTicket;
  if (m_circle.isFBFriendFatched) AskForTicketCount();  // else when the server knows the player
}

void MyFaceBook::AskForTicketCount() {
  const Map question = TicketQuestion(mySelf.id, m_countedTicket);
  Exchange("getTicketCount.php", question, [this, ticket = m_countedTicket](const JsonValue& status) {
    const int count = Convert<int>(LooseFromJson(status));
    if (ticket != m_countedTicket) return;  // a later call asks for another one
    if (const auto callback = std::exchange(getTicketCountCallback, {})) callback(count);
  });
}

void MyFaceBook::GetTicketsData(eTicketType unlockTicket) {
  Exchange("getTicketEx.php", TicketQuestion(mySelf.id, unlockTicket), [this](const JsonValue& status) {
    m_circle.lstTickets.clear();
    for (const JsonValue& element : ListIn(status)) {
      const SocialCircle::Ticket ticket = ReadTicket(element, true);
      NoteFriend(m_circle, ticket.from);
      NoteFriend(m_circle, ticket.to);
      const bool isOpenInvitation = ticket.type == eTicketType::freerobot && ticket.status == "PENDING";
      if (!isOpenInvitation) m_circle.lstTickets.push_back(ticket);
    }
    m_circle.isTicketsDataFatched = true;
  });
}

void MyFaceBook::GetShortTicketsData(eTicketType unlockTicket) {
  Exchange("getTicket.php", TicketQuestion(mySelf.id, unlockTicket),
           [this](const JsonValue& status) { TakeShortTickets(status); });
}

void MyFaceBook::GetGameInviteTicketsData() {
  Exchange("getInviteTicket.php", MapOf({{"GameId", kGameId}, {"FacebookId", mySelf.id}}),
           [this](const JsonValue& status) { TakeShortTickets(status); });
}

void MyFaceBook::TakeShortTickets(const JsonValue& status) {
  m_circle.lstTickets.clear();
  for (const JsonValue& element : ListIn(status)) m_circle.lstTickets.push_back(ReadTicket(element, false));
  m_circle.isTicketsDataFatched = true;
}
