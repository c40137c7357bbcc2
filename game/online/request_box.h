#pragma once
#include "game/online/contact.h"
#include "game/online/qv_extern_declarations.h"

namespace QV_Async {

/// The requests that others have sent to the player.
template <class T>
class RequestBox {
 public:
  std::string userName;
  std::vector<std::shared_ptr<T>> requestList;
  int count() const { return static_cast<int>(requestList.size()); }

  /// How many he has yet to answer.
  int PendingReplies() const { return m_pendingReplies; }
  void SetPendingReplies(int count) { m_pendingReplies = std::max(count, 0); }
  /// How many he has yet to answer stays.
  void Clear();

 protected:
  template <class Source>
  int Add(const std::string& id, const Source& source);
  std::shared_ptr<T> Find(const std::string& id) const { return FindById(requestList, id); }

  int m_pendingReplies = 0;

 private:
  Ids m_ids;
};

template <class T>
template <class Source>
int RequestBox<T>::Add(const std::string& id, const Source& source) {
  const Place place = AddOrRefresh(requestList, m_ids, id, source, kAllAreWelcome);
  if (place.isNew) {
    T& request = *requestList[static_cast<size_t>(place.index)];
    request.LoadPicture(false);
    QV_ExternDeclarations::NativeLog(request.ToJson(), QV_ExternDeclarations::LogType::Error);
    if (!request.bReplied) ++m_pendingReplies;
  }
  return place.index;
}

template <class T>
void RequestBox<T>::Clear() {
  requestList.clear();
  m_ids.clear();
}

}  // namespace QV_Async
