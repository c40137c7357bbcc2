#include "game/utils/project_manager.h"

#include <algorithm>
#include <stdexcept>

#include "engine/content/content_files.h"
#include "engine/core/text.h"
#include "game/utils/debug.h"
#include "game/utils/device_info_manager.h"
#include "game/utils/qv_json_helper.h"
#include "game/utils/util.h"

namespace {

constexpr const char* kFolder = "HalvaneGamesData/qv_plugins_config_info/";
/// Takes the events of builds that name no address. There is no such service for this one.
constexpr const char* kAnalyticsCollection = "https://data-tracking.invalid/DataTracking/";

std::unique_ptr<ProjectManager> s_instance;
bool s_isPlatformDue = false;  // whoever asks first may ask before the phone is known
std::string s_originalJsonData;

void ExpectPlatform(Plateform platform) {
  if (platform == Plateform::None) throw std::runtime_error("Please assign Plateform in QVPluginManager Script");
}

ProjectManager* Hold(std::optional<ProjectManager> read) {
  if (read) s_instance = std::make_unique<ProjectManager>(std::move(*read));
  return s_instance.get();
}

}  // namespace

void GPGSInfo::Describe(Members& m) {
  m("applicationId", ApplicationId)("iOSClientId", IOSClientId)("webClientId", WebClientId);
}

void ProjectManager::Describe(Members& m) {
  m("gameName", gameName);
  m("gameIdAndroid", gameIdAndroid)("gameIdIOS", gameIdIOS)("gameIdAmazon", gameIdAmazon);
  m("gameIdTizen", gameIdTizen)("gameIdTVOS", gameIdTVOS)("platformIndependentGameId", platformIndependentGameId);
  m("qvaCheckUrl", qvaCheckUrl)("qvaSendUrlDefaultAndroid", qvaSendUrlDefaultAndroid);
  m("qvaSendUrlDefaultiOS", qvaSendUrlDefaultiOS);
  m("pricingToolUrl", pricingToolUrl)("pricingToolUrl_v2", pricingToolUrl_v2);
  m("gameVariableApiUrl", gameVariableApiUrl)("inboxSystemUrl", inboxSystemUrl)("abPluginUrl", abPluginUrl);
  m("qrCodeUrlDomain", qrCodeUrlDomain)("redeemUrlDomain", redeemUrlDomain)("countryUrl", countryUrl)(
      "newsFeedPluginUrl", newsFeedPluginUrl);
  m("currencyUrl", currencyUrl)("tickerSystemUrl", tickerSystemUrl)("androidProjectId", androidProjectId);
  m("pushNotificationUrl", pushNotificationUrl)("leaderboardUrl", leaderboardUrl)("liveEventsUrl", liveEventsUrl);
  m("platform", platform)("facebookAppId", facebookAppId)("facebookAppName", facebookAppName);
  m("facebookClientToken", facebookClientToken)("facebookPictureUrl", facebookPictureUrl)(
      "baseCDNUrlForImages", baseCDNUrlForImages)("GPGSInfo", GPGSInfo);
}

ProjectManager* ProjectManager::GetInstance() {
  if (!s_instance && Hold(ReadJsonData())) s_isPlatformDue = true;
  if (s_instance && s_isPlatformDue) {
    s_instance->platform = DeviceInfoManager::GetPlatform();
    s_isPlatformDue = s_instance->platform == Plateform::None;
  }
  return s_instance.get();
}

ProjectManager* ProjectManager::GetInstance(std::string_view jsonData) {
  return s_instance ? s_instance.get() : Hold(ReadJsonData(jsonData));
}

std::optional<ProjectManager> ProjectManager::ReadJsonData() {
  return ReadJsonDataWithFilePath(GetConfigDataFilePath());
}

std::optional<ProjectManager> ProjectManager::ReadJsonDataWithFilePath(const std::string& path) {
  return ReadJsonData(Util::ReadFileFromResourceFolder(path).value_or(""));
}

std::optional<ProjectManager> ProjectManager::ReadJsonData(std::string_view jsonData) {
  if (jsonData.empty()) {
    QVPluginsLogs::LogImportant("Game Id and Urls json file in not properly placed inside resource folder");
    return std::nullopt;
  }
  s_originalJsonData = jsonData;
  return QVJsonHelper::Deserialize<ProjectManager>(jsonData);
}

std::string ProjectManager::GetFileName() {
  std::string name;
  for (const std::string& path : ContentFiles::List(kFolder)) {
    const std::string known = Util::GetFileName(path, false);
    if (known.find("qv_game_info") != known.npos) name = known;  // the last one counts
  }
  QVPluginsLogs::LogImportant("FileName: {0}", name);
  return name;
}

std::string ProjectManager::GetConfigDataFilePath() { return kFolder + GetFileName(); }

std::string ProjectManager::GameId() const {
  ExpectPlatform(platform);
  switch (platform) {
    case Plateform::Android:
      return gameIdAndroid;
    case Plateform::IOS:
      return gameIdIOS;
    case Plateform::Amazon:
      return gameIdAmazon;
    case Plateform::TVOS_IOS:
      return gameIdTVOS;
    default:
      return {};
  }
}

std::string ProjectManager::PlatformIndependentGameId() const { return ToLower(platformIndependentGameId); }

std::string ProjectManager::GetDefaultUrlToSendQVA() const {
  ExpectPlatform(platform);
  std::string url, script;
  switch (platform) {
    case Plateform::Android:
      url = qvaSendUrlDefaultAndroid;
      script = "data_android1.0.php";
      break;
    case Plateform::IOS:
      url = qvaSendUrlDefaultiOS;
      script = "data3.0.php";
      break;
    case Plateform::Amazon:
      script = "data_amazon1.0.php";
      break;
    case Plateform::TVOS_IOS:
      script = "dataiostv3.0.php";
      break;
    default:
      break;
  }
  if (url.empty()) url = kAnalyticsCollection + script;
  QVPluginsLogs::Log("Default Url for QVA Event Send=" + url);
  return url;
}

const std::string& ProjectManager::GetOriginalJsonData() const { return s_originalJsonData; }
void ProjectManager::Destroy() { s_instance.reset(); }
