/*
 * Searches for opponents: sends a player's criteria to the backend and turns the answers into
 * player objects. Both searches of FNUser build a request and hand Execute a success event, a
 * failure event and a function that reads the reply. What that function returns supplies the
 * success event's values, so it has to match the types declared in Events::Lobby. FNManager's
 * versions forward to the player they are given, who mustn't be null.
 */
#include "game/backend/matches/lobby.h"

#include "engine/core/text.h"
#include "game/backend/fn_manager.h"
#include "game/backend/framework/base_request.h"
#include "game/backend/player/fn_user.h"

namespace Fenwright {

using Hub = Events::Lobby;

namespace {

// Whatever is neither RP nor XP goes out as "level", so a filter added to the enum needs its own
// branch here.
const char* NameOf(LobbyFilter filter) {
  if (filter == LobbyFilter::RP) return "rp";
  return filter == LobbyFilter::XP ? "xp" : "level";
}

/// What isn't said of him by one of these names is an attribute.
SharedUser ReadOpponent(const Reply& data) {
  const auto mode = data.Find("mode"), id = data.Find("id");
  const auto opponent = std::make_shared<FNUser>(mode ? mode->Text() : "", id ? id->Text() : "");
  opponent->profile_scores.set(data["profile_scores"]);
  JsonValue::Map attributes;
  for (const auto& [key, value] : data.Map()) {
    // Names are compared in lower case, so "IS_BOT" also marks a bot and doesn't become an
    // attribute; attributes keep their key as the reply spells it.
    const std::string name = ToLower(key);
    if (name == "mode" || name == "id" || name == "profile_scores") continue;
    if (name == "is_bot") {
      opponent->set_is_bot(Reply(value, key));
    } else {
      attributes[key] = value;
    }
  }
  const JsonValue all(std::move(attributes));
  opponent->update_attribs(Reply(all, "opponent"));
  return opponent;
}

std::vector<SharedUser> ReadOpponents(const Reply& list) {
  std::vector<SharedUser> opponents;
  for (const Reply& data : list.List()) opponents.push_back(ReadOpponent(data));
  return opponents;
}

}  // namespace

void FNUser::FindOpponents(LobbyFilter filter, float delta, int start, int limit, const std::string& TAG) {
  BaseRequest request("lobby/{0}/{1}", {mode, id}, TAG);
  request.AddField("compare", NameOf(filter));
  request.AddField("delta", fmt::to_string(delta));
  request.AddField("start", std::to_string(start));
  request.AddField("limit", std::to_string(limit));
  // The function holds the player by shared_from_this(), so he lives until the reply is read; he
  // must therefore be owned by a shared_ptr when the search starts.
  request.Execute(Hub::OnOppnsFound, Hub::OnOppnSearchFailed, [user = shared_from_this()](const Reply& reply) {
    const Reply found = reply["all"]["data"], friends = reply["friends"]["data"];
    std::vector<FNFriend> read;
    for (const Reply& data : friends.List()) {
      read.push_back(FNFriend::Read(data, *user));
      // A friend listed without a mode gets the player's own.
      if (!data.Find("mode")) read.back().mode = user->mode;
    }
    return std::tuple(ReadOpponents(found), std::move(read));
  });
}

void FNUser::FindRandomOpponents(const RandomSearch& search, const std::string& TAG) {
  BaseRequest request("lobby/{0}/{1}/random", {mode, id}, TAG);
  request.AddField("compare", NameOf(search.filter));
  request.AddField("delta", fmt::to_string(search.delta));
  request.AddField("epsilon", fmt::to_string(search.epsilon));
  request.AddField("limit", std::to_string(search.limit));
  request.AddField("exclude_friends", search.exclude_friends ? "1" : "0");
  if (search.online_only) request.AddField("online_only", "1");
  request.AddFields("", search.custom_queries);
  request.Execute(Hub::OnRandomOppnsFound, Hub::OnRandomOppnSearchFailed,
                  [](const Reply& reply) { return ReadOpponents(reply["random"]["data"]); });
}

void FNManager::FindOpponents(const SharedUser& user, LobbyFilter filter, float delta, int start, int limit,
                              const std::string& TAG) {
  user->FindOpponents(filter, delta, start, limit, TAG);
}
void FNManager::FindRandomOpponents(const SharedUser& user, const RandomSearch& search, const std::string& TAG) {
  user->FindRandomOpponents(search, TAG);
}

}  // namespace Fenwright
