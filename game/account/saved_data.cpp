// The player's save at the backend: how it comes there, and back from there.
#include <algorithm>

#include "engine/core/clock.h"
#include "engine/storage/preferences.h"
#include "engine/storage/sha256.h"
#include "game/account/fn_plugin_manager.h"
#include "game/pvp/pvp_data.h"
#include "game/state/globals.h"
#include "game/state/internet_cheker.h"
#include "game/state/labels/globals_text.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/save/save_keys.h"
#include "game/state/save/saved_value.h"

namespace {

/// A returning player's save was asked for and has not taken the place of this one. It lasts over starts of the game,
/// and only on this device.
SavedValue<bool> s_isRestoreOwed("IsRestoreOwed", false);

/// The game writes these also for who only opens it: moments, offers, the calendars' days, energy that has filled up.
/// Whatever the player does changes others, too.
bool ChangesByItself(std::string_view key) {
  constexpr std::string_view kParts[] = {
      "Time",      "TIME",           "FillingTick",     "Date",        "Offer",   "COH_OFF",      "Cal",    "_status",
      "DayUnlock", "DailyObjective", "DEFAULT_BATTERY", "EventHealth", "Session", "Loading_tips", "Version"};
  return std::ranges::any_of(kParts, [&](std::string_view part) { return key.find(part) != key.npos; });
}

/// Of what the player has done.
std::string DigestOf(const QV_AsyncMultiplayer::SavedValues& save) {
  std::string all;
  for (const auto& [key, value] : save) {
    if (!ChangesByItself(key)) all += fmt::format("{}={}\n", key, value);
  }
  return Sha256Of(all);
}

/// A save as this device remembers it.
std::string Describe(int64_t stamp, const std::string& digest) { return fmt::format("{} {}", stamp, digest); }

/// When this save was last sent, by which devices tell whose is newer.
void Stamp(int64_t seconds) {
  Globals::LastTimeInSeconds = seconds;
  CustomPlayerPref::SetString(PlayerPrefData::Key_LAST_SAVED_TIME, std::to_string(seconds), true);
}

/// What a returning player is shown of his progress there.
struct SummaryValue {
  const char* key;
  std::string& shown;
};
const SummaryValue kSummaryValues[] = {
    {PlayerPrefData::Key_USER_CASH, Globals::CASH},
    {PlayerPrefData::Key_USER_COIN, Globals::COINS},
    {PlayerPrefData::Key_USER_LEVEL, Globals::LEVEL},
    {PlayerPrefData::Key_USER_ELEMENTAL_FIRE, Globals::FIRE},
    {PlayerPrefData::Key_USER_ELEMENTAL_DARKMATTER, Globals::DARKMATTER},
    {PlayerPrefData::Key_USER_ELEMENTAL_ELECTRIC, Globals::ELECTRIC},
    {PlayerPrefData::Key_USER_ELEMENTAL_ICE, Globals::ICE},
    {"Shards_shards", Globals::SHARDS},
};

// ---- Whose save the server has ----

/// The digest goes to the server, too. The stamp alone may be that of another device: where the last one lies ahead of
/// the clock, all devices go on from it by ones.
constexpr const char* kDigest = "SaveDigest";

/// What this device may find there while no other one saves: the save that it found or took last, then its own uploads,
/// each of which may have come there or not. Each as in `Describe`, or only a stamp.
SavedValue<std::string> s_expectedThere("ExpectedThere", false);

int64_t StampOf(const std::string& save) { return std::strtoll(save.c_str(), nullptr, 10); }

/// `here`: the stamp of this save. If the last one has another, this save has come in another way, and only its stamp
/// is known.
std::vector<std::string> ExpectedThere(int64_t here) {
  const std::vector<std::string> saves = Globals::Split(std::string(s_expectedThere), ',');
  return StampOf(saves.back()) == here ? saves : std::vector{std::to_string(here)};
}

/// `there` and `here`: the stamps of the save that is replaced, and of this one until now.
void ExpectUpload(int64_t there, int64_t here, const std::string& upload) {
  constexpr size_t kMost = 10;  // an upload that so many later questions didn't find is lost
  std::vector<std::string> saves = ExpectedThere(here);
  saves.erase(saves.begin(), std::ranges::find(saves, there, &StampOf));
  if (saves.empty()) saves.push_back(std::to_string(there));
  if (saves.size() == kMost) saves.erase(saves.begin() + 1);
  saves.push_back(upload);
  s_expectedThere = fmt::format("{}", fmt::join(saves, ","));
}

}  // namespace

