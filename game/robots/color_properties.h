#pragma once
#include <optional>
#include <string_view>
#include <vector>

#include "engine/core/ordered_map.h"
#include "game/robots/robot_enums.h"

/// How a finish reflects the light, as the robots' shader takes it.
struct MaterialPropertyValues {
  float glossiness = 0;
  float shinness = 0;
  float reflect_value = 0;
};

/// The finishes of each robot's materials, from paint_shop/materialpropertiesdata.txt. "custom_robot" stands for all
/// that are built from parts. Main thread only.
class ColorProperties {
 public:
  static ColorProperties& Instance();

  /// Nothing for NO_PAINT, and for a robot or material that the table doesn't have.
  std::optional<MaterialPropertyValues> GetMaterialPropertyValues(std::string_view robotName, eMaterialIndex material,
                                                                  eTextureType finish) const;

 private:
  ColorProperties() { Init(); }
  void Init();

  using Finishes = std::array<MaterialPropertyValues, 3>;  // METALLIC, GLOSSY, MATTE
  OrderedMap<std::vector<Finishes>> m_DictShaderProperties;
};
