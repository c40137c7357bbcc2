// The league server: it lists the leagues that the player may enter. It is no part of the backend, and speaks JSON.
#include "engine/net/http.h"
#include "game/backend/leagues/fn_league.h"
#include "game/online/qv_leagues.h"
#include "game/online/qv_player.h"

using namespace QV_Async;
using Fenwright::FNException;
using Fenwright::Reply;
using LeagueStatus = QV_AsyncMultiplayer::QV_LeagueStatus;

namespace {

/// What the game asks. Members that a kind of question doesn't have stay out of it.
struct Question {
  std::string gameId, uniqueId, version, appId;
  std::optional<int> count;
  std::optional<int64_t> expiredDurationSec;
  std::optional<OrderedMap<std::string>> existingLeagues, leagueHashCode;
  std::shared_ptr<QV_ProfileScores> criteria;

  // The strings here are the names on the wire, and a member that isn't listed isn't sent. A
  // question for running leagues has neither count nor expiredDurationSec, one for upcoming
  // leagues has a count but no existingLeagues.
  void Describe(Members& m) {
    m("gameId", gameId)("uniqueId", uniqueId)("version", version)("appId", appId)("count", count);
    m("expiredDurationSec", expiredDurationSec)("existingLeagues", existingLeagues)("criteria", criteria);
    m("leagueHashCode", leagueHashCode);
  }
};

/// A league with what only this server tells of it. Throws BadReply.
struct ListedLeague {
  explicit ListedLeague(const Reply& data)
      : typeId(TextIn(data, "type_id")), category(TextIn(data, "category")), hashCode(TextIn(data, "leagueHashCode")) {
    league.Update(data);
  }

  static std::string TextIn(const Reply& data, const char* name) {
    const auto text = data.Find(name);
    return text ? text->Text() : "";
  }

  Fenwright::FNLeague league;
  std::string typeId, category, hashCode;
};

/// One that can't be read doesn't spoil the others.
std::vector<ListedLeague> ReadLeagues(const Reply& reply) {
  std::vector<ListedLeague> leagues;
  // This lookup stands outside the try: an exception from it ends the whole reply, and
  // _parse_league_data tells it as a failure. Only a BadReply of a single entry is logged and
  // passed over.
  for (const Reply& data : reply["leagues"].List()) {
    try {
      leagues.emplace_back(data);
    } catch (const Fenwright::BadReply& error) {
      LogError("A league of the league server can't be read: {}", error.what());
    }
  }
  return leagues;
}

const char* DefaultTag(LeagueStatus kind) {
  if (kind == LeagueStatus::Started) return "qv_running_league";
  return kind == LeagueStatus::UpComing ? "qv_upcoming_league" : "qv_completed_league";
}

}  // namespace

void QV_AsyncMultiplayer::GetRunningLeagues_QV(const std::string& tag) {
  const QV_ServerLayer& settings = QV_ServerLayer::Instance();
  if (settings.IsUsingRunningLeagues_QV) AskLeagueServer(LeagueStatus::Started, settings.RunningLeaguesUrl_QV(), tag);
}

void QV_AsyncMultiplayer::GetUpcomingLeagues_QV(int count, const std::string& tag) {
  const QV_ServerLayer& settings = QV_ServerLayer::Instance();
  if (count == 0 || !settings.IsUsingUpcomingLeagues_QV) return;
  AskLeagueServer(LeagueStatus::UpComing, settings.UpcomingLeaguesUrl_QV(), tag, count);
}

// Its leagues only go into the player's list: TellLeagues ends the request with OnSuccess, but has
// no event of its own for completed leagues and starts no search for rewards.
void QV_AsyncMultiplayer::GetCompletedLeagues_QV(int count, int64_t expiredDurationSec, const std::string& tag) {
  const QV_ServerLayer& settings = QV_ServerLayer::Instance();
  if (count == 0 || !settings.IsUsingCompletedLeagues_QV) return;
  AskLeagueServer(LeagueStatus::Completed, settings.CompletedLeaguesUrl_QV(), tag, count, expiredDurationSec);
}

