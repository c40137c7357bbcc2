#include "engine/net/http.h"

#include <fmt/core.h>
#include <strings.h>

#include <atomic>
#include <map>
#include <mutex>
#include <thread>

#include "engine/core/background_work.h"
#include "engine/core/clock.h"
#include "engine/core/main_thread.h"
#include "engine/net/http_transfer.h"

/// Shared by the caller, the network's thread and the answer's way back.
struct HttpCall::State {
  explicit State(HttpRequest request) : transfer(std::move(request)) {}

  HttpTransfer transfer;
  std::function<void(const HttpResponse&)> done;
  uint64_t sentInFrame = 0;
  std::atomic<bool> isAborted = false;

  // Main thread only, once the answer is on its way:
  std::optional<BackgroundWork> work = BackgroundWork();
  HttpResponse response;
  bool isOver = false;
};

namespace {

using SharedState = std::shared_ptr<HttpCall::State>;

/// Hands the answer over on the main thread, never in the frame in which the request was sent.
void Deliver(SharedState state) {
  QueueOnMainThread([state = std::move(state)] {
    if (Time::FrameCount() == state->sentInFrame) {
      Deliver(state);
      return;
    }
    state->work.reset();
    state->isOver = true;
    if (state->done) std::exchange(state->done, {})(state->response);
  });
}

void Refuse(SharedState state, std::string reason) {
  state->response.error = std::move(reason);
  Deliver(std::move(state));
}

/// The one thread on which all requests of the main thread run side by side.
class NetworkThread {
 public:
  static NetworkThread& Get() {
    static NetworkThread thread;
    return thread;
  }

  void Add(SharedState state) {
    {
      std::lock_guard lock(m_mutex);
      m_added.push_back(std::move(state));
    }
    Wake();
  }
  void Wake() { curl_multi_wakeup(m_transfers); }

 private:
  NetworkThread() : m_transfers(curl_multi_init()), m_thread([this] { Run(); }) {}
  ~NetworkThread() {
    m_isStopping = true;
    Wake();
    m_thread.join();
    for (const auto& [handle, state] : m_running) curl_multi_remove_handle(m_transfers, handle);
    curl_multi_cleanup(m_transfers);
  }

  void Run() {
    while (!m_isStopping) {
      BeginAdded();
      EndAborted();
      int running = 0;
      curl_multi_perform(m_transfers, &running);
      int left = 0;
      while (CURLMsg* ended = curl_multi_info_read(m_transfers, &left)) End(ended->easy_handle, ended->data.result);
      curl_multi_poll(m_transfers, nullptr, 0, 1000, nullptr);
    }
  }

  void BeginAdded() {
    std::vector<SharedState> added;
    {
      std::lock_guard lock(m_mutex);
      added.swap(m_added);
    }
    for (SharedState& state : added) {
      CURL* handle = state->transfer.Handle();
      curl_multi_add_handle(m_transfers, handle);
      m_running.emplace(handle, std::move(state));
    }
  }

  void EndAborted() {
    for (auto next = m_running.begin(); next != m_running.end();) {
      auto [handle, state] = *next++;
      if (state->isAborted) End(handle, CURLE_ABORTED_BY_CALLBACK);
    }
  }

  void End(CURL* handle, CURLcode code) {
    curl_multi_remove_handle(m_transfers, handle);
    SharedState state = std::move(m_running.extract(handle).mapped());
    state->response = state->transfer.Finish(code);
    Deliver(std::move(state));
  }

  CURLM* m_transfers;
  std::mutex m_mutex;
  std::vector<SharedState> m_added;
  std::map<CURL*, SharedState> m_running;
  std::atomic<bool> m_isStopping = false;
  std::thread m_thread;
};

}  // namespace

HttpRequest FormRequest(std::string url, const HttpFields& fields) {
  HttpRequest request{.url = std::move(url), .method = HttpMethod::Post};
  request.headers = {{"Content-Type", "application/x-www-form-urlencoded"}};
  for (const auto& [name, value] : fields) {
    if (!request.body.empty()) request.body += '&';
    request.body += EscapeForUrl(name) + '=' + EscapeForUrl(value);
  }
  return request;
}

std::optional<std::string> HttpResponse::Header(std::string_view name) const {
  for (const auto& [key, value] : headers) {
    if (key.size() == name.size() && strncasecmp(key.data(), name.data(), name.size()) == 0) return value;
  }
  return std::nullopt;
}

float HttpCall::Progress() const { return m_state->isOver ? 1 : m_state->transfer.Progress(); }

void HttpCall::Abort() {
  m_state->isAborted = true;
  NetworkThread::Get().Wake();
}

bool HttpCall::IsOver() { return m_state->isOver; }
HttpResponse HttpCall::await_resume() const { return m_state->response; }

HttpCall Send(HttpRequest request, std::function<void(const HttpResponse&)> done) {
  auto state = std::make_shared<HttpCall::State>(std::move(request));
  state->done = std::move(done);
  state->sentInFrame = Time::FrameCount();
  if (std::string reason = state->transfer.Refusal(); !reason.empty()) {
    Refuse(state, std::move(reason));
  } else {
    NetworkThread::Get().Add(state);
  }
  return HttpCall(std::move(state));
}

HttpResponse SendAndWait(const HttpRequest& request) {
  BackgroundWork work;
  HttpTransfer transfer(request);
  if (std::string reason = transfer.Refusal(); !reason.empty()) return {.error = std::move(reason)};
  return transfer.Finish(curl_easy_perform(transfer.Handle()));
}

std::string EscapeForUrl(std::string_view text) {
  std::string escaped;
  for (char c : text) {
    bool isPlain = (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') ||
                   std::string_view("-_.~").find(c) != std::string_view::npos;
    escaped += isPlain ? std::string(1, c) : fmt::format("%{:02X}", static_cast<unsigned char>(c));
  }
  return escaped;
}

std::string FileAddress(std::string_view path) {
  std::string address = "file://";
  for (const char& c : path) address += c == '/' ? "/" : EscapeForUrl({&c, 1});
  return address;
}

std::string UrlForLog(std::string_view url) {
  url = url.substr(0, url.find_first_of("?#"));
  size_t scheme = url.find("://");
  size_t host = scheme == url.npos ? 0 : scheme + 3;
  size_t user = url.substr(0, url.find('/', host)).rfind('@');
  if (user != url.npos && user >= host) return std::string(url.substr(0, host)) + std::string(url.substr(user + 1));
  return std::string(url);
}
