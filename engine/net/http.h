#pragma once
#include <filesystem>
#include <functional>
#include <memory>
#include <optional>
#include <stop_token>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/core/routine.h"

/// Headers or form fields, in their order.
using HttpFields = std::vector<std::pair<std::string, std::string>>;

struct HttpResponse;

enum class HttpMethod { Get, Post, Head };

struct HttpRequest {
  std::string url;  ///< with "http://" or "https://"; spaces and the like are escaped, the rest goes as it stands
  HttpMethod method = HttpMethod::Get;
  HttpFields headers = {};
  std::string body = {};              ///< of a POST; `FormRequest` fills it with fields
  double timeout = 0;                 ///< seconds for the whole exchange; without one it may last as long as bytes flow
  double silenceLimit = 30;           ///< seconds without a byte that end a request without a time-out
  size_t sizeLimit = 16 << 20;        ///< bytes of the answer
  std::filesystem::path saveTo = {};  ///< the answer replaces this file when it is complete
  /// Sees status and headers of a good answer before its first piece goes anywhere. False ends the request.
  std::function<bool(const HttpResponse&)> onAnswer = {};
  /// Takes the answer piece by piece, on the network's thread or, in `SendAndWait`, the caller's. False ends the
  /// request. Not together with `saveTo`.
  std::function<bool(std::string_view)> onData = {};
  bool mayReadFiles = false;  ///< also takes "file://" addresses
  std::stop_token stop = {};  ///< ends the request early, as a failure
};

/// A POST with fields in the form "name=value&name=value".
HttpRequest FormRequest(std::string url, const HttpFields& fields);

enum class HttpOutcome {
  Success,
  ConnectionError,      ///< no answer, or not the whole of it
  ProtocolError,        ///< the server answered with status 400 or above
  DataProcessingError,  ///< the answer could not be stored, or was too large
};

struct HttpResponse {
  HttpOutcome outcome = HttpOutcome::ConnectionError;
  int status = 0;  ///< 0 when no answer came
  HttpFields headers = {};
  std::string body = {};  ///< whole or empty; also that of an error status, which is never stored as a file
  std::string error = {};

  bool IsSuccess() const { return outcome == HttpOutcome::Success; }
  /// The first header of that name, in any letter case.
  std::optional<std::string> Header(std::string_view name) const;
};

/// A request on its way. A routine waits for its answer with `HttpResponse answer = co_await Send(request);`. The
/// request goes on when nobody holds this any more.
class HttpCall : public Wait {
 public:
  struct State;
  explicit HttpCall(std::shared_ptr<State> state) : m_state(std::move(state)) {}

  /// 0 to 1; 0 while the size is unknown.
  float Progress() const;
  /// Ends the request: its answer still comes, as a failure.
  void Abort();

  bool IsOver() override;
  HttpResponse await_resume() const;

 private:
  std::shared_ptr<State> m_state;
};

/// Sends a request from the main thread, without waiting. The answer reaches `done` there, always in a later frame.
HttpCall Send(HttpRequest request, std::function<void(const HttpResponse&)> done = {});

/// Sends a request and blocks until the answer is there: for worker threads.
HttpResponse SendAndWait(const HttpRequest& request);

/// "a b/c" is "a%20b%2Fc": text as a part of an address or a form.
std::string EscapeForUrl(std::string_view text);

/// Of a file on this computer, for requests that may read files.
std::string FileAddress(std::string_view path);

/// An address without what must not reach a log: user, password, query and fragment.
std::string UrlForLog(std::string_view url);
