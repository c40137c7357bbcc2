/*
 * Turns gift requests from the backend into records, counts down their time and gives out what is
 * in them once. A request goes to AddGift, which adds or refreshes a QV_Gift; its CopyFrom merges
 * the first item into a QV_GiftData and works out expiry and time left. Afterwards bExpired
 * follows either a clock time, through IsExpired, or the seconds passed to Update. Running out of
 * time this way leaves m_unclaimed alone; AddGift and ClaimGift adjust it.
 */
#include "game/online/qv_gifts.h"

#include <charconv>
#include <cmath>

#include "engine/core/text.h"
#include "game/online/qv_extern_declarations.h"

namespace QV_Async {

using Fenwright::FNGiftItem;
using Fenwright::FNGiftRequest;

namespace {

/// Other players write it. What is no time never comes.
int64_t TimeIn(const JsonValue& value) {
  if (const int64_t* whole = value.AsInt()) return *whole;
  if (const double* number = value.AsDouble()) {
    // 2^63 is the first double above the range of int64_t, so whatever is smaller in size can be
    // rounded without overflow. NaN fails the comparison and gives 0 as well.
    constexpr double kTooLarge = 0x1p63;
    return std::abs(*number) < kTooLarge ? std::llrint(*number) : 0;
  }
  if (!value.AsText()) return 0;
  const std::string_view text = Trimmed(*value.AsText());
  int64_t time = 0;
  const auto [end, error] = std::from_chars(text.begin(), text.end(), time);
  // The whole text must be a number: "120" gives 120, but "120s" stops early and gives 0, as does
  // a number too large for int64_t.
  return error == std::errc() && end == text.end() ? time : 0;
}

}  // namespace

std::string GiftCountdownText(double seconds) {
  // Written as a negation so that NaN, too, gives an empty text.
  if (!(seconds > -1)) return {};
  // Rounding to milliseconds keeps 59.9996 from being shown as 59 S: it becomes 60 and so 01 M:00
  // S.
  const TimeSpan left = TimeSpan::Seconds(std::round(seconds * 1000) / 1000);
  return fmt::format("{:02} D:{:02} H:{:02} M:{:02} S", left.Days(), left.Hours(), left.Minutes(), left.Seconds());
}

QV_GiftData::QV_GiftData(int64_t expiryTimeStampSec) : expiryTimeStamp(expiryTimeStampSec) {
  // Create sends customData and not expiryTimeStamp, so the time has to stand here as well. A
  // later change of the member alone doesn't reach the receiver.
  customData["expiry"] = std::to_string(expiryTimeStamp);
}

std::optional<FNGiftItem> QV_GiftData::Create(const std::shared_ptr<QV_GiftData>& gift) {
  if (!gift || gift->customData.IsEmpty()) return std::nullopt;
  FNGiftItem item;
  for (const auto& [name, value] : gift->customData) {
    // These two names are flags of the item itself and stay out of attribs. A value for them that
    // isn't a bool is dropped, and the item keeps its default.
    bool* mark = name == "auto_process" ? &item.auto_process : name == "processed" ? &item.processed : nullptr;
    if (!mark) {
      item.attribs[name] = value;
    } else if (const bool* isSet = value.AsBool()) {
      *mark = *isSet;
    }
  }
  return item;
}

bool QV_GiftData::Read(const std::vector<FNGiftItem>& items, std::shared_ptr<QV_GiftData>& gift) {
  if (items.empty() || items[0].attribs.IsEmpty()) return false;
  if (!gift) gift = std::make_shared<QV_GiftData>();
  // This merges: names that the item lacks keep their old value. A new record starts with "expiry"
  // at "0", so an item without one makes a gift that doesn't expire.
  for (const auto& [name, value] : items[0].attribs) gift->customData[name] = value;
  if (const JsonValue* expiry = gift->customData.Find("expiry")) gift->expiryTimeStamp = TimeIn(*expiry);
  return true;
}

std::shared_ptr<QV_Gift> QV_Gift::Create(const FNGiftRequest& r) { return IsWhole(r) ? MakeFrom<QV_Gift>(r) : nullptr; }

void QV_Gift::CopyFrom(const FNGiftRequest& r) {
  if (!IsWhole(r)) return;
  id = r.request_id;
  userName = r.sender->id;
  if (!fromUser) fromUser = std::make_shared<QV_User>();
  fromUser->userName = userName;
  fromUser->CopyFrom(r.sender);
  if (QV_GiftData::Read(r.items, giftData)) {
    const int64_t now = QV_AsyncMultiplayer::TimeInSeconds();
    bExpired = giftData->IsOver(now);
    // With expiry at 1000 and the clock at 940, 60 seconds remain. A gift without expiry isn't
    // given a time, and Update leaves it alone.
    if (!bExpired && giftData->expiryTimeStamp > 0) {
      timeRemaining = static_cast<double>(giftData->expiryTimeStamp - now);
    }
  }
  // GetKey reads fromUser, so the sender has to be filled in first.
  QV_WWWRequest::AddTexture(fromUser->GetPic(), GetKey());
  name = fromUser->name = QV_AsyncMultiplayer::GetName(fromUser->userName, fromUser->uType, fromUser->firstName,
                                                       fromUser->lastName, fromUser->email);
}

bool QV_Gift::IsExpired(int64_t currentTime) {
  // Without data there is nothing to judge by, and the last answer stands. In the very second of
  // its expiry a gift isn't over yet.
  if (giftData) bExpired = giftData->IsOver(currentTime);
  return bExpired;
}

void QV_Gift::Update(double delta) {
  // An expiry of 0 has to leave here: with timeRemaining at 0, the first step would otherwise end
  // a gift that has no end.
  if (!IsValid() || !giftData || giftData->expiryTimeStamp == 0) return;
  timeRemaining -= delta;
  bExpired = timeRemaining < 0;
  if (bExpired) timeRemaining = 0;
}

std::string QV_Gift::GetKey() const {
  if (!fromUser) return {};
  return fromUser->userName.empty() ? fromUser->firstName + "_" + fromUser->lastName : fromUser->userName;
}

std::string QV_Gift::ToJson() {
  if (!giftData) giftData = std::make_shared<QV_GiftData>();
  return Record::ToJson();
}

void QV_Gift::Describe(Members& m) {
  m("type", type)("id", id)("userName", userName)("name", name)("fromUser", fromUser)("giftData", giftData);
  m("bExpired", bExpired)("bClaimed", bClaimed)("timeRemaining", timeRemaining);
  m.ReadOnly("IsValid", [&] { return IsValid(); }).ReadOnly("TimeRemainingStr", [&] { return TimeRemainingStr(); });
}

int QV_Gifts::AddGift(const FNGiftRequest& r) {
  if (!IsWhole(r)) return -1;
  if (!giftList) giftList.emplace();
  const std::shared_ptr<QV_Gift> known = FindById(*giftList, r.request_id);
  // Asked before AddOrRefresh, because the refresh can change bExpired.
  const bool wasValid = known && known->IsValid();
  const Place place = AddOrRefresh(*giftList, m_ids, r.request_id, r, kAllAreWelcome);
  const std::shared_ptr<QV_Gift> gift = GetGift(place.index);
  if (place.isNew) {
    gift->fromUser->LoadPicture(false);
    // ToJson also creates missing giftData, so a new gift has a record from here on even when
    // nothing came with it.
    QV_ExternDeclarations::NativeLog(gift->ToJson(), QV_ExternDeclarations::LogType::Error);
    ++m_unclaimed;
  } else if (wasValid && gift->bExpired) {
    // A claimed gift was taken off by ClaimGift and wasn't valid before the refresh, so it isn't
    // taken off again.
    --m_unclaimed;
  }
  return place.index;
}

std::shared_ptr<QV_GiftData> QV_Gifts::ClaimGift(const std::shared_ptr<QV_Gift>& gift) {
  if (!gift || count() == 0) return nullptr;
  // Judged anew by the clock, since the gift may have run out after the last Update. The check
  // below also turns down a second claim.
  gift->IsExpired(QV_AsyncMultiplayer::TimeInSeconds());
  if (!gift->IsValid()) return nullptr;
  gift->bClaimed = true;
  --m_unclaimed;
  return gift->giftData;
}

void QV_Gifts::CheckForExpiry(int64_t currentTime) {
  for (int i = 0; i < count(); ++i) GetGift(i)->IsExpired(currentTime);
}

bool QV_Gifts::IsExpired(const std::shared_ptr<QV_Gift>& gift, int64_t currentTime) const {
  return gift && count() > 0 && gift->IsExpired(currentTime);
}

std::shared_ptr<QV_Gift> QV_Gifts::GetGift(int index) const {
  // A missing list has a count of 0, so it gives null like an index out of range.
  return index >= 0 && index < count() ? (*giftList)[static_cast<size_t>(index)] : nullptr;
}

void QV_Gifts::Update(double delta) {
  for (int i = 0; i < count(); ++i) GetGift(i)->Update(delta);
}

void QV_Gifts::Clear() {
  giftList.reset();
  m_ids.clear();
  m_unclaimed = 0;
}

void QV_Gifts::Describe(Members& m) {
  m("type", type)("id", id)("userName", userName)("updatedOn", updatedOn);
  m.ReadOnly("count", [&] { return count(); });
  m("UnClaimedGifts", m_unclaimed)("giftList", giftList);
}

}  // namespace QV_Async
