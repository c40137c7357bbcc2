/*
 * Loads the model of a robot, exchanges its parts and plays its moves. A constructor loads a stock
 * robot or a skeleton through `Instantiate`, which also starts the idle clip; parts then go in
 * through `Replace`, and `FinishParts` gives the changed robot its reflections and paint. A failed
 * load leaves `objRobot` and `robotAminComp` null, and calls that change parts or start moves then
 * do nothing. `SetAnimation` starts a move and `Update`, called each frame, brings the idle clip
 * back; the two share `m_sPrevAnimName`, the clip of the latest move.
 */
#include "game/robots/model/custom_robot.h"

#include "engine/animation/clip_player.h"
#include "engine/core/log.h"
#include "engine/scene/template.h"
#include "game/assets/asset_bundles.h"
#include "game/effects/elements/elemental_effects.h"
#include "game/robots/body_pieces.h"
#include "game/robots/custom_robot_handler.h"
#include "game/robots/model/animate_parts.h"
#include "game/robots/model/robot_clips.h"
#include "game/robots/model/root_motion_computer.h"
#include "game/robots/player_robot_info.h"
#include "game/robots/temp_robot_data.h"
#include "game/state/globals.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/user_data.h"
#include "game/state/utility_scene.h"

namespace {

constexpr const char* kSkeleton = "robots_ab/skeleton/prefab/skeleton";
constexpr const char* kIdlePath = "byor/animation/robot@";
constexpr const char* kIdle = "byorinstance";

Object* MakeModel(const std::string& path) {
  const auto model = AssetBundles::LoadResource<Template>(path);
  if (!model) LogError("there is no robot model {}", path);
  return model ? Object::Copy(model->Root()) : nullptr;
}

/// Each league has a look of its own; parts with an element have that of platinum.
std::string PartModelPath(eBodyPartType part, const std::string& robotName, eLeague league) {
  std::string source = Globals::ToLower(robotName);
  // Bronze adds no number, and 3 is the highest: "Vantor" becomes "vantor2" in a league with the
  // value 2, and "vantor3" in one with the value 5.
  if (league > eLeague::BRONZE) source += std::to_string(std::min(static_cast<int>(league), 3));
  return fmt::format("robots_ab/{0}/byor_parts/prefabs/{0}_{1}", source, Globals::ToLower(NameOf(part)));
}

struct MoveClip {
  std::string path;
  std::string name;
};

// Expects `robot` in lower case, since it goes straight into paths and clip names. SPECIAL_MOVE_2
// of "vantor" gives the path "robots_ab/vantor/animation/unique/robot@" and the clip
// "vantor_specialmove1". A move without a case of its own gets the idle clip.
MoveClip ClipOf(eCustomRobotAnimTypes move, const std::string& robot) {
  using enum eCustomRobotAnimTypes;
  const std::string unique = "robots_ab/" + robot + "/animation/unique/robot@";
  switch (move) {
    case INTRO:
      return {unique, robot + "_intro"};
    // The player sees the same one for all three.
    case SPECIAL_MOVE_1:
    case SPECIAL_MOVE_2:
    case SPECIAL_MOVE_3:
      return {unique, robot + "_specialmove1"};
    case RIPOFF:
      return {unique, robot + "_ripoff"};
    case WIN:
      return {unique, robot + "_win"};
    // The path is built with "common" instead of the robot, so this move is the same whichever
    // robot is asked for.
    case HEAVY_MOVE_1:
      return {RobotClips::HeavyMovePath("common"), "leftuppercut"};
    case HEAVY_MOVE_2:
      return {RobotClips::HeavyMovePath(robot), "aggressiverightpunch"};
    case HEAVY_MOVE_3:
      return {RobotClips::HeavyMovePath(robot), "powerfulrighthook"};
    case HEAVY_MOVE_4:
      return {RobotClips::HeavyMovePath(robot), "powerfulturbo"};
    case HEAVY_MOVE_5:
      return {RobotClips::HeavyMovePath(robot), "doubleuppercut"};
    default:
      return {kIdlePath, kIdle};
  }
}

}  // namespace

// ---- Construction ----

std::shared_ptr<CustomRobot> CustomRobot::MakeSelected() {
  const auto& robot = UserData::Instance().m_objSelectedRobot;
  if (!robot) return nullptr;
  // Comes before the model is built, because the constructor goes through the data's parts once
  // and doesn't return to them for later changes.
  if (robot->m_bIsCustomRobot) TempRobotData::Instance().UpdateCustomRobotDataFromTempData();
  return robot->m_bIsCustomRobot ? std::make_shared<CustomRobot>(robot->CustomRobotData, Globals::BYORCubemapName)
                                 : std::make_shared<CustomRobot>(robot->m_strRobotName, Globals::BYORCubemapName);
}

