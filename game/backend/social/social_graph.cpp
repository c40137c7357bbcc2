/*
 * Talks to the backend about a player's friends: his token, his list of friends and the requests
 * to become one. Each `FNUser` method fills a request and names the event for success and the one
 * for failure; where the reply matters, a function turns it into friends, friend requests or a
 * count. Reading is lenient about optional keys, which fall back to a default or stay empty.
 * Pictures are a second step after reading, because `FNFriend::Read` only notes the address that
 * `LoadPicture` uses.
 */
#include "game/backend/social/social_graph.h"

#include <strings.h>

#include "game/backend/framework/base_request.h"
#include "game/backend/picture_download.h"
#include "game/backend/player/fn_user.h"

namespace Fenwright {

using Hub = Events::Social;

namespace {

const char* NameOf(SocialFilterMode filter) {
  if (filter == SocialFilterMode::REGISTERED) return "registered";
  return filter == SocialFilterMode::UNREGISTERED ? "unregistered" : "all";
}

/// The address in "picture": {"data": {"url": ...}}. A friend without one is a friend all the same.
std::string PictureAddress(const Reply& data) {
  // This goes through the raw JSON because `AsText` answers with a pointer that may be null. Null
  // becomes an empty address, which `FNFriend::Read` takes for "no picture".
  const std::string* address = data.Json()["picture"]["data"]["url"].AsText();
  return address ? *address : std::string();
}

// A request without "expiry" or "sender" is still a request: the first stays an empty optional,
// the second a null pointer, which users of the result have to check.
FNFriendRequest ReadRequest(const Reply& data) {
  FNFriendRequest request{.req_id = data["id"].Text(), .sender = nullptr, .expiry = {}};
  if (const auto expiry = data.Find("expiry")) request.expiry = expiry->UtcTime();
  if (const auto sender = data.Find("sender")) {
    request.sender = std::make_shared<FNUser>();
    request.sender->update_attribs((*sender)["attribs"]);
    // The identity is taken from the attributes, so they must be filled in first.
    // `FriendRequestReply` later sends this mode and id back.
    request.sender->TakeIdentityFromAttributes();
  }
  return request;
}

}  // namespace

// A picture that is already there is kept, so a second call starts nothing. Without "picture_url"
// the loader gets an empty address.
void FNFriend::LoadPicture() {
  if (picture) return;
  const std::string* address = attrs.Find("picture_url");
  picture = Utils::LoadPicture(address ? *address : std::string());
}

FNFriend FNFriend::Read(const Reply& data, const FNUser& user) {
  FNFriend read;
  const auto source = data.Find("src");
  const auto mode = data.Find("mode");
  // "mode" goes before "src", and "src" before the mode of the player whose friend he is. With
  // {"src": "x"} and no "mode" the friend gets "x".
  read.mode = mode ? mode->Text() : source ? source->Text() : user.mode;
  if (const auto id = data.Find("id")) read.id = id->Text();
  // Case doesn't matter, and whatever isn't "unregistered" counts as registered.
  const bool isUnregistered = strcasecmp(data["status"].Text().c_str(), "unregistered") == 0;
  read.status = isUnregistered ? FNFriendStatus::UNREGISTERED : FNFriendStatus::REGISTERED;
  // The user is built from the mode and id read above, so this has to follow them. Scores are
  // looked at only when there are attributes, as they need a user to hold them.
  if (const auto attribs = data.Find("attribs")) {
    read.user = std::make_shared<FNUser>(read.mode, read.id);
    read.user->update_attribs(*attribs);
    if (const auto scores = data.Find("profile_scores")) read.user->profile_scores.set(*scores);
  }
  // Keys named here don't go into `attrs`. "src" is not among them, so it ends up there as text as
  // well.
  static constexpr std::string_view kReadAbove[] = {"id", "mode", "status", "picture", "attribs", "profile_scores"};
  for (const auto& [name, value] : data.Map()) {
    if (std::ranges::find(kReadAbove, name) == std::end(kReadAbove)) read.attrs[name] = Reply(value, name).AnyText();
  }
  // This comes after the loop, so an address found under "picture" replaces a plain "picture_url"
  // in the reply.
  if (const std::string address = PictureAddress(data); !address.empty()) read.attrs["picture_url"] = address;
  return read;
}

void FNUser::UpdateToken(const std::string& token, int64_t expiry, const std::string& TAG) {
  BaseRequest request(REQ_TYPE::HTTP_POST, "social/graph/{0}/{1}/token", {mode, id}, TAG);
  request.AddField("token", token);
  // -1 means that no expiry is given, and the field is left out. Any other number is sent, even 0.
  if (expiry != -1) request.AddField("expires", std::to_string(expiry));
  request.Execute(Hub::OnTokenUpdateSuccess, Hub::OnTokenUpdateFailed);
}

void FNUser::FetchFriends(SocialFilterMode filter, int start, int count, const std::string& TAG) {
  BaseRequest request("social/graph/{0}/{1}", {mode, id}, TAG);
  request.AddField("show", NameOf(filter));
  request.AddField("start", std::to_string(start));
  request.AddField("limit", std::to_string(count));
  request.Execute(Hub::OnFriendListRetrieved, Hub::OnFriendListRetrievalFailed,
                  [user = shared_from_this()](const Reply& reply) {
                    std::vector<FNFriend> friends;
                    for (const Reply& data : reply["friends"].List()) friends.push_back(FNFriend::Read(data, *user));
                    // Pictures start only when the whole list has been read; an entry that can't
                    // be read throws before any download begins.
                    for (FNFriend& somebody : friends) somebody.LoadPicture();
                    return friends;
                  });
}

void FNUser::SendFriendRequests(const std::vector<SharedUser>& friends, const std::string& TAG) {
  BaseRequest request(REQ_TYPE::HTTP_POST, "social/graph/{0}/{1}/friend_requests", {mode, id}, TAG);
  request.AddField("friends", IdentitiesOf(friends).ToJson());
  request.Execute(Hub::OnFriendRequestsSent, Hub::OnFriendRequestSendFailed,
                  [](const Reply& reply) { return reply["found"].Int(); });
}

void FNUser::ListFriendRequests(const std::string& TAG) {
  BaseRequest("social/graph/{0}/{1}/friend_requests", {mode, id}, TAG)
      .Execute(Hub::OnFriendRequestsRetrieved, Hub::OnFriendRequestRetrievalFailed, [](const Reply& reply) {
        std::vector<FNFriendRequest> requests;
        // With a count of zero the reply may lack "requests", so the list is not touched.
        if (reply["count"].Int() <= 0) return requests;
        for (const Reply& data : reply["requests"].List()) requests.push_back(ReadRequest(data));
        return requests;
      });
}

void FNUser::FriendRequestReply(const FNFriendRequest& req, bool accept, const std::string& TAG) {
  BaseRequest request(REQ_TYPE::HTTP_POST, "social/graph/{0}/{1}/friend_requests/reply", {mode, id}, TAG);
  request.AddField("req_id", req.req_id);
  // A request may have no sender; then both fields go out empty, and "req_id" alone tells which
  // request is meant.
  request.AddField("friend:mode", req.sender ? req.sender->mode : "");
  request.AddField("friend:id", req.sender ? req.sender->id : "");
  request.AddField("reply", accept ? "accept" : "deny");
  request.Execute(Hub::OnFriendRequestReplied, Hub::OnFriendRequestReplyFailed);
}

}  // namespace Fenwright
