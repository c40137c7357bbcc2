// The price list of the game: the one that is built into it, with the changes of the maker. To try another price:
// sqlite3 services.db "INSERT OR REPLACE INTO prices VALUES ('EQUALIZE', 'Cash', 3)"
#include <httplib.h>

#include <nlohmann/json.hpp>

#include "engine/content/content_files.h"
#include "engine/storage/database.h"
#include "engine/storage/encoding.h"
#include "services/encryption.h"
#include "services/service.h"

using nlohmann::json;

static const Service s_pricing([](const ServiceHost& host) {
  Database(host.databaseFile)
      .Run("CREATE TABLE IF NOT EXISTS prices (item TEXT, currency TEXT, price REAL, PRIMARY KEY (item, currency))");

  host.http.Post("/pricing/getItemData2.0",
                 [file = host.databaseFile](const httplib::Request&, httplib::Response& response) {
                   const char* const builtIn = "HalvaneGamesData/pricing_tool_data/pricing_data_android_v2.json";
                   json list = json::parse(ContentFiles::Read(builtIn).value_or("{}"));
                   Database database(file);
                   for (Rows prices = database.Query("SELECT item, currency, price FROM prices"); prices.Next();) {
                     json& item = list["items"][prices.Text(0)]["0"];
                     if (item.is_null()) item = json::object();
                     json currencies = json::parse(item.value("currencies", "{}"));
                     currencies[prices.Text(1)] = prices.Real(2);
                     item["currencies"] = currencies.dump();  // a text within the text
                   }
                   response.set_content(EncryptForGame(Pack(list.dump())), "application/octet-stream");
                 });
});
