#include "engine/net/http_transfer.h"

#include <fmt/core.h>
#include <strings.h>

#include <algorithm>
#include <csignal>
#include <cstdlib>

#include "engine/core/text.h"
#include "engine/net/network.h"

namespace {

constexpr long kConnectLimit = 15;  // seconds, for requests without a time-out of their own
constexpr long kMostRedirects = 10;

bool BeginsWith(std::string_view text, std::string_view start) {
  return text.size() >= start.size() && strncasecmp(text.data(), start.data(), start.size()) == 0;
}
bool IsFileAddress(std::string_view url) { return BeginsWith(url, "file://"); }

bool HasLineBreak(std::string_view text) { return text.find_first_of(std::string_view("\r\n\0", 3)) != text.npos; }

/// Callers put addresses together from names and queries that hold spaces, quotes and letters of any language.
std::string WithoutForbiddenCharacters(std::string_view url) {
  std::string clean;
  for (char c : url) {
    bool isForbidden = c <= ' ' || c == 0x7f || std::string_view("\"<>\\^`{|}").find(c) != std::string_view::npos;
    clean += isForbidden ? fmt::format("%{:02X}", static_cast<unsigned char>(c)) : std::string(1, c);
  }
  return clean;
}

/// A proxy from the environment can't reach this computer's own server.
std::string HostsWithoutProxy() {
  std::string hosts = "localhost,127.0.0.0/8,::1";
  for (const char* name : {"no_proxy", "NO_PROXY"}) {
    const char* setting = std::getenv(name);
    if (!setting || !*setting) continue;
    return std::string_view(setting) == "*" ? "*" : hosts + "," + setting;
  }
  return hosts;
}

void InitializeLibrary() {
  static const CURLcode once = [] {
    std::signal(SIGPIPE, SIG_IGN);  // writing to a closed TLS connection would end the program
    return curl_global_init(CURL_GLOBAL_DEFAULT);
  }();
  if (once != CURLE_OK) throw std::runtime_error(curl_easy_strerror(once));
}

}  // namespace

HttpTransfer::HttpTransfer(HttpRequest request) : m_request(std::move(request)) {
  InitializeLibrary();
  m_handle = curl_easy_init();
  if (!m_handle) throw std::bad_alloc();
  SetAddress();
  SetMethod();
  SetLimits();

  curl_easy_setopt(m_handle, CURLOPT_NOSIGNAL, 1L);
  curl_easy_setopt(m_handle, CURLOPT_QUICK_EXIT, 1L);  // a time-out or stop doesn't wait for a silent name server
  curl_easy_setopt(m_handle, CURLOPT_ERRORBUFFER, m_libraryError);
  curl_easy_setopt(m_handle, CURLOPT_SUPPRESS_CONNECT_HEADERS, 1L);
  curl_easy_setopt(m_handle, CURLOPT_HEADERDATA, this);
  curl_easy_setopt(
      m_handle, CURLOPT_HEADERFUNCTION, +[](char* data, size_t, size_t size, void* self) {
        static_cast<HttpTransfer*>(self)->TakeHeader({data, size});
        return size;
      });
  curl_easy_setopt(m_handle, CURLOPT_WRITEDATA, this);
  curl_easy_setopt(
      m_handle, CURLOPT_WRITEFUNCTION, +[](char* data, size_t, size_t size, void* self) {
        auto* transfer = static_cast<HttpTransfer*>(self);
        try {
          transfer->TakeData({data, size});
          return size;
        } catch (const std::exception& error) {
          transfer->m_storingError = error.what();
          return size_t(CURL_WRITEFUNC_ERROR);
        }
      });
  curl_easy_setopt(m_handle, CURLOPT_NOPROGRESS, 0L);
  curl_easy_setopt(m_handle, CURLOPT_XFERINFODATA, this);
  curl_easy_setopt(
      m_handle, CURLOPT_XFERINFOFUNCTION,
      +[](void* self, curl_off_t total, curl_off_t received, curl_off_t, curl_off_t) {
        float part = total > 0 ? static_cast<float>(received) / static_cast<float>(total) : 0;
        auto* transfer = static_cast<HttpTransfer*>(self);
        transfer->m_progress = std::min(part, 1.0f);
        return transfer->m_request.stop.stop_requested() ? 1 : 0;
      });
}

HttpTransfer::~HttpTransfer() {
  curl_easy_cleanup(m_handle);
  curl_slist_free_all(m_headerLines);
}

std::string HttpTransfer::Refusal() const {
  if (IsFileAddress(m_request.url) && m_request.mayReadFiles) return "";
  // The library would take an address without a scheme for http.
  if (!BeginsWith(m_request.url, "http://") && !BeginsWith(m_request.url, "https://")) {
    return "the address must begin with http:// or https://";
  }
  for (const auto& [name, value] : m_request.headers) {
    if (name.empty() || HasLineBreak(name) || HasLineBreak(value)) return "a header has no name or a line break";
  }
  if (NetworkReachability() == Reachability::None) return "no network";
  return "";
}

