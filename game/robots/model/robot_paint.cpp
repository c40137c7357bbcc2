/*
 * Paints a robot by writing keywords, numbers and colours into the materials of its meshes.
 * UpdateMeshRenderers fills the four part lists, and the finish and colour methods then walk these
 * lists, so it has to run first, and again when meshes are replaced. The kind given at
 * construction decides about shade, glowing materials and the skeleton. Only the static reset
 * needs neither lists nor kind: it works straight on a tree of objects.
 */
#include "game/robots/model/robot_paint.h"

#include "engine/render/mesh_renderer.h"
#include "game/robots/color_properties.h"
#include "game/state/labels/globals_text.h"

namespace {

struct Slot {
  const char* multiplier;  // 1 puts the colour on, 0 shows the robot's own
  const char* color;
};
// The index is the number of an eRobotBodyColorOptions value, so the order here has to follow that
// enum.
constexpr Slot kSlots[] = {{"_FirstColorMultiplier", "_Color"},
                           {"_SecondColorMultiplier", "_SecondColor"},
                           {"_ThirdColorMultiplier", "_ThirdColor"}};

/// Built robots, and all in the menus, are a shade darker than the colours of the paint shop.
constexpr float kShade = 0.75f;
/// Eyes and cores take the third colour, but dark ones would put them out.
constexpr float kGlows = 0.25f;

// Only the material's name is made lower-case, so the word must be given in lower case.
bool NameHas(const Material& material, std::string_view word) {
  return Globals::ToLower(material.name).find(word) != std::string::npos;
}

template <class Change>
void ForAllMaterials(const RobotPaint& paint, Change change) {
  for (const auto* meshes :
       {&paint.LegsPartUpgrade, &paint.TorsoPartUpgrade, &paint.HandsPartUpgrade, &paint.HeadPartUpgrade}) {
    for (MeshRenderer* mesh : *meshes) {
      if (!mesh) continue;
      for (const auto& material : mesh->Materials()) change(*material);
    }
  }
}

}  // namespace

void RobotPaint::UpdateMeshRenderers(const Object& robot) {
  // The first word that fits decides.
  const std::pair<Meshes*, std::vector<std::string_view>> groups[] = {
      {&HeadPartUpgrade, {"head", "neck"}},
      {&HandsPartUpgrade, {"clavicle", "upperarm", "forearm", "hand"}},
      {&LegsPartUpgrade, {"thigh", "calf", "foot", "toe"}},
      {&TorsoPartUpgrade, {"pelvis", "lowerspine", "midspine", "upperspine"}},
  };
  // A second call starts afresh, else meshes would be listed twice.
  for (const auto& [meshes, words] : groups) meshes->clear();
  const bool withWeapons = true;  // which are hidden now
  for (MeshRenderer* mesh : robot.GetAllBelow<MeshRenderer>(withWeapons)) {
    const std::string name = Globals::ToLower(mesh->object->Name());
    const auto fits = [&](const auto& group) {
      return std::ranges::any_of(group.second,
                                 [&](std::string_view word) { return name.find(word) != std::string::npos; });
    };
    // Head comes first and torso last: a mesh named "Neck_UpperSpine" goes to the head alone, so
    // no mesh lands in two lists.
    const auto group = std::ranges::find_if(groups, fits);
    if (group != std::end(groups)) group->first->push_back(mesh);
  }
}

void RobotPaint::Apply(RobotColorPackInfo& colors) {
  SetTextureType(colors.SelectedTexture());
  const Color chosen[] = {colors.MainColor(), colors.SecondColor(), colors.ThirdColor()};
  for (size_t i = 0; i < std::size(chosen); ++i) {
    const auto option = static_cast<eRobotBodyColorOptions>(i);
    colors.IsDefaultColorSet(option) ? ResetColortoDefault(option) : SetPaintcolor(option, chosen[i]);
  }
}

