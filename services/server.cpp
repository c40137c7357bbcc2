#include "services/server.h"

#include <fmt/core.h>
#include <httplib.h>
#include <poll.h>

#include <array>
#include <future>
#include <mutex>
#include <thread>
#include <vector>

#include "engine/core/log.h"
#include "engine/storage/database.h"
#include "services/request_json.h"
#include "services/service.h"

namespace {

constexpr const char* kHost = "127.0.0.1";
constexpr size_t kLargestHead = 256 << 10, kLargestBody = 4 << 20;  // bytes; saves are the largest, and far smaller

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

/// A thread for each client while he is there. In a pool some slow ones would hold up all others.
class ClientThreads : public httplib::TaskQueue {
 public:
  static constexpr size_t kMost = 240;  // each may need four of the 1024 files that a program may open

  /// Newer versions of the library want to hear whether there is room.
  using IsTaken = decltype(std::declval<httplib::TaskQueue>().enqueue({}));
  IsTaken enqueue(std::function<void()> serve) override {
    using namespace std::chrono_literals;
    const auto isOver = [](const std::future<void>& client) {
      return client.wait_for(0s) == std::future_status::ready;
    };
    while (std::erase_if(m_clients, isOver), m_clients.size() >= kMost) std::this_thread::sleep_for(10ms);
    try {
      m_clients.push_back(std::async(std::launch::async, serve));
    } catch (const std::system_error&) {
      serve();  // the computer has no thread left: the next clients wait for this one
    }
    return IsTaken(true);
  }
  void shutdown() override { m_clients.clear(); }  // waits for them

 private:
  std::vector<std::future<void>> m_clients;
};

/// The library by itself waits for a client as long as a byte comes or goes now and then, and reads headers without
/// end. Here each may keep the server waiting for some seconds altogether.
class LimitedServer : public httplib::Server {
  class Connection : public httplib::Stream {
   public:
    Connection(LimitedServer& server, int socket) : m_server(server), m_socket(socket) { ++server.m_clients; }
    ~Connection() override {
      shutdown(m_socket, SHUT_RDWR);
      close(m_socket);
      --m_server.m_clients;
    }
    void BeginBody() { m_left = kLargestBody; }

    ssize_t read(char* data, size_t size) override {
      if (m_unread.empty()) {
        if (m_left == 0 || !WaitFor(POLLIN)) return -1;
        const ssize_t count = recv(m_socket, m_buffer.data(), std::min(m_buffer.size(), m_left), 0);
        if (count <= 0) return count;
        m_unread = {m_buffer.data(), static_cast<size_t>(count)};
        m_left -= m_unread.size();
      }
      const size_t count = m_unread.copy(data, size);
      m_unread.remove_prefix(count);
      return static_cast<ssize_t>(count);
    }
    ssize_t write(const char* data, size_t size) override {
      if (!WaitFor(POLLOUT)) return -1;
      const ssize_t count = send(m_socket, data, size, MSG_DONTWAIT | MSG_NOSIGNAL);
      // A busy computer takes its time for a large pack: who reads a megabyte has another second.
      if (count > 0) m_waited = std::max(m_waited - std::chrono::microseconds(count), {});
      return count;
    }
    bool is_readable() const override { return true; }
    bool is_writable() const override { return true; }
    void get_remote_ip_and_port(std::string&, int&) const override {}  // all clients are on this computer
    void get_local_ip_and_port(std::string&, int&) const override {}
    socket_t socket() const override { return m_socket; }

   private:
    bool WaitFor(short event) {
      using namespace std::chrono_literals;
      pollfd client = {.fd = m_socket, .events = event, .revents = 0};
      int found = poll(&client, 1, 0);
      while (found == 0 && m_waited < (m_server.IsInHurry() ? 500ms : 10s)) {
        const auto start = std::chrono::steady_clock::now();
        found = poll(&client, 1, 50);
        m_waited += std::chrono::steady_clock::now() - start;
      }
      return found > 0;
    }

    LimitedServer& m_server;
    const int m_socket;
    std::array<char, 4096> m_buffer;
    std::string_view m_unread;  ///< of the buffer
    size_t m_left = kLargestHead;
    std::chrono::steady_clock::duration m_waited{};
  };

  /// At its end, and when slow clients could soon take the place of others.
  bool IsInHurry() const { return svr_sock_ == INVALID_SOCKET || m_clients > ClientThreads::kMost / 2; }

  /// Takes the place of the library's own, as that of its server for HTTPS does.
  bool process_and_close_socket(socket_t socket) override {
    Connection client(*this, socket);
    constexpr bool kIsLast = true;  // an idle connection would take a place
    bool isClosed = false;
    const auto beginBody = [&](httplib::Request& request) {
      client.BeginBody();
      // A short header can ask for the same megabyte a thousand times. Who gets all at once has his part, too.
      if (request.ranges.size() > 1) request.ranges.clear();
    };
    return Process(client, kIsLast, isClosed, beginBody);
  }
  template <class... Rest>
  bool Process(Connection& client, Rest&... rest) {
    if constexpr (requires { process_request(client, rest...); }) {
      return process_request(client, rest...);
    } else {  // newer versions of the library want the addresses of both ends
      return process_request(client, "", 0, "", 0, rest...);
    }
  }

  std::atomic<size_t> m_clients = 0;
};

}  // namespace

Service::Service(AddRoutes addRoutes) { Services().push_back(addRoutes); }

struct Server::Listener {
  LimitedServer http;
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
  http.new_task_queue = [] { return new ClientThreads; };
  http.set_payload_max_length(kLargestBody);
  http.set_pre_routing_handler([this](const httplib::Request& request, httplib::Response& response) {
    m_listener->BeginAnewWithoutData();
    // The library would read these whole, however large they are: a megabyte can unpack to a gigabyte, and a body in
    // chunks needn't end.
    if (request.has_header("Content-Encoding")) {
      response.status = 415;
    } else if (request.has_header("Transfer-Encoding")) {
      response.status = 411;
    } else {
      return httplib::Server::HandlerResponse::Unhandled;
    }
    return httplib::Server::HandlerResponse::Handled;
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
          const auto refuse = [&response](const std::exception& reason) {
            response.status = 400;
            response.set_content(reason.what(), "text/plain");
          };
          try {
            std::rethrow_exception(error);
          } catch (const BadRequest& reason) {
            refuse(reason);
          } catch (const nlohmann::json::exception& reason) {
            LogWarning("{}: {}", PathOf(request), reason.what());  // it may also be a mistake in content/services/
            refuse(reason);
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
  m_listener->thread = std::thread([&http] {
    if (http.listen_after_bind()) return;
    // The library then takes no more clients, but `./run` begins the server anew.
    LogError("The services can't go on: the computer was short of memory or open files");
    std::abort();
  });
  while (!http.is_running()) std::this_thread::yield();  // before that it can't be stopped
}

Server::~Server() {
  m_listener->isStopping = true;
  m_listener->http.stop();
  m_listener->thread.join();
}