// ---- Which save counts ----

bool FNPluginManager::IsReturning() const { return isReturningUser || s_isRestoreOwed; }
bool FNPluginManager::IsSaveToComeBack() const {
  return IsReturning() || m_isNewerSaveThere || Time::Real() < m_answerDue;
}

void FNPluginManager::KeepOwnSave() {
  isReturningUser = m_isNewerSaveThere = false;
  s_isRestoreOwed = false;
}

/// Sends the save of this device, or tells that the server has a newer one. False: there is none here any more, and the
/// server's is on its way.
bool FNPluginManager::CompareSaves(const JsonValue& data) {
  const std::string stamp =
      CustomPlayerPref::GetPrefKeyForGameSync_StringVal(data, PlayerPrefData::Key_LAST_SAVED_TIME);
  const int64_t there = stamp.empty() ? 0 : Globals::ConvertToLong(stamp);
  const int64_t here = Globals::LastTimeInSeconds;
  if (there > 0 && here == 0) {
    RequestUserData(Facade::UserName(), {}, kRestore);
    return false;
  }
  // Not by the last upload: if that broke off while the clock was ahead, all that other devices save would seem older.
  const std::vector<std::string> expected = ExpectedThere(here);
  const std::string found = Describe(there, CustomPlayerPref::GetPrefKeyForGameSync_StringVal(data, kDigest));
  const bool isExpected = std::ranges::find(expected, found) != expected.end();
  m_isNewerSaveThere = there > StampOf(expected.front()) && !isExpected;
  if (m_isNewerSaveThere) {
    m_response.UIState = eUIState::SyncPopup;
  } else {
    SendSave(there);
  }
  return true;
}

/// Another device may have saved before each upload, so each begins with the question for a newer one.
void FNPluginManager::UploadProgressionData() {
  const bool isLoggedIn = InternetCheker::bInternetAvailable() && Facade::Instance() && Facade::IsLoginCreated();
  if (!isLoggedIn || IsReturning()) return;
  RequestUserData(Facade::UserName(), GetParamList(), kTimeCheck);
}

/// `there`: the stamp of the save that this one replaces.
void FNPluginManager::SendSave(int64_t there) {
  const int64_t before = Globals::LastTimeInSeconds;
  Facade::SavedValues save = CustomPlayerPref::GetPlayerPrefDictList();
  // Who has only opened the game here may have played offline on another device, whose save would then seem old.
  const std::string digest = DigestOf(save);
  if (Describe(there, digest) == ExpectedThere(before).back()) return Stamp(before);
  // A clock that is late, or two uploads in a second, would hide this one from the other devices.
  if (const int64_t least = std::max(there, before) + 1; Globals::LastTimeInSeconds < least) {
    Stamp(least);
    save[CustomPlayerPref::GetPrefKeyForGameSync_StringKey(PlayerPrefData::Key_LAST_SAVED_TIME)] =
        std::to_string(least);
  }
  save[CustomPlayerPref::GetPrefKeyForGameSync_StringKey(kDigest)] = digest;
  ExpectUpload(there, before, Describe(Globals::LastTimeInSeconds, digest));
  Preferences::Shared().Save();  // or, killed now, the next start would take this save there for another device's
  Facade::OnUpdatePlayerSavedDataFailureEvent.Assign(
      [this](int code, const std::string& message, const std::string& tag) {
        if (message == "E_STORAGE_OVERTAKEN") return UploadProgressionData();  // another device has saved meanwhile
        m_response.Add(eErrorStates::UpdateUserData);
        m_response.FailureData = {.errorCode = code, .errorMsg = message, .tag = tag};
      });
  Facade::Instance()->UpdatePlayerSavedData(save, "GameSync_UploadProgress");
}

