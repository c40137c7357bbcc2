#pragma once
#include <string>

#include "engine/core/event.h"
#include "game/utils/logger.h"

namespace Fenwright {

enum class HubLog { Always, WhileLoggerIsOn };

/// An event with which a service of the backend answers a call; its last argument is the tag that the caller gave. The
/// events of a service stand together in its hub: `Events::Timer::OnCurrentTimeRequestSuccess`.
template <class... Payload>
class HubEvent : public Event<const Payload&..., const std::string&> {
 public:
  /// `name` is for the log.
  explicit HubEvent(const char* name, HubLog log = HubLog::Always) : m_name(name), m_log(log) {}

  void Raise(const Payload&... payload, const std::string& tag) const {
    if (m_log == HubLog::Always || Logger::IsLogEnabled()) LogInfo("RaiseEvent: raising {}", m_name);
    (*this)(payload..., tag);
  }

 private:
  const char* m_name;
  HubLog m_log;
};

}  // namespace Fenwright
