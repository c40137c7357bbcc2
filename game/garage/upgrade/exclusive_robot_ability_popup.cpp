#include "game/garage/upgrade/exclusive_robot_ability_popup.h"

#include "game/assets/asset_bundles.h"
#include "game/garage/upgrade/robot_abilities.h"
#include "game/menu/base_screen.h"
#include "game/menu/main_controller.h"
#include "game/menu/popup_type.h"
#include "game/menu/screen_calls.h"
#include "game/menu/ugui_panels.h"
#include "game/robots/abilities/ability_text.h"
#include "game/robots/abilities/robot_ability_values.h"
#include "game/robots/catalogue_records.h"
#include "game/robots/owned_robots_info.h"
#include "game/robots/robots_info.h"
#include "game/state/globals_robots.h"
#include "game/state/labels/globals_text.h"

namespace {

const RegisterComponent<ExclusiveRobotAbilityPopup> s_class;

/// Numbers of an ability as the catalogue has them: "10|0.3|0.5|5|4".
class Numbers {
 public:
  explicit Numbers(const CRobot& robot) : m_numbers(Globals::Split(robot.m_AbilityValue, '|')) {}

  std::string At(size_t place) const { return place < m_numbers.size() ? m_numbers[place] : "0"; }

 private:
  std::vector<std::string> m_numbers;
};

/// The player's league with the robot, or nothing when he doesn't own it.
std::optional<eLeague> OwnedLeague(const std::string& robot) {
  const COwnedRobotsInfo& robots = COwnedRobotsInfo::Instance();
  return robots.IsRobotOwned(robot) ? std::optional(robots.GetOwnedRobotInfo(robot)->m_eCurrLeague) : std::nullopt;
}

}  // namespace

void ExclusiveRobotAbilityPopup::Start() {
  popup_close_btn->clicked.Add([](Control&) {
    ScreenCalls::PlayTap();
    ScreenCalls::Menu().HideCustomPopUp(ePopupType::EXCLUSIVE_ROBOT_ABILITY_POPUP);
  });
  HideScreen();
}

void ExclusiveRobotAbilityPopup::ShowScreen(int, int) {
  object->SetActive(true);
  BaseScreen::ChangSpriteTextObject(object);
  UpdateScreen();
}

void ExclusiveRobotAbilityPopup::UpdateScreen() {
  const bool isExclusive = Globals::IsExclusiveRobot(m_sSelRobotName);
  ZozavSection->SetActive(isExclusive);
  SpecialAbilitySection->SetActive(!isExclusive);
  description->SetText(BaseScreen::GetValueText("ability_popup_desc", Globals::ToUpper(m_sSelRobotName)));
  isExclusive ? ShowExclusive() : ShowSpecial();
}

void ExclusiveRobotAbilityPopup::ShowExclusive() {
  using enum eExclusiveRobotAbility;
  header->SetText(BaseScreen::GetValueText("ability_popup_header_text"));
  const std::optional<eLeague> owned = OwnedLeague(m_sSelRobotName);
  struct Row {
    const char* name;
    eExclusiveRobotAbility ability;
    size_t firstNumber;
  };
  for (const auto& [name, ability, firstNumber] :
       {Row{"last_stand", LAST_STAND, 0}, {"second_wind", SECOND_WIND, 2}, {"encore", ENCORE, 4}}) {
    const int league = CRobotsInfo::Instance().GetAbilityUnlockStage(m_sSelRobotName, ability);
    const bool isReached = owned && static_cast<int>(*owned) >= league;
    const eLeague shown = isReached ? *owned : static_cast<eLeague>(std::max(league, 0));
    const CRobot* record = CRobotsInfo::Instance().GetRobotInfo(m_sSelRobotName, shown);
    if (!record) continue;
    const Numbers numbers(*record);
    Object& row = object->Need(name);
    row.Need("achieved_state").SetActive(isReached);
    row.Need<Label>("desc").SetText(BaseScreen::GetValueText(std::string(name) + "_desc_text", numbers.At(firstNumber),
                                                             numbers.At(firstNumber + 1)));
    row.Need<Label>("unlock").SetText(
        isReached ? "" : BaseScreen::GetValueText("unlock_ability_text", std::to_string(league + 1)));
  }
}

void ExclusiveRobotAbilityPopup::ShowSpecial() {
  const eLeague league = OwnedLeague(m_sSelRobotName).value_or(eLeague::BRONZE);
  const CRobot* robot = CRobotsInfo::Instance().GetRobotInfo(m_sSelRobotName, league);
  if (!robot) return;
  const std::string ability = NameOf(robot->m_eAbility);
  header->SetText(Globals::ToUpper(m_sSelRobotName) + " " + BaseScreen::GetValueText("ability_popup_header_txt"));
  SplAb_text->SetText(RobotAbilities::TitleOf(robot->m_eAbility));
  RobotAbilityValues values;
  values.LoadValues(robot->m_AbilityValue, robot->m_eAbility);
  SplAb_desc_text->SetText(DescribeAbility(values));
  const auto picture = AssetBundles::LoadResource<Picture>("byor/abilites_icon/" + Globals::ToLower(ability) + "_icon");
  icon_img->object->SetActive(picture != nullptr);
  icon_img->SetPicture(picture);
}
