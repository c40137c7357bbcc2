#pragma once
#include <functional>

#include "engine/core/enum_names.h"
#include "engine/core/object.h"

class Camera;
class ClipPlayer;
class FadeInOut;
class GameCamera;

NAMED_ENUM(eArenaSpCameraState, None, Intro)

/// Flies through an arena before its first fight, in place of the fight's camera, out of the dark and back into it. A
/// tap or the back key ends the flight. No arena has one yet; `InitGame::ArenaAnimationOver` waits for its end.
class ArenaSpecialCamera final : public Component {
 public:
  /// Called once, when the flight is over.
  std::function<void()> delegateArenaAnimationOver;
  Ref<FadeInOut> m_objCameraFade;

  void SetSPCamState(eArenaSpCameraState state);
  eArenaSpCameraState SPCamState() const { return spcam_state; }

  void Created() override;
  void Update() override;

 private:
  void PlaySPCam();
  void DisableSPCam();
  void ShowOnly(bool isSpecial);
  bool IsSkipped() const;
  void FadeAtTheEnd();

  Ref<ClipPlayer> m_clips;
  Ref<Camera> MySpCam;
  Ref<GameCamera> hGameCamera;
  eArenaSpCameraState spcam_state = eArenaSpCameraState::None;
  bool bSPCamActive = false;
  size_t SpCamAnimIndex = 0;
  bool m_isFadingOut = false;
};
