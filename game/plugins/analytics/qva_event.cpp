#include "game/plugins/analytics/qva_event.h"

#include <fmt/format.h>

#include <map>

#include "game/plugins/analytics/qv_plugins_cpp_manager.h"
#include "game/utils/debug.h"
#include "game/utils/device_info_manager.h"
#include "game/utils/qv_json_helper.h"
#include "game/utils/qv_player_pref.h"
#include "game/utils/util.h"

namespace QVPlugins::QVA {

namespace {

constexpr const char* kDeviceIdsKey = "QV_Plugins_QVA_Device_ID";

using DeviceIds = std::map<int, std::string>;  // 1 is the first one that this installation saw

DeviceIds GetDeviceIdsFromPref() {
  const std::string json = Util::DecompressToString(QVPlayerPref::GetString(kDeviceIdsKey)).value_or("");
  QVPluginsLogs::LogFormat("DeviceIdChanged->GetDeviceIdsFromPref:{0}", json);
  return QVJsonHelper::Deserialize<DeviceIds>(json).value_or(DeviceIds());
}

void AddDeviceId() {
  DeviceIds ids = GetDeviceIdsFromPref();
  ids[static_cast<int>(ids.size()) + 1] = DeviceInfoManager::GetDeviceUniqueIdentifier();
  const std::string json = QVJsonHelper::Serialize(ids);
  QVPluginsLogs::LogFormat("DeviceIdChanged->Storing changed DeviceId in pref, all values are:{0}", json);
  QVPlayerPref::SetString(kDeviceIdsKey, Util::CompressToString(json));
}

}  // namespace

QVAEventBase::QVAEventBase() : networkState(Util::IsNetworkAvailable() ? "online" : "offline") {}

void QVAEventBase::Describe(Members& m) {
  int number = 0;
  for (std::string* parameter : Parameters()) m(fmt::format("param_{}", ++number), *parameter);
  m("name", name)("subEvent", subEvent)("accountBalance", accountBalance);
  m("currencyName", currencyName)("currencyValue", currencyValue);
}

std::array<std::string*, 25> QVAEventBase::Parameters() {
  return {&param_1,  &param_2,  &param_3,  &param_4,  &param_5,  &param_6,  &param_7,  &param_8,  &param_9,
          &param_10, &param_11, &param_12, &param_13, &param_14, &param_15, &param_16, &param_17, &param_18,
          &param_19, &param_20, &param_21, &param_22, &param_23, &param_24, &param_25};
}

std::string QVAEventBase::AppendSemiColonsInSubEvent() {
  subEventName = subEvent;
  for (const std::string* parameter : Parameters()) subEventName += ";" + *parameter;
  return subEventName;
}

std::string QVAEventBase::ToString() const {
  return fmt::format("EventName:{}, SubEvent:{}, CurrencyName: {}, CurrencyValue:{}, AccountBalance{}", name,
                     subEventName, currencyName, currencyValue, accountBalance);
}
std::string QVAEventBase::ToJsonString() const { return QVJsonHelper::Serialize(*this); }

void QVAEvent::Send() {
  QVPluginsCPPManager::SendQVAEvent(name, AppendSemiColonsInSubEvent(), currencyName, currencyValue, accountBalance);
}

bool QVAEvent::IsDeviceIdSavedInPref() { return !GetDeviceIdsFromPref().empty(); }

bool QVAEvent::IsDeviceIdChanged() {
  const DeviceIds ids = GetDeviceIdsFromPref();
  const std::string current = DeviceInfoManager::GetDeviceUniqueIdentifier();
  return !ids.empty() && std::none_of(ids.begin(), ids.end(), [&](const auto& id) { return id.second == current; });
}

Task QVAEvent::SendDeviceIdChangedQVAEvent() {
  co_await RealSeconds(0.5);
  QVPluginsLogs::LogFormat("DeviceIdChanged->IsDeviceIdChanged:{0}", IsDeviceIdChanged());
  if (!IsDeviceIdSavedInPref()) AddDeviceId();  // a first run reports no change
  if (!IsDeviceIdChanged()) co_return;
  AddDeviceId();
  const DeviceIds ids = GetDeviceIdsFromPref();
  QVAEvent event;
  event.name = "Device_Ids";
  const std::array<std::string*, 25> parameters = event.Parameters();
  if (ids.size() > parameters.size()) {
    QVPluginsLogs::LogError("This installation has seen too many device ids to report them");
    co_return;
  }
  for (const auto& [number, id] : ids) *parameters.at(static_cast<size_t>(number) - 1) = id;
  QVPluginsLogs::LogFormat("DeviceIdChanged->{0}", event.ToJsonString());
  event.Send();
}

}  // namespace QVPlugins::QVA
