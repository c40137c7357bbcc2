#include "game/plugins/attribution/apps_flyer_config_data.h"

#include "game/plugins/ads/qv_google_mobile_ads.h"
#include "game/utils/project_manager.h"
#include "game/utils/qv_json_extensions.h"
#include "game/utils/qv_string_extension.h"
#include "game/utils/util.h"

namespace QVPlugins {

void AppsFlyerConfigData::Describe(Members& m) { m("appsFlyerDevKey", AppsFlyerDevKey)("iOSAppId", IOSAppId); }

AppsFlyerConfigData AppsFlyerConfigData::FromServiceConfig() {
  const auto text = Util::ReadFileFromResourceFolder(ProjectManager::GetConfigDataFilePath());
  AppsFlyerConfigData config = DeserializeFromJson(text.value_or("")).value_or(AppsFlyerConfigData());
  const bool hasConsent = QVGoogleMobileAds::Instance().IsConsentObtained;
  // Who has refused, or could not be asked, is protected too.
  config.IsGDPRApplicable = hasConsent || AdConsent::answers.privacyOptions != AdConsent::PrivacyOptions::NOT_REQUIRED;
  config.HasConsentForDataUsage = config.HasConsentForAdsPersonalization = hasConsent;
  return config;
}

std::optional<AppsFlyerConfigData> AppsFlyerConfigData::DeserializeFromJson(const std::string& text) {
  return QVStringExtension::DeserializeToJson<AppsFlyerConfigData>(text);
}

std::string AppsFlyerConfigData::ToString() const {
  AppsFlyerConfigData shown = *this;
  shown.AppsFlyerDevKey.reset();
  return QVJsonExtensions::SerializeToJson(shown);
}

}  // namespace QVPlugins
