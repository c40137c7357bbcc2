#include "game/backend/framework/base_request.h"

#include <algorithm>

#include "device/social_network.h"
#include "engine/core/text.h"
#include "engine/net/network.h"
#include "game/backend/fn_manager.h"
#include "game/backend/framework/fn_manager_events.h"

namespace Fenwright {

namespace {

using Global = Events::FNManager;

constexpr const char* kSecret = "secret_key";

/// A player may call himself "a/b" or "?": that must not lead to another operation, or another player.
std::string PathPart(std::string_view value) {
  std::string escaped;
  for (char sign : value) {
    const bool isMark = std::string_view("/?#%").find(sign) != std::string_view::npos;
    escaped += isMark ? fmt::format("%{:02X}", static_cast<unsigned char>(sign)) : std::string(1, sign);
  }
  return escaped;
}

/// The backend's own way to write a text into a query.
std::string QueryText(std::string_view text) {
  std::string escaped;
  for (char sign : text) {
    const auto byte = static_cast<unsigned char>(sign);
    const bool isMark = std::string_view("\"`@&;:<>=?'/\\!#%+$,{}|^[]").find(sign) != std::string_view::npos;
    if (sign == ' ') {
      escaped += '+';
    } else if (byte < 32 || byte > 126 || isMark) {
      escaped += fmt::format("%{:02x}", byte);
    } else {
      escaped += sign;
    }
  }
  return escaped;
}

std::string Query(const HttpFields& fields) {
  std::string query;
  for (const auto& [name, value] : fields) {
    query += (query.empty() ? '?' : '&') + QueryText(name) + '=' + QueryText(value);
  }
  return query;
}

HttpFields WithoutSecret(HttpFields fields) {
  for (auto& [name, value] : fields) {
    if (name == kSecret) value = "***";
  }
  return fields;
}

/// By these the backend tells the player from others who use his name.
HttpFields Keys() {
  HttpFields headers;
  const std::string &device = FNManager::instance->device_key, social = SocialNetwork::AccessToken();
  if (!device.empty()) headers.emplace_back("Authorization", "Bearer " + device);
  if (!social.empty()) headers.emplace_back("X-Social-Key", social);
  return headers;
}

/// For the hub that hears of the errors of all calls.
FNException ErrorOf(const BaseRequest::FailureEvent& failureOfCall, int code, const std::string& text,
                    const char* name) {
  FNException exception(code, text, name);
  exception.failureOfCall = &failureOfCall;
  return exception;
}

/// A request on its way, with all that its answer needs.
struct Exchange {
  HttpRequest http;
  std::string urlForLog;
  std::string tag;
  const BaseRequest::FailureEvent* failed;
  std::function<void(const Reply&)> succeeded;
  BaseRequest::ErrorCall onError;
  BaseRequest::Queue earlier;
  std::shared_ptr<void> turn;  // over when nobody holds it

  void TakeReply(const std::string& text) const {
    try {
      const JsonValue json = JsonValue::Parse(text);
      const Reply reply(json, "reply");
      const std::string status = ToLower(reply["status"].Text());
      if (status == "ok") return succeeded(reply);

      const Reply error = reply["error"];
      const FNException exception(static_cast<int32_t>(error["code"].Int()), error["code_str"].Text(),
                                  error["message"].Text());
      if (status == "maintenance") {
        Global::OnServerMaintenanceError.Raise(exception, tag);
      } else if (exception.err_str == "E_PROFILE_LOCKED") {
        Global::OnProfileLockedError.Raise(exception, tag);
      }
      if (onError) onError(exception);
      failed->Raise(exception, tag);
    } catch (const std::exception& error) {
      LogError("The backend's reply to {} can't be read: {}", urlForLog, error.what());
      Global::OnServerError.Raise(ErrorOf(*failed, -20, FNException::kUnreadableReply, "E_SERVER_ERROR"), tag);
      failed->Raise({-20, "E_SERVER_ERROR", FNException::kUnreadableReply}, tag);
    }
  }

