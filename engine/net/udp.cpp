#include "engine/net/udp.h"

#include <netdb.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cerrno>
#include <chrono>
#include <cstring>
#include <memory>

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

UdpAnswer SystemError() { return {.data = "", .error = std::strerror(errno)}; }

}  // namespace

UdpAnswer AskByUdp(const std::string& host, int port, std::string_view question, double timeout,
                   const std::stop_token& stop) {
  if (NetworkReachability() == Reachability::None) return {.data = "", .error = "no network"};

  addrinfo wanted = {};
  wanted.ai_family = AF_INET;
  wanted.ai_socktype = SOCK_DGRAM;
  addrinfo* found = nullptr;
  int code = getaddrinfo(host.c_str(), std::to_string(port).c_str(), &wanted, &found);
  if (code != 0) return {.data = "", .error = gai_strerror(code)};
  std::unique_ptr<addrinfo, void (*)(addrinfo*)> address(found, freeaddrinfo);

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
