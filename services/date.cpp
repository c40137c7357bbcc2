// What day it is: the game asks for the Date header, since players turn back the clocks of their phones. To see another
// day, move the server's clock: sqlite3 services.db "UPDATE clock SET offset = 86400" (seconds).
#include "services/date.h"

#include <fmt/chrono.h>
#include <httplib.h>

#include "engine/storage/database.h"
#include "services/service.h"

int64_t SecondsNow(Database& database) {
  Rows clock = database.Query("SELECT unixepoch() + offset FROM clock");
  clock.Next();
  return clock.Int(0);
}

static const Service s_date([](const ServiceHost& host) {
  Database database(host.databaseFile);
  database.Run("CREATE TABLE IF NOT EXISTS clock (id INTEGER PRIMARY KEY CHECK (id = 1), offset INTEGER NOT NULL)");
  database.Run("INSERT OR IGNORE INTO clock VALUES (1, 0)");

  // The library answers HEAD with the same route.
  host.http.Get("/date.txt", [file = host.databaseFile](const httplib::Request&, httplib::Response& response) {
    Database database(file);
    std::string date = fmt::format("{:%a, %d %b %Y %H:%M:%S GMT}", fmt::gmtime(SecondsNow(database)));
    response.set_header("Date", date);
    response.set_content(date + "\n", "text/plain");
  });
});
