#include "engine/storage/preferences.h"

#include <atomic>
#include <chrono>
#include <condition_variable>
#include <mutex>
#include <thread>
#include <utility>

#include "engine/storage/data_folder.h"
#include "engine/storage/preference_file.h"

namespace {

constexpr auto kCollectingTime = std::chrono::milliseconds(500);
constexpr auto kRetryTime = std::chrono::seconds(5);

}  // namespace

/// The values in memory, and the thread that writes their changes.
class Preferences::Store {
 public:
  explicit Store(const std::filesystem::path& file) : m_file(file), m_values(m_file.Load()) {
    m_isRestored = m_file.IsRestored();
    m_writer = std::thread([this] { WriteNowAndThen(); });
  }

  ~Store() {
    {
      std::lock_guard lock(m_mutex);
      m_isClosing = true;
    }
    m_wake.notify_all();
    m_writer.join();
    Save();
  }

  template <class T>
  void Set(const std::string& name, const T& value) {
    std::lock_guard lock(m_mutex);
    auto [place, isNew] = m_values.try_emplace(name, value);
    if (!isNew && place->second == PreferenceValue(value)) return;
    place->second = value;
    Change({.values = {{name, value}}});
  }

  template <class T>
  T Get(const std::string& name, const T& otherwise) const {
    std::lock_guard lock(m_mutex);
    auto found = m_values.find(name);
    const T* value = found == m_values.end() ? nullptr : std::get_if<T>(&found->second);
    return value ? *value : otherwise;
  }

  bool Has(const std::string& name) const {
    std::lock_guard lock(m_mutex);
    return m_values.contains(name);
  }

  void Delete(const std::string& name) {
    std::lock_guard lock(m_mutex);
    if (m_values.erase(name) > 0) Change({.values = {{name, std::nullopt}}});
  }

  void DeleteAll() {
    std::lock_guard lock(m_mutex);
    m_values.clear();
    Change({.deleteAll = true});
  }

  bool TakeRestored() { return m_isRestored.exchange(false); }

  bool Save() {
    std::lock_guard saving(m_saving);
    std::unique_lock lock(m_mutex);
    PreferenceChanges changes = std::exchange(m_waiting, {});
    if (m_file.HasVanished()) changes = {.deleteAll = true, .values = {m_values.begin(), m_values.end()}};
    if (changes.IsEmpty()) return true;
    lock.unlock();
    m_isRefused = !m_file.Write(changes);
    if (!m_isRefused) return true;
    lock.lock();
    changes.Append(std::exchange(m_waiting, {}));
    m_waiting = std::move(changes);
    return false;
  }

  void BeginHold() {
    std::lock_guard lock(m_mutex);
    ++m_holds;
  }
  void EndHold() {
    std::lock_guard lock(m_mutex);
    if (--m_holds == 0) Change(std::exchange(m_held, {}));
  }

 private:
  void Change(PreferenceChanges change) {
    if (m_holds > 0) {
      m_held.Append(std::move(change));
      return;
    }
    if (m_waiting.IsEmpty()) m_wake.notify_all();
    m_waiting.Append(std::move(change));
  }

  void WriteNowAndThen() {
    std::unique_lock lock(m_mutex);
    while (!m_isClosing) {
      m_wake.wait(lock, [this] { return m_isClosing || !m_waiting.IsEmpty(); });
      auto time = m_isRefused ? std::chrono::milliseconds(kRetryTime) : kCollectingTime;
      m_wake.wait_for(lock, time, [this] { return m_isClosing; });
      lock.unlock();
      Save();
      lock.lock();
    }
  }

  std::mutex m_saving;  ///< taken before `m_mutex`, so that writes keep the order of the changes
  PreferenceFile m_file;
  std::atomic<bool> m_isRefused = false, m_isRestored = false;

  mutable std::mutex m_mutex;  ///< guards everything below
  PreferenceValues m_values;
  PreferenceChanges m_waiting;  ///< for the next write
  PreferenceChanges m_held;     ///< for the end of the last hold
  int m_holds = 0;
  bool m_isClosing = false;
  std::condition_variable m_wake;

  std::thread m_writer;
};

Preferences& Preferences::Shared() {
  static Preferences preferences(DataFolder() / "preferences.db");
  return preferences;
}

Preferences::Preferences(const std::filesystem::path& file) : m_store(std::make_unique<Store>(file)) {}
Preferences::~Preferences() = default;

void Preferences::SetInt(const std::string& name, int value) { m_store->Set(name, value); }
void Preferences::SetFloat(const std::string& name, float value) { m_store->Set(name, value); }
void Preferences::SetString(const std::string& name, const std::string& value) { m_store->Set(name, value); }

int Preferences::GetInt(const std::string& name, int otherwise) const { return m_store->Get(name, otherwise); }
float Preferences::GetFloat(const std::string& name, float otherwise) const { return m_store->Get(name, otherwise); }
std::string Preferences::GetString(const std::string& name, const std::string& otherwise) const {
  return m_store->Get(name, otherwise);
}

bool Preferences::HasKey(const std::string& name) const { return m_store->Has(name); }
void Preferences::DeleteKey(const std::string& name) { m_store->Delete(name); }
void Preferences::DeleteAll() { m_store->DeleteAll(); }
bool Preferences::TakeRestored() { return m_store->TakeRestored(); }
bool Preferences::Save() { return m_store->Save(); }

Preferences::Hold::Hold(Preferences& preferences) : m_preferences(preferences) { preferences.m_store->BeginHold(); }
Preferences::Hold::~Hold() { m_preferences.m_store->EndHold(); }
