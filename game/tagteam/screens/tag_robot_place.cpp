#include "game/tagteam/screens/tag_robot_place.h"

#include "game/menu/base_screen.h"
#include "game/robots/player_robot_info.h"
#include "game/state/labels/globals_symbols.h"
#include "game/state/utility_pictures.h"

static const RegisterComponent<TagRobotPlace> s_class;

void TagRobotPlace::ShowRobot(const PlayerRobotInfo& robot) {
  const auto picture = robot.CustomRobotData
                           ? Utility::GetRobotSnapshot(robot.CustomRobotData->m_custom_robot_slot, eSnapshotType::ICON)
                           : Utility::GetRobotPortrait(robot.m_strRobotName);
  Show(picture, Globals::GetTextMeshProFontSymbols(Globals::RANK_SYMBOL) + std::to_string(robot.MyAPS().Rank()));
}

void TagRobotPlace::ShowNothing() { Show(nullptr, ""); }

void TagRobotPlace::ShowNewRobot() {
  Show(nullptr, BaseScreen::GetValueText("new_label"));
  add_img->SetActive(true);
}

void TagRobotPlace::Show(const std::shared_ptr<Texture>& picture, const std::string& text) {
  robot_img->object->SetActive(picture != nullptr);
  robot_img->SetPicture(picture);
  rank->SetText(text);
  add_img->SetActive(false);
  Mark(false);
}