bool FNPluginManager::TakeSavedData() {
  const JsonValue data = std::exchange(m_response.Data, {});
  if (data.IsNull()) return true;
  const Preferences::Hold together(Preferences::Shared());
  isReturningUser = false;
  if (!CustomPlayerPref::LoadPlayerPrefFromDictList(data)) return false;
  KeepOwnSave();
  const int64_t stamp = Globals::LastTimeInSeconds;
  s_expectedThere = Describe(stamp, DigestOf(CustomPlayerPref::GetPlayerPrefDictList()));
  Stamp(stamp);
  return true;
}

// ---- Asking for it ----

QV_AsyncMultiplayer::SavedKeys FNPluginManager::GetParamList() {
  std::vector<std::string> keys;
  for (const SummaryValue& value : kSummaryValues) {
    keys.push_back(CustomPlayerPref::GetPrefKeyForGameSync_IntKey(value.key));
  }
  for (const char* key : {PlayerPrefData::Key_LAST_SAVED_TIME, kDigest}) {
    keys.push_back(CustomPlayerPref::GetPrefKeyForGameSync_StringKey(key));
  }
  return keys;
}

void FNPluginManager::RequestUserData(const std::string& uName, const Facade::SavedKeys& paramList,
                                      const std::string& tag, Callback next) {
  Attach(std::move(next));
  if (uName.empty()) return CallOnInitProcessComplete();
  if (!HasFacade()) return;
  if (tag == kRestore) {
    isReturningUser = true;
    // Who is offered newer progress may play on if it doesn't come. Then he is asked again: the next login must not
    // replace what he has played without a word.
    if (!m_isNewerSaveThere) s_isRestoreOwed = true;
    m_response.ErrorState = eErrorStates::None;  // what failed before concerns nobody who gets another save
  }
  m_answerDue = tag == kTimeCheck ? Time::Real() + kPatience : 0;
  Facade::OnGetUserSavedDataSuccessEvent.Assign(this, &FNPluginManager::OnGetUserSavedDataSuccessEvent);
  Facade::OnGetUserSavedDataFailureEvent.Assign(this, &FNPluginManager::OnGetUserSavedDataFailureEvent);
  Facade::Instance()->GetUserSavedData(uName, paramList, tag);
}

void FNPluginManager::OnGetUserSavedDataSuccessEvent(const std::shared_ptr<QV_Async::QV_User>& user,
                                                     const JsonValue& data, const std::string& tag) {
  m_answerDue = 0;
  if (tag == kTimeCheck && IsReturning()) return;  // the server's save is on its way now, and the callback waits for it
  m_response.User = user;
  m_response.Data = data;
  m_response.Tag = tag;
  if (tag == kSummary) {
    for (const auto& [key, shown] : kSummaryValues) {
      shown = std::to_string(CustomPlayerPref::GetPrefKeyForGameSync_IntVal(data, key));
    }
    m_response.SetReturningUser();
    m_response.UIState = eUIState::ReturningUserPopup;
  } else if (tag == kRestore) {
    if (data.IsNull()) KeepOwnSave();
    m_response.UIState = eUIState::WelcomeBack;
  } else if (tag == kTimeCheck && !CompareSaves(data)) {
    return;
  }
  CallOnInitProcessComplete();
}

void FNPluginManager::OnGetUserSavedDataFailureEvent(int code, const std::string& message, const std::string& tag) {
  constexpr int kNothingStored = -130001;
  if (code == kNothingStored || message == "E_STORAGE_NO_STATE") return OnGetUserSavedDataSuccessEvent({}, {}, tag);
  m_response.Data = {};
  if (tag == kSummary) {
    for (std::string* shown : {&Globals::CASH, &Globals::COINS}) {
      if (shown->empty()) *shown = "0";
    }
    m_response.SetReturningUser();
    m_response.UIState = eUIState::ReturningUserPopup;
  }
  OnFailureEvent(eErrorStates::GetUserData, code, message, tag);
}
