// What changes the look of a robot that stands there: tints, outlines and textures. Its paint is in robot_paint.h.
#include "engine/render/mesh_renderer.h"
#include "engine/render/picture.h"
#include "game/robots/model/robot_config.h"
#include "game/state/labels/globals_text.h"

namespace {

constexpr Color kBlack{0, 0, 0, 1};
constexpr Color kDefense{0, 200 / 255.0f, 0, 1};
constexpr Color kDamage{1, 25 / 255.0f, 0, 1};

}  // namespace

// ---- Tints ----

void RobotConfig::ApplyTappableBuffColor(eTappableBuff eActivatedBuff) {
  if (eActivatedBuff == eTappableBuff::FULL_DEFENSE) SetTint("", kDefense);
  if (eActivatedBuff == eTappableBuff::DOUBLE_DAMAGE) SetTint("_hands", kDamage);
}

void RobotConfig::ResetBuffAllBodyDefaultColor() { SetTint("", kBlack); }

void RobotConfig::SetTint(std::string_view materials, const Color& color) {
  if (!Torso) return;
  for (MeshRenderer* mesh : Torso->GetAllBelow<MeshRenderer>()) {
    for (const auto& material : mesh->Materials()) {
      const bool isMeant = material->name.find(materials) != std::string::npos;
      material->SetColor("_RimColor", isMeant ? color : kBlack);
    }
  }
}

// ---- Parts ----

void RobotConfig::SetOutline(const RobotPaint::Meshes& part, float width) {
  for (const MeshRenderer* mesh : part) {
    if (Material* material = mesh ? mesh->SharedMaterial() : nullptr) material->SetFloat("_OutlineWidth", width);
  }
}

void RobotConfig::SetOutlineTozero() const {
  for (const auto* part :
       {&m_paint.HandsPartUpgrade, &m_paint.TorsoPartUpgrade, &m_paint.LegsPartUpgrade, &m_paint.HeadPartUpgrade}) {
    SetOutline(*part, 0);
  }
}

void RobotConfig::ApplyTextureTo(eBodyPartType part, const std::shared_ptr<Picture>& picture, const Color& glow,
                                 eRobotMaterialType type, bool isShared) const {
  const std::array<std::pair<const Object*, std::string_view>, 6> places = {
      {{Neck, "_head"}, {Torso, "_torso"}, {R_Arm, "_hands"}, {L_Arm, "_hands"}, {R_Leg, "_legs"}, {L_Leg, "_legs"}}};
  const auto& [bone, word] = places.at(static_cast<size_t>(part));
  if (!bone || !picture) return;
  const std::string robot = Globals::ToLower(Robot_Name);
  for (MeshRenderer* mesh : bone->GetAllBelow<MeshRenderer>()) {
    for (const auto& material : isShared ? mesh->SharedMaterials() : mesh->Materials()) {
      if (material->name.find(robot) == std::string::npos) continue;
      if (material->name.find(word) != std::string::npos && picture->name.find(word) != std::string::npos) {
        const bool isSkin = type == eRobotMaterialType::SKIN;
        material->SetTexture(isSkin ? "_MainTex" : "_DecalTex", picture);
        material->EnableKeyword(isSkin ? "SKIN" : "DECAL");
      } else if (material->name.find("_glow_mat") != std::string::npos) {
        material->SetColor("_Color", glow);
      }
    }
  }
}
