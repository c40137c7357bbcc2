#pragma once
#include <filesystem>
#include <memory>
#include <stdexcept>
#include <string>

/// The local server that plays the maker's online services, over real HTTP and for this computer only. `./run` starts
/// it beside the game (services/main.cpp); tests make one of their own and name it in ROBOT_BOXING_SERVICES. It answers
/// from its construction to its destruction. Its data are in "services.db" in the given folder.
class Server {
 public:
  struct PortInUse : std::runtime_error {
    using runtime_error::runtime_error;
  };
  /// Port 0 takes a free one.
  explicit Server(const std::filesystem::path& dataFolder, int port = 0);
  ~Server();
  Server(const Server&) = delete;
  Server& operator=(const Server&) = delete;

  /// "http://127.0.0.1:8642"
  const std::string& Address() const { return m_address; }

 private:
  struct Listener;
  std::unique_ptr<Listener> m_listener;
  std::string m_address;
};
