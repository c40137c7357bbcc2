/*
 * Decides whether this device is offered another version, and gathers what a popup for it needs.
 * ParseGameUpdateConfigData fills the record from JSON and settles IsVersionChanged at once
 * through CheckForVersionChanged. Complete first fetches the table of texts and the pictures, then
 * decides again, on a copy of its own that it hands to the callback. The skipped version lies in
 * the preferences, so it outlasts the record.
 */
#include "game/plugins/game_update/game_update_config_data.h"

#include "engine/core/text.h"
#include "game/plugins/game_update/qv_game_update_manager.h"
#include "game/plugins/qv_country_util.h"
#include "game/utils/debug.h"
#include "game/utils/device_info_manager.h"
#include "game/utils/qv_image_util.h"
#include "game/utils/qv_json_helper.h"
#include "game/utils/qv_player_pref.h"

namespace {

// `lowerCase` must be in lower case already, since just the entries are converted.
bool Holds(const std::vector<std::string>& list, const std::string& lowerCase) {
  return std::ranges::any_of(list, [&](const std::string& entry) { return ToLower(entry) == lowerCase; });
}

}  // namespace

GameUpdateConfigData::GameUpdateConfigData()
    : CurrentBuildVersion(DeviceInfoManager::GetBuildVersion()), DeviceCountry(ToLower(QVCountryUtil::GetCountry())) {}

// DeviceCountry and m_texts are left out: they come from the device and the downloaded table, not
// from the JSON.
void GameUpdateConfigData::Describe(Members& m) {
  m("CurrentBuildVersion", CurrentBuildVersion)("NewVersion", NewVersion)("AppStoreUrlAndroid", AppStoreUrlAndroid);
  m("AppStoreUrlIOS", AppStoreUrlIOS)("AppStoreUrlAmazon", AppStoreUrlAmazon)("IsVersionChanged", IsVersionChanged);
  m("IsForceUpdate", IsForceUpdate)("IsSDKEnable", IsSDKEnable);
  m("EligibleCountry", EligibleCountry)("ExcludedVersions", ExcludedVersions);
  m("LocalizationFileUrl", LocalizationFileUrl)("Images", Images);
}

GameUpdateConfigData GameUpdateConfigData::ParseGameUpdateConfigData(std::string_view text) {
  auto read = QVJsonHelper::Deserialize<GameUpdateConfigData>(text);
  if (!read) {
    QVPluginsLogs::Log("GameUpdateConfigData.GameUpdateConfigData()>>Problem in parsing json string of config file");
    // A fresh record has no store address, so the check below answers false for it.
    read.emplace();
  }
  read->IsVersionChanged = read->CheckForVersionChanged();
  return std::move(*read);
}

std::string GameUpdateConfigData::AppStoreUrl() const {
  switch (DeviceInfoManager::GetPlatform()) {
    case Plateform::Android:
      return AppStoreUrlAndroid;
    case Plateform::IOS:
      return AppStoreUrlIOS;
    case Plateform::Amazon:
      return AppStoreUrlAmazon;
    default:
      return {};
  }
}

bool GameUpdateConfigData::CheckForVersionChanged() {
  if (AppStoreUrl().empty()) {
    QVPluginsLogs::LogImportant(
        "GameUpdateConfigData.GameUpdateConfigData()>>Force Update will not work as AppStore Urls are not assigned or "
        "have problem");
    return false;
  }
  // The lower case stays in the members. SetSkipUpdateValue therefore stores a skipped "2.0B" as
  // "2.0b", which is what IsVersionSkipped is asked for at the next check.
  CurrentBuildVersion = ToLower(CurrentBuildVersion);
  NewVersion = ToLower(NewVersion);
  QVPluginsLogs::Log("QVGameUpdateManager.CheckForVersionChanged()->>CurrentVersion: " + CurrentBuildVersion);
  QVPluginsLogs::Log("QVGameUpdateManager.CheckForVersionChanged()->>NewBuildVersion: " + NewVersion);
  if (NewVersion.empty()) return false;  // or a forced update would lock everybody out
  // Any other version counts, also a lower one: so a bad one can be taken back.
  if (!IsSDKEnable || CurrentBuildVersion == NewVersion || IsVersionSkipped(NewVersion)) return false;
  // The list names builds that get no offer, so it is compared with this build and not with the
  // new version.
  if (Holds(ExcludedVersions, CurrentBuildVersion)) return false;
  return EligibleCountry.empty() || Holds(EligibleCountry, DeviceCountry);
}

std::shared_ptr<Picture> GameUpdateConfigData::GetImage() const {
  return Images.IsEmpty() ? nullptr : GetImage(Images.begin()->first);
}

std::shared_ptr<Picture> GameUpdateConfigData::GetImage(const std::string& name, bool shouldCompress) const {
  const std::string* url = Images.Find(name);
  return url ? QVImageUtil::LoadFromUrlIfExist(*url, false, shouldCompress) : nullptr;
}

Routine GameUpdateConfigData::Complete(GameUpdateConfigData offer,
                                       std::function<void(const GameUpdateConfigData&)> callback) {
  // Texts have to report success, while pictures count as there until one fails: an offer without
  // pictures is not held up.
  bool areTextsThere = false, arePicturesThere = true;
  // The lambdas refer to variables of this routine, which live on while it waits. `offer` is a
  // copy for the same reason.
  co_await GameUpdateTexts::Download(offer.LocalizationFileUrl,
                                     [&](bool isDownloaded) { areTextsThere = isDownloaded; });
  QVPluginsLogs::LogFormat("GameUpdateConfigData.CheckForGameUpdate()->>isLocalizationFileDownloaded: {0}",
                           areTextsThere);
  // Without an address the download reports success too, and a table left by an earlier offer must
  // not be read for this one.
  if (!offer.LocalizationFileUrl.empty() && areTextsThere) offer.m_texts.Read();

  std::vector<std::string> urls;
  for (const auto& [name, url] : offer.Images) urls.push_back(url);
  co_await QVImageUtil::DownloadImagesFromUrl_Coroutine(
      std::move(urls), {}, [&](const std::string&, const std::string&) { arePicturesThere = false; });
  QVPluginsLogs::LogFormat("GameUpdateConfigData.CheckForGameUpdate()->>isErrorInDownload:{0}", !arePicturesThere);

  // Decided last, so a skip that the player chose during the downloads still counts.
  offer.IsVersionChanged = areTextsThere && arePicturesThere && offer.CheckForVersionChanged();
  callback(offer);
}

void GameUpdateConfigData::SetSkipUpdateValue(bool isSkipped) const {
  if (isSkipped) QVPluginsLogs::Log("Setting skip flag for verison: " + NewVersion);
  // One version is stored at a time: a new skip replaces the older one, and an empty text lifts
  // it.
  QVPlayerPref::SetString(QVGameUpdateManager::kSkippedVersion, isSkipped ? NewVersion : "");
}

bool GameUpdateConfigData::IsVersionSkipped(const std::string& version) {
  const std::string skipped = QVGameUpdateManager::GetSkipUpdateState();
  return !skipped.empty() && skipped == version;
}
