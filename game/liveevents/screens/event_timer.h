#pragma once
#include <memory>

#include "engine/core/object.h"
#include "engine/ui/label.h"

class LiveEvent;

/// A strip that tells when a live event ends or begins, in the colour of its state. It stands on the event's card and
/// over its rewards.
class EventTimer final : public Component {
 public:
  void SetEvent(std::shared_ptr<const LiveEvent> event);

  void LateUpdate() override;

 private:
  std::shared_ptr<const LiveEvent> m_event;
  const char* m_skin = nullptr;  // worn at the moment
  Child<Label> header_text{this, "header_text"};
  Child<Label> timer_text{this, "timer_text"};
};
