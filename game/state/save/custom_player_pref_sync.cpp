// The whole save as a map for the server or as a JSON document, and back.
#include "engine/app/platform.h"
#include "engine/core/log.h"
#include "engine/storage/preferences.h"
#include "game/state/globals.h"
#include "game/state/labels/utility_text.h"
#include "game/state/save/cloud_key_list.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/save/save_cipher.h"
#include "game/state/save/save_keys.h"
#include "game/state/upper_game.h"
#include "game/utils/device_info_manager.h"
#include "game/utils/json_value.h"
#include "game/utils/loose_value.h"

using namespace CustomPlayerPref;

namespace {

// The type held in `value` chooses the setter in `Save`, and with it the list that the name
// enters.
struct Entry {
  std::string name;
  std::variant<int, float, std::string> value;
};

// ---- Values of documents ----

/// Empty for null. Throws ConversionError for a list or map.
std::string TextOf(const JsonValue& json) { return json.IsNull() ? "" : ToText(LooseFromJson(json)); }

/// Also "(1.5)", which is -1.5.
float FloatOf(const JsonValue& json) {
  // For " (1.5) " `open` is 1 and `close` is 5; the three characters between them, "1.5", are
  // converted and negated.
  const std::string text = TextOf(json);
  const size_t open = text.find_first_not_of(' ');
  const size_t close = text.find_last_not_of(' ');
  // `npos` is tested first, because a text that is empty or all blanks has no character at `open`
  // to look at.
  if (open == text.npos || text[open] != '(' || text[close] != ')') return Convert<float>(text);
  return -Convert<float>(text.substr(open + 1, close - open - 1));
}

int IntOf(const JsonValue& json) { return Convert<int>(TextOf(json)); }

// Gives 0 or an empty text for a value that can't be converted. Other exceptions pass through.
template <class T>
T OrNothing(T (*read)(const JsonValue& json), const JsonValue& json) {
  try {
    return read(json);
  } catch (const ConversionError&) {
    return {};
  }
}

// ---- Another save in the place of this one ----

/// The save as it was before an import, which may fail on its way.
class SaveBefore {
 public:
  // Must be made before anything is deleted. It notes the names in the lists, whose entries will
  // go, and the coming names, which may overwrite an entry that stands in no list or make one that
  // wasn't there.
  explicit SaveBefore(const std::vector<Entry>& coming) {
    for (const CloudKeyList* list : m_lists.All()) {
      for (const std::string& name : list->Names()) Note(name);
    }
    for (const Entry& entry : coming) Note(entry.name);
  }
  // Puts the stored texts back under their stored names, without the cipher and without the
  // setters, so the change count doesn't move. A name noted without a value had no entry before,
  // and loses the one that the import may have made.
  void PutBack() {
    for (const auto& [name, value] : m_values) {
      if (value) {
        Preferences::Shared().SetString(name, *value);
      } else {
        Preferences::Shared().DeleteKey(name);
      }
    }
    TheCloudKeyLists() = m_lists;
    for (const CloudKeyList* list : m_lists.All()) list->Save();
  }

 private:
  void Note(const std::string& name) {
    const std::string cipherName = Utility::Encrypt_Aes(name);
    const Preferences& preferences = Preferences::Shared();
    // A name that is both in a list and among the coming entries is noted twice with the same
    // result, as nothing has changed yet.
    m_values[cipherName] =
        preferences.HasKey(cipherName) ? std::optional(preferences.GetString(cipherName)) : std::nullopt;
  }

