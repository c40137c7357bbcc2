#include "game/plugins/internet/qv_internet_config_data.h"

#include <algorithm>
#include <cstdlib>
#include <sstream>

#include "engine/net/network.h"
#include "game/utils/qv_json_helper.h"

void QVInternetConfigData::Describe(Members& m) {
  m("maxUpdateIntervalInMillis", maxUpdateIntervalInMillis)("timeoutInMillis", timeoutInMillis);
  m("updateIntervalInMillisIfNotReachable", updateIntervalInMillisIfNotReachable);
  m("timeServersList", timeServersList)("invalidHttpCodes", invalidHttpCodes);
}

QVInternetConfigData QVInternetConfigData::GetDefaultData() {
  QVInternetConfigData data;
  data.timeServersList = GetDefaultServerList();
  data.invalidHttpCodes = {400, 401, 404, 408, 410, 444, 451, 502, 504};
  return data;
}

std::vector<std::string> QVInternetConfigData::GetDefaultServerList() {
  if (const char* setting = std::getenv("ROBOT_BOXING_TIME_SERVERS")) {
    std::istringstream names(setting);
    return {std::istream_iterator<std::string>(names), {}};
  }
  // The maker's two hosts are the same local server here; it has two addresses so that it is tried twice.
  return {"https://www.gstatic.com/generate_204",
          "time.cloudflare.com",
          std::string(kServicesHost) + "/date.txt",
          "0.pool.ntp.org",
          "https://cp.cloudflare.com/generate_204",
          "1.pool.ntp.org",
          ServicesAddress() + "/date.txt",
          "2.pool.ntp.org",
          "3.pool.ntp.org"};
}

QVInternetConfigData QVInternetConfigData::Read(std::string_view json) {
  const QVInternetConfigData builtIn = GetDefaultData();
  std::optional<QVInternetConfigData> read = QVJsonHelper::Deserialize<QVInternetConfigData>(json);
  if (!read) return builtIn;
  for (int QVInternetConfigData::*number :
       {&QVInternetConfigData::maxUpdateIntervalInMillis, &QVInternetConfigData::timeoutInMillis,
        &QVInternetConfigData::updateIntervalInMillisIfNotReachable}) {
    if ((*read).*number < 1) (*read).*number = builtIn.*number;  // a time-out of 0 would wait for ever
  }
  if (read->timeServersList.empty()) read->timeServersList = builtIn.timeServersList;
  return *read;
}

bool QVInternetConfigData::IsHttpCodeValid(int code) const {
  return !invalidHttpCodes ||
         std::find(invalidHttpCodes->begin(), invalidHttpCodes->end(), code) == invalidHttpCodes->end();
}
