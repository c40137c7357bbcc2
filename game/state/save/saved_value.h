#pragma once
#include <cstdint>
#include <cstdlib>
#include <string>
#include <type_traits>

#include "game/state/save/custom_player_pref.h"

/// A variable that lives in the save: reading it asks the save, assigning to it writes there at once. Absent ones are
/// 0, false or empty. To be sure of the type, name it: `int count = Globals::LoadingTipsCnt;`.
template <class T>
class SavedValue {
 public:
  using Written = void (*)(T value);

  /// `written` is called after each assignment.
  constexpr explicit SavedValue(const char* key, bool icloudSave = true, Written written = nullptr)
      : m_key(key), m_icloudSave(icloudSave), m_written(written) {}
  SavedValue(const SavedValue&) = delete;

  operator T() const {
    if constexpr (std::is_same_v<T, std::string>) {
      return CustomPlayerPref::GetString(m_key);
    } else if constexpr (std::is_same_v<T, int64_t>) {
      return std::strtoll(CustomPlayerPref::GetString(m_key).c_str(), nullptr, 10);
    } else {
      return static_cast<T>(CustomPlayerPref::GetInt(m_key));
    }
  }
  void operator=(T value) {
    if constexpr (std::is_same_v<T, std::string>) {
      CustomPlayerPref::SetString(m_key, value, m_icloudSave);
    } else if constexpr (std::is_same_v<T, int64_t>) {
      CustomPlayerPref::SetString(m_key, std::to_string(value), m_icloudSave);
    } else {
      CustomPlayerPref::SetInt(m_key, static_cast<int>(value), m_icloudSave);
    }
    if (m_written) m_written(value);
  }

 private:
  const char* m_key;
  bool m_icloudSave;
  Written m_written;
};

/// A flag that turns once and for good: whatever is assigned to it, even `false`, turns it.
class OneWayFlag {
 public:
  enum Start : bool { StartsFalse = false, StartsTrue = true };

  constexpr explicit OneWayFlag(const char* key, Start start) : m_key(key), m_start(start) {}
  OneWayFlag(const OneWayFlag&) = delete;

  operator bool() const { return (CustomPlayerPref::GetInt(m_key) != 0) != m_start; }
  void operator=(bool) { CustomPlayerPref::SetInt(m_key, 1, true); }

 private:
  const char* m_key;
  Start m_start;
};
