// In which country the player is: the game asks for two headers. To play from another one:
// sqlite3 services.db "UPDATE country SET code = 'IN', name = 'India'"
#include <httplib.h>

#include "engine/storage/database.h"
#include "services/service.h"

static const Service s_country([](const ServiceHost& host) {
  Database database(host.databaseFile);
  database.Run("CREATE TABLE IF NOT EXISTS country (id INTEGER PRIMARY KEY CHECK (id = 1), code TEXT, name TEXT)");
  database.Run("INSERT OR IGNORE INTO country VALUES (1, 'US', 'United States')");

  host.http.Get("/country", [file = host.databaseFile](const httplib::Request&, httplib::Response& response) {
    Database database(file);
    Rows country = database.Query("SELECT code, name FROM country");
    country.Next();
    response.set_header("country_code", country.Text(0));
    response.set_header("country_name", country.Text(1));
  });
});
