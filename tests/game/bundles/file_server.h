#pragma once
#include <httplib.h>

#include <atomic>
#include <filesystem>
#include <mutex>
#include <thread>
#include <vector>

#include "engine/storage/files.h"

/// Serves a folder over HTTP, badly if it is told to, and remembers what was asked for.
class FileServer {
 public:
  explicit FileServer(std::filesystem::path folder) : m_folder(std::move(folder)) {
    m_http.Get(".*",
               [this](const httplib::Request& request, httplib::Response& response) { Answer(request, response); });
    m_http.set_keep_alive_max_count(1);  // else the end waits for idle connections
    m_port = m_http.bind_to_any_port("127.0.0.1");
    m_thread = std::thread([this] { m_http.listen_after_bind(); });
  }
  ~FileServer() {
    m_http.stop();
    m_thread.join();
  }

  std::atomic<bool> isDown = false;
  std::atomic<bool> ignoresRanges = false;
  std::atomic<bool> cutsNext = false;  ///< in the middle

  std::string Address() const { return fmt::format("http://127.0.0.1:{}/", m_port); }
  /// "GET /path" and, behind it, from which byte on. Each is told once.
  std::vector<std::string> TakeRequests() {
    std::lock_guard lock(m_mutex);
    return std::exchange(m_requests, {});
  }

 private:
  void Answer(const httplib::Request& request, httplib::Response& response) {
    {
      std::lock_guard lock(m_mutex);
      const std::string start = request.ranges.empty() ? "" : fmt::format(" {}", request.ranges[0].first);
      m_requests.push_back(request.method + " " + request.path + start);
    }
    const auto bytes = ReadFile(m_folder / request.path.substr(1));
    if (isDown || !bytes) {
      response.status = isDown ? 503 : 404;
    } else if (request.method == "GET" && cutsNext.exchange(false)) {
      response.set_content_provider(bytes->size(), "application/octet-stream",
                                    [half = bytes->substr(0, bytes->size() / 2)](size_t at, size_t, auto& sink) {
                                      return at == 0 && sink.write(half.data(), half.size());
                                    });
    } else {
      if (ignoresRanges) const_cast<httplib::Request&>(request).ranges.clear();
      response.set_content(*bytes, "application/octet-stream");
    }
  }

  const std::filesystem::path m_folder;
  httplib::Server m_http;
  int m_port;
  std::mutex m_mutex;
  std::vector<std::string> m_requests;
  std::thread m_thread;
};
