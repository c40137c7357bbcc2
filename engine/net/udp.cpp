#include "engine/net/udp.h"

#include <netdb.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cerrno>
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

UdpAnswer SystemError() { return {.data = "", .error = std::strerror(errno)}; }

}  // namespace

UdpAnswer AskByUdp(const std::string& host, int port, std::string_view question, double timeout) {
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
  pollfd answer = {.fd = socket.descriptor, .events = POLLIN, .revents = 0};
  int ready = poll(&answer, 1, static_cast<int>(timeout * 1000));
  if (ready == 0) return {.data = "", .error = "no answer in time"};
  std::string data(65536, '\0');
  ssize_t size = ready < 0 ? -1 : recv(socket.descriptor, data.data(), data.size(), 0);
  if (size < 0) return SystemError();
  data.resize(static_cast<size_t>(size));
  return {.data = std::move(data), .error = ""};
}
