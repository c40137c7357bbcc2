#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/core/enum_names.h"
#include "engine/core/object.h"
#include "engine/core/routine.h"

class Camera;
class ClipPlayer;
class FadeInOut;
class GameCamera;
class RobotConfig;

/// What a robot's own camera films; with `None` the camera of the fight is on.
NAMED_ENUM(eSpCameraState, None, Intro, Win, SpecialMove1, SpecialMove2, SpecialMove3, RipOff)

/// Each robot's own camera, which flies around it during its intro, special moves, finisher and victory, and then gives
/// the picture back to the camera of the fight. The fight's set-up makes it from "prefabs3D/specialcamera"; its flights
/// stand in data/special_camera_data/spcam_animfile.txt. Without a flight the camera of the fight stays on.
class SpecialCamera final : public Component {
 public:
  // ---- Set-up ----
  /// Flights of a stock robot, and of one that wears its shape.
  void LoadCameraAnimations(const RobotConfig& MyConfig);
  /// A built robot has those of the robots from which its moves come.
  void LoadCameraAnimationsForBYOR(const RobotConfig& MyConfig);
  /// Lies over the picture. The intro begins and ends in the dark.
  Ref<FadeInOut> m_objCameraFade;

  /// Begins the flight, also anew. `None` ends it.
  void SetSPCamState(eSpCameraState state);
  eSpCameraState SPCamState() const { return spcam_state; }
  /// The camera that films in place of the one of the fight, or none.
  Object* Filming() const;
  /// Ends the fades of the intro.
  void SetTransparent();

  void Created() override;
  void Start() override;
  void Update() override;
  void LateUpdate() override;

 private:
  using Owners = std::map<eSpCameraState, std::string>;  // whose flight it is
  void Load(const RobotConfig& config, const Owners& owners, bool isBuilt);
  void PlaySPCam();
  void DisableSPCam();
  void ShowOnly(bool isSpecial);
  void PlayNext();
  void ResetPositionAndRotation();
  float WayBackForHeads() const;
  Routine FireIntroEvents();

  Ref<Object> m_torso;
  Ref<ClipPlayer> m_clips;
  Ref<Camera> MySpCam;
  Ref<GameCamera> hGameCamera;
  std::map<eSpCameraState, std::vector<std::string>> SpCamAnimTable;
  eSpCameraState spcam_state = eSpCameraState::None;
  bool m_isAllSharpAtWin = false;  // what it holds up would lie outside the sharp part of the picture
  bool bSPCamActive = false;
  size_t SpCamAnimIndex = 0;
  bool m_hasCut = false;  // to another part of the flight, so the camera may jump
  float m_wayBack = 0;    // metres behind its place in the flight
};
