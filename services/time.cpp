// What time it is. With a timer that starts anew every ten minutes it is the game's clock for offers and events; the
// plain seconds are for when the backend can't tell the time, and the plain day is for rewards on consecutive days. All
// run by the clock of services/date.cpp, which tells how to move it.
#include <fmt/chrono.h>
#include <httplib.h>

#include "engine/storage/database.h"
#include "services/date.h"
#include "services/service.h"

static int64_t SecondsNow(const std::filesystem::path& databaseFile) {
  Database database(databaseFile);
  return SecondsNow(database);
}

static const Service s_time([](const ServiceHost& host) {
  static constexpr int64_t kInterval = 10 * 60 * 1000;  // milliseconds

  host.http.Get("/ServerTime/currentTimeGMT.php",
                [file = host.databaseFile](const httplib::Request&, httplib::Response& response) {
                  response.set_content(std::to_string(SecondsNow(file)), "text/plain");
                });

  host.http.Get("/ServerTime/time.php",
                [file = host.databaseFile](const httplib::Request&, httplib::Response& response) {
                  response.set_content(fmt::format("{:%Y-%m-%d}", fmt::gmtime(SecondsNow(file))), "text/plain");
                });

  host.http.Get("/qvgamesapi/getTimerData", [file = host.databaseFile](const httplib::Request& request,
                                                                       httplib::Response& response) {
    if (request.get_param_value("gameId").empty()) {
      response.set_content(R"([{"status":"error","error":{"message":"gameId is missing"}}])", "application/json");
      return;
    }
    const int64_t now = SecondsNow(file) * 1000;
    const int64_t start = now - now % kInterval;
    response.set_content(
        fmt::format(R"([{{"status":"ok","timerData":{{"timeId":{},"timeRemaining":{},"interval":{},"startDateTime":{},)"
                    R"("endDateTime":{},"currentDateTime":{},"timezone":"UTC","currentDateTimeGMTInSec":{}}}}}])",
                    start / kInterval, start + kInterval - now, kInterval, start, start + kInterval, now, now / 1000),
        "application/json");
  });
});
