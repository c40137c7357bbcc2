/*
 * Keeps the player's friends and asks the backend for them page by page. UpdateFriendList sends a
 * request starting at m_next, and AddFriend moves m_next on for each friend that arrives while
 * updating is on. The filter is remembered between pages, so that a call with None can go on where
 * the last one ended.
 */
#include "game/online/qv_friends.h"

#include "game/online/upper_online.h"

namespace QV_Async {

std::shared_ptr<QV_Friend> QV_Friend::Create(const Fenwright::FNFriend& f) { return MakeFrom<QV_Friend>(f); }

void QV_Friend::CopyFrom(const Fenwright::FNFriend& f) {
  using Status = QV_AsyncMultiplayer::QV_Friend_Status;
  // Any status but REGISTERED counts as NonPlaying, so a friend that was read never has None.
  status = f.status == Fenwright::FNFriendStatus::REGISTERED ? Status::Playing : Status::NonPlaying;
  id = f.id;
  ReadPerson(f.attrs, f.user);
}

void QV_Friend::Describe(Members& m) {
  m("type", type)("id", id)("userName", userName)("uType", uType)("name", name)("source", source)("picUrl", picUrl);
  m("firstName", firstName)("lastName", lastName)("email", email)("status", status)("user", user);
}

int QV_Friends::AddFriend(const Fenwright::FNFriend& f) {
  const std::shared_ptr<QV_Friend> read = QV_Friend::Create(f);
  const auto known = std::ranges::find_if(friendList, [&](const auto& other) {
    // Friends of social networks may come without an id.
    const bool isOfSameName = other->firstName == read->firstName && other->lastName == read->lastName;
    // Equal ids decide, whatever the names are. Only when both ids are empty must first and last
    // name match too, so two friends called Ann Lee with ids 5 and 6 stay apart.
    return other->id == read->id && (!read->id.empty() || isOfSameName);
  });
  // Taken before push_back, which may invalidate the iterator. For a new friend the search ends at
  // the end of the list, so the place equals the old size, which is the index he is about to get.
  const auto place = static_cast<int>(known - friendList.begin());
  if (known != friendList.end()) {
    (*known)->CopyFrom(f);
  } else {
    friendList.push_back(read);
    read->LoadPicture(false);
  }
  // Known friends count as well, because m_next is a position in the backend's list and not in
  // this one.
  if (m_isAutoUpdating) ++m_next;
  return place;
}

void QV_Friends::UpdateFriendList(QV_Friend_Status status) {
  // None never counts as another filter; it means to go on with the present one.
  const bool isOther = status != QV_Friend_Status::None && status != m_filter;
  // After a stop the pages start at 0 again, even with the same filter. With updating on and 10
  // friends received, None asks from 10.
  if (!m_isAutoUpdating || isOther) m_next = 0;
  if (isOther) m_filter = status;
  // Must be on before the friends arrive, or AddFriend wouldn't move m_next.
  m_isAutoUpdating = true;
  UpperOnline::GetFriendList(m_filter, m_next, m_pageSize, NameOf(m_filter) + "|||" + userName);
}

void QV_Friends::StopAutoUpdate() {
  m_isAutoUpdating = false;
  m_filter = QV_Friend_Status::None;
}

void QV_Friends::Clear() {
  friendList.clear();
  StopAutoUpdate();
  m_next = 0;
  m_pageSize = 0;
}

void QV_Friends::Describe(Members& m) {
  m("type", type)("userName", userName);
  m.ReadOnly("count", [&] { return count(); });
  m("friendList", friendList);
  m.ReadOnly("IsAutoUpdating", [&] { return IsAutoUpdating(); }).ReadOnly("AutoLimit", [&] { return AutoLimit(); });
}

}  // namespace QV_Async
