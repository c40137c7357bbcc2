#include "game/robots/color_properties.h"

#include "game/state/table_lines.h"

ColorProperties& ColorProperties::Instance() {
  static ColorProperties instance;
  return instance;
}

/// A robot's block has a line for each material, in their order, whatever digits they bear.
void ColorProperties::Init() {
  constexpr const char* kTable = "paint_shop/materialpropertiesdata.txt";
  std::string robotName;
  std::vector<Finishes> materials;
  ReadTable(kTable, [&](const TableLine& line) {
    const std::string& word = line.Text(0);
    if (word == "robot_name_start") {
      materials.clear();
      robotName = line.Text(1);
    } else if (word == "u0" || word == "u1" || word == "u2") {
      Finishes finishes;
      for (size_t i = 0; i < finishes.size(); ++i) {
        finishes[i] = {line.FloatOrZero(3 * i + 1), line.FloatOrZero(3 * i + 2), line.FloatOrZero(3 * i + 3)};
      }
      materials.push_back(finishes);
    } else if (word == "robot_name_end") {
      m_DictShaderProperties[robotName] = materials;
    }
  });
}

std::optional<MaterialPropertyValues> ColorProperties::GetMaterialPropertyValues(std::string_view robotName,
                                                                                 eMaterialIndex material,
                                                                                 eTextureType finish) const {
  const std::vector<Finishes>* materials = m_DictShaderProperties.Find(robotName);
  if (!materials || static_cast<size_t>(material) >= materials->size() || finish < eTextureType::METALLIC ||
      finish > eTextureType::MATTE) {
    return std::nullopt;
  }
  return (*materials)[static_cast<size_t>(material)][static_cast<size_t>(finish)];
}
