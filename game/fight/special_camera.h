#pragma once
#include "engine/core/component.h"
#include "engine/core/enum_names.h"

class Object;

/// What a robot's own camera films; with `None` the camera of the fight is on.
NAMED_ENUM(eSpCameraState, None, Intro, Win, SpecialMove1, SpecialMove2, SpecialMove3, RipOff)

/// Each robot's own camera, which flies around it during its intro, special moves, finisher and victory. No scene has
/// one yet; the fight speaks to it through this operation.
class SpecialCamera : public Component {
 public:
  virtual void SetSPCamState(eSpCameraState /*state*/) {}

  bool bSPCamActive = false;  ///< it films, in place of the camera of the fight
  Ref<Object> MySpCam;        ///< the camera itself
};
