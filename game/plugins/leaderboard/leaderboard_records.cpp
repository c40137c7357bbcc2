/*
 * Names the JSON members of the leaderboard's records and builds the body that goes to the server.
 * A request starts with the game's id, takes over what the caller asked for, and is serialized by
 * ToString before Encrypt makes the text to be sent.
 */
#include "game/plugins/leaderboard/leaderboard_records.h"

#include "game/utils/crypto_util.h"
#include "game/utils/project_manager.h"
#include "game/utils/qv_json_helper.h"

namespace QVPlugins::Leaderboard {

void LeaderboardRequestData::Describe(Members& m) {
  m("id", id)("facebookId", facebookId)("countryCode", countryCode)("count", count)("friendList", friendList);
  m("lbCategory", lbCategory)("lbType", lbType);
}

std::string LeaderboardRequestData::ToString() const { return QVJsonHelper::Serialize(*this); }

void FriendDetailInfo::Describe(Members& m) {
  m("fbId", fbId)("name", name)("pic", pic)("lan", lan)("countryCode", countryCode);
}

// Without a project, or with platform None, gameId stays empty.
ServerRequestData::ServerRequestData() {
  const ProjectManager* project = ProjectManager::Instance();
  if (project && project->platform != Plateform::None) gameId = project->GameId();
}

// The delegated constructor sets gameId, which the request doesn't have. userDetail stays unset
// for the caller to fill in.
ServerRequestData::ServerRequestData(const LeaderboardRequestData& request, const std::string& userScore)
    : ServerRequestData() {
  id = request.id;
  friendList = request.friendList;
  point = userScore;
  facebookId = request.facebookId;
  countryCode = request.countryCode;
  count = request.count;
  lbCategory = request.lbCategory;
  // This sets the optional even when the caller's list has no types, so an empty list is not the
  // same as none.
  lbType = request.lbType;
}

void ServerRequestData::Describe(Members& m) {
  m("id", id)("gameId", gameId)("friendList", friendList)("point", point)("facebookId", facebookId);
  m("countryCode", countryCode)("count", count)("lbCategory", lbCategory)("lbType", lbType)("userDetail", userDetail);
}

std::string ServerRequestData::ToString() const { return QVJsonHelper::Serialize(*this); }
std::string ServerRequestData::Encrypt() const { return CryptoUtil::EncryptData(ToString()).value_or(""); }

void FriendInfo::Describe(Members& m) {
  m("id", id)("gameid", gameid)("countryCode", countryCode)("rank", rank)("point", point)("userDetail", userDetail);
}

// Unset both when the row has no details and when the details name no country; the row's own
// countryCode is not used instead.
std::optional<std::string> FriendInfo::CountryCode() const {
  return userDetail ? userDetail->countryCode : std::nullopt;
}

}  // namespace QVPlugins::Leaderboard
