#pragma once
#include <string_view>
#include <vector>

#include "engine/core/object.h"
#include "engine/render/color.h"
#include "game/robots/robot_color_pack_info.h"

class Material;
class MeshRenderer;

/// Whose paint it is: each kind of model treats colours and glowing materials in its own way.
NAMED_ENUM(eRobotPaintKind, MENU, STOCK_FIGHTER, BUILT_FIGHTER)

/// The meshes of one robot, sorted by the part of the body that they cover, and the paint on them. The robots of the
/// menus and of the fights have one each.
class RobotPaint {
 public:
  using Meshes = std::vector<Ref<MeshRenderer>>;

  explicit RobotPaint(eRobotPaintKind kind) : m_kind(kind) {}

  /// Sorts the meshes by their names; those that fit nowhere stay unpainted.
  void UpdateMeshRenderers(const Object& robot);
  /// Finish and all three colours.
  void Apply(RobotColorPackInfo& colors);
  void SetTextureType(eTextureType finish);
  void SetPaintcolor(eRobotBodyColorOptions option, Color color);
  /// Gives the robot's own colour back.
  void ResetColortoDefault(eRobotBodyColorOptions option);
  /// The same for all colours of everything below an object, with the shine of this robot's bare metal.
  static void ResetColortoDefault(const Object& tree, std::string_view robotName);

  Meshes HeadPartUpgrade;
  Meshes HandsPartUpgrade;  ///< whole arms
  Meshes LegsPartUpgrade;
  Meshes TorsoPartUpgrade;

 private:
  /// Fights leave what shows of the skeleton unpainted.
  bool IsBareFrame(const Material& material) const;

  eRobotPaintKind m_kind;
};
