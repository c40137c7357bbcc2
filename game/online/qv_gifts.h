#pragma once
#include "game/backend/social/gifts.h"
#include "game/online/qv_user.h"

namespace QV_Async {

/// The backend can't tell more of one without an id or a sender.
inline bool IsWhole(const Fenwright::FNGiftRequest& r) { return !r.request_id.empty() && r.sender; }

/// "01 D:02 H:03 M:04 S"; empty for a time that isn't known, below zero.
std::string GiftCountdownText(double seconds);

/// What is in a gift, and until when.
class QV_GiftData : public Record<QV_GiftData> {
 public:
  std::string type = "QV_Async.QV_GiftData";
  int64_t expiryTimeStamp = 0;  ///< seconds since 1970; 0 for one that never expires
  JsonValue::Map customData;    ///< "expiry" tells the receiver the time above

  explicit QV_GiftData(int64_t expiryTimeStampSec = 0);

  using Record::Create;
  /// The gift as the backend carries it; nothing for an empty one.
  static std::optional<Fenwright::FNGiftItem> Create(const std::shared_ptr<QV_GiftData>& gift);
  /// Takes over the first item that was sent; there may be no record yet. False when nothing is in it.
  static bool Read(const std::vector<Fenwright::FNGiftItem>& items, std::shared_ptr<QV_GiftData>& gift);

  bool IsOver(int64_t currentTime) const { return expiryTimeStamp != 0 && expiryTimeStamp < currentTime; }

  void Describe(Members& m) { m("type", type)("expiryTimeStamp", expiryTimeStamp)("customData", customData); }
};

/// What another player has sent, whom the player had asked for it.
class QV_Gift : public Record<QV_Gift> {
 public:
  std::string type = "QV_Async.QV_Gift";
  std::string id;
  std::string userName;  ///< of the sender, at the backend
  std::string name;      ///< of the sender, to show
  std::shared_ptr<QV_User> fromUser;
  std::shared_ptr<QV_GiftData> giftData;
  bool bExpired = false;
  bool bClaimed = false;
  double timeRemaining = 0;  ///< seconds

  bool IsValid() const { return !bExpired && !bClaimed; }
  std::string TimeRemainingStr() const { return GiftCountdownText(timeRemaining); }

  using Record::Create;
  /// Null without an id or a sender.
  static std::shared_ptr<QV_Gift> Create(const Fenwright::FNGiftRequest& r);
  void CopyFrom(const Fenwright::FNGiftRequest& r);
  /// Notes the answer, too.
  bool IsExpired(int64_t currentTime);
  /// So many seconds later.
  void Update(double delta);
  /// The name under which the sender's picture is kept.
  std::string GetKey() const;
  /// Gives a gift without data empty ones.
  std::string ToJson();

  void Describe(Members& m);
};

/// The gifts that the player has got.
class QV_Gifts : public Record<QV_Gifts> {
 public:
  std::string type = "QV_Async.QV_Gifts";
  std::string id, userName;
  int64_t updatedOn = 0;
  std::optional<std::vector<std::shared_ptr<QV_Gift>>> giftList;  ///< in the order in which they came
  int count() const { return giftList ? static_cast<int>(giftList->size()) : 0; }

  /// Expired ones count as well, unless they were known when their time ran out.
  int UnClaimedGifts() const { return m_unclaimed; }
  void SetUnClaimedGifts(int count) { m_unclaimed = std::max(count, 0); }

  /// Adds a gift, or takes over what is new about it. Answers its place, or -1.
  int AddGift(const Fenwright::FNGiftRequest& r);
  /// What is in it, once; null for one that has expired.
  std::shared_ptr<QV_GiftData> ClaimGift(const std::shared_ptr<QV_Gift>& gift);
  void CheckForExpiry(int64_t currentTime);
  bool IsExpired(const std::shared_ptr<QV_Gift>& gift, int64_t currentTime) const;
  std::shared_ptr<QV_Gift> GetGift(int index) const;
  /// So many seconds later.
  void Update(double delta);
  void Clear();

  void Describe(Members& m);

 private:
  Ids m_ids;
  int m_unclaimed = 0;
};

}  // namespace QV_Async
