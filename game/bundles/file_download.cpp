/*
 * Copies one file from a server or a local path, on the caller's thread or on one that
 * FileDownload owns. For a server, ServerCopy asks for the size with a HEAD request, compares it
 * with the bytes that are on the disk, and appends what is missing. Failures travel as exceptions
 * up to the thread's function, which turns them into the error text. Progress goes through the
 * atomics in DownloadedBytes, while the text may be read only after the thread has cleared its
 * flag.
 */
#include "game/bundles/file_download.h"

#include <cerrno>
#include <charconv>

#include "engine/core/log.h"
#include "engine/net/http.h"
#include "game/bundles/ab_config.h"
#include "game/bundles/ab_utility.h"

namespace fs = std::filesystem;

namespace {

/// A file that grows. Its errors are thrown.
class GrowingFile {
 public:
  // Appending keeps what an earlier attempt has written, and creates the file when there is none.
  explicit GrowingFile(const fs::path& file)
      : m_file(file), m_buffer(static_cast<size_t>(ABConfig::DownloadBufferSize)) {
    Open(std::ios::app);
  }
  void Empty() {
    m_stream.close();
    Open(std::ios::trunc);
  }
  void Write(std::string_view bytes) {
    Check(m_stream.write(bytes.data(), static_cast<std::streamsize>(bytes.size())));
  }
  void Finish() {
    // Closing writes out what is still in the buffer, so a full disk may show only here.
    m_stream.close();
    Check(m_stream);
  }

 private:
  void Open(std::ios::openmode mode) {
    // The buffer has to be set before the file is opened, since a file stream may ignore it later.
    m_stream.rdbuf()->pubsetbuf(m_buffer.data(), static_cast<std::streamsize>(m_buffer.size()));
    m_stream.open(m_file, std::ios::binary | mode);
    Check(m_stream);
  }
  void Check(const std::ostream& stream) const {
    if (!stream) throw std::system_error(errno, std::generic_category(), m_file.native());
  }

  const fs::path m_file;
  std::vector<char> m_buffer;
  std::ofstream m_stream;
};

// Gives -1 when the header is absent or doesn't begin with a number, as from_chars then leaves the
// value alone.
int64_t NumberIn(const std::optional<std::string>& header) {
  int64_t number = -1;
  if (header) std::from_chars(header->data(), header->data() + header->size(), number);
  return number;
}

/// Whether the answer is what was asked for: the bytes from there on. Servers may send the whole file instead.
bool IsRestFrom(int64_t start, const HttpResponse& answer) {
  // The dash ends the number: with a start of 50, "bytes 50-999/1000" fits and "bytes
  // 500-999/1000" doesn't.
  const std::string range = answer.Header("Content-Range").value_or("");
  return answer.status == 206 && range.starts_with(fmt::format("bytes {}-", start));
}

class ServerCopy {
 public:
  ServerCopy(const std::string& address, const fs::path& file, DownloadedBytes& bytes, const std::stop_token& stop)
      : m_address(address),
        m_bytes(bytes),
        m_stop(stop),
        m_file(file),
        m_length(static_cast<int64_t>(fs::file_size(file))) {}

  // With a size of 1000, a file of 400 bytes gets the other 600, one of 1000 is left as it is, and
  // one of 1200 is emptied and fetched whole.
  void Complete() {
    AskForSize();
    if (m_length > m_size) {
      LogInfo("#### Download is corrupted : {} {} {}", UrlForLog(m_address), m_size, m_length);
      StartAgain();
    }
    if (m_length < m_size) FetchRest();
    m_file.Finish();
    if (m_length != m_size) throw std::runtime_error(fmt::format("{} of {} bytes came", m_length, m_size));
  }

 private:
  void AskForSize() {
    const HttpResponse head = SendAndWait({.url = m_address, .method = HttpMethod::Head, .stop = m_stop});
    if (!head.IsSuccess()) throw std::runtime_error(head.error);
    m_size = NumberIn(head.Header("Content-Length"));
    LogInfo("#### FILE SIZE : {} {}", UrlForLog(m_address), m_size);
    if (m_size < 0 || (m_size == 0 && m_length > 0)) throw std::runtime_error("the server doesn't tell its size");
    m_bytes.size = m_size;
    m_bytes.received = m_length;
  }

  void StartAgain() {
    m_file.Empty();
    m_length = 0;
  }

  void FetchRest() {
    HttpRequest request{.url = m_address, .stop = m_stop};
    // The limit is the whole size and not the rest, because the server may answer a range with the
    // full file.
    request.sizeLimit = static_cast<size_t>(m_size);
    if (m_length > 0) request.headers = {{"Range", fmt::format("bytes={}-", m_length)}};
    request.onAnswer = [this](const HttpResponse& answer) {
      if (m_length == 0 || IsRestFrom(m_length, answer)) return true;
      // A 200 answer begins at the first byte, so the old part must go; else 400 old bytes would
      // stand before the 1000 new ones.
      StartAgain();
      return answer.status == 200;  // else it is another part, and the next attempt asks for the whole
    };
    request.onData = [this](std::string_view piece) {
      m_file.Write(piece);
      m_length += static_cast<int64_t>(piece.size());
      m_bytes.received = m_length;
      return true;
    };
    const HttpResponse answer = SendAndWait(request);
    if (!answer.IsSuccess()) throw std::runtime_error(answer.error);
  }

  const std::string& m_address;
  DownloadedBytes& m_bytes;
  const std::stop_token& m_stop;
  GrowingFile m_file;
  // Stands after m_file, whose constructor creates the file that file_size measures.
  int64_t m_length;
  int64_t m_size = 0;
};

}  // namespace

void DownloadFile(const std::string& address, const fs::path& file, DownloadedBytes& bytes,
                  const std::stop_token& stop) {
  fs::create_directories(file.parent_path());
  if (address.starts_with("http://")) {
    ServerCopy(address, file, bytes, stop).Complete();
  } else if (address.starts_with("file://")) {
    fs::copy_file(ABUtility::GetFilepathWithoutProtocol(address), file, fs::copy_options::overwrite_existing);
    bytes.size = bytes.received = static_cast<int64_t>(fs::file_size(file));
  } else {
    throw std::runtime_error("Download can not be started : " + UrlForLog(address));
  }
}

void FileDownload::Start(std::string address, fs::path file) {
  // Assigning an empty jthread asks the old thread to stop and joins it. This comes first because
  // that thread still writes the error and the flag that are reset below.
  m_thread = {};
  m_isUnderWay = true;
  m_error.clear();
  m_bytes.size = m_bytes.received = 0;
  m_thread = std::jthread([this, address = std::move(address), file = std::move(file)](const std::stop_token& stop) {
    try {
      DownloadFile(address, file, m_bytes, stop);
    } catch (const std::exception& failure) {
      m_error = failure.what();
    }
    // Cleared last, so that whoever sees false finds the error text finished.
    m_isUnderWay = false;
  });
}
