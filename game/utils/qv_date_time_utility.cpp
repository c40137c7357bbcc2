#include "game/utils/qv_date_time_utility.h"

#include "engine/app/device_clock.h"
#include "engine/net/http.h"
#include "engine/net/network.h"
#include "game/utils/debug.h"

namespace {

DateTime s_serverTime;  // UTC
Stopwatch s_sinceAnswer;

}  // namespace

void QVDateTimeUtility::Initialize() {
  try {
    const HttpResponse response = SendAndWait({.url = ServicesAddress() + "/date.txt", .timeout = 30});
    s_sinceAnswer.Restart();
    const std::optional<std::string> header = response.Header("date");
    if (!header) throw std::runtime_error("no date from the server: " + response.error);
    const std::optional<DateTime> date = DateTime::Parse(*header);  // local
    if (!date) throw std::runtime_error("not a date: " + *header);
    s_serverTime = date->LocalToUtc();
  } catch (const std::exception& error) {
    QVPluginsLogs::LogException(error);
  }
}

DateTime QVDateTimeUtility::GetCurrentUTCTime() { return s_serverTime.AddSeconds(s_sinceAnswer.Seconds()); }
DateTime QVDateTimeUtility::GetCurrentLocalTime() { return GetCurrentUTCTime().UtcToLocal(); }
