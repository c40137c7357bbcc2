#include "game/garage/upgrade/robot_abilities.h"

#include "game/assets/asset_bundles.h"
#include "game/garage/upgrade/exclusive_robot_ability_popup.h"
#include "game/menu/base_screen.h"
#include "game/menu/main_controller.h"
#include "game/menu/popup_type.h"
#include "game/menu/screen_calls.h"
#include "game/robots/owned_robots_info.h"
#include "game/robots/robots_info.h"
#include "game/state/globals_robots.h"
#include "game/state/labels/globals_text.h"

static const RegisterComponent<RobotAbilities> s_class;

void ShowSkillLine(const Object& line, bool isReached, const std::string& text) {
  line.Need("achieved_state").SetActive(isReached);
  Label& label = line.Need<Label>("text");
  label.SetText(text);
  label.SetColor(*ColorOf(isReached ? "ink" : "dim"));
}

bool RobotAbilities::HasAny(const std::string& robotName) {
  return Globals::IsExclusiveRobot(robotName) || Globals::IsAbilitySpecialRobot(robotName);
}

std::string RobotAbilities::TitleOf(eRobotAbility ability) {
  std::string title;
  for (const char letter : std::string(NameOf(ability))) {
    if (!title.empty() && letter >= 'A' && letter <= 'Z') title += ' ';
    title += letter;
  }
  return title;
}

void RobotAbilities::Created() {
  m_btnAbilitySel->clicked.Add([this](Control&) { CallbackAbilitySelected(); });
}

void RobotAbilities::Show(const std::string& robotName, eLeague league) {
  m_robotName = robotName;
  const bool isExclusive = Globals::IsExclusiveRobot(robotName);
  m_transZozavSection->SetActive(isExclusive);
  m_transSpecialAbilityRobotSection->SetActive(!isExclusive);
  if (isExclusive) return ShowExclusive();
  const CRobot* robot = CRobotsInfo::Instance().GetRobotInfo(robotName, league);
  if (!robot) return;
  const std::string ability = NameOf(robot->m_eAbility);
  m_txtSpecialRobotAbility->SetText(TitleOf(robot->m_eAbility));
  m_transAbilitySectioniconImage->SetPicture(
      AssetBundles::LoadResource<Picture>("byor/abilites_icon/" + Globals::ToLower(ability) + "_icon"));
}

void RobotAbilities::ShowExclusive() {
  using enum eExclusiveRobotAbility;
  const auto owned = COwnedRobotsInfo::Instance().FindRobot(m_robotName);
  const std::tuple<const char*, const char*, eExclusiveRobotAbility> abilities[] = {
      {"last_stand", "last_stand_text", LAST_STAND},
      {"second_wind", "second_wind_text", SECOND_WIND},
      {"encore", "encore_text", ENCORE}};
  for (const auto& [line, key, ability] : abilities) {
    const int league = CRobotsInfo::Instance().GetAbilityUnlockStage(m_robotName, ability);
    const bool isReached = owned && static_cast<int>(owned->m_eCurrLeague) >= league;
    const std::string unlock = BaseScreen::GetValueText("unlock_ability_text", std::to_string(league + 1));
    ShowSkillLine(object->Need(line), isReached, BaseScreen::GetValueText(key) + (isReached ? "" : "\n" + unlock));
  }
}

void RobotAbilities::CallbackAbilitySelected() const {
  ScreenCalls::PlayTap();
  ExclusiveRobotAbilityPopup::m_sSelRobotName = m_robotName;
  ScreenCalls::Menu().ShowCustomPopUp(ePopupType::EXCLUSIVE_ROBOT_ABILITY_POPUP);
}
