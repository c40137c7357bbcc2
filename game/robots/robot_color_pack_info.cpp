#include "game/robots/robot_color_pack_info.h"

#include "engine/core/log.h"
#include "game/robots/color_pack_info.h"
#include "game/state/labels/globals_text.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/table_lines.h"

namespace {

constexpr const char* kColorKeys[] = {"Key_MainColor_Property_", "Key_SecondColor_Property_",
                                      "Key_ThirdColor_Property_"};

std::string TextureKey(const std::string& robotName) { return "Key_Selected_Texture_" + robotName; }
std::string PacksKey(const std::string& robotName) { return robotName + "_Owned_ColorPacks"; }

}  // namespace

RobotColorPackInfo::RobotColorPackInfo(std::string robotName) : m_strRobotName(std::move(robotName)) {
  for (size_t i = 0; i < m_objSelectedColorPackInfo.size(); ++i) {
    m_objSelectedColorPackInfo[i].m_objBodyColorOption = static_cast<eRobotBodyColorOptions>(i);
  }
}

void RobotColorPackInfo::ReadDataFromPrefs() {
  m_objOwnedColorPacks.clear();
  for (const std::string& name : Globals::Split(CustomPlayerPref::GetString(PacksKey(m_strRobotName)), ',')) {
    if (const auto pack = EnumOf<COLOR_PACK_ID>(name)) m_objOwnedColorPacks.push_back(*pack);
  }
  GetAppliedColorProperties();
}

void RobotColorPackInfo::GetAppliedColorProperties() {
  for (size_t i = 0; i < m_objSelectedColorPackInfo.size(); ++i) {
    SelectedColorInfo& color = m_objSelectedColorPackInfo[i];
    color = {static_cast<eRobotBodyColorOptions>(i)};
    const std::string saved = CustomPlayerPref::GetString(kColorKeys[i] + m_strRobotName);
    if (saved.empty()) continue;
    try {
      const TableLine line(saved);
      color = {color.m_objBodyColorOption, line.Enum<COLOR_PACK_ID>(0), line.Int(1)};
    } catch (const std::exception& error) {
      LogError("The saved colour \"{}\" of {} can't be used: {}", saved, m_strRobotName, error.what());
    }
  }
}

Color RobotColorPackInfo::ColorOf(size_t option) const {
  const SelectedColorInfo& color = m_objSelectedColorPackInfo[option];
  return GetColorValue(color.m_objColorPackId, color.m_objColorIndex);
}
Color RobotColorPackInfo::GetColorValue(COLOR_PACK_ID pack, int colorIndex) {
  const ColorPack& colors = ColorPackInfo::Instance().GetColorPack(pack);
  return colorIndex == 3 ? colors.m_objColor3 : colorIndex == 2 ? colors.m_objColor2 : colors.m_objColor1;
}

eTextureType RobotColorPackInfo::SelectedTexture() {
  const std::string key = TextureKey(m_strRobotName);
  if (!CustomPlayerPref::WasSet(key)) {
    m_objSelectedTexture = GetDefaultTextureType(Globals::ToLower(m_strRobotName));
  } else {
    m_objSelectedTexture = static_cast<eTextureType>(CustomPlayerPref::GetInt(key));
    const bool isFinish = m_objSelectedTexture >= eTextureType::METALLIC && m_objSelectedTexture <= eTextureType::MATTE;
    if (!isFinish) SetSelectedTexture(eTextureType::METALLIC);
  }
  return m_objSelectedTexture;
}
void RobotColorPackInfo::SetSelectedTexture(eTextureType texture) {
  m_objSelectedTexture = texture;
  CustomPlayerPref::SetInt(TextureKey(m_strRobotName), static_cast<int>(texture), true);
}

bool RobotColorPackInfo::IsColorPackPurchased(COLOR_PACK_ID pack) const {
  return std::find(m_objOwnedColorPacks.begin(), m_objOwnedColorPacks.end(), pack) != m_objOwnedColorPacks.end();
}

void RobotColorPackInfo::AddColorPackToOwnedList(COLOR_PACK_ID pack) {
  m_objOwnedColorPacks.push_back(pack);
  std::string names;
  for (const COLOR_PACK_ID owned : m_objOwnedColorPacks) names += NameOf(owned) + ",";
  CustomPlayerPref::SetString(PacksKey(m_strRobotName), names, true);
}

bool RobotColorPackInfo::IsDefaultColorSet(eRobotBodyColorOptions option) const {
  return m_objSelectedColorPackInfo.at(static_cast<size_t>(option)).m_objColorPackId == COLOR_PACK_ID::DEFAULT_COLOR;
}
bool RobotColorPackInfo::IsAllDefaultColorSet() const {
  return std::all_of(m_objSelectedColorPackInfo.begin(), m_objSelectedColorPackInfo.end(),
                     [this](const SelectedColorInfo& color) { return IsDefaultColorSet(color.m_objBodyColorOption); });
}
bool RobotColorPackInfo::IsNonPurchasedColorPackSet() const {
  return std::any_of(
      m_objSelectedColorPackInfo.begin(), m_objSelectedColorPackInfo.end(), [this](const SelectedColorInfo& color) {
        return !IsDefaultColorSet(color.m_objBodyColorOption) && !IsColorPackPurchased(color.m_objColorPackId);
      });
}
bool RobotColorPackInfo::IsAllAppliedColorsPurchased() const {
  return std::all_of(
      m_objSelectedColorPackInfo.begin(), m_objSelectedColorPackInfo.end(), [this](const SelectedColorInfo& color) {
        return !IsDefaultColorSet(color.m_objBodyColorOption) && IsColorPackPurchased(color.m_objColorPackId);
      });
}

void RobotColorPackInfo::SaveAppliedColorForBodyColorType(eRobotBodyColorOptions option) const {
  const auto place = static_cast<size_t>(option);
  if (place >= m_objSelectedColorPackInfo.size()) return;
  const SelectedColorInfo& color = m_objSelectedColorPackInfo[place];
  CustomPlayerPref::SetString(kColorKeys[place] + m_strRobotName,
                              fmt::format("{},{}", NameOf(color.m_objColorPackId), color.m_objColorIndex), true);
}

void RobotColorPackInfo::SaveAppliedColorProperties() {
  for (const SelectedColorInfo& color : m_objSelectedColorPackInfo) {
    if (IsDefaultColorSet(color.m_objBodyColorOption) || IsColorPackPurchased(color.m_objColorPackId)) {
      SaveAppliedColorForBodyColorType(color.m_objBodyColorOption);
    }
  }
  GetAppliedColorProperties();
}
