#pragma once
#include <atomic>
#include <filesystem>

namespace httplib {
class Server;
}

/// What a service gets for its routes.
struct ServiceHost {
  httplib::Server& http;
  /// Requests run side by side: each opens the database for itself.
  std::filesystem::path databaseFile;
  /// A route that waits for something must end soon after this is set.
  const std::atomic<bool>& isStopping;
};

/// One of the maker's online services. Each is a file in services/ that registers its routes; services/date.cpp is the
/// one to copy from. What a client has sent as JSON is read with `ReadRequest` (services/request_json.h):
///
///     static const Service s_date([](const ServiceHost& host) { host.http.Get("/date.txt", ...); });
class Service {
 public:
  using AddRoutes = void (*)(const ServiceHost& host);
  explicit Service(AddRoutes addRoutes);
};
