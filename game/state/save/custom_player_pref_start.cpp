#include "engine/app/platform.h"
#include "engine/core/log.h"
#include "engine/storage/preferences.h"
#include "game/state/globals.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/globals_text.h"
#include "game/state/save/cloud_key_list.h"
#include "game/state/save/custom_player_pref.h"
#include "game/utils/util.h"

namespace {

constexpr const char* kIsEncrypted = "EncryptApply";
/// Only in saves that an earlier version has encrypted.
constexpr const char* kDeviceId = "DID";

/// The list of whole numbers was incomplete in old saves: the content names what else may be in them.
void LoadingAllIntKeys() {
  CloudKeyList& names = TheCloudKeyLists().ints;
  names.Load();
  names.RemoveIf([](const std::string& name) { return name.empty() || name.starts_with("offer_"); });
  const std::string more = Util::ReadFileFromResourceFolder("data/icloudIntKeys").value_or("");
  for (const std::string& name : Globals::Split(more, ',')) {
    if (!name.empty() && !name.starts_with('#') && CustomPlayerPref::HasKey(name)) names.Add(name);
  }
}

/// Moves the values of a save that was written in plain.
void EncryptAllPrefDataOnce() {
  Preferences& plain = Preferences::Shared();
  const Preferences::Hold hold(plain);
  // A name without a plain entry was moved before, by a start that did not come to its end.
  const auto move = [&](const CloudKeyList& list, auto write) {
    for (const std::string& name : std::vector(list.Names())) {
      if (name.empty() || !plain.HasKey(name)) continue;
      write(name);
      plain.DeleteKey(name);
    }
  };
  CloudKeyLists& lists = TheCloudKeyLists();
  move(lists.ints, [&](auto& name) { CustomPlayerPref::SetInt(name, plain.GetInt(name), true); });
  move(lists.floats, [&](auto& name) { CustomPlayerPref::SetFloat(name, plain.GetFloat(name), true); });
  move(lists.strings, [&](auto& name) { CustomPlayerPref::SetString(name, plain.GetString(name), true); });
  plain.SetInt(kIsEncrypted, 1);
}

}  // namespace

void CustomPlayerPref::LoadAllGameData() {
  Preferences& plain = Preferences::Shared();
  if (!Globals::AllIntKeysLoaded) {
    if (plain.HasKey("PrefIntKeys")) LoadingAllIntKeys();
    Globals::AllIntKeysLoaded = true;
  }
  CloudKeyLists& lists = TheCloudKeyLists();
  for (CloudKeyList* list : lists.All()) list->Load();
  if (Platform::kIsDevelopmentBuild) {
    LogInfo("lstPrefIntKeys {} lstPrefFloatKeys {} lstPrefStringKeys {}", lists.ints.Names().size(),
            lists.floats.Names().size(), lists.strings.Names().size());
  }
  if (HasKey(kDeviceId)) {
    plain.SetInt(kIsEncrypted, 1);
    DeleteKey(kDeviceId);
  }
  if (!plain.HasKey(kIsEncrypted)) EncryptAllPrefDataOnce();
  Globals::Init();
}
