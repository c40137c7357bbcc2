#pragma once
#include "engine/core/component.h"
#include "engine/core/routine.h"

class DealerCameraController;
class Object;

/// Moves the camera on its object to one of two marks. The player can't turn the showroom meanwhile.
class AnimateCamera final : public Component {
 public:
  /// For `StartRoutine`. To the end mark, or back to the start mark.
  Routine StartAnim(bool forwardDir, bool enableSwipeAfter);

  void Describe(Members& m) override;
  void Start() override;

 private:
  Ref<Object> startTrans, endTrans;
  float animationDuration = 0.5f;
  Ref<DealerCameraController> m_objCamController;  // of the showroom
};