  void TakeFailure(const HttpResponse& response) const {
    std::string error = response.error;
    // Of the line "HTTP/1.1 500 Internal Server Error" the version tells nobody anything.
    if (response.outcome == HttpOutcome::ProtocolError) error.erase(0, error.find(' ') + 1);
    if (Logger::IsLogEnabled()) LogError("ERR while fetching {}: {}", urlForLog, error);
    Global::OnServerError.Raise(ErrorOf(*failed, -20, "Server error: " + error, "E_SERVER_ERROR"), tag);
  }
};

Routine Run(Exchange exchange) {
  if (!exchange.earlier.expired()) co_await Until([&] { return exchange.earlier.expired(); });
  const HttpResponse response = co_await Send(std::move(exchange.http));
  exchange.turn.reset();
  if (response.IsSuccess()) {
    exchange.TakeReply(response.body);
  } else {
    exchange.TakeFailure(response);
  }
}

bool IsConnected(FNRuntimePlatform platform) {
  const bool isPhone = platform == FNRuntimePlatform::GOOGLE_ANDROID || platform == FNRuntimePlatform::AMAZON_ANDROID ||
                       platform == FNRuntimePlatform::IOS;
  return !isPhone || NetworkReachability() != Reachability::None;
}

}  // namespace

BaseRequest::BaseRequest(REQ_TYPE req_type, std::string_view path, const std::vector<std::string>& values,
                         std::string TAG)
    : m_type(req_type), m_tag(std::move(TAG)) {
  std::vector<TextArgument> parts;
  for (const std::string& value : values) {
    if (value == "." || value == "..") Refuse(fmt::format("\"{}\" can't stand in an address", value));
    parts.emplace_back(PathPart(value));
  }
  const auto& manager = FNManager::instance;
  m_url = fmt::format("{}/{}/{}", FNManager::baseUrl(), manager->app_id, FormatText(path, parts));
  AddField(kSecret, manager->secret_key);
  AddHeader("Accept", "application/json");
}

void BaseRequest::Enter(HttpFields& list, std::string_view name, std::string value) {
  const bool isKnown = std::any_of(list.begin(), list.end(), [&](const auto& entry) { return entry.first == name; });
  if (isKnown) return Refuse(fmt::format("\"{}\" is given twice", name));
  list.emplace_back(name, std::move(value));
}

void BaseRequest::AddFields(std::string_view prefix, const OrderedMap<std::string>& values) {
  for (const auto& [name, value] : values) {
    AddField(name.starts_with(prefix) ? name : std::string(prefix) + name, value);
  }
}

void BaseRequest::Refuse(std::string reason) {
  if (m_refusal.empty()) m_refusal = std::move(reason);
}

void BaseRequest::Execute(const FailureEvent& failed, std::function<void(const Reply&)> succeeded) {
  const auto& manager = FNManager::instance;
  if (!m_refusal.empty()) {
    LogError("Nothing is sent to {}: {}", m_url, m_refusal);
    return failed.Raise({-30, "E_INVALID_REQUEST", m_refusal}, m_tag);
  }
  if (!IsConnected(manager->runtimePlatform)) {
    return Global::OnNetworkError.Raise(ErrorOf(failed, -10, "No network connection available.", "E_NO_NETWORK"),
                                        m_tag);
  }

  Exchange exchange{.urlForLog = m_url,
                    .tag = m_tag,
                    .failed = &failed,
                    .succeeded = std::move(succeeded),
                    .onError = std::move(m_onError)};
  if (m_queue) {  // only now: who isn't sent must not stand between those who are
    exchange.turn = std::make_shared<int>();
    exchange.earlier = std::exchange(*m_queue, exchange.turn);
  }
  if (m_type == REQ_TYPE::HTTP_POST) {
    exchange.http = FormRequest(m_url, m_fields);
  } else {
    exchange.http.url = m_url + Query(m_fields);
    exchange.urlForLog += Query(WithoutSecret(m_fields));
  }
  for (const HttpFields& headers : {m_headers, Keys()}) {
    exchange.http.headers.insert(exchange.http.headers.end(), headers.begin(), headers.end());
  }
  if (manager->debug_output && Logger::IsLogEnabled()) {
    LogInfo("Firing url: {} with http method {}", exchange.urlForLog,
            m_type == REQ_TYPE::HTTP_POST ? "HTTP_POST" : "HTTP_GET");
  }
  manager->StartRoutine(Run(std::move(exchange)));
}

}  // namespace Fenwright
