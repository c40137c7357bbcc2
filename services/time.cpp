// What time it is, with a timer that starts anew every ten minutes: the game's clock for offers and events. It runs by
// the same clock as services/date.cpp, which tells how to move it.
#include <fmt/core.h>
#include <httplib.h>

#include "engine/storage/database.h"
#include "services/service.h"

static const Service s_time([](const ServiceHost& host) {
  static constexpr int64_t kInterval = 10 * 60 * 1000;  // milliseconds

  host.http.Get("/qvgamesapi/getTimerData", [file = host.databaseFile](const httplib::Request& request,
                                                                       httplib::Response& response) {
    if (request.get_param_value("gameId").empty()) {
      response.set_content(R"([{"status":"error","error":{"message":"gameId is missing"}}])", "application/json");
      return;
    }
    Database database(file);
    Rows clock = database.Query("SELECT unixepoch() + offset FROM clock");
    clock.Next();
    const int64_t now = clock.Int(0) * 1000;
    const int64_t start = now - now % kInterval;
    response.set_content(
        fmt::format(R"([{{"status":"ok","timerData":{{"timeId":{},"timeRemaining":{},"interval":{},"startDateTime":{},)"
                    R"("endDateTime":{},"currentDateTime":{},"timezone":"UTC","currentDateTimeGMTInSec":{}}}}}])",
                    start / kInterval, start + kInterval - now, kInterval, start, start + kInterval, now, now / 1000),
        "application/json");
  });
});