// `doNotPaint` also holds for parts that `ChangeRobotPart` adds later; they stay unpainted until
// `ApplyEquippedColor` is called.
CustomRobot::CustomRobot(const std::string& cubeMap) : m_options{.doNotPaint = true} {
  Instantiate(kSkeleton, "skeleton");
  AttachCubeMapToRobot(cubeMap);
}

CustomRobot::CustomRobot(const std::string& robotName, const std::string& cubeMap, eElement element,
                         const std::string& elementalRobotName, bool instantiateVFX) {
  // The elemental name wins if there is one. It then chooses the model and names the object, and
  // so also decides whose paint `ApplyEquippedColor` loads below.
  const std::string id = Globals::ToLower(elementalRobotName.empty() ? robotName : elementalRobotName);
  Instantiate("robots_ab/" + id + "/fbx/" + id, id);
  if (element != eElement::NONE) AddElementalEffects(element);
  AttachCubeMapToRobot(cubeMap);
  ApplyEquippedColor();
  if (instantiateVFX) InstatiteVFX();
}

CustomRobot::CustomRobot(int slot, const std::string& cubeMap)
    : CustomRobot(CustomRobotHandler::Instance().GetCustomRobotInfo(slot), cubeMap) {}

CustomRobot::CustomRobot(std::shared_ptr<CustomRobotData> data, const std::string& cubeMap,
                         const BuiltRobotOptions& options)
    : m_objRobotData(std::move(data)), m_options(options), m_sCubeMapName(cubeMap) {
  // The name matters beyond display, as the paint is looked up by it. Without data the robot stays
  // a bare skeleton, and neither cube map nor paint is applied here.
  Instantiate(kSkeleton, m_objRobotData ? m_objRobotData->CustomRobotName() : "skeleton");
  if (objRobot && m_objRobotData) CreateCustomRobotFromParts();
}

void CustomRobot::Instantiate(const std::string& path, const std::string& name) {
  objRobot = MakeModel(path);
  if (!objRobot) return;
  objRobot->SetName(name);
  robotAminComp = objRobot->GetOrAdd<ClipPlayer>();
  PlayDefaultAnimation();
}

void CustomRobot::SetName(const std::string& name) {
  if (objRobot) objRobot->SetName(name);
}

void CustomRobot::DestroyRobot() {
  if (objRobot) objRobot->DestroyNow();
}

// ---- Parts ----

void CustomRobot::CreateCustomRobotFromParts() {
  // Has to be there before the loop: `Replace` looks at `animateParts` to decide whether an old
  // piece is handed over or destroyed.
  if (m_options.isAnimatedParts) animateParts = objRobot->Add<AnimateParts>();
  for (size_t i = 0; i < CustomRobotData::kParts; ++i) {
    // No donor for this part, so the skeleton's own pieces stay.
    if (m_objRobotData->m_custom_robot_part_info[i].empty()) continue;
    Replace(static_cast<eBodyPartType>(i), m_objRobotData->m_custom_robot_part_info[i],
            m_objRobotData->m_custom_robot_part_league[i], m_objRobotData->m_custom_robot_part_element[i], false);
  }
  // Once after the loop rather than for each part, since it goes over the whole robot.
  FinishParts();
}

void CustomRobot::ChangeRobotPart(eBodyPartType part, const std::string& robotName, eLeague league, eElement element,
                                  bool releaseMemory) {
  if (!objRobot) return;
  Replace(part, robotName, league, element, releaseMemory);
  FinishParts();
}

Object* CustomRobot::MakePart(eBodyPartType part, const std::string& robotName, eLeague league) {
  return MakeModel(PartModelPath(part, robotName, league));
}

// One part can have several pieces: its entry in `kBodyPieces` is a list of node names with spaces
// between them. Names that the robot lacks are left out, and a part beyond the table gives an
// empty list, so callers can simply loop over the result.
std::vector<Object*> CustomRobot::PiecesOf(eBodyPartType part) const {
  std::vector<Object*> pieces;
  const auto index = static_cast<size_t>(part);
  if (!objRobot || index >= kBodyPieces.size()) return pieces;
  for (const std::string& name : Globals::Split(kBodyPieces[index], ' ')) {
    if (Object* piece = objRobot->FindDescendant(name)) pieces.push_back(piece);
  }
  return pieces;
}

// New pieces bring materials of their own, so the last cube map and the paint have to be applied
// again after each change.
void CustomRobot::FinishParts() {
  AttachCubeMapToRobot(m_sCubeMapName);
  if (!m_options.doNotPaint) ApplyEquippedColor();
}

