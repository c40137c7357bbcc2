#pragma once
#include <memory>

#include "game/menu/widgets/mode_timer.h"

class LiveEvent;

/// When a live event ends or begins.
class EventTimer final : public ModeTimer {
 public:
  void SetEvent(std::shared_ptr<const LiveEvent> event);

  void LateUpdate() override;

 private:
  std::shared_ptr<const LiveEvent> m_event;
};
