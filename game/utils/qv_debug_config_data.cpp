#include "game/utils/qv_debug_config_data.h"

#include <algorithm>

#include "engine/core/text.h"
#include "game/utils/debug.h"
#include "game/utils/device_info_manager.h"
#include "game/utils/project_manager.h"
#include "game/utils/qv_json_helper.h"

namespace {

using Address = std::string ProjectManager::*;
constexpr std::pair<const char*, Address> kStagingUrls[] = {
    {"stagingQvaCheckUrl", &ProjectManager::qvaCheckUrl},
    {"stagingQvaSendUrlDefaultAndroid", &ProjectManager::qvaSendUrlDefaultAndroid},
    {"stagingQvaSendUrlDefaultiOS", &ProjectManager::qvaSendUrlDefaultiOS},
    {"stagingPricingToolUrl", &ProjectManager::pricingToolUrl},
    {"stagingPricingToolUrl_v2", &ProjectManager::pricingToolUrl_v2},
    {"stagingGameVariableApiUrl", &ProjectManager::gameVariableApiUrl},
    {"stagingInboxSystemUrl", &ProjectManager::inboxSystemUrl},
    {"stagingAbPluginUrl", &ProjectManager::abPluginUrl},
    {"stagingQrCodeUrlDomain", &ProjectManager::qrCodeUrlDomain},
    {"stagingCountryUrl", &ProjectManager::countryUrl},
    {"stagingNewsFeedPluginUrl", &ProjectManager::newsFeedPluginUrl},
    {"stagingCurrencyUrl", &ProjectManager::currencyUrl},
    {"stagingTickerSystemUrl", &ProjectManager::tickerSystemUrl},
    {"stagingPushNotificationUrl", &ProjectManager::pushNotificationUrl},
    {"stagingLiveEventsUrl", &ProjectManager::liveEventsUrl},
};

std::optional<QVDebugConfigData> s_instance;

}  // namespace

void QVDebugConfigData::Describe(Members& m) {
  static_assert(std::size(kStagingUrls) == std::tuple_size_v<decltype(m_stagingUrls)>);
  m("debugFlags", m_debugFlags);
  for (size_t i = 0; i < m_stagingUrls.size(); ++i) m(kStagingUrls[i].first, m_stagingUrls[i]);
}

QVDebugConfigData* QVDebugConfigData::ParseJsonData(std::string_view jsonData) {
  if (!s_instance && !jsonData.empty()) {
    QVPluginsLogs::LogImportant("QVDebugConfigData.ParseJsonData()->>DataToParse{0}", jsonData);
    s_instance = QVJsonHelper::Deserialize<QVDebugConfigData>(jsonData);
    if (s_instance) {
      for (std::string& flag : s_instance->m_debugFlags) flag = ToLower(flag);
    }
  }
  return GetInstance();
}

QVDebugConfigData* QVDebugConfigData::GetInstance() { return s_instance ? &*s_instance : nullptr; }

bool QVDebugConfigData::IsDebugFlagExist(std::string_view flag) const {
  return !flag.empty() && std::find(m_debugFlags.begin(), m_debugFlags.end(), ToLower(flag)) != m_debugFlags.end();
}

bool QVDebugConfigData::ShouldBackupQVPluginsPrefData() const {
  return DeviceInfoManager::GetPlatform() == Plateform::Android && IsDebugFlagExist("qvpluginsdatabackup");
}

void QVDebugConfigData::SetStagingUrls() const {
  ProjectManager* project = ProjectManager::GetInstance();
  if (!project) return;
  for (size_t i = 0; i < m_stagingUrls.size(); ++i) {
    if (!m_stagingUrls[i].empty()) project->*kStagingUrls[i].second = m_stagingUrls[i];
  }
}
