#pragma once
#include "engine/core/object.h"

class FadeInOut;

/// What the clips of the menu's special camera call to hide a cut.
class MenuSpCamAnimEvents final : public Component {
 public:
  Ref<FadeInOut> CameraFadeHandle;

  void FadeInCurrentCut(float duration);
  void FadeOutCurrentCut(float duration);

  void Describe(Members& m) override;
};