void RobotPaint::SetTextureType(eTextureType finish) {
  // In fights, robots without paint keep the finish that they have.
  if (m_kind != eRobotPaintKind::MENU &&
      !ColorProperties::Instance().GetMaterialPropertyValues("custom_robot", eMaterialIndex::U0, finish)) {
    // Without an entry for this finish nothing changes at all; menus skip the question and take
    // any finish.
    return;
  }
  ForAllMaterials(*this, [&](Material& material) {
    if (NameHas(material, "glow") || IsBareFrame(material)) return;
    // The other keywords go off in the same pass, or the previous finish would stay on beside the
    // new one.
    for (const eTextureType other :
         {eTextureType::METALLIC, eTextureType::GLOSSY, eTextureType::MATTE, eTextureType::NO_PAINT}) {
      material.SetKeyword(NameOf(other), other == finish);
    }
  });
}

void RobotPaint::SetPaintcolor(eRobotBodyColorOptions option, Color color) {
  const auto slot = static_cast<size_t>(option);
  if (slot >= std::size(kSlots)) return;
  // The colour is a copy, so the caller's stays as it was, and alpha isn't darkened. A red of 0.8
  // becomes 0.6.
  if (m_kind != eRobotPaintKind::STOCK_FIGHTER) {
    color.r *= kShade;
    color.g *= kShade;
    color.b *= kShade;
  }
  // Measured after the shade: a brightest channel of 0.3 is enough on a stock fighter, but on a
  // built one it is 0.225 by now and the glow keeps its colour.
  const bool isForLight = option == eRobotBodyColorOptions::THIRD_COLOR && m_kind != eRobotPaintKind::MENU &&
                          std::max({color.r, color.g, color.b}) > kGlows;
  ForAllMaterials(*this, [&](Material& material) {
    if (IsBareFrame(material)) return;
    if (!NameHas(material, "glow")) {
      material.SetFloat(kSlots[slot].multiplier, 1);
      material.SetColor(kSlots[slot].color, color);
    } else if (isForLight) {
      material.SetColor("_Color", color);
    }
  });
}

void RobotPaint::ResetColortoDefault(eRobotBodyColorOptions option) {
  const auto slot = static_cast<size_t>(option);
  if (slot >= std::size(kSlots)) return;
  ForAllMaterials(*this, [&](Material& material) {
    // The skeleton needs no exception here, since 0 leaves it with its own colour. The paint stays
    // stored in the material; only its multiplier goes off.
    if (!NameHas(material, "glow")) material.SetFloat(kSlots[slot].multiplier, 0);
  });
}

void RobotPaint::ResetColortoDefault(const Object& tree, std::string_view robotName) {
  for (MeshRenderer* mesh : tree.GetAllBelow<MeshRenderer>()) {
    const std::string& name = mesh->object->Name();
    // "_1" is tried first, so "Arm_1_2" and "Arm_10" both count as U1; a name with neither mark
    // counts as U0.
    const eMaterialIndex index = name.find("_1") != name.npos   ? eMaterialIndex::U1
                                 : name.find("_2") != name.npos ? eMaterialIndex::U2
                                                                : eMaterialIndex::U0;
    const auto shine = ColorProperties::Instance().GetMaterialPropertyValues(robotName, index, eTextureType::METALLIC);
    for (const auto& material : mesh->Materials()) {
      if (NameHas(*material, "glow")) continue;
      for (const Slot& slot : kSlots) material->SetFloat(slot.multiplier, 0);
      // Without values for this robot the colours are still reset, and the shine stays as it was.
      if (!shine) continue;
      material->SetFloat("_Glosiness", shine->glossiness);
      material->SetFloat("_Shininess", shine->shinness);
      material->SetFloat("_Reflection", shine->reflect_value);
    }
  }
}

bool RobotPaint::IsBareFrame(const Material& material) const {
  return m_kind != eRobotPaintKind::MENU && NameHas(material, "skeleton");
}
