#include "game/fight/special_camera.h"

#include "engine/animation/clip_player.h"
#include "engine/content/text_file.h"
#include "engine/core/clock.h"
#include "engine/core/log.h"
#include "engine/render/camera.h"
#include "game/fight/game_camera.h"
#include "game/menu/fades/fade_in_out.h"
#include "game/picture/post_processing.h"
#include "game/robots/model/robot_bones.h"
#include "game/robots/model/robot_config.h"
#include "game/robots/robot_info.h"
#include "game/state/labels/globals_text.h"
#include "game/state/table_lines.h"
#include "game/state/utility_scene.h"

using enum eSpCameraState;

namespace {

const auto s_class = RegisterComponent<SpecialCamera>();

constexpr float kIntroFade = 0.5f;  // seconds
constexpr float kNearPlane = 3;     // metres: ropes and posts before the robot are not drawn
constexpr float kLeastNearPlane = 0.1f;
// Where a head may be during a move: from the middle of the picture to its side, and up to the health bars.
constexpr float kWidest = 0.85f;
constexpr float kHighest = 0.74f;
constexpr float kHeadroom = 0.3f;  // metres from a head's joint to its top
constexpr float kMostWayBack = 2.5f;
constexpr float kSpeedBack = 4;  // metres a second
constexpr eSpCameraState kFlights[] = {Intro, Win, SpecialMove1, SpecialMove2, SpecialMove3, RipOff};

bool IsMove(eSpCameraState state) { return state != Intro && state != Win; }

eCustomRobotAnimTypes GetAnimType(eSpCameraState state) {
  switch (state) {
    case Win:
      return eCustomRobotAnimTypes::WIN;
    case SpecialMove1:
      return eCustomRobotAnimTypes::SPECIAL_MOVE_1;
    case SpecialMove2:
      return eCustomRobotAnimTypes::SPECIAL_MOVE_2;
    case SpecialMove3:
      return eCustomRobotAnimTypes::SPECIAL_MOVE_3;
    case RipOff:
      return eCustomRobotAnimTypes::RIPOFF;
    default:
      return eCustomRobotAnimTypes::INTRO;
  }
}

}  // namespace

// ---- Flights ----

void SpecialCamera::LoadCameraAnimations(const RobotConfig& MyConfig) {
  Owners owners;
  for (const eSpCameraState flight : kFlights) owners[flight] = MyConfig.Robot_Name;
  Load(MyConfig, owners, false);
}

void SpecialCamera::LoadCameraAnimationsForBYOR(const RobotConfig& MyConfig) {
  if (!MyConfig.m_objRobotInfo->CustomRobotData) return LoadCameraAnimations(MyConfig);
  const auto& moves = MyConfig.m_objRobotInfo->CustomRobotData->m_custom_robot_anim_info;
  Owners owners;
  for (const eSpCameraState flight : kFlights) owners[flight] = moves.at(static_cast<size_t>(GetAnimType(flight)));
  Load(MyConfig, owners, true);
}

void SpecialCamera::Load(const RobotConfig& config, const Owners& owners, bool isBuilt) {
  m_torso = config.Torso;
  m_isAllSharpAtWin = config.Robot_Name.find("ironchord") != std::string::npos;
  const bool isOpponents = m_torso && m_torso->Name().find("Opponent") != std::string::npos;
  // Every robot gives built ones its first special move, whichever place it takes there.
  const auto keyOf = [&](eSpCameraState flight) {
    const bool isFirst = isBuilt && (flight == SpecialMove2 || flight == SpecialMove3);
    return Globals::ToLower(owners.at(flight) + "_" + NameOf(isFirst ? SpecialMove1 : flight));
  };
  const std::string path = "data/special_camera_data/spcam_animfile";
  ReadTable(path, LoadText(path).value_or(""), [&](const TableLine& line) {
    for (const eSpCameraState flight : kFlights) {
      if (line.Text(0) != keyOf(flight)) continue;
      auto& clips = SpCamAnimTable[flight];
      for (size_t column = 1; column < line.Count(); ++column) {
        const std::string& name = line.Text(column);
        if (name.empty()) continue;
        // Moves are filmed from the side on which their victim doesn't stand in the way.
        const char* figure = isOpponents && IsMove(flight) ? "spcam_opp@" : "spcam@";
        const std::string folder = "robots_ab/" + owners.at(flight) + "/animation/specialcamera/";
        auto clip = Utility::LoadAnimClipFromAssetBunddle(folder + figure + name, name);
        if (!clip) {
          LogError("{}'s camera can't fly {}{}{}: there is no such clip", config.Robot_Name, folder, figure, name);
          continue;
        }
        // Two robots' flights may have one name.
        const std::string own = fmt::format("{} {}", NameOf(flight), name);
        m_clips->AddClip(std::move(clip), own);
        clips.push_back(own);
      }
    }
  });
}

// ---- The camera ----

void SpecialCamera::Created() {
  m_clips = object->GetOrAdd<ClipPlayer>();
  MySpCam = object->GetBelow<Camera>(true);
  if (const Object* camera = FindObject("Game Camera")) hGameCamera = camera->Get<GameCamera>();
  MySpCam->SetEnabled(false);
}

