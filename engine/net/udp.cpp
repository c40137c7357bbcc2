#include "engine/net/udp.h"

#include <netdb.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cerrno>
#include <chrono>
#include <condition_variable>
#include <cstring>
#include <memory>
#include <mutex>
#include <thread>

#include "engine/net/network.h"

namespace {

struct Socket {
  int descriptor;
  ~Socket() {
    if (descriptor >= 0) close(descriptor);
  }
};

/// As `poll` does: 0 when nothing came.
int WaitForData(const Socket& socket, double timeout, const std::stop_token& stop) {
  const auto end = std::chrono::steady_clock::now() + std::chrono::duration<double>(timeout);
  pollfd answer = {.fd = socket.descriptor, .events = POLLIN, .revents = 0};
  int ready = 0;
  while (ready == 0 && !stop.stop_requested() && std::chrono::steady_clock::now() < end) {
    ready = poll(&answer, 1, 100);  // milliseconds
  }
  return ready;
}

/// The search for a host's address. The system can't break it off, so it has a thread of its own, which nobody needs to
/// wait for.
class Lookup {
 public:
  static std::shared_ptr<const Lookup> Run(const std::string& host, int port, double timeout,
                                           const std::stop_token& stop) {
    const auto lookup = std::make_shared<Lookup>();
    std::thread([lookup, host, port] { lookup->Ask(host, port); }).detach();
    std::unique_lock lock(lookup->m_mutex);
    const auto isOver = [&] { return lookup->m_isOver; };
    return lookup->m_over.wait_for(lock, stop, std::chrono::duration<double>(timeout), isOver) ? lookup : nullptr;
  }
  ~Lookup() {
    if (address) freeaddrinfo(address);
  }

  addrinfo* address = nullptr;
  std::string error;

 private:
  void Ask(const std::string& host, int port) {
    addrinfo wanted = {};
    wanted.ai_family = AF_INET;
    wanted.ai_socktype = SOCK_DGRAM;
    addrinfo* found = nullptr;
    const int code = getaddrinfo(host.c_str(), std::to_string(port).c_str(), &wanted, &found);
    const std::lock_guard lock(m_mutex);
    address = code == 0 ? found : nullptr;
    if (code != 0) error = gai_strerror(code);
    m_isOver = true;
    m_over.notify_all();
  }

  std::mutex m_mutex;
  std::condition_variable_any m_over;
  bool m_isOver = false;
};

UdpAnswer SystemError() { return {.data = "", .error = std::strerror(errno)}; }

}  // namespace

UdpAnswer AskByUdp(const std::string& host, int port, std::string_view question, double timeout,
                   const std::stop_token& stop) {
  if (NetworkReachability() == Reachability::None) return {.data = "", .error = "no network"};

  const std::shared_ptr<const Lookup> lookup = Lookup::Run(host, port, timeout, stop);
  if (!lookup) return {.data = "", .error = "the name server doesn't answer"};
  const addrinfo* address = lookup->address;
  if (!address) return {.data = "", .error = lookup->error};

  Socket socket{::socket(address->ai_family, SOCK_DGRAM | SOCK_CLOEXEC, 0)};
  // Connected, the socket takes answers from this server only.
  if (socket.descriptor < 0 || connect(socket.descriptor, address->ai_addr, address->ai_addrlen) != 0 ||
      send(socket.descriptor, question.data(), question.size(), 0) < 0) {
    return SystemError();
  }
  int ready = WaitForData(socket, timeout, stop);
  if (ready == 0) return {.data = "", .error = "no answer in time"};
  std::string data(65536, '\0');
  ssize_t size = ready < 0 ? -1 : recv(socket.descriptor, data.data(), data.size(), 0);
  if (size < 0) return SystemError();
  data.resize(static_cast<size_t>(size));
  return {.data = std::move(data), .error = ""};
}