  // Copied before the constructor's body runs, which already walks this copy. `DeleteAllGameData`
  // empties the global lists, so the names would be lost without it.
  CloudKeyLists m_lists = TheCloudKeyLists();
  std::map<std::string, std::optional<std::string>> m_values;  // both as they are stored
};

template <class T>
void NoteLoading(const std::string& key, const T& value) {
  if (Platform::kIsDevelopmentBuild) LogInfo("Load server Data: {} >> {}", key, value);
}

void Save(const Entry& entry) {
  // Each branch passes `true`, which puts the name back in a list that `DeleteAllGameData` has
  // just cleared.
  if (auto* number = std::get_if<int>(&entry.value)) {
    NoteLoading(GetPrefKeyForGameSync_IntKey(entry.name), *number);
    SetInt(entry.name, *number, true);
  } else if (auto* real = std::get_if<float>(&entry.value)) {
    NoteLoading(GetPrefKeyForGameSync_FloatKey(entry.name), *real);
    SetFloat(entry.name, *real, true);
  } else {
    const auto& text = std::get<std::string>(entry.value);
    NoteLoading(GetPrefKeyForGameSync_StringKey(entry.name), text);
    SetString(entry.name, text, true);
  }
}

/// All or nothing, also on the disk. A save without any value of a player is none.
bool ReplaceSave(const std::vector<Entry>& entries) {
  // A map that holds only the time stamp would delete the player's values and bring none, so it is
  // refused before anything is touched.
  const bool hasValue = std::any_of(entries.begin(), entries.end(), [](const Entry& entry) {
    return entry.name != PlayerPrefData::Key_LAST_SAVED_TIME;
  });
  if (!hasValue) return false;
  // Lives until the function returns, so it spans the deletion, the new values and `PutBack` as
  // well.
  const Preferences::Hold hold(Preferences::Shared());
  SaveBefore before(entries);
  try {
    // `DeleteAllGameData` reports failure by its result. The throw leads it to the same `PutBack`
    // as a failure while saving.
    if (DeleteAllGameData() == eResponse::FAIL) throw std::runtime_error("the old save stays");
    for (const Entry& entry : entries) Save(entry);
  } catch (...) {
    LogCaughtException("Replacing the save");
    before.PutBack();
    return false;
  }
  return true;
}

/// One entry of a map from the server, or nothing when it can't be used.
std::optional<Entry> ReadEntry(const std::string& key, const JsonValue& value) {
  // "~I_USER_COIN" splits into the kind "~I_" and the name "USER_COIN". A key of three characters
  // or fewer leaves no name and is refused.
  const std::string kind = key.substr(0, 3);
  const std::string name = key.size() > 3 ? key.substr(3) : "";
  if (name.empty()) {
    if (Platform::kIsDevelopmentBuild) LogError("Illegale LoadData Key_1:{}", key);
    return std::nullopt;
  }
  try {
    if (kind == "~I_") return Entry{name, IntOf(value)};
    if (kind == "~F_") return Entry{name, FloatOf(value)};
    // The text named "version" is dropped here without a log line, unlike a key of unknown kind.
    // The comparison is exact, so "Version_2" is kept.
    if (kind == "~S_") return name == "version" ? std::nullopt : std::optional(Entry{name, TextOf(value)});
  } catch (const ConversionError&) {
    return std::nullopt;
  }
  if (Platform::kIsDevelopmentBuild) LogError("Illegale LoadData Key:{}", key);
  return std::nullopt;
}

// ---- The JSON document ----

/// By `data_type`.
constexpr const char* kArrays[] = {"int", "float", "string"};

// Gives the text its quotes and escapes, as the documents here are put together by formatting and
// a quote inside a name would break them.
std::string Quoted(const std::string& text) { return JsonValue(text).ToJson(); }

// `value` must return something that can stand in JSON as it is: a number, or a text that went
// through `Quoted`.
template <class Value>
std::string Items(const CloudKeyList& list, Value value) {
  std::string items;
  for (const std::string& name : list.Names()) {
    // The comma goes before every item but the first: two names give {"Key":"a",
    // "Value":1},{"Key":"b", "Value":2}. An empty list gives an empty text, which the caller sets
    // between brackets.
    items += fmt::format(R"({}{{"Key":{}, "Value":{}}})", items.empty() ? "" : ",", Quoted(name), value(name));
  }
  return items;
}

/// Throws ConversionError for an item that is none.
std::vector<Entry> ReadItems(const JsonValue& document) {
  std::vector<Entry> entries;
  // An array that isn't a list adds nothing, and an item with an empty key is skipped. A value
  // that can't be converted throws out of the whole reading, where `ReadEntry` would give up just
  // that entry.
  const auto read = [&](const char* array, auto valueOf) {
    const JsonValue::List* items = document[array].AsList();
    if (!items) return;
    for (const JsonValue& item : *items) {
      const std::string name = TextOf(item["Key"]);
      if (!name.empty()) entries.push_back({name, valueOf(item["Value"])});
    }
  };
  read(kArrays[0], &IntOf);
  read(kArrays[1], &FloatOf);
  read(kArrays[2], &TextOf);
  return entries;
}

}  // namespace

std::string CustomPlayerPref::GetPrefKeyForGameSync_IntKey(const std::string& orgKey) { return "~I_" + orgKey; }
std::string CustomPlayerPref::GetPrefKeyForGameSync_FloatKey(const std::string& orgKey) { return "~F_" + orgKey; }
std::string CustomPlayerPref::GetPrefKeyForGameSync_StringKey(const std::string& orgKey) { return "~S_" + orgKey; }

int CustomPlayerPref::GetPrefKeyForGameSync_IntVal(const JsonValue& data, const std::string& orgKey) {
  return OrNothing(&IntOf, data[GetPrefKeyForGameSync_IntKey(orgKey)]);
}
float CustomPlayerPref::GetPrefKeyForGameSync_FloatVal(const JsonValue& data, const std::string& orgKey) {
  return OrNothing(&FloatOf, data[GetPrefKeyForGameSync_FloatKey(orgKey)]);
}
std::string CustomPlayerPref::GetPrefKeyForGameSync_StringVal(const JsonValue& data, const std::string& orgKey) {
  return OrNothing(&TextOf, data[GetPrefKeyForGameSync_StringKey(orgKey)]);
}

