#include "services/server.h"

#include <fmt/core.h>
#include <httplib.h>

#include <thread>
#include <vector>

#include "engine/core/log.h"
#include "services/service.h"

namespace {

constexpr const char* kHost = "127.0.0.1";

std::vector<Service::AddRoutes>& Services() {
  static std::vector<Service::AddRoutes> services;
  return services;
}

}  // namespace

Service::Service(AddRoutes addRoutes) { Services().push_back(addRoutes); }

struct Server::Listener {
  httplib::Server http;
  std::atomic<bool> isStopping = false;
  std::thread thread;
};

Server::Server(const std::filesystem::path& dataFolder, int port) : m_listener(std::make_unique<Listener>()) {
  httplib::Server& http = m_listener->http;
  http.set_keep_alive_max_count(1);  // an idle connection would hold up the end of the server for seconds
  // The library's own option lets a second server share the port, and each would get half of the requests.
  http.set_socket_options([](int socket) {
    int yes = 1;
    setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof(yes));
  });
  http.set_exception_handler(
      [](const httplib::Request& request, httplib::Response& response, std::exception_ptr error) {
        Guarded(request.path, [&] { std::rethrow_exception(error); });
        response.status = 500;
      });
  http.set_logger([](const httplib::Request& request, const httplib::Response& response) {
    LogInfo("{} {}: {}", request.method, request.path, response.status);
  });

  bool isBound = port == 0 ? (port = http.bind_to_any_port(kHost)) > 0 : http.bind_to_port(kHost, port);
  if (!isBound) throw PortInUse(fmt::format("port {} is in use", port));
  // Only now: the data may belong to the one that has the port.
  std::filesystem::create_directories(dataFolder);
  for (auto addRoutes : Services()) addRoutes({http, dataFolder / "services.db", m_listener->isStopping});
  m_address = fmt::format("http://{}:{}", kHost, port);
  m_listener->thread = std::thread([&http] { http.listen_after_bind(); });
  while (!http.is_running()) std::this_thread::yield();  // before that it can't be stopped
}

Server::~Server() {
  m_listener->isStopping = true;
  m_listener->http.stop();
  m_listener->thread.join();
}
