// The game variables: those that are built into the game, with the changes of the maker, and data tables that replace
// the built-in ones. To try others (the game keeps what comes with a new version for its starts without a network):
// sqlite3 services.db "INSERT OR REPLACE INTO game_variables VALUES ('Legal_Consent_Age', '18')"
// sqlite3 services.db "INSERT OR REPLACE INTO data_files (name, content) VALUES ('a/table.txt', readfile('new.txt'))"
// sqlite3 services.db "UPDATE game_variable_document SET version = version + 1"
#include <fmt/format.h>
#include <httplib.h>
#include <zlib.h>

#include <nlohmann/json.hpp>

#include "engine/content/content_files.h"
#include "engine/net/http.h"
#include "engine/net/network.h"
#include "engine/storage/database.h"
#include "engine/storage/encoding.h"
#include "services/encryption.h"
#include "services/game_variable_sources.h"
#include "services/service.h"

using nlohmann::json;

static json GameVariables(Database& database) {
  json variables = json::object();
  for (const std::string& file : ContentFiles::List(kGameVariableSources)) {
    AddGameVariables(variables, file, ContentFiles::Read(file).value_or(""));
  }
  for (Rows rows = database.Query("SELECT name, value FROM game_variables"); rows.Next();) {
    variables[rows.Text(0)] = rows.Text(1);
  }
  return variables;
}

static json DataFiles(Database& database) {
  json files = json::array();
  Rows rows = database.Query("SELECT name, content, encrypted, compressed, in_bytes, required FROM data_files");
  while (rows.Next()) {
    const std::string name = rows.Text(0), content = rows.Text(1);
    const auto sum = crc32(0, reinterpret_cast<const Bytef*>(content.data()), static_cast<uInt>(content.size()));
    files.push_back({{"name", name},
                     {"cdnUrl", fmt::format("{}/data-files/{}", kServicesHost, EscapeForUrl(name))},
                     {"md5", fmt::format("{:08x}", sum)},  // the game only compares it
                     {"isEncrypted", rows.Int(2) ? "yes" : "no"},
                     {"isCompressed", rows.Int(3) ? "yes" : "no"},
                     {"isContentInBytes", rows.Int(4) != 0},
                     {"isRequiredOnLaunch", rows.Int(5) ? "1" : "0"}});
  }
  return files;
}

static const Service s_gameVariables([](const ServiceHost& host) {
  Database database(host.databaseFile);
  database.Run("CREATE TABLE IF NOT EXISTS game_variables (name TEXT PRIMARY KEY, value TEXT NOT NULL)");
  database.Run(
      "CREATE TABLE IF NOT EXISTS data_files (name TEXT PRIMARY KEY, content BLOB NOT NULL, "
      "encrypted INTEGER DEFAULT 0, compressed INTEGER DEFAULT 0, in_bytes INTEGER DEFAULT 0, required INTEGER DEFAULT "
      "0)");
  database.Run(
      "CREATE TABLE IF NOT EXISTS game_variable_document (id INTEGER PRIMARY KEY CHECK (id = 1), version REAL, "
      "cohort INTEGER)");
  database.Run("INSERT OR IGNORE INTO game_variable_document VALUES (1, 1, 0)");

  host.http.Get("/game-variables", [file = host.databaseFile](const httplib::Request&, httplib::Response& response) {
    Database database(file);
    Rows document = database.Query("SELECT version, cohort FROM game_variable_document");
    document.Next();
    const json answer = {{"status", "ok"},
                         {"gameVariableVersion", document.Real(0)},
                         {"cohortId", document.Int(1)},
                         {"gameVariables", GameVariables(database)},
                         {"files", DataFiles(database)}};
    response.set_content(ToBase64(EncryptForGame(answer.dump())), "text/plain");
  });

  host.http.Get(
      "/data-files/(.+)", [file = host.databaseFile](const httplib::Request& request, httplib::Response& response) {
        Database database(file);
        Rows found = database.Query("SELECT content, encrypted, compressed, in_bytes FROM data_files WHERE name = ?",
                                    request.matches[1].str());
        if (!found.Next()) {
          response.status = 404;
          return;
        }
        const bool isEncrypted = found.Int(1), isCompressed = found.Int(2), isInBytes = found.Int(3);
        std::string content = found.Text(0);
        if (isCompressed) content = Pack(content);
        if (isEncrypted) content = EncryptForGame(content);
        if ((isCompressed || isEncrypted) && !isInBytes) content = ToBase64(content);
        response.set_content(content, "application/octet-stream");
      });
});
