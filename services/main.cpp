// Runs the maker's online services on this computer until it is told to stop: services [--port N] [--data DIR]
#include <fmt/core.h>

#include <charconv>
#include <csignal>
#include <cstdio>

#include "engine/net/network.h"
#include "engine/storage/data_folder.h"
#include "services/server.h"

namespace {

/// Another game's server may have the port. It ends with that game, and then this one goes on in its place. Nothing:
/// the program was told to stop before.
std::unique_ptr<Server> StartWhenPortIsFree(const std::filesystem::path& dataFolder, int port,
                                            const sigset_t& endings) {
  const timespec pause = {.tv_sec = 0, .tv_nsec = 500'000'000};
  for (bool isTold = false;; isTold = true) {
    try {
      return std::make_unique<Server>(dataFolder, port);
    } catch (const Server::PortInUse& error) {
      if (!isTold) fmt::print("{}; this server begins when it is free\n", error.what());
      std::fflush(stdout);
    }
    if (sigtimedwait(&endings, nullptr, &pause) > 0) return nullptr;
  }
}

}  // namespace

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
  try {
    const auto server = StartWhenPortIsFree(dataFolder, port, endings);
    if (!server) return 0;
    fmt::print("{}\n", server->Address());
    std::fflush(stdout);
    int signal = 0;
    sigwait(&endings, &signal);
    return 0;
  } catch (const std::exception& error) {
    fmt::print(stderr, "The services can't start: {}\n", error.what());
    return 1;
  }
}
