#pragma once
#include "engine/core/object.h"

/// The phone calls it by the name of its object when the player opens the game from a notification. It outlives the
/// scenes.
class MsgFromXcode final : public Component {
 public:
  void OpenFromLocalNotification(std::string msg);
  void OpenFromRemoteNotification(std::string msg);

  void Created() override { object->MakePersistent(); }
};
