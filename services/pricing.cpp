// The price list of the game: the one that is built into it, with the changes of the maker. To try another price:
// sqlite3 services.db "INSERT OR REPLACE INTO prices VALUES ('EQUALIZE', 'Cash', 3)"
#include <httplib.h>
#include <zlib.h>

#include <nlohmann/json.hpp>

#include "engine/content/content_files.h"
#include "engine/storage/database.h"
#include "services/encryption.h"
#include "services/service.h"

using nlohmann::json;

static std::string Compress(const std::string& text) {
  uLongf size = compressBound(text.size());
  std::string compressed(size, '\0');
  auto* out = reinterpret_cast<Bytef*>(compressed.data());
  compress(out, &size, reinterpret_cast<const Bytef*>(text.data()), text.size());
  compressed.resize(size);
  return compressed;
}

static json CurrentList(Database database) {
  const char* const builtIn = "HalvaneGamesData/pricing_tool_data/pricing_data_android_v2.json";
  json list = json::parse(ContentFiles::Read(builtIn).value_or("{}"));
  for (Rows prices = database.Query("SELECT item, currency, price FROM prices"); prices.Next();) {
    json& item = list["items"][prices.Text(0)]["0"];
    if (item.is_null()) item = json::object();
    json currencies = json::parse(item.value("currencies", "{}"));  // a text within the text
    currencies[prices.Text(1)] = prices.Real(2);
    item["currencies"] = currencies.dump();
  }
  return list;
}

static const Service s_pricing([](const ServiceHost& host) {
  const auto& file = host.databaseFile;
  Database(file).Run(
      "CREATE TABLE IF NOT EXISTS prices (item TEXT, currency TEXT, price REAL, PRIMARY KEY (item, currency))");
  host.http.Post("/pricing/getItemData2.0", [file](const httplib::Request&, httplib::Response& response) {
    const std::string list = CurrentList(Database(file)).dump();
    response.set_content(EncryptForGame(Compress(list)), "application/octet-stream");
  });
});
