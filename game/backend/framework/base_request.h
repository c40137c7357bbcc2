#pragma once
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <tuple>
#include <type_traits>
#include <vector>

#include "engine/net/http.h"
#include "game/backend/framework/fn_exception.h"
#include "game/backend/framework/hub_event.h"
#include "game/backend/framework/reply.h"

namespace Fenwright {

enum class REQ_TYPE { HTTP_GET, HTTP_POST };

/// One call of the backend. A service is a hub of events, and an operation like this for each call:
///
///     void FNManager::FetchLeagueDetails(const std::string& league_id, const std::string& TAG) {
///       BaseRequest request("leagues/{0}", {league_id}, TAG);
///       request.AddField("details", "all");
///       request.Execute(Hub::OnLeagueDetails, Hub::OnLeagueDetailsFailed,
///                       [](const Reply& reply) { return FNLeague::Read(reply["league"]); });
///     }
///
/// The last function reads the reply and returns what the success event carries before the tag, several values as a
/// tuple. What it misses there throws by itself, and the caller gets the failure event. So each call is answered
/// exactly once: by one of its two events, or by `OnNetworkError` or `OnServerError` alone when no reply came.
class BaseRequest {
 public:
  using FailureEvent = HubEvent<FNException>;

  /// `values` fill the places {0}, {1}, ... of the path. Throws when there is no `FNManager`.
  BaseRequest(REQ_TYPE req_type, std::string_view path, const std::vector<std::string>& values, std::string TAG);
  BaseRequest(std::string_view path, const std::vector<std::string>& values, std::string TAG)
      : BaseRequest(REQ_TYPE::HTTP_GET, path, values, std::move(TAG)) {}

  // Each name may be entered once.
  void AddField(std::string_view name, std::string value) { Enter(m_fields, name, std::move(value)); }
  void AddHeader(std::string_view name, std::string value) { Enter(m_headers, name, std::move(value)); }
  /// One field for each value; its name gets the prefix if it doesn't begin with it.
  void AddFields(std::string_view prefix, const OrderedMap<std::string>& values);
  const HttpFields& GetFields() const { return m_fields; }
  const HttpFields& GetHeaders() const { return m_headers; }
  /// Requests of one queue are sent one after the other: each waits for the answer to the one before. The queue must
  /// outlive them.
  using Queue = std::weak_ptr<void>;
  void WaitIn(Queue& queue) { m_queue = &queue; }
  /// Hears of an error that the backend answers with, before the failure event.
  using ErrorCall = std::function<void(const FNException&)>;
  void OnError(ErrorCall call) { m_onError = std::move(call); }
  /// For arguments that make no sense: nothing will be sent, and the caller gets the failure event with this reason.
  void Refuse(std::string reason);

  /// Sends the request. To be called once.
  template <class... Payload, class Read>
  void Execute(const HubEvent<Payload...>& succeeded, const FailureEvent& failed, Read read) {
    Execute(failed, [&succeeded, read = std::move(read), tag = m_tag](const Reply& reply) {
      decltype(auto) payload = read(reply);
      if constexpr (sizeof...(Payload) == 1) {
        succeeded.Raise(payload, tag);
      } else {
        std::apply([&](const auto&... values) { succeeded.Raise(values..., tag); }, payload);
      }
    });
  }
  /// For replies of which nothing is read, and events that carry only the tag.
  void Execute(const HubEvent<>& succeeded, const FailureEvent& failed) {
    Execute(failed, [&succeeded, tag = m_tag](const Reply&) { succeeded.Raise(tag); });
  }
  /// For what goes on with another request.
  void Execute(const FailureEvent& failed, std::function<void(const Reply&)> succeeded);

 private:
  void Enter(HttpFields& list, std::string_view name, std::string value);

  REQ_TYPE m_type;
  std::string m_url;
  std::string m_tag;
  HttpFields m_fields;
  HttpFields m_headers;
  std::string m_refusal;
  ErrorCall m_onError;
  Queue* m_queue = nullptr;
};

}  // namespace Fenwright
