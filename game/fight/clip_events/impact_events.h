#pragma once
#include <string>

#include "engine/core/object.h"

class AnimationEvents;

/// Sparks, dust and trails where blows land, guards hold and robots fall, with their sounds. Its events have the name
/// of a part of the body as their text; see the table in the source file.
class ImpactEvents final : public Component {
 public:
  void Created() override;
  /// What a line of the table says.
  template <size_t Row>
  void Show(const std::string& part);
  /// Only while the robot reels from what the opponent is doing.
  void BlueSparkEffect(const std::string& part);

 private:
  Ref<AnimationEvents> m_events;
};
