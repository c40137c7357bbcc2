#pragma once
#include <array>
#include <string>
#include <vector>

#include "engine/render/color.h"
#include "game/robots/robot_enums.h"

/// The colours that a robot wears one beside the other.
NAMED_ENUM(eRobotBodyColorOptions, MAIN_COLOR, SECOND_COLOR, THIRD_COLOR, MAX)

/// What one of them is: a colour of a pack, or the robot's own.
struct SelectedColorInfo {
  eRobotBodyColorOptions m_objBodyColorOption = eRobotBodyColorOptions::MAIN_COLOR;
  COLOR_PACK_ID m_objColorPackId = COLOR_PACK_ID::DEFAULT_COLOR;
  int m_objColorIndex = 1;  ///< 1 to 3
};

/// How one robot is painted, and which colour packs the player has bought for it. The paint shop changes the three
/// colours at will; they reach the save with the two Save operations. Main thread only.
class RobotColorPackInfo {
 public:
  /// The finish of a robot that was never painted, by its name in small letters. The list of stock robots puts its own
  /// answer in this place.
  static inline eTextureType (*GetDefaultTextureType)(const std::string& robotName) = [](const std::string&) {
    return eTextureType::METALLIC;
  };

  /// In its own colours, whatever the save says: `ReadDataFromPrefs` takes them from there.
  explicit RobotColorPackInfo(std::string robotName);
  void ReadDataFromPrefs();

  SelectedColorInfo& GetSelectedColorProperties(eRobotBodyColorOptions option) {
    return m_objSelectedColorPackInfo.at(static_cast<size_t>(option));
  }
  SelectedColorInfo& GetMainColorProperties() { return m_objSelectedColorPackInfo[0]; }
  SelectedColorInfo& GetSecondColorProperties() { return m_objSelectedColorPackInfo[1]; }
  SelectedColorInfo& GetThirdColorProperties() { return m_objSelectedColorPackInfo[2]; }
  Color MainColor() const { return ColorOf(0); }
  Color SecondColor() const { return ColorOf(1); }
  Color ThirdColor() const { return ColorOf(2); }
  static Color GetColorValue(COLOR_PACK_ID pack, int colorIndex);

  /// Always the saved one; a change is saved at once.
  eTextureType SelectedTexture();
  void SetSelectedTexture(eTextureType texture);

  bool IsColorPackPurchased(COLOR_PACK_ID pack) const;
  void AddColorPackToOwnedList(COLOR_PACK_ID pack);
  bool IsDefaultColorSet(eRobotBodyColorOptions option) const;
  bool IsAllDefaultColorSet() const;
  bool IsNonPurchasedColorPackSet() const;
  /// Every colour is one of a pack that was bought.
  bool IsAllAppliedColorsPurchased() const;

  /// Whether the pack was bought or not.
  void SaveAppliedColorForBodyColorType(eRobotBodyColorOptions option) const;
  /// Colours of packs that were not bought turn back into the saved ones.
  void SaveAppliedColorProperties();

 private:
  Color ColorOf(size_t option) const;
  void GetAppliedColorProperties();

  std::string m_strRobotName;
  std::vector<COLOR_PACK_ID> m_objOwnedColorPacks;  // as they were bought
  eTextureType m_objSelectedTexture = eTextureType::METALLIC;
  std::array<SelectedColorInfo, 3> m_objSelectedColorPackInfo;
};
