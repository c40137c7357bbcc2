// Gifts that players ask each other for.
#include <charconv>

#include "game/backend/player/fn_user.h"
#include "game/online/qv_gift_requests.h"
#include "game/online/qv_player.h"

using namespace QV_Async;
using Fenwright::FNException;
using Fenwright::FNGiftItem;
using Fenwright::FNGiftRequest;

void QV_AsyncMultiplayer::SendGiftRequests(const std::shared_ptr<QV_GiftData>& giftData, int64_t requestExpirySec,
                                           const std::string& tag) {
  const std::optional<FNGiftItem> item = QV_GiftData::Create(giftData);
  if (!QV_ServerLayer::Instance().IsGiftingEnabled || !item || item->attribs.IsEmpty()) return;
  if (!isPlayerValid() || !currentPlayerUser || !InitialCheck(tag)) return;
  currentPlayerUser->SendGiftRequest({{*item}}, requestExpirySec, tag);
}

void QV_AsyncMultiplayer::OnGiftRequestSentEvent(const FNGiftRequest& request, const std::string& tag) {
  Log(fmt::format("OnFNGiftRequestSentEvent {} tag {}", request.request_id, tag));
  OnSuccess(tag);
  if (isPlayerValid()) OnSendGiftRequestsSuccessEvent(QV_GiftRequest::Create(request), tag);
}

void QV_AsyncMultiplayer::GetPendingGiftRequests(int startIndex, int limit, const std::string& tag) {
  if (!QV_ServerLayer::Instance().IsGiftingEnabled || !isPlayerValid() || !currentPlayerUser) return;
  if (limit <= 0 || startIndex < 0) return;
  if (!InitialCheck(tag)) return StopGiftPages(tag);
  currentPlayerUser->ListGiftRequests(startIndex, limit, Fenwright::SortOrder::SORT_ASC, tag);
}

/// For one that was to fetch all pages: while it seems to go on, it can't begin anew.
void QV_AsyncMultiplayer::StopGiftPages(const std::string& tag) {
  if (isPlayerValid() && tag.find("|||") != tag.npos) CurrentPlayer->giftRequests->StopPoolingRequests();
}

void QV_AsyncMultiplayer::OnGiftRequestsRetrievedEvent(const std::vector<FNGiftRequest>& requests,
                                                       const std::string& tag) {
  Log(fmt::format("OnGiftRequestsRetrievedEvent {} tag {}", requests.size(), tag));
  Many<QV_GiftRequest> changed;
  if (isPlayerValid()) {
    QV_GiftRequests& list = *CurrentPlayer->giftRequests;
    for (const FNGiftRequest& request : requests) {
      if (request.sender && IsNamed(*request.sender, CurrentPlayer->userName)) continue;
      const int place = list.AddGiftRequest(request);
      if (place >= 0) changed.push_back(list.requestList[static_cast<size_t>(place)]);
    }
    if (const size_t end = tag.find("|||"); end != tag.npos && list.IsAutoPooling()) {
      size_t pageSize = 0;
      const bool isNumber = std::from_chars(tag.data(), tag.data() + end, pageSize).ptr == tag.data() + end;
      isNumber&& pageSize > 0 && requests.size() >= pageSize ? list.PoolNextRequests() : list.StopPoolingRequests();
    }
  }
  OnSuccess(tag);
  if (isPlayerValid()) {
    OnGetPendingGiftRequestsSuccessEvent(One<QV_GiftRequests>(CurrentPlayer->giftRequests), changed, tag);
  }
}

void QV_AsyncMultiplayer::OnGiftRequestRetrievalFailedEvent(const FNException& exception, const std::string& tag) {
  Log(fmt::format("OnGiftRequestRetrievalFailedEvent {} tag {}", exception.what(), tag));
  StopGiftPages(tag);
  OnFaliure(exception, tag);
  OnGetPendingGiftRequestsFailureEvent(exception.err_code, exception.err_str, tag);
}

void QV_AsyncMultiplayer::ReplyGiftRequest(const std::shared_ptr<QV_GiftRequest>& request, bool bAccept,
                                           const std::string& tag) {
  const std::optional<FNGiftRequest> answered = QV_GiftRequest::Create(request);
  if (!QV_ServerLayer::Instance().IsGiftingEnabled || !answered) return;
  if (answered->items.empty() || answered->items[0].attribs.IsEmpty()) return;
  if (!isPlayerValid() || !currentPlayerUser || request->userName == CurrentPlayer->userName) return;
  const std::string& sentTag = tag.empty() ? request->id : tag;
  if (InitialCheck(sentTag)) currentPlayerUser->GiftRequestReply(*answered, answered->items, bAccept, sentTag);
}

void QV_AsyncMultiplayer::OnGiftRequestRepliedEvent(const FNGiftRequest& request, bool accepted,
                                                    const std::vector<FNGiftItem>&, const std::string& tag) {
  Log("OnGiftRequestRepliedEvent  tag " + tag);
  std::shared_ptr<QV_GiftRequest> answered;
  if (isPlayerValid()) {
    QV_GiftRequests& list = *CurrentPlayer->giftRequests;
    list.SetPendingReplies(list.PendingReplies() - 1);
    answered = list.GetGiftRequest(request);
    if (answered) {
      answered->bAccepted = accepted;
      answered->bReplied = true;
    }
  }
  OnSuccess(tag);
  if (isPlayerValid()) OnReplyGiftRequestSuccessEvent(answered, tag);
}