void SpecialCamera::Start() {
  if (!bSPCamActive) DisableSPCam();
}

void SpecialCamera::SetSPCamState(eSpCameraState state) {
  DisableSPCam();
  spcam_state = state;
  if (state != None) PlaySPCam();
}

Object* SpecialCamera::Filming() const { return bSPCamActive ? MySpCam->object : nullptr; }

void SpecialCamera::PlaySPCam() {
  if (!m_torso || SpCamAnimTable[spcam_state].empty()) return;
  ShowOnly(true);
  bSPCamActive = true;
  SpCamAnimIndex = 0;
  ResetPositionAndRotation();
  m_clips->Play(SpCamAnimTable[spcam_state].front());
  m_clips->Sample();
  if (spcam_state == Intro) StartRoutine(FireIntroEvents());
  // Once more when the robot has taken its place for the move.
  In<&SpecialCamera::ResetPositionAndRotation>(0);
}

void SpecialCamera::DisableSPCam() {
  m_clips->Stop();
  bSPCamActive = false;
  ShowOnly(false);
  if (hGameCamera) hGameCamera->Snap();
}

void SpecialCamera::ShowOnly(bool isSpecial) {
  MySpCam->SetEnabled(isSpecial);
  if (!hGameCamera) return;
  hGameCamera->SetEnabled(!isSpecial);
  auto* gameCamera = hGameCamera->object->Get<Camera>();
  if (gameCamera) gameCamera->SetEnabled(!isSpecial);
  const auto lookOf = [](const Camera* camera) { return camera ? camera->object->Get<PostProcessing>() : nullptr; };
  PostProcessing* own = lookOf(MySpCam);
  if (own && spcam_state == Win && m_isAllSharpAtWin) own->UseDOF = !isSpecial;
  if (PostProcessing* look = isSpecial ? own : lookOf(gameCamera)) look->OnEnableSPCam();
}

void SpecialCamera::ResetPositionAndRotation() {
  Object* rig = object->Parent();
  if (!m_torso || !rig) return;
  rig->SetPosition(m_torso->Position());
  rig->SetRotation(m_torso->Rotation());
  m_hasCut = true;
}

void SpecialCamera::Update() {
  if (bSPCamActive && !m_clips->IsPlaying()) PlayNext();
}

/// Robots of all sizes share flights, so a move is filmed from as far back as both heads need.
void SpecialCamera::LateUpdate() {
  if (!bSPCamActive) return;
  MySpCam->object->SetLocalPosition(glm::vec3(0));
  const float wanted = IsMove(spcam_state) ? WayBackForHeads() : 0;
  const float reached = std::clamp(wanted, m_wayBack, m_wayBack + kSpeedBack * Time::Frame());
  m_wayBack = std::exchange(m_hasCut, false) ? wanted : reached;
  MySpCam->object->SetLocalPosition({0, 0, -m_wayBack});
  const float distance = glm::distance(m_torso->Position(), MySpCam->object->Position());
  MySpCam->nearPlane = std::clamp(distance - kNearPlane, kLeastNearPlane, kNearPlane);
}

float SpecialCamera::WayBackForHeads() const {
  if (!hGameCamera) return 0;
  float way = 0;
  for (const Object* robot : {hGameCamera->Robot1.Get(), hGameCamera->Robot2.Get()}) {
    const Object* head = robot ? RobotBones::Find(*robot, "Head") : nullptr;
    if (!head) continue;
    const glm::vec3 seen = MySpCam->WorldToViewport(head->Position() + glm::vec3(0, kHeadroom, 0));
    const glm::vec2 offMiddle = glm::vec2(seen) * 2.0f - 1.0f;
    way = std::max(way, seen.z * (std::max(std::abs(offMiddle.x) / kWidest, offMiddle.y / kHighest) - 1));
  }
  return std::min(way, kMostWayBack);
}

void SpecialCamera::PlayNext() {
  const auto& flight = SpCamAnimTable[spcam_state];
  if (++SpCamAnimIndex < flight.size()) {
    m_clips->Play(flight[SpCamAnimIndex]);
    m_hasCut = true;
  } else {
    DisableSPCam();
  }
}

// ---- The dark around an intro ----

Routine SpecialCamera::FireIntroEvents() {
  if (!m_objCameraFade) co_return;
  m_objCameraFade->FadeIn(kIntroFade);
  float total = 0, last = 0;
  for (const std::string& name : SpCamAnimTable[Intro]) total += last = m_clips->State(name)->GetClip()->Length();
  const bool isLong = total > kIntroFade;
  co_await Seconds(isLong ? total - kIntroFade : 0);
  if (m_objCameraFade) m_objCameraFade->FadeOut(isLong ? kIntroFade : last);
}

void SpecialCamera::SetTransparent() {
  StopRoutine<&SpecialCamera::FireIntroEvents>();
  if (m_objCameraFade) m_objCameraFade->SetTransparent();
}
