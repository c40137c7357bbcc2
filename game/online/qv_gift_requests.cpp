/*
 * Holds other players' requests for gifts, counts down their time and fetches them from the
 * backend page by page. StartPoolingRequests asks for the first page, each PoolNextRequests for
 * the one after it, and StopPoolingRequests goes back to the beginning. For the answer, a request
 * is rebuilt from its id, the user name and the gift.
 */
#include "game/online/qv_gift_requests.h"

#include "game/online/upper_online.h"

namespace QV_Async {

using Fenwright::FNGiftRequest;

std::shared_ptr<QV_GiftRequest> QV_GiftRequest::Create(const FNGiftRequest& r) {
  return IsWhole(r) ? MakeFrom<QV_GiftRequest>(r) : nullptr;
}

void QV_GiftRequest::CopyFrom(const FNGiftRequest& r) {
  if (!IsWhole(r)) return;
  id = r.request_id;
  ReadPerson(r.sender->attribs(), r.sender);
  // When no gift can be read from the items, the time fields below keep their values.
  if (!QV_GiftData::Read(r.items, giftData)) return;
  const auto now = static_cast<double>(QV_AsyncMultiplayer::TimeInSeconds());
  // Both sides are doubles, so a time in the past comes out negative. An expiry of 1000 at 940
  // leaves 60 seconds; at 1030 it gives -30, which means expired with 0 remaining. Exactly 0 isn't
  // expired yet.
  const double left = static_cast<double>(r.expiry_timestamp) - now;
  bExpired = left < 0;
  timeRemaining = std::max(left, 0.0);
}

std::optional<FNGiftRequest> QV_GiftRequest::Create(const std::shared_ptr<QV_GiftRequest>& request) {
  if (!request || request->id.empty() || request->userName.empty()) return std::nullopt;
  QV_ExternDeclarations::NativeLog(fmt::format("timeRemaining {}", request->timeRemaining));
  // As only the user name is needed here, the sender is a new user with that single attribute.
  FNGiftRequest answered{.sender = std::make_shared<Fenwright::FNUser>("username", request->userName),
                         .request_id = request->id,
                         .items = {}};
  // If the record's gift yields no item, the request still goes back, with an empty list.
  if (const auto item = QV_GiftData::Create(request->giftData)) answered.items.push_back(*item);
  return answered;
}

void QV_GiftRequest::Update(double delta) {
  // Requests that are no longer pending keep the time at which they stopped.
  if (!IsPending()) return;
  timeRemaining -= delta;
  // The sign is read before the time is set to 0. With 0.5 seconds left and a delta of 1 the
  // result is -0.5, so the request expires and shows 0.
  bExpired = timeRemaining < 0;
  if (bExpired) timeRemaining = 0;
}

void QV_GiftRequest::Describe(Members& m) {
  m("type", type)("id", id)("userName", userName)("uType", uType)("name", name)("source", source)("picUrl", picUrl);
  m("firstName", firstName)("lastName", lastName)("email", email)("bAccepted", bAccepted)("bExpired", bExpired);
  m("bReplied", bReplied)("timeRemaining", timeRemaining)("user", user)("giftData", giftData);
  m.ReadOnly("TimeRemainingStr", [&] { return TimeRemainingStr(); });
}

int QV_GiftRequests::AddGiftRequest(const FNGiftRequest& r) { return IsWhole(r) ? Add(r.request_id, r) : -1; }

std::shared_ptr<QV_GiftRequest> QV_GiftRequests::GetGiftRequest(const FNGiftRequest& r) const {
  return IsWhole(r) ? Find(r.request_id) : nullptr;
}

void QV_GiftRequests::StartPoolingRequests() {
  // A second start while pages are still coming does nothing, so the position isn't disturbed and
  // no page is asked for twice.
  if (m_isPooling || !QV_ServerLayer::Instance().IsGiftingEnabled) return;
  m_isPooling = true;
  AskForPage();
}

void QV_GiftRequests::PoolNextRequests() {
  if (!m_isPooling) return;
  // Moves on by a whole page, whatever number of requests came: with 20 a page the starts are 0,
  // 20, 40. It should therefore be called only after a full page.
  m_next += m_pageSize;
  AskForPage();
}

void QV_GiftRequests::StopPoolingRequests() {
  m_isPooling = false;
  // Lets the next start begin with the first page.
  m_next = 0;
}

void QV_GiftRequests::AskForPage() const {
  // The tag starts with the page size, like "20|||ann".
  UpperOnline::GetPendingGiftRequests(m_next, m_pageSize, fmt::format("{}|||{}", m_pageSize, userName));
}

void QV_GiftRequests::Update(double delta) {
  for (const auto& request : requestList) request->Update(delta);
}

void QV_GiftRequests::Clear() {
  // The base class must be named, because this method hides the one of the same name and would
  // otherwise call itself without end.
  RequestBox::Clear();
  StopPoolingRequests();
}

void QV_GiftRequests::Describe(Members& m) {
  m("type", type)("userName", userName);
  m.ReadOnly("count", [&] { return count(); });
  m("PendingReplies", m_pendingReplies)("requestList", requestList);
  m.ReadOnly("IsAutoPooling", [&] { return IsAutoPooling(); });
  m("PoolLimit", m_pageSize);
}

}  // namespace QV_Async
