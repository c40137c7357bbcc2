#pragma once
#include <mutex>

#include "engine/storage/database.h"

/// A transaction of a request that writes. SQLite lets in whoever asks at the right moment, and refuses after five
/// seconds who never did: of 200 players at once some are so unlucky. Here each waits for the one before.
class QueuedTransaction {
 public:
  explicit QueuedTransaction(Database& database) : m_turn(s_turns), m_transaction(database) {}
  void Commit() { m_transaction.Commit(); }

 private:
  static inline std::mutex s_turns;
  std::lock_guard<std::mutex> m_turn;
  Transaction m_transaction;
};