void HttpTransfer::SetAddress() {
  curl_easy_setopt(m_handle, CURLOPT_URL, WithoutForbiddenCharacters(WithServicesAddress(m_request.url)).c_str());
  curl_easy_setopt(m_handle, CURLOPT_PATH_AS_IS, 1L);
  curl_easy_setopt(m_handle, CURLOPT_PROTOCOLS_STR, m_request.mayReadFiles ? "http,https,file" : "http,https");
  curl_easy_setopt(m_handle, CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
  curl_easy_setopt(m_handle, CURLOPT_FOLLOWLOCATION, 1L);
  curl_easy_setopt(m_handle, CURLOPT_MAXREDIRS, kMostRedirects);
  curl_easy_setopt(m_handle, CURLOPT_NOPROXY, HostsWithoutProxy().c_str());
}

void HttpTransfer::SetMethod() {
  // Version 2 would change the letter case of header names.
  curl_easy_setopt(m_handle, CURLOPT_HTTP_VERSION, static_cast<long>(CURL_HTTP_VERSION_1_1));
  auto addLine = [this](const std::string& line) { m_headerLines = curl_slist_append(m_headerLines, line.c_str()); };
  for (const auto& [name, value] : m_request.headers) addLine(value.empty() ? name + ";" : name + ": " + value);

  if (m_request.method == HttpMethod::Head) curl_easy_setopt(m_handle, CURLOPT_NOBODY, 1L);
  if (m_request.method == HttpMethod::Post) {
    curl_easy_setopt(m_handle, CURLOPT_POST, 1L);
    curl_easy_setopt(m_handle, CURLOPT_POSTFIELDS, m_request.body.data());
    curl_easy_setopt(m_handle, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(m_request.body.size()));
    addLine("Expect:");  // a name without a value keeps the library from adding its own
    bool hasType = std::any_of(m_request.headers.begin(), m_request.headers.end(), [](const auto& header) {
      return strcasecmp(header.first.c_str(), "Content-Type") == 0;
    });
    if (!hasType) addLine("Content-Type:");
  }
  curl_easy_setopt(m_handle, CURLOPT_HTTPHEADER, m_headerLines);
}

void HttpTransfer::SetLimits() {
  if (m_request.timeout > 0) {
    auto milliseconds = static_cast<long>(std::max(m_request.timeout * 1000, 1.0));
    curl_easy_setopt(m_handle, CURLOPT_TIMEOUT_MS, milliseconds);
    curl_easy_setopt(m_handle, CURLOPT_CONNECTTIMEOUT_MS, milliseconds);
  } else {
    curl_easy_setopt(m_handle, CURLOPT_CONNECTTIMEOUT, kConnectLimit);
    curl_easy_setopt(m_handle, CURLOPT_LOW_SPEED_LIMIT, 1L);
    curl_easy_setopt(m_handle, CURLOPT_LOW_SPEED_TIME, std::max(static_cast<long>(m_request.silenceLimit), 1L));
  }
}

void HttpTransfer::TakeHeader(std::string_view line) {
  if (BeginsWith(line, "http/")) {  // also after a redirect: only the last answer's headers count
    m_statusLine = Trimmed(line);
    m_response.headers.clear();
    return;
  }
  size_t colon = line.find(':');
  if (colon == line.npos) return;
  m_response.headers.emplace_back(Trimmed(line.substr(0, colon)), Trimmed(line.substr(colon + 1)));
}

void HttpTransfer::TakeData(std::string_view data) {
  m_received += data.size();
  if (m_received > m_request.sizeLimit) throw std::runtime_error("the answer is too large");
  long status = 0;
  curl_easy_getinfo(m_handle, CURLINFO_RESPONSE_CODE, &status);
  if (m_request.onAnswer && status < 400 && m_received == data.size()) {
    m_response.status = static_cast<int>(status);
    if (!m_request.onAnswer(m_response)) throw std::runtime_error("refused by the receiver");
  }
  if (status >= 400 || (!m_request.onData && m_request.saveTo.empty())) {
    m_response.body += data;
  } else if (m_request.onData) {
    if (!m_request.onData(data)) throw std::runtime_error("ended by the receiver");
  } else {
    if (!m_file) m_file = std::make_unique<FileReplacement>(m_request.saveTo);
    m_file->Write(data);
  }
}

void HttpTransfer::CompleteFile() {
  try {
    if (!m_file) m_file = std::make_unique<FileReplacement>(m_request.saveTo);  // an empty answer is a file, too
    m_file->Finish();
  } catch (const std::exception& error) {
    m_storingError = error.what();
  }
}

HttpResponse HttpTransfer::Finish(CURLcode code) {
  long status = 0;
  curl_easy_getinfo(m_handle, CURLINFO_RESPONSE_CODE, &status);
  if (code == CURLE_OK && IsFileAddress(m_request.url)) status = 200;
  if (code == CURLE_OK && status < 400 && !m_request.saveTo.empty()) CompleteFile();

  // A cut answer and a refused redirect have a good status: how the exchange ended comes first.
  HttpResponse response = std::move(m_response);
  response.status = static_cast<int>(status);
  if (!m_storingError.empty()) {
    response.outcome = HttpOutcome::DataProcessingError;
    response.error = m_storingError;
  } else if (code != CURLE_OK) {
    response.outcome = HttpOutcome::ConnectionError;
    response.error = *m_libraryError ? m_libraryError : curl_easy_strerror(code);
  } else if (status >= 400) {
    response.outcome = HttpOutcome::ProtocolError;
    response.error = m_statusLine;
  } else {
    response.outcome = HttpOutcome::Success;
  }
  bool isWhole = code == CURLE_OK && m_storingError.empty();
  if (!isWhole) response.body.clear();
  return response;
}