void CustomRobot::Replace(eBodyPartType part, const std::string& robotName, eLeague league, eElement element,
                          bool releaseMemory) {
  const std::vector<Object*> pieces = PiecesOf(part);
  // The old pieces are looked up first, so nothing is loaded for a part that the robot doesn't
  // have. If the new model is missing, the robot keeps its old part.
  Object* newPart = pieces.empty() ? nullptr : MakePart(part, robotName, league);
  if (!newPart) return;
  for (Object* old : pieces) {
    // A copy, because the name is still needed below, after `old` may have been destroyed.
    const std::string name = old->Name();
    Object* piece = newPart->FindDescendant(name);
    // Later changes look for it by this name.
    if (!piece) piece = Object::Make(name);
    // All models have the same joints, and the robot may be in the middle of a movement.
    piece->SetParent(old->Parent(), false);
    piece->SetLayerOfTree(old->Layer());
    if (animateParts) {
      animateParts->AddPart(*old, *piece);
    } else {
      // The material can be reached through the old piece only while that exists, so this comes
      // before `DestroyNow`.
      if (releaseMemory) Utility::UnloadRobotMaterial(old);
      // At once, so that the next search by this name finds the new piece and not the old one
      // beside it.
      old->DestroyNow();
    }
    // Needs both the elemental league and an element; with just one of them the piece stays plain.
    if (league != eLeague::ELEMENTAL || element == eElement::NONE) continue;
    const bool isWideHead =
        name == "Head" && (Globals::Contains(robotName, "brackmoor") || Globals::Contains(robotName, "ostrel"));
    piece->GetOrAdd<ElementalEffects>()->AttachEffect(element, isWideHead, m_options.enableParticle);
  }
  // The pieces in use hang on the robot by now, so this removes just the rest of the loaded model.
  newPart->Destroy();
}

// ---- Moves ----

void CustomRobot::SetAnimation(eCustomRobotAnimTypes move, const std::string& robotName) {
  if (!robotAminComp) return;
  // Before the name is overwritten below: it is the only record of which clip the last move added.
  // Without this, clips would pile up with every move that is tried.
  robotAminComp->RemoveClip(m_sPrevAnimName);
  const MoveClip clip = ClipOf(move, Globals::ToLower(robotName));
  m_sPrevAnimName = clip.name;
  if (RobotClips::Add(*robotAminComp, clip.path, clip.name)) {
    robotAminComp->Play(clip.name);
  } else {
    LogError("{} has no move {}", robotName, clip.name);
    PlayDefaultAnimation();
  }
}

// Notices the end of a move by comparing two frames. While the move plays, `isAnimationPlayed`
// becomes false; in the first frame without it the flag is still false, so the idle clip starts,
// and then the flag turns true again. While it is true, another clip such as the menu stance isn't
// replaced by the idle one.
void CustomRobot::Update() {
  if (!robotAminComp || robotAminComp->IsPlaying(kIdle)) return;
  const bool isPlaying = robotAminComp->IsPlaying(m_sPrevAnimName);
  if (!isPlaying && !isAnimationPlayed) PlayDefaultAnimation();
  isAnimationPlayed = !isPlaying;
}

void CustomRobot::PlayDefaultAnimation() { PlayAsDefault(kIdlePath, kIdle); }

void CustomRobot::PlayMenuStanceAnimation() {
  if (robotAminComp) robotAminComp->Stop();
  PlayAsDefault("robots/animation/snapshot/robot@", "stance");
}

void CustomRobot::PlayAsDefault(const std::string& path, const std::string& name) {
  // If the clip can't be added, the default clip and whatever is playing stay as they are.
  const ClipState* state = robotAminComp ? RobotClips::Add(*robotAminComp, path, name) : nullptr;
  if (!state) return;
  robotAminComp->SetDefaultClip(state->GetClip());
  robotAminComp->Play(name);
}

void CustomRobot::ResetAnimation() {
  if (robotAminComp) robotAminComp->Stop();
  // Switched off but kept; `AttachRootMotionWithStanceAnim` finds the same component and enables
  // it again.
  if (m_objRootMotionComp) m_objRootMotionComp->SetEnabled(false);
}

bool CustomRobot::IsAnimating() const { return robotAminComp && robotAminComp->IsPlaying(m_sPrevAnimName); }

void CustomRobot::AttachRootMotionWithStanceAnim() {
  if (!objRobot) return;
  m_objRootMotionComp = objRobot->GetOrAdd<RootMotionComputer>();
  // Relies on the pelvis being the first child of the robot's root.
  m_objRootMotionComp->pelvis = objRobot->ChildAt(0);
  m_objRootMotionComp->SetEnabled(true);
}
