#pragma once
#include <algorithm>
#include <vector>

#include "game/backend/shared_user.h"

namespace Fenwright {

/// Something that a match knows of each of its players, in the order in which they came. Players count as the same only
/// when they are the same object. The table keeps them, except the match's owner, who keeps the match.
template <class T>
class PlayerTable {
 public:
  struct Row {
    /// None when this is the owner, and he is gone.
    SharedUser Player() const { return kept ? kept : owner.lock(); }

    SharedUser kept;
    std::weak_ptr<FNUser> owner;
    T value;
  };

  explicit PlayerTable(std::weak_ptr<FNUser> owner) : m_owner(std::move(owner)) {}

  const T* Find(const SharedUser& player) const {
    const auto row = std::find_if(m_rows.begin(), m_rows.end(), [&](const Row& row) { return row.Player() == player; });
    return player && row != m_rows.end() ? &row->value : nullptr;
  }
  T* Find(const SharedUser& player) { return const_cast<T*>(std::as_const(*this).Find(player)); }
  /// What is known of him; it is made if need be.
  T& operator[](const SharedUser& player) {
    if (T* known = Find(player)) return *known;
    const bool isOwner = player == m_owner.lock();
    m_rows.push_back(
        {.kept = isOwner ? nullptr : player, .owner = isOwner ? m_owner : std::weak_ptr<FNUser>(), .value = {}});
    return m_rows.back().value;
  }
  void Clear() { m_rows.clear(); }
  size_t Size() const { return m_rows.size(); }
  bool IsEmpty() const { return m_rows.empty(); }

  auto begin() { return m_rows.begin(); }
  auto end() { return m_rows.end(); }
  auto begin() const { return m_rows.begin(); }
  auto end() const { return m_rows.end(); }

 private:
  std::weak_ptr<FNUser> m_owner;
  std::vector<Row> m_rows;
};

}  // namespace Fenwright
