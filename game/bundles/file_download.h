#pragma once
#include <atomic>
#include <cstdint>
#include <filesystem>
#include <stop_token>
#include <string>
#include <thread>

/// How far a download is. Any thread may read it.
struct DownloadedBytes {
  std::atomic<int64_t> size = 0;      ///< as the server tells it
  std::atomic<int64_t> received = 0;  ///< with what an earlier attempt has left
};

/// Makes `file` a copy of what is at an "http://" address or a "file://" path, and blocks until it is. Bytes that are
/// there already are not fetched again. Throws std::runtime_error when the copy isn't complete; the next attempt goes
/// on from there.
void DownloadFile(const std::string& address, const std::filesystem::path& file, DownloadedBytes& bytes,
                  const std::stop_token& stop = {});

/// The same on a thread of its own, one file after the other. The main thread starts it and looks how it stands.
class FileDownload {
 public:
  /// Waits until an earlier one has ended, so that no two write one file.
  void Start(std::string address, std::filesystem::path file);
  bool IsUnderWay() const { return m_isUnderWay; }
  /// Why the last one failed; empty when it didn't. Only while none is under way.
  const std::string& Error() const { return m_error; }
  const DownloadedBytes& Bytes() const { return m_bytes; }

 private:
  DownloadedBytes m_bytes;
  std::string m_error;
  std::atomic<bool> m_isUnderWay = false;
  std::jthread m_thread;  // the last member: it ends before the others go
};
