// The store that delivers asset packs: the bundles in the folder that the environment's ROBOT_BOXING_PACKS names. To
// try a bad line with the next download: sqlite3 services.db "INSERT OR REPLACE INTO pack_faults VALUES
// ('ondemand_showpiece', 'cut', 1)" "cut" ends in the middle, "damaged" has a wrong byte, "huge" is larger than any
// disk, "slow" takes six seconds. The number tells how many downloads it spoils.
#include <httplib.h>

#include <nlohmann/json.hpp>

#include "engine/storage/database.h"
#include "engine/storage/files.h"
#include "engine/storage/sha256.h"
#include "services/service.h"

namespace {

std::optional<std::string> ReadPack(const std::string& name) {
  const char* folder = std::getenv("ROBOT_BOXING_PACKS");
  const auto file = folder ? PathInside(folder, name + ".bundle") : std::nullopt;
  return file ? ReadFile(*file) : std::nullopt;
}

bool TakeFault(const std::filesystem::path& databaseFile, const std::string& pack, const char* fault) {
  Database database(databaseFile);
  return database
      .Query("UPDATE pack_faults SET times = times - 1 WHERE pack = ? AND fault = ? AND times > 0 RETURNING 1",
             std::string_view(pack), std::string_view(fault))
      .Next();
}

const Service s_assetPacks([](const ServiceHost& host) {
  using httplib::Request;
  using httplib::Response;
  Database(host.databaseFile)
      .Run("CREATE TABLE IF NOT EXISTS pack_faults (pack TEXT, fault TEXT, times INTEGER, PRIMARY KEY (pack, fault))");

  host.http.Get(
      "/asset-packs/([\\w-]+)\\.json", [file = host.databaseFile](const Request& request, Response& response) {
        const std::string name = request.matches[1];
        const auto pack = ReadPack(name);
        if (!pack) {
          response.status = 404;
          return;
        }
        const uint64_t size = TakeFault(file, name, "huge") ? uint64_t{1} << 60 : pack->size();
        response.set_content(nlohmann::json{{"size", size}, {"sha256", Sha256Of(*pack)}}.dump(), "application/json");
      });

  host.http.Get("/asset-packs/([\\w-]+)\\.bundle",
                [file = host.databaseFile, &isStopping = host.isStopping](const Request& request, Response& response) {
                  const std::string name = request.matches[1];
                  auto pack = ReadPack(name);
                  if (!pack || pack->empty()) {
                    response.status = 404;
                    return;
                  }
                  if (TakeFault(file, name, "damaged")) pack->back() = static_cast<char>(~pack->back());
                  const size_t end = TakeFault(file, name, "cut") ? pack->size() / 2 : pack->size();
                  const bool isSlow = TakeFault(file, name, "slow");
                  const size_t size = pack->size();
                  const auto send = [pack = std::move(*pack), end, isSlow, &isStopping](size_t from, size_t,
                                                                                        httplib::DataSink& sink) {
                    constexpr size_t kSteps = 100;
                    if (from >= end || isStopping) return false;
                    if (isSlow) std::this_thread::sleep_for(std::chrono::milliseconds(6000) / kSteps);
                    const size_t count = std::min(pack.size() / kSteps + 1, end - from);
                    return sink.write(pack.data() + from, count);
                  };
                  response.set_content_provider(size, "application/octet-stream", send);
                });
});

}  // namespace
