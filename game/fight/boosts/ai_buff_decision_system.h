#pragma once
#include "engine/core/object.h"
#include "game/state/game_enums.h"

class TappableBuff;
class TappableBuffSystem;

/// Decides once a second whether the computer's robot uses a boost now, by its state and both robots' health. It stands
/// beside the boosts.
class AIBuffDecisionSystem final : public Component {
 public:
  void Created() override;
  void Update() override;

  /// Once a frame: the time for the next decision has come.
  bool CheckForBuffDecisionEvent();
  /// That it uses this boost now, in percent. For FULL_HEALTH `Decide` has rules of its own.
  int ChanceOf(eTappableBuff boost) const;

 private:
  void Decide(TappableBuff& boost);

  Ref<TappableBuffSystem> m_TappableBuffSystem;
  float m_fBuffDecisionTimer = 0;  // seconds until the next decision
};
