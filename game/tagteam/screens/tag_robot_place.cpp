#include "game/tagteam/screens/tag_robot_place.h"

#include "engine/content/content_check.h"
#include "game/arena/hud/hud_screen.h"
#include "game/assets/asset_bundles.h"
#include "game/menu/base_screen.h"
#include "game/robots/player_robot_info.h"
#include "game/state/labels/globals_symbols.h"
#include "game/tagteam/roster_sale.h"

static const RegisterComponent<TagRobotPlace> s_class;
static const ContentQuestions s_questions([](ContentCheck& check) { check.Wants("text", "roster_quest_text"); });

void TagRobotPlace::ShowRobot(const PlayerRobotInfo& robot) {
  Show(HUDScreen::PortraitOf(robot, ePlayerType::USER_ROBOT),
       Globals::GetTextMeshProFontSymbols(Globals::RANK_SYMBOL) + std::to_string(robot.MyAPS().Rank()));
}

void TagRobotPlace::ShowNothing() { Show(nullptr, ""); }

void TagRobotPlace::ShowNewRobot() {
  Show(nullptr, BaseScreen::GetValueText("new_label"));
  add_img->SetActive(true);
}

void TagRobotPlace::ShowSale(const RosterSale& sale) {
  Show(AssetBundles::LoadResource<Picture>(sale.tilePicture),
       Globals::GetTextMeshProFontSymbols(Globals::RANK_SYMBOL) + std::to_string(sale.price.m_Rank));
  offer_badge->SetActive(true);
  offer_discount->SetText(fmt::format("-{}%", sale.price.m_Discount));
}

void TagRobotPlace::ShowQuest() {
  Show(nullptr, BaseScreen::GetValueText("roster_quest_text"));
  quest_img->SetActive(true);
}

void TagRobotPlace::Show(const std::shared_ptr<Texture>& picture, const std::string& text) {
  robot_img->object->SetActive(picture != nullptr);
  robot_img->SetPicture(picture);
  rank->SetText(text);
  for (const Ref<Object> sign : {add_img.Get(), offer_badge.Get(), quest_img.Get()}) sign->SetActive(false);
  Mark(false);
}
