#include "services/server.h"

#include <fmt/core.h>
#include <httplib.h>

#include <mutex>
#include <thread>
#include <vector>

#include "engine/core/log.h"
#include "engine/storage/database.h"
#include "services/request_json.h"
#include "services/service.h"

namespace {

constexpr const char* kHost = "127.0.0.1";
constexpr size_t kLargestBody = 64 << 20;  // bytes

std::vector<Service::AddRoutes>& Services() {
  static std::vector<Service::AddRoutes> services;
  return services;
}

/// With a damaged file the services would never start again, and the player would not know why nobody is online.
void SetAsideIfDamaged(const std::filesystem::path& file) {
  std::string state;
  try {
    Database database(file);
    Rows check = database.Query("PRAGMA quick_check(1)");
    if (check.Next()) state = check.Text(0);
  } catch (const DatabaseError& error) {
    if (!error.IsDamage()) throw;
    state = error.what();
  }
  if (state == "ok") return;
  const auto aside = SetDatabaseAside(file);
  if (!aside) throw std::runtime_error(state);
  LogError("The services begin anew, since their data are damaged ({}). The old ones are now {}.", state,
           aside->native());
}

/// For the log, as it was sent: a name in it could make up lines there.
std::string PathOf(const httplib::Request& request) { return request.target.substr(0, request.target.find('?')); }

}  // namespace

Service::Service(AddRoutes addRoutes) { Services().push_back(addRoutes); }

struct Server::Listener {
  httplib::Server http;
  std::filesystem::path databaseFile;
  std::unique_ptr<Database> database;  // while one is open, SQLite needn't clear up after each request
  std::atomic<bool> isStopping = false;
  std::mutex gettingReady;
  int socket = -1;
  std::thread thread;

  void AddServices(httplib::Server& routes) {
    database.reset();  // before the new one: it takes files of the same name with it
    database = std::make_unique<Database>(databaseFile);
    for (const auto addRoutes : Services()) addRoutes({routes, databaseFile, isStopping});
  }
  /// Who wants to begin anew moves the data away, also while this runs. Without the tables nothing would work until the
  /// next start.
  void BeginAnewWithoutData() {
    const std::scoped_lock lock(gettingReady);
    if (std::filesystem::exists(databaseFile)) return;
    std::filesystem::create_directories(databaseFile.parent_path());
    httplib::Server nobody;  // has the routes already
    AddServices(nobody);
  }
};

Server::Server(const std::filesystem::path& dataFolder, int port) : m_listener(std::make_unique<Listener>()) {
  httplib::Server& http = m_listener->http;
  http.set_keep_alive_max_count(1);  // an idle connection would hold up the end of the server for seconds
  // A client that connects and says nothing, as browsers do ahead of time, holds one of them for seconds.
  constexpr size_t kThreads = 64;
  http.new_task_queue = [] { return new httplib::ThreadPool(kThreads); };
  // A megabyte can unpack to a gigabyte, which the library would read whole.
  http.set_payload_max_length(kLargestBody);
  http.set_pre_routing_handler([this](const httplib::Request& request, httplib::Response& response) {
    m_listener->BeginAnewWithoutData();
    const bool isPacked = request.has_header("Content-Encoding");
    if (isPacked) response.status = 415;
    return isPacked ? httplib::Server::HandlerResponse::Handled : httplib::Server::HandlerResponse::Unhandled;
  });
  // The library's own option lets a second server share the port, and each would get half of the requests.
  http.set_socket_options([this](int socket) {
    m_listener->socket = socket;
    int yes = 1;
    setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof(yes));
  });
  http.set_exception_handler(
      [](const httplib::Request& request, httplib::Response& response, std::exception_ptr error) {
        response.status = 500;
        Guarded(PathOf(request), [&] {
          try {
            std::rethrow_exception(error);
          } catch (const BadRequest& reason) {
            response.status = 400;
            response.set_content(reason.what(), "text/plain");
          }
        });
      });
  http.set_logger([](const httplib::Request& request, const httplib::Response& response) {
    LogInfo("{} {}: {}", request.method, PathOf(request), response.status);
  });

  bool isBound = port == 0 ? (port = http.bind_to_any_port(kHost)) > 0 : http.bind_to_port(kHost, port);
  if (!isBound) throw PortInUse(fmt::format("port {} is in use", port));
  listen(m_listener->socket, SOMAXCONN);  // the library lets five wait, and others for seconds
  // Only now: the data may belong to the one that has the port.
  std::filesystem::create_directories(dataFolder);
  m_listener->databaseFile = dataFolder / "services.db";
  SetAsideIfDamaged(m_listener->databaseFile);
  m_listener->AddServices(http);
  m_address = fmt::format("http://{}:{}", kHost, port);
  m_listener->thread = std::thread([&http] { http.listen_after_bind(); });
  while (!http.is_running()) std::this_thread::yield();  // before that it can't be stopped
}

Server::~Server() {
  m_listener->isStopping = true;
  m_listener->http.stop();
  m_listener->thread.join();
}
