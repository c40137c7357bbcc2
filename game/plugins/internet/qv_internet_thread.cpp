#include "game/plugins/internet/qv_internet_thread.h"

#include <fmt/format.h>
#include <unistd.h>

#include "engine/app/device_clock.h"
#include "engine/core/workers.h"
#include "engine/net/http.h"
#include "engine/net/udp.h"
#include "game/plugins/internet/qv_timer.h"
#include "game/utils/debug.h"
#include "game/utils/util.h"

namespace {

constexpr int kNotFound = 404;  // the status of every failure
constexpr int kNtpPort = 123;
constexpr double kNtpTimeout = 5;
constexpr int kNtpSize = 48;
constexpr int kPauseGrowth = 1000;  // milliseconds, after each good round

int64_t Millis(const Stopwatch& watch) { return std::llround(1000 * watch.Seconds()); }

int64_t TimeInHeaders(const HttpFields& headers) {
  if (headers.empty()) {
    QVPluginsLogs::Log("QVInternetThread->>GetDateFromHTTPresponseHeader->>Headers are null");
    return 0;
  }
  if (const std::optional<std::string> date = HttpResponse{.headers = headers}.Header("Date")) {
    return Util::GetMillisFromServerTime(*date);
  }
  QVPluginsLogs::Log("QVInternetThread->>GetDateFromHTTPresponseHeader->>No date found in header");
  std::string line = "QVInternetThread->>GetDateFromHTTPresponseHeader->>Headers: ";
  for (const auto& [name, value] : headers) line += fmt::format("Key: {}, Value: {}, ", name, value);
  QVPluginsLogs::Log(line);
  return 0;
}

int64_t GetMillisFromNTPServer(const std::string& server, int& status, const std::stop_token& stop) {
  const Stopwatch watch;
  std::string question(kNtpSize, '\0');
  question[0] = 0x1B;  // version 3, from a client
  const UdpAnswer answer = AskByUdp(server, kNtpPort, question, kNtpTimeout, stop);
  if (!answer.error.empty()) QVPluginsLogs::Log("QVInternetThread->>Exception: " + answer.error);
  const int64_t millis = GetTimeFromNTPServerResponse(answer.data);
  status = millis >= 1 ? 200 : kNotFound;
  QVPluginsLogs::LogFormat("QVInternetThread->>GetMillisFromNTPServer->>Server: {0}, TimeTaken(Millis):{1}", server,
                           Millis(watch));
  return millis;
}

}  // namespace

int64_t GetTimeFromNTPServerResponse(std::string_view answer) {
  constexpr size_t kTransmitTime = 40;  // the seconds since 1900, then their fraction, both with the high byte first
  constexpr int64_t kSecondsFrom1900To1970 = 2'208'988'800;
  if (answer.size() < kNtpSize) return 0;
  uint64_t stamp = 0;
  for (size_t i = 0; i < 8; ++i) stamp = stamp << 8 | static_cast<uint8_t>(answer[kTransmitTime + i]);
  const uint64_t seconds = stamp >> 32, fraction = stamp & 0xFFFF'FFFF;
  const auto since1900 = static_cast<int64_t>(seconds * 1000 + (fraction * 1000 >> 32));
  return std::max<int64_t>(since1900 - kSecondsFrom1900To1970 * 1000, 0);
}

int64_t QVInternetThread::GetMillisFromHTTPServer(const std::string& server, int& status,
                                                  const std::stop_token& stop) const {
  const Stopwatch watch;
  const HttpResponse answer = SendAndWait({.url = server,
                                           .method = HttpMethod::Head,
                                           .headers = {{"Cache-Control", "no-cache, no-store"}},
                                           .timeout = m_configData.timeoutInMillis / 1000.0,
                                           .stop = stop});
  status = answer.IsSuccess() ? answer.status : kNotFound;
  if (!answer.IsSuccess()) {
    QVPluginsLogs::Log(
        fmt::format("QVInternetThread->>RefreshTimeFromHTTPServer->>Exception: {}, server: {}", answer.error, server));
    return 0;
  }
  QVPluginsLogs::LogFormat(
      "QVInternetThread->>GetMillisFromHTTPServer->>Server: {0}, StatusCode: {1}, TimeTaken(Millis):{2}", server,
      status, Millis(watch));
  return TimeInHeaders(answer.headers);
}

int64_t QVInternetThread::GetCurrentMillis(int& status, const std::stop_token& stop) const {
  status = kNotFound;
  for (const std::string& server : m_configData.timeServersList) {
    const int64_t millis = server.starts_with("http") ? GetMillisFromHTTPServer(server, status, stop)
                                                      : GetMillisFromNTPServer(server, status, stop);
    if (millis >= 1) return millis;
    if (!SleepUntilStopped(std::chrono::seconds(1), stop)) break;
  }
  return 0;
}

void QVInternetThread::StartInternetMonitorThread() {
  if (m_isThreadRunning.exchange(true)) {
    QVPluginsLogs::Log("QVInternetThread->>StartInternetMonitorThread->>Thread is already running");
    return;
  }
  m_stop = {};
  RunOnWorker([self = shared_from_this(), run = m_stop](const std::stop_token& programEnds) mutable {
    const std::stop_callback endWithProgram(programEnds, [&run] { run.request_stop(); });
    self->Monitor(run.get_token());
  });
}

void QVInternetThread::StopInternetMonitorThread() {
  m_stop.request_stop();
  m_isThreadRunning = false;
  m_currentMillis = -1;
  QVPluginsLogs::Log(
      fmt::format("QVInternetThread->>StopInternetMonitorThread->>Stoping for Thread: {}", m_threadId.load()));
}

void QVInternetThread::Monitor(const std::stop_token& stop) {
  const int threadId = m_threadId = gettid();
  QVPluginsLogs::Log(fmt::format("QVInternetThread->>StartInternetMonitorThread->>Starting for Thread: {}", threadId));
  try {
    int pause = m_configData.updateIntervalInMillisIfNotReachable;
    do {
      pause = RunRound(pause, stop);
    } while (SleepUntilStopped(std::chrono::milliseconds(pause), stop));
  } catch (const std::exception& error) {
    QVPluginsLogs::Log(fmt::format("QVInternetThread->>Thread->>Exception inside Thread, {}", error.what()));
    if (!stop.stop_requested()) m_isThreadRunning = false;  // the next frame starts a new one
  }
  QVPluginsLogs::LogFormat("QVInternetThread->>Thread->>Stopping Thread, {0}, IsThreadRunning: {1}", threadId,
                           m_isThreadRunning.load());
}

int QVInternetThread::RunRound(int pause, const std::stop_token& stop) {
  int status = 0;
  const int64_t millis = GetCurrentMillis(status, stop);
  if (stop.stop_requested()) return pause;
  m_currentMillis = millis;
  m_isInternetConnected = m_configData.IsHttpCodeValid(status);
  if (millis < 1) {
    pause = m_configData.updateIntervalInMillisIfNotReachable;
    m_updateTimeIncrement = 0;
  } else {
    pause += m_updateTimeIncrement;
    m_updateTimeIncrement = pause > m_configData.maxUpdateIntervalInMillis ? 0 : kPauseGrowth;
  }
  QVPluginsLogs::LogFormat(
      "QVInternetThread->>Thread->>UpdateIntervalMillis: {0}, IsInternetAvail: {1}, CurrentTimeMillis: {2}, "
      "StatusCode: {3}, ThreadId: {4}",
      pause, millis >= 1, millis, status, gettid());
  QVTimer::Instance()->SetServerTimeInMillis(millis, false);
  return pause;
}
