// The player's save at the backend, version "latest".
#include "game/backend/player/fn_user.h"
#include "game/backend/player/storage.h"
#include "game/online/attributes.h"
#include "game/online/qv_user.h"

using namespace QV_Async;
using Fenwright::FNAppState;
using Fenwright::SharedUser;

namespace {

constexpr const char* kVersion = "latest";

// Entries without a key are left out, and of entries with the same key the last one stays. An
// answer with nothing usable gives an empty map, which both handlers below take as no save.
JsonValue::Map EntriesOf(const FNAppState& state) {
  JsonValue::Map entries;
  for (const auto& entry : state.entries) {
    if (!entry.key.empty()) entries[entry.key] = entry.value;
  }
  return entries;
}

}  // namespace

// One value for the whole program, made at the first call. It stays null until LearnSavedData
// turns it into a map.
JsonValue& QV_AsyncMultiplayer::KnownData() {
  static JsonValue data;
  return data;
}

const JsonValue& QV_AsyncMultiplayer::SavedData() { return KnownData(); }

void QV_AsyncMultiplayer::GetUserSavedData(const SavedKeys& keys, const std::string& tag) {
  GetUserSavedData(UserName(), keys, tag);
}

void QV_AsyncMultiplayer::GetUserSavedData(const std::string& userName, const SavedKeys& keys, const std::string& tag) {
  if (!QV_ServerLayer::Instance().IsEnabled) return;
  const SharedUser user = GetUser(QV_Login_Type::UserName, userName);
  // The user is looked up before InitialCheck, because that counts the tag, and a counted request
  // that is never sent would keep the indicator busy.
  if (user && InitialCheck(tag)) user->FetchAppState(kVersion, keys, tag);
}

void QV_AsyncMultiplayer::UpdatePlayerSavedData(SavedValues& data, const std::string& tag) {
  if (!IsLoginCreated() || data.empty() || !QV_ServerLayer::Instance().IsEnabled) return;
  if (const JsonValue::Map* known = SavedData().AsMap()) {
    // The caller's values win, since emplace leaves a present key alone: with a=1, b=2 known and
    // b=3 given, a=1 and b=3 go out. The caller's own map is filled up too.
    for (const auto& [key, text] : TextsIn(*known)) data.emplace(key, text);
  }
  if (!InitialCheck(tag)) return;
  OrderedMap<std::string> states;
  for (const auto& [key, value] : data) states[key] = value;
  GetUser(LoginType(), UserName())->UpdateAppState(states, kVersion, tag);
}

/// Only what belongs to the player may go into his next upload.
void QV_AsyncMultiplayer::LearnSavedData(const SharedUser& user, const JsonValue::Map& entries) {
  // UpdatePlayerSavedData sends everything known, so entries of another user, whose save can also
  // be asked for, must not get in.
  if (!IsLoginCreated() || !IsNamed(*user, UserName())) return;
  JsonValue& known = KnownData();
  if (!known.AsMap()) known = JsonValue::Map();
  for (const auto& [key, value] : entries) (*known.AsMap())[key] = value;
}

void QV_AsyncMultiplayer::OnStateRetrievedEvent(const SharedUser& user, const std::string&, const FNAppState& state,
                                                const std::string& tag) {
  OnSuccess(tag);
  JsonValue data;
  // Without what is known besides: an answer that is no save would look like one, and take the player's place.
  if (const JsonValue::Map entries = EntriesOf(state); !entries.IsEmpty()) {
    LearnSavedData(user, entries);
    data = entries;
  }
  OnGetUserSavedDataSuccessEvent(QV_User::Create(user), data, tag);
}

void QV_AsyncMultiplayer::OnStateUpdatedEvent(const SharedUser& user, const std::string&, const FNAppState& state,
                                              const std::string& tag) {
  OnSuccess(tag);
  JsonValue data;
  if (const JsonValue::Map entries = EntriesOf(state); !entries.IsEmpty()) {
    LearnSavedData(user, entries);
    // Listeners get all that is known after the merge, not just the entries in this answer.
    data = KnownData();
  }
  OnUpdatePlayerSavedDataSuccessEvent(QV_User::Create(user), data, tag);
}
