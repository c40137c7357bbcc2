#include "game/tagteam/screens/tag_robot_place.h"

#include "game/arena/hud/hud_screen.h"
#include "game/menu/base_screen.h"
#include "game/robots/player_robot_info.h"
#include "game/state/labels/globals_symbols.h"

static const RegisterComponent<TagRobotPlace> s_class;

void TagRobotPlace::ShowRobot(const PlayerRobotInfo& robot) {
  Show(HUDScreen::PortraitOf(robot, ePlayerType::USER_ROBOT),
       Globals::GetTextMeshProFontSymbols(Globals::RANK_SYMBOL) + std::to_string(robot.MyAPS().Rank()));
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
