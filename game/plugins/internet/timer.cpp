#include "game/plugins/internet/timer.h"

#include <fmt/format.h>

#include "game/plugins/internet/qv_internet.h"
#include "game/utils/debug.h"
#include "game/utils/response_header.h"
#include "game/utils/util.h"

namespace QVPlugins::Internet {

namespace {

constexpr int64_t kToleratedMillis = 10'000;

}  // namespace

bool Timer::IsInitialized() const {
  std::lock_guard lock(m_mutex);
  return m_stopwatch.has_value();
}
bool Timer::IsTimerReady() const {
  std::lock_guard lock(m_mutex);
  return m_initialServerTime > 0;
}

int64_t Timer::Now() const {
  if (!m_stopwatch) return Util::GetMilliSeconds(DeviceClock::UtcNow());
  return m_initialServerTime + static_cast<int64_t>(m_stopwatch->Seconds() * 1000);
}
int64_t Timer::CurrentMilliSeconds() const {
  std::lock_guard lock(m_mutex);
  return Now();
}

DateTime Timer::CurrentDateTime() const {
  const int64_t millis = CurrentMilliSeconds();
  return millis < 1 ? DeviceClock::UtcNow() : Util::GetDateFromMillis(static_cast<double>(millis));
}

int64_t Timer::CurrentRealTimeInMillis() { return QVInternet::Instance()->CurrentRealTimeMillis(); }

void Timer::StartStopwatch(int64_t serverTimeInMillis) {
  QVPluginsLogs::Log(fmt::format("QVTimer->>StartStopwatch()->>Setting serverTime: {}", serverTimeInMillis));
  std::lock_guard lock(m_mutex);
  m_stopwatch.emplace();
  m_initialServerTime = serverTimeInMillis;
}

void Timer::StopStopwatch() {
  {
    std::lock_guard lock(m_mutex);
    m_stopwatch.reset();
  }
  QVPluginsLogs::Log("QVTimer->>StopStopwatch->> Called");
}

bool Timer::ShouldUpdate(int64_t currentMillisFromServer) const {
  if (currentMillisFromServer < 1) return false;
  std::lock_guard lock(m_mutex);
  return !m_stopwatch || std::abs(currentMillisFromServer - Now()) > kToleratedMillis;
}

void Timer::SetServerTimeInMillis(int64_t timeInMillis, bool shouldForceUpdate) {
  if (shouldForceUpdate || ShouldUpdate(timeInMillis)) StartStopwatch(timeInMillis);
}

void Timer::SetServerTimeFromServerResponse(const ResponseHeader& response) {
  const std::string date = response.Date();
  if (date.empty()) return;
  const int64_t millis = Util::GetMillisFromServerTime(date);
  QVPluginsLogs::Log(fmt::format("QVTimer->>ServerTime: {}, Millis: {}", date, millis));
  if (millis >= 1) StartStopwatch(millis);
}

void Timer::RefreshCurrentTimeFromServer(std::function<void(int64_t)> callback, int retryCount, int timeoutInSec) {
  QVInternet::Instance()->StartRoutine(AskForTime(std::move(callback), retryCount, timeoutInSec));
}

Routine Timer::AskForTime(std::function<void(int64_t)> callback, int retryCount, int timeoutInSec) {
  // An answer that comes after its time still counts, so each question has an end of its own, but all share the result.
  const auto result = std::make_shared<std::atomic<int64_t>>(0);
  for (; retryCount > 0 && *result < 1; --retryCount) {
    const auto isDone = std::make_shared<std::atomic<bool>>(false);
    QVInternet::Instance()->GetCurrentTimeMillisFromServer([this, result, isDone](int64_t currentMillis) {
      QVPluginsLogs::Log(fmt::format("QVTimer->>RefreshTimeFromServer->>currentMillis->>{}", currentMillis));
      SetServerTimeInMillis(currentMillis, false);
      if (currentMillis >= 1) *result = currentMillis;
      *isDone = true;
    });
    double elapsed = 0;
    while (!*isDone && *result < 1 && elapsed < timeoutInSec) {
      co_await RealSeconds(0.5);
      elapsed += 0.5;
    }
    if (elapsed >= timeoutInSec && *result < 1) {
      QVPluginsLogs::Log(
          fmt::format("QVTimer->>RefreshTimeFromServer->>Timeout Occured, TotalTimeTaken: {}, TimeoutInSec: {}",
                      elapsed, timeoutInSec));
    }
  }
  if (callback) {
    QVPluginsLogs::Log(
        fmt::format("QVTimer->>RefreshTimeFromServer->>Returning time to callback->>{}", result->load()));
    callback(*result);
  }
}

}  // namespace QVPlugins::Internet
