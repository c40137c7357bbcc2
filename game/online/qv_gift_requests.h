#pragma once
#include "game/online/qv_gifts.h"
#include "game/online/request_box.h"

namespace QV_Async {

/// Another player asks for a gift.
class QV_GiftRequest : public Record<QV_GiftRequest>, public Request {
 public:
  std::string type = "QV_Async.QV_GiftRequest";
  double timeRemaining = 0;               ///< seconds; unlike a gift, every request ends
  std::shared_ptr<QV_GiftData> giftData;  ///< what he gets when the player accepts

  std::string TimeRemainingStr() const { return GiftCountdownText(timeRemaining); }

  using Record::Create;
  /// Null without an id or a sender.
  static std::shared_ptr<QV_GiftRequest> Create(const Fenwright::FNGiftRequest& r);
  void CopyFrom(const Fenwright::FNGiftRequest& r);
  /// The request as the backend wants it back with the player's answer; nothing for one without an id or a user name.
  static std::optional<Fenwright::FNGiftRequest> Create(const std::shared_ptr<QV_GiftRequest>& request);
  /// So many seconds later.
  void Update(double delta);

  void Describe(Members& m);
};

/// Who wants gifts of the player. The backend sends them page by page: after `StartPoolingRequests` the facade calls
/// `PoolNextRequests` until a page isn't full.
class QV_GiftRequests : public TaggedRecord<QV_GiftRequests>, public RequestBox<QV_GiftRequest> {
 public:
  static constexpr const char* kType = "QV_Async.QV_GiftRequests";
  std::string type = kType;

  /// Adds a request, or takes over what is new about it. Answers its place, or -1.
  int AddGiftRequest(const Fenwright::FNGiftRequest& r);
  /// Null when there is none.
  std::shared_ptr<QV_GiftRequest> GetGiftRequest(const Fenwright::FNGiftRequest& r) const;

  /// Nothing happens while gifts are switched off.
  void StartPoolingRequests();
  void PoolNextRequests();
  void StopPoolingRequests();
  bool IsAutoPooling() const { return m_isPooling; }
  /// The size of a page.
  int PoolLimit() const { return m_pageSize; }
  void SetPoolLimit(int limit) { m_pageSize = limit < 1 ? kPageSize : limit; }

  /// So many seconds later.
  void Update(double delta);
  /// How many he has yet to answer stays.
  void Clear();

  void Describe(Members& m);

 private:
  static constexpr int kPageSize = 20;

  void AskForPage() const;

  int m_next = 0;  // where the next page starts
  bool m_isPooling = false;
  int m_pageSize = kPageSize;
};

}  // namespace QV_Async
