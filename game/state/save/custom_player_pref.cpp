/*
 * Keeps single values of the save as encrypted text, each under an encrypted name, in the shared
 * preferences. A setter may first put the name in the list of its type, then compares with the
 * value in place and writes only a difference. Reads go through a table of known entries, so a
 * text is deciphered again only when the stored one has changed. Two counters go with this: one
 * rises with each write, the other when `OnSaveReplaced` is raised.
 */
#include "game/state/save/custom_player_pref.h"

#include "engine/core/log.h"
#include "engine/storage/preferences.h"
#include "game/state/save/cloud_key_list.h"
#include "game/state/save/save_cipher.h"
#include "game/utils/loose_value.h"

namespace {

int s_changeCount = 0;
int s_saveNumber = 1;
// Before `main`, so that records which listen find the new number.
const bool s_isCounted = (CustomPlayerPref::OnSaveReplaced.Add([] { ++s_saveNumber; }), true);

/// What was last read of an entry. Screens ask for the same values in every frame, and deciphering takes its time.
struct KnownEntry {
  std::string cipherName;
  std::string cipherText;
  std::string text;
};

// The name is encrypted on first use only. The reference stays good while the table grows, since
// an `unordered_map` doesn't move its elements, and nothing here removes one.
KnownEntry& EntryOf(const std::string& name) {
  static std::unordered_map<std::string, KnownEntry> entries;
  const auto [entry, isNew] = entries.try_emplace(name);
  if (isNew) entry->second.cipherName = Utility::Encrypt_Aes(name);
  return entry->second;
}

const std::string& Read(const std::string& name) {
  KnownEntry& entry = EntryOf(name);
  std::string cipherText = Preferences::Shared().GetString(entry.cipherName);
  // Held against the stored text at each read, so that changes made past `Write` are noticed too,
  // such as those of `SaveBefore::PutBack`.
  if (cipherText != entry.cipherText) {
    entry.text = Utility::Decrypt_Aes(cipherText);
    entry.cipherText = std::move(cipherText);
  }
  return entry.text;
}

template <class Number>
Number ReadNumber(const std::string& name) {
  const std::string& text = Read(name);
  if (text.empty()) return 0;
  try {
    return Convert<Number>(text);
  } catch (const ConversionError&) {
    return 0;  // it was saved as another type
  }
}

// Leaves the known text as it is: the next `Read` finds another cipher text and deciphers it.
void Write(const std::string& name, const std::string& text) {
  Preferences::Shared().SetString(EntryOf(name).cipherName, Utility::Encrypt_Aes(text));
  ++s_changeCount;
}

}  // namespace

void CustomPlayerPref::SetInt(const std::string& strKey, int iValue, bool icloudSave) {
  // Comes before the comparison: a 0 that makes no entry must still enter the list, where `WasSet`
  // looks for it.
  if (icloudSave) TheCloudKeyLists().ints.Add(strKey);
  if (GetInt(strKey) != iValue) Write(strKey, std::to_string(iValue));
}

void CustomPlayerPref::SetFloat(const std::string& strKey, float fValue, bool icloudSave) {
  if (icloudSave) TheCloudKeyLists().floats.Add(strKey);
  // Compared as it will be stored. 0.123456789f becomes "0.1234568", which reads back as a
  // slightly different float; without the rounding here, setting the same value again would write
  // each time.
  const std::string text = FloatText(fValue);
  if (GetFloat(strKey) != Convert<float>(text)) Write(strKey, text);
}

void CustomPlayerPref::SetString(const std::string& strKey, const std::string& strValue, bool icloudSave) {
  if (icloudSave) TheCloudKeyLists().strings.Add(strKey);
  if (Read(strKey) != strValue) Write(strKey, strValue);
}

int CustomPlayerPref::GetInt(const std::string& strKey) { return ReadNumber<int>(strKey); }
float CustomPlayerPref::GetFloat(const std::string& strKey) { return ReadNumber<float>(strKey); }
std::string CustomPlayerPref::GetString(const std::string& strKey) { return Read(strKey); }

bool CustomPlayerPref::HasKey(const std::string& strKey) {
  return Preferences::Shared().HasKey(EntryOf(strKey).cipherName);
}
bool CustomPlayerPref::WasSet(const std::string& strKey) {
  const auto has = [&strKey](const CloudKeyList* list) {
    return std::ranges::find(list->Names(), strKey) != list->Names().end();
  };
  return HasKey(strKey) || std::ranges::any_of(TheCloudKeyLists().All(), has);
}
void CustomPlayerPref::DeleteKey(const std::string& strKey) {
  Preferences::Shared().DeleteKey(EntryOf(strKey).cipherName);
}

eResponse CustomPlayerPref::DeleteAllGameData() {
  try {
    for (CloudKeyList* list : TheCloudKeyLists().All()) {
      // `DeleteKey` doesn't touch the lists, so their names can be walked here. An exception on
      // the way leaves the save partly deleted; `ReplaceSave` puts it back in that case.
      for (const std::string& name : list->Names()) DeleteKey(name);
      list->Clear();
    }
    return eResponse::SUCESS;
  } catch (...) {
    LogCaughtException("Deleting the save");
    return eResponse::FAIL;
  }
}

int CustomPlayerPref::SaveNumber() { return s_saveNumber; }

int CustomPlayerPref::ChangeCount() { return s_changeCount; }
void CustomPlayerPref::SetChangeCount(int count) { s_changeCount = count; }

std::string CustomPlayerPref::FloatText(float value) { return fmt::format("{:.7G}", value); }
