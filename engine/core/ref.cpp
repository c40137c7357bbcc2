#include "engine/core/ref.h"

#include <array>
#include <memory>
#include <mutex>
#include <string>
#include <vector>

namespace {

/// Generations stand in blocks that never move, so that worker threads can read them without a lock.
class Slots {
 public:
  Target::Handle Take() {
    std::lock_guard lock(m_mutex);
    uint32_t slot;
    if (m_free.empty()) {
      slot = m_count++;
      auto& block = m_blocks.at(slot / kBlock);
      if (!block) block = std::make_unique<Block>();
    } else {
      slot = m_free.back();
      m_free.pop_back();
    }
    return {slot, Generation(slot).load(std::memory_order_relaxed)};
  }
  void Give(uint32_t slot) {
    Generation(slot).fetch_add(1, std::memory_order_release);
    std::lock_guard lock(m_mutex);
    m_free.push_back(slot);
  }
  std::atomic<uint32_t>& Generation(uint32_t slot) { return (*m_blocks[slot / kBlock])[slot % kBlock]; }

 private:
  static constexpr uint32_t kBlock = 4096;
  struct Block : std::array<std::atomic<uint32_t>, kBlock> {
    Block() {
      for (auto& generation : *this) generation = 1;  // 0 belongs to empty references
    }
  };
  std::array<std::unique_ptr<Block>, 4096> m_blocks;
  std::vector<uint32_t> m_free;
  std::mutex m_mutex;
  uint32_t m_count = 0;
};

Slots& AllSlots() {
  static auto* slots = new Slots;  // references may be tested until the very end of the process
  return *slots;
}

}  // namespace

bool Target::Handle::IsAlive() const {
  return generation != 0 && AllSlots().Generation(slot).load(std::memory_order_acquire) == generation;
}

Target::Target() : m_handle(AllSlots().Take()) {}

Target::~Target() { Expire(); }

void Target::Expire() {
  if (m_handle.generation == 0) return;
  AllSlots().Give(m_handle.slot);
  m_handle = {};
}

EmptyRef::EmptyRef(const char* type) : std::runtime_error("empty reference: " + std::string(type)) {}
