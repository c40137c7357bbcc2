#pragma once
#include "engine/core/object.h"
#include "game/rewards/inbox/inbox_message.h"

/// The time that a message of the inbox still has, on a label. It counts while it is seen.
class InboxCountdown final : public Component {
 public:
  /// Hides itself for a message without a countdown.
  void Show(std::shared_ptr<InboxMessage> message);

  void Update() override;

 private:
  void ShowTime();

  std::shared_ptr<InboxMessage> m_message;
  float m_toNextSecond = 0;
};
