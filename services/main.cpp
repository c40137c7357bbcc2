// Runs the maker's online services on this computer until it is told to stop: services [--port N] [--data DIR]
#include <fmt/core.h>

#include <charconv>
#include <csignal>
#include <cstdio>

#include "engine/net/network.h"
#include "engine/storage/data_folder.h"
#include "services/server.h"

int main(int argc, char** argv) {
  int port = kServicesPort;
  std::filesystem::path dataFolder = UserDataHome("robot-boxing");
  for (int i = 1; i < argc; i += 2) {
    std::string_view option = argv[i], value = i + 1 < argc ? argv[i + 1] : "";
    bool isUnderstood = false;
    if (option == "--port") {
      auto [end, error] = std::from_chars(value.data(), value.data() + value.size(), port);
      isUnderstood = error == std::errc() && end == value.data() + value.size() && port >= 0 && port < 65536;
    } else if (option == "--data") {
      isUnderstood = !value.empty();
      dataFolder = value;
    }
    if (!isUnderstood) {
      fmt::print(stderr, "Can't use \"{} {}\". Options: --port N, --data DIR\n", option, value);
      return 2;
    }
  }

  // Blocked before the server's threads start, so that they leave these signals to the wait below.
  sigset_t endings;
  sigemptyset(&endings);
  sigaddset(&endings, SIGINT);
  sigaddset(&endings, SIGTERM);
  pthread_sigmask(SIG_BLOCK, &endings, nullptr);
  // Two games share the server of the first one. The other's takes over when the first game ends.
  constexpr timespec kPause{.tv_sec = 1, .tv_nsec = 0};
  for (bool isWaiting = false; !isWaiting || sigtimedwait(&endings, nullptr, &kPause) < 0;) {
    try {
      Server server(dataFolder, port);
      fmt::print("{}\n", server.Address());
      std::fflush(stdout);
      int signal = 0;
      sigwait(&endings, &signal);
      return 0;
    } catch (const PortInUse& error) {
      if (!std::exchange(isWaiting, true)) fmt::print(stderr, "The services wait for their turn: {}\n", error.what());
    } catch (const std::exception& error) {
      fmt::print(stderr, "The services can't start: {}\n", error.what());
      return 1;
    }
  }
  return 0;
}
