#include "game/backend/player/storage.h"

#include "engine/storage/sha1.h"
#include "game/backend/fn_manager.h"
#include "game/backend/framework/base_request.h"
#include "game/backend/player/fn_user.h"

namespace Fenwright {

using Hub = Events::Storage;

namespace {

BaseRequest::Queue s_saves;  // or an earlier save might arrive after a later one, and replace it

FNAppState ReadState(const SharedUser& owner, const Reply& version, const Reply& entries) {
  FNAppState state{.owner = owner, .version = version.TextOrNull(), .entries = {}};
  for (const Reply& entry : entries.List()) {
    FNAppStateEntry& read = state.entries.emplace_back();
    if (const auto key = entry.Find("key")) read.key = key->Text();
    if (const auto value = entry.Find("value")) read.value = value->Json();
    if (const auto time = entry.Find("last_modified")) read.last_modified = time->Text();
  }
  return state;
}

}  // namespace

void FNUser::FetchAppState(const std::string& version, const Keys& keys, const std::string& TAG) {
  BaseRequest request("storage/{0}/{1}/{2}", {mode, id, version}, TAG);
  if (keys) request.AddField("keys", JsonValue(JsonValue::List(keys->begin(), keys->end())).ToJson());
  request.Execute(Hub::OnStateRetrieved, Hub::OnStateRetrievalFailed,
                  [user = shared_from_this(), version](const Reply& reply) {
                    return std::tuple(user, version, ReadState(user, reply["version"], reply["states"]));
                  });
}

void FNUser::UpdateAppState(const OrderedMap<std::string>& states, const std::string& version, const std::string& TAG) {
  JsonValue::List entries;
  for (const auto& [key, value] : states) {
    JsonValue::Map entry;
    entry["key"] = key;
    entry["value"] = value;
    entries.emplace_back(std::move(entry));
  }
  const std::string text = JsonValue(std::move(entries)).ToJson();
  BaseRequest request(REQ_TYPE::HTTP_POST, "storage/{0}/{1}/{2}", {mode, id, version}, TAG);
  request.AddField("version", version);
  request.AddField("checksum_method", "sha1");
  request.AddField("states", text);
  request.AddField("checksum", Sha1Of(text));
  request.WaitIn(s_saves);
  request.Execute(Hub::OnStateUpdated, Hub::OnStateUpdateFailed,
                  [user = shared_from_this(), version](const Reply& reply) {
                    return std::tuple(user, version, ReadState(user, reply["version"], reply["updated_states"]));
                  });
}

void FNUser::ListAppStateKeys(const std::string& version, const std::string& TAG) {
  BaseRequest("storage/{0}/{1}/{2}/keys", {mode, id, version}, TAG)
      .Execute(Hub::OnStateKeysRetrieved, Hub::OnStateKeyRetrievalFailed,
               [user = shared_from_this(), version](const Reply& reply) {
                 const auto named = reply.Find("version"), list = reply.Find("keys");
                 Keys keys;
                 if (list) {
                   keys.emplace();
                   for (const Reply& key : list->List()) keys->push_back(key.Text());
                 }
                 return std::tuple(user, named ? named->Text() : version, std::move(keys));
               });
}

void FNManager::FetchAppState(const SharedUser& user, const std::string& version, const FNUser::Keys& keys,
                              const std::string& TAG) {
  user->FetchAppState(version, keys, TAG);
}
void FNManager::UpdateAppState(const SharedUser& user, const OrderedMap<std::string>& states,
                               const std::string& version, const std::string& TAG) {
  user->UpdateAppState(states, version, TAG);
}
void FNManager::ListAppStateKeys(const SharedUser& user, const std::string& version, const std::string& TAG) {
  user->ListAppStateKeys(version, TAG);
}

}  // namespace Fenwright
