// The look of the robots in the menus: paint, the outline of a selected part, and what lights up after upgrades.
#include "engine/render/cube_map.h"
#include "engine/render/mesh_renderer.h"
#include "engine/scene/template.h"
#include "game/assets/asset_bundles.h"
#include "game/effects/elements/elemental_effects.h"
#include "game/robots/model/custom_robot.h"
#include "game/robots/model/robot_bones.h"
#include "game/state/utility_scene.h"

namespace {

// The glow is ruled out first, because its name can also contain a part: "vantor_head_glow_mat" is
// refused although it has "_head", while "vantor_head_mat" is accepted. Upper and lower case
// matter.
bool ReflectsArena(const std::string& material) {
  if (material.find("_glow_mat") != std::string::npos) return false;
  return std::ranges::any_of(std::array{"_head", "_hands", "_torso", "_legs"},
                             [&](const char* part) { return material.find(part) != std::string::npos; });
}

}  // namespace

void CustomRobot::AttachCubeMapToRobot(const std::string& cubeMap) {
  // Kept even when there is no robot or no such cube map; `FinishParts` uses it again for parts
  // that come later.
  m_sCubeMapName = cubeMap;
  if (!objRobot) return;
  Utility::SetRobotLightProbes(objRobot, true);
  if (cubeMap == "byor_arena") return;
  const auto arena = AssetBundles::LoadResource<CubeMap>("arena_cubemaps/" + cubeMap);
  // A missing cube map leaves the reflections as they were.
  if (!arena) return;
  for (MeshRenderer* mesh : objRobot->GetAllBelow<MeshRenderer>()) {
    for (const auto& material : mesh->Materials()) {
      if (ReflectsArena(material->name)) material->SetTexture("_Cube", arena);
    }
  }
}

// ---- Paint ----

void CustomRobot::ApplyEquippedColor() {
  if (!objRobot) return;
  // The paint is found by the object's name, so `SetName` has to come before this if the paint of
  // another name is wanted.
  RobotColorPackInfo colors(objRobot->Name());
  colors.ReadDataFromPrefs();
  // The meshes are gathered anew before each use of the paint, here and in the methods below,
  // because parts may have been exchanged since the last time.
  m_paint.UpdateMeshRenderers(*objRobot);
  m_paint.Apply(colors);
}

void CustomRobot::SetTextureType(eTextureType finish) {
  if (!objRobot) return;
  m_paint.UpdateMeshRenderers(*objRobot);
  m_paint.SetTextureType(finish);
}

void CustomRobot::SetPaintcolor(eRobotBodyColorOptions option, const Color& color) {
  if (!objRobot) return;
  m_paint.UpdateMeshRenderers(*objRobot);
  m_paint.SetPaintcolor(option, color);
}

void CustomRobot::ResetColortoDefault(eRobotBodyColorOptions option) {
  if (!objRobot) return;
  m_paint.UpdateMeshRenderers(*objRobot);
  m_paint.ResetColortoDefault(option);
}

// ---- Selected and upgraded parts ----

void CustomRobot::ChangeSelection(eBodyPartType previousPart, eBodyPartType newPart, bool disableEffect) {
  // The new part comes last on purpose. If both are the same part, the outline is first taken off
  // and then put on again, unless `disableEffect` is set; in the other order it would be lost.
  for (const auto& [part, isOutlined] : {std::pair(previousPart, false), {newPart, !disableEffect}}) {
    for (Object* piece : PiecesOf(part)) {
      for (MeshRenderer* mesh : piece->GetAllBelow<MeshRenderer>()) {
        for (const auto& material : mesh->Materials()) {
          // Off for both parts, whether or not they get an outline.
          material->DisableKeyword("TRANSITION_OVERLAY");
          material->SetKeyword("OUTLINE_OVERLAY", isOutlined);
        }
      }
    }
  }
}

void CustomRobot::StartTransformEffect(eBodyPartType part) {
  // A piece with an element may already have this component, which is then used again instead of
  // adding a second one.
  for (Object* piece : PiecesOf(part)) piece->GetOrAdd<ElementalEffects>()->TransformEffect();
}

void CustomRobot::LegendTransformEffect() {
  if (objRobot) objRobot->GetOrAdd<ElementalEffects>()->LegendTransformEffect();
}

// ---- Effects of stock robots ----

void CustomRobot::AddElementalEffects(eElement element) {
  for (MeshRenderer* mesh : objRobot->GetAllBelow<MeshRenderer>()) {
    // The stock robot's constructor, which calls this, leaves `m_options` at its defaults, so
    // particles are on here.
    mesh->object->GetOrAdd<ElementalEffects>()->AttachEffect(element, false, m_options.enableParticle);
  }
}

/// The only robot that carries its charges also in the garage.
void CustomRobot::InstatiteVFX() {
  // `Instantiate` was given the name in lower case, so this also matches a robot that was asked
  // for as "Quantum".
  if (!objRobot || objRobot->Name() != "quantum") return;
  MakeFromTemplate("effects/Ability/atomiccollapse_charge_garage_vfx", RobotBones::Find(*objRobot, "Spine1"));
}