std::map<std::string, std::string> CustomPlayerPref::GetPlayerPrefDictList() {
  std::map<std::string, std::string> data;
  // The prefix keeps the types apart: the same name in two lists makes two entries of the map.
  const auto add = [&](const CloudKeyList& list, auto keyOf, auto textOf) {
    for (const std::string& name : list.Names()) {
      if (!name.empty()) data[keyOf(name)] = textOf(name);
    }
  };
  const CloudKeyLists& lists = TheCloudKeyLists();
  add(lists.ints, &GetPrefKeyForGameSync_IntKey, [](auto& name) { return std::to_string(GetInt(name)); });
  add(lists.floats, &GetPrefKeyForGameSync_FloatKey, [](auto& name) { return FloatText(GetFloat(name)); });
  // Must come before the texts are added: the stamp is itself a saved text, and the map would
  // otherwise carry the previous one. With a server time of 0 the old stamp stays.
  if (const int64_t now = UpperGame::GetServerTimeInSeconds()) {
    Globals::LastTimeInSeconds = now;
    SetString(PlayerPrefData::Key_LAST_SAVED_TIME, std::to_string(now), true);
  }
  add(lists.strings, &GetPrefKeyForGameSync_StringKey, &GetString);
  return data;
}

bool CustomPlayerPref::LoadPlayerPrefFromDictList(const JsonValue& data) {
  const JsonValue::Map* map = data.AsMap();
  if (!map) {
    if (Platform::kIsDevelopmentBuild) LogError("PrefData to Load is NULLLLLL");
    return false;
  }
  std::vector<Entry> entries;
  // All entries are read before the save is touched, so one that can't be used costs only itself.
  for (const auto& [key, value] : *map) {
    if (std::optional<Entry> entry = ReadEntry(key, value)) entries.push_back(std::move(*entry));
  }
  if (!ReplaceSave(entries)) return false;
  OnSaveReplaced();
  return true;
}

std::string CustomPlayerPref::GetPlayerPrefJSON(const std::string& GAME_ID, const std::string& facebookid,
                                                int progressionLevel) {
  // Only the part before the first point goes into the document, without quotes: "2.14.1" gives 2.
  // A version without a point goes in whole.
  const std::string version = Utility::GetAPKVersion();
  const CloudKeyLists& lists = TheCloudKeyLists();
  return fmt::format(R"({{"GameId":{}, "FacebookId":{}, "DeviceName":{}, "ProgressionLevel":{}, )"
                     R"("AppMajorVersion":{}, "int":[{}],"float":[{}],"string":[{}]}})",
                     Quoted(GAME_ID), Quoted(facebookid), Quoted(DeviceInfoManager::GetDeviceModel()), progressionLevel,
                     version.substr(0, version.find('.')), Items(lists.ints, &GetInt),
                     Items(lists.floats, [](auto& name) { return FloatText(GetFloat(name)); }),
                     Items(lists.strings, [](auto& name) { return Quoted(GetString(name)); }));
}

bool CustomPlayerPref::LoadPlayerPrefFromJSON(const std::string& json) {
  std::vector<Entry> entries;
  try {
    entries = ReadItems(JsonValue::Parse(json));
  } catch (const std::runtime_error&) {
    LogError("The document is no save; the old save stays");  // without the error, which would show its values
    return false;
  }
  if (!ReplaceSave(entries)) return false;
  // Saving the entries has raised the count. It is reset before the event, so that what listeners
  // write from then on is counted.
  SetChangeCount(0);
  OnSaveReplaced();
  return true;
}

std::string CustomPlayerPref::ReturnValueFromJSON(const JsonValue& obj, const std::string& getdata_key, int data_type) {
  // Guards the index into `kArrays`: with -1 or 3 no array is searched and the result is empty.
  const bool isKnown = data_type >= 0 && data_type < std::ssize(kArrays);
  const JsonValue::List* items = isKnown ? obj[kArrays[data_type]].AsList() : nullptr;
  for (size_t i = 0; items && i < items->size(); ++i) {
    const JsonValue& item = (*items)[i];
    if (OrNothing(&TextOf, item["Key"]) != getdata_key) continue;
    // The first item with the key decides. Floats take the form of the save, so "(1.5)" comes out
    // as "-1.5"; a float that can't be read gives "0", other values an empty text.
    return data_type == 1 ? FloatText(OrNothing(&FloatOf, item["Value"])) : OrNothing(&TextOf, item["Value"]);
  }
  SetChangeCount(0);
  return "";
}
