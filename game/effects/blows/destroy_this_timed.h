#pragma once
#include "engine/core/component.h"

/// Ends its object some seconds after it was activated. All effects of the pool carry one: there it only deactivates
/// the object, which makes it free for the next blow.
class DestroyThisTimed final : public Component {
 public:
  float destroyTime = 5;  ///< seconds
  bool doDeactivate = false;
  bool isRealTime = false;  ///< the time runs on in slow motion and in a pause

  void Describe(Members& m) override;
  void Enabled() override { lifeTime = 0; }
  void Update() override;
  void Disabled() override;

 private:
  float lifeTime = 0;
};
