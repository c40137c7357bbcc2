// The player's friends, and who wants to be one.
#include "game/backend/player/fn_user.h"
#include "game/online/qv_friend_requests.h"
#include "game/online/qv_friends.h"
#include "game/online/qv_player.h"

using namespace QV_Async;
using Fenwright::FNException;
using Fenwright::FNFriend;
using Fenwright::FNFriendRequest;
using Fenwright::SocialFilterMode;

void QV_AsyncMultiplayer::GetFriendList(QV_Friend_Status status, int startIndex, int limit, const std::string& tag) {
  if (!isPlayerValid() || !currentPlayerUser) return;
  if (!InitialCheck(tag)) {
    if (CurrentPlayer && CurrentPlayer->friends) CurrentPlayer->friends->StopAutoUpdate();
    return;
  }
  const SocialFilterMode filter = status == QV_Friend_Status::NonPlaying ? SocialFilterMode::UNREGISTERED
                                  : status == QV_Friend_Status::Playing  ? SocialFilterMode::REGISTERED
                                                                         : SocialFilterMode::ALL;
  currentPlayerUser->FetchFriends(filter, startIndex, limit, tag);
}

void QV_AsyncMultiplayer::OnFriendListRetrievedEvent(const std::vector<FNFriend>& friends, const std::string& tag) {
  Log("OnFriendListRetrievedEvent  tag " + tag);
  if (isPlayerValid()) {
    QV_Friends& list = *CurrentPlayer->friends;
    for (const FNFriend& somebody : friends) list.AddFriend(somebody);
    const bool isLastPage = friends.empty() || static_cast<int>(friends.size()) < list.AutoLimit();
    if (isLastPage && list.IsAutoUpdating()) list.StopAutoUpdate();
  }
  OnSuccess(tag);
  if (!isPlayerValid()) return;
  const auto list = CurrentPlayer->friends;
  OnGetFriendListSuccessEvent(list, tag);
  if (list->IsAutoUpdating()) list->UpdateFriendList(QV_Friend_Status::None);
}

void QV_AsyncMultiplayer::OnFriendListRetrievalFailedEvent(const FNException& exception, const std::string& tag) {
  Log(fmt::format("OnFriendListRetrievalFailedEvent {} tag {}", exception.what(), tag));
  OnFaliure(exception, tag);
  OnGetFriendListFailureEvent(exception.err_code, exception.err_str, tag);
  if (isPlayerValid()) CurrentPlayer->friends->StopAutoUpdate();
}

void QV_AsyncMultiplayer::SendFriendRequests(const Many<QV_User>& users, const std::string& tag) {
  if (users.empty() || !isPlayerValid() || !currentPlayerUser) return;
  std::vector<SharedUser> asked;
  std::string names;
  for (const auto& user : users) {
    if (user->userName == CurrentPlayer->userName) continue;
    asked.push_back(std::make_shared<Fenwright::FNUser>("username", user->userName));
    names += user->userName + ";";
  }
  const std::string& sentTag = tag.empty() ? names : tag;
  if (InitialCheck(sentTag)) currentPlayerUser->SendFriendRequests(asked, sentTag);
}

void QV_AsyncMultiplayer::OnFriendRequestSentEvent(int64_t count, const std::string& tag) {
  Log(fmt::format("OnFriendRequestSentEvent {} tag {}", count, tag));
  OnSuccess(tag);
  if (isPlayerValid()) OnSendFriendRequestsSuccessEvent(count, tag);
}

void QV_AsyncMultiplayer::GetPendingFriendRequests(const std::string& tag) {
  if (isPlayerValid() && currentPlayerUser && InitialCheck(tag)) currentPlayerUser->ListFriendRequests(tag);
}

void QV_AsyncMultiplayer::OnFriendRequestsRetrievedEvent(const std::vector<FNFriendRequest>& requests,
                                                         const std::string& tag) {
  Log(fmt::format("OnFriendRequestsRetrievedEvent {} tag {}", requests.size(), tag));
  Many<QV_FriendRequest> changed;
  if (isPlayerValid()) {
    QV_FriendRequests& list = *CurrentPlayer->friendRequests;
    for (const FNFriendRequest& request : requests) {
      if (request.sender && IsNamed(*request.sender, CurrentPlayer->userName)) continue;
      const int place = list.AddFriendRequest(request);
      if (place >= 0) changed.push_back(list.requestList[static_cast<size_t>(place)]);
    }
  }
  OnSuccess(tag);
  if (isPlayerValid()) {
    OnGetPendingFriendRequestsSuccessEvent(One<QV_FriendRequests>(CurrentPlayer->friendRequests), changed, tag);
  }
}

void QV_AsyncMultiplayer::ReplyFriendRequest(const std::shared_ptr<QV_FriendRequest>& request, bool bAccept,
                                             const std::string& tag) {
  const auto answered = QV_FriendRequest::Create(request);
  if (!answered || !isPlayerValid() || !currentPlayerUser || request->userName == CurrentPlayer->userName) return;
  const std::string& sentTag = tag.empty() ? request->id : tag;
  if (!InitialCheck(sentTag)) return;
  currentPlayerUser->FriendRequestReply(*answered, bAccept, sentTag);
  request->bAccepted = bAccept;
  request->bReplied = true;
}

void QV_AsyncMultiplayer::OnFriendRequestRepliedEvent(const std::string& tag) {
  Log("OnFriendRequestRepliedEvent  tag " + tag);
  if (isPlayerValid()) {
    QV_FriendRequests& list = *CurrentPlayer->friendRequests;
    list.SetPendingReplies(list.PendingReplies() - 1);
  }
  OnSuccess(tag);
  if (isPlayerValid()) OnReplyFriendRequestSuccessEvent(tag);
}