void QV_AsyncMultiplayer::AskLeagueServer(QV_LeagueStatus kind, const std::string& url, const std::string& tag,
                                          std::optional<int> count, std::optional<int64_t> expiredDurationSec) {
  const QV_ServerLayer& settings = QV_ServerLayer::Instance();
  const bool isIdentified =
      !settings.QV_GameID.empty() && !settings.QV_DeviceID.empty() && !settings.QV_Version.empty();
  // InitialCheck comes last, so a question that lacks a player, a backend user or one of the three
  // settings doesn't get that far. It ends here without an event.
  if (!isPlayerValid() || !currentPlayerUser || !isIdentified || !InitialCheck(tag)) return;
  // One tag is kept for each kind, and a newer question overwrites it. PostToLeagueServer still
  // gets the tag as it was sent, because s_counted is searched for that one.
  m_leagueServerTags[kind] = tag.empty() ? DefaultTag(kind) : tag;

  const QV_Player& player = *CurrentPlayer;
  Question question{.gameId = settings.QV_GameID,
                    .uniqueId = settings.QV_DeviceID,
                    .version = settings.QV_Version,
                    .appId = settings.AppId,
                    .count = count,
                    .expiredDurationSec = expiredDurationSec,
                    .criteria = player.profileScores};
  const bool isInLeagues = player.existingLeagues && !player.existingLeagues->IsEmpty();
  if (isInLeagues && kind != LeagueStatus::UpComing) question.existingLeagues = player.existingLeagues;
  if (const auto& known = player.leagues->GetLeagueHashCode(); !known.IsEmpty()) question.leagueHashCode = known;
  const std::string body = QVJsonHelper::Serialize(question);
  Log("data := " + body);
  if (kind == LeagueStatus::Started) LogInfo("GetRunningLeagues_QV : URL = {}", url);
  if (kind == LeagueStatus::UpComing) LogInfo("GetUpcomingLeagues_QV : URL = {}", url);
  StartRoutine(PostToLeagueServer(kind, url, body, tag));
}

Routine QV_AsyncMultiplayer::PostToLeagueServer(QV_LeagueStatus kind, std::string url, std::string body,
                                                std::string sentTag) {
  // Remembers who asked without keeping him alive. If somebody else plays by the time of the
  // reply, the comparison below fails and nothing of it is stored.
  const std::weak_ptr<QV_Player> player = CurrentPlayer;
  const HttpResponse reply = co_await Send({.url = url,
                                            .method = HttpMethod::Post,
                                            .headers = {{"Content-Type", "application/json"}},
                                            .body = body,
                                            .sizeLimit = 4 << 20});
  Log("PostToLeagueServer " + reply.body);
  if (player.lock() != CurrentPlayer) co_return OnSuccess(sentTag);  // these leagues are somebody else's
  // Of two questions of a kind on their way both are answered with the newer one's tag.
  const std::string tag = m_leagueServerTags[kind];
  // The request was counted under the tag as sent, but is told under the kind's newest, so its
  // entry is renamed to match. If "a" and then "b" ask for running leagues, the reply to "a" turns
  // its entry into "b"; a lone empty tag turns into "qv_running_league".
  const auto counted = std::ranges::find(s_counted, sentTag);
  if (counted != s_counted.end()) *counted = tag;
  // A failed transfer hands over its error text in place of the body. Text that isn't JSON ends in
  // the catch of _parse_league_data, so it is told in the same way as a broken reply.
  _parse_league_data(reply.error.empty() ? reply.body : reply.error, tag, kind);
}

void QV_AsyncMultiplayer::_parse_league_data(const std::string& text, const std::string& tag, QV_LeagueStatus kind) {
  // Completed leagues have no failure event besides OnFaliure. For running ones the handler also
  // starts the search for rewards, so that goes on when this server is down.
  const auto fail = [&](const FNException& exception) {
    if (kind == LeagueStatus::Started) return OnRunningLeaguesRequestFailedEvent(exception, tag);
    if (kind == LeagueStatus::UpComing) return OnFutureLeaguesRequestFailed(exception, tag);
    OnFaliure(exception, tag);
  };
  std::vector<ListedLeague> leagues;
  bool isEmpty = false;
  try {
    const JsonValue json = JsonValue::Parse(text);
    const Reply reply(json, "reply");
    const std::string& status = reply["status"].Text();
    if (status == "error") {
      const Reply error = reply["error"];
      return fail({static_cast<int32_t>(error["code"].Int()), ListedLeague::TextIn(error, "code_str"),
                   ListedLeague::TextIn(error, "message")});
    }
    if (status != "ok") return fail({-20, "Server error: " + text, "E_SERVER_ERROR"});
    isEmpty = reply["count"].Int() < 1;
    if (!isEmpty) leagues = ReadLeagues(reply);
  } catch (const std::exception& error) {
    Log(fmt::format("{} Leagues _parse_league_data {}", NameOf(kind), error.what()));
    return fail({-20, "Invalid JSON in output" + text, "E_SERVER_ERROR"});
  }

  Many<QV_League> listed;
  for (const ListedLeague& told : leagues) {
    // One league at a time, so that the answer, which has one entry or none, belongs to this told.
    // A league that the player's list refuses gets none of the extra members and isn't listed.
    for (const SharedLeague& league : StoreLeagues({told.league}, kind)) {
      league->type_id = told.typeId;
      league->bIsEligible = true;
      league->Category = EnumOf(told.category, league->Category);
      // A league that comes without a hash code keeps the one it had.
      if (!told.hashCode.empty()) league->LeagueHashCode = told.hashCode;
      listed.push_back(league);
    }
  }
  // With a count of 0 the listeners get the leagues that the player's list has already. With a
  // count of 2 of which neither can be read they get an empty list.
  if (isEmpty && isPlayerValid()) {
    const QV_Leagues& known = *CurrentPlayer->leagues;
    listed = kind == LeagueStatus::Started ? known.RunningLeagues() : known.UpComingLeagues();
  }
  TellLeagues(listed, tag, kind);
}
