#include "game/garage/upgrade/robot_skills.h"

#include "game/assets/asset_bundles.h"
#include "game/menu/base_screen.h"
#include "game/menu/screen_calls.h"
#include "game/robots/catalogue_records.h"
#include "game/robots/owned_robots_info.h"
#include "game/robots/player_robot_info.h"
#include "game/robots/robots_info.h"
#include "game/state/globals.h"
#include "game/state/globals_robots.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/globals_text.h"

namespace {

const RegisterComponent<RobotSkills> s_class;

/// A line of the list: a mark, and a text that is dim until the robot has come so far.
void ShowLine(Object& line, bool isReached, const std::string& text) {
  line.Need<Object>("achieved_state").SetActive(isReached);
  Label& label = line.Need<Label>("text");
  label.SetText(text);
  label.SetColor(*ColorOf(isReached ? "ink" : "dim"));
}

bool IsSpecial(const PlayerRobotInfo& robot) {
  return !robot.m_bIsCustomRobot &&
         (Globals::IsExclusiveRobot(robot.m_strRobotName) || Globals::IsAbilitySpecialRobot(robot.m_strRobotName));
}

}  // namespace

void RobotSkills::Created() {
  for (RadioButton* tab : {m_btnSP.Get(), m_btnAbility.Get()}) {
    tab->changed.Add([this](Control& changed) {
      if (!changed.IsOn()) return;
      ScreenCalls::PlayTap();
      ShowTab();
    });
  }
  m_btnAbilitySel->clicked.Add([this](Control&) { abilitiesWanted(); });
}

void RobotSkills::Show(const PlayerRobotInfo& robot) {
  ShowSpecialMoves(robot.GetUpgradeCount());
  const bool hasTabs = IsSpecial(robot);
  m_transSPAbilitySection->SetActive(hasTabs);
  m_btnAbility->SetInteractable(!Globals::bIsInUpgradeTutorial());
  if (hasTabs) {
    ShowAbilities(robot);
  } else {
    m_btnSP->SetOnSilently(true);
  }
  ShowTab();
}

void RobotSkills::ShowTab() {
  m_goSpecialGrp->SetActive(!m_btnAbility->IsOn());
  m_transAbilitySection->SetActive(m_btnAbility->IsOn());
}

void RobotSkills::ShowSpecialMoves(int upgrades) {
  sp_title->SetText(fmt::format("{}: {}/{}", BaseScreen::GetValueText("upgrades_text"), upgrades, kMaxUpgrades));
  const std::tuple<const char*, const char*, int> moves[] = {{"sp2_btn", "sp_2_text", Globals::SP_2_UPGRADE_COUNT},
                                                             {"sp3_btn", "sp_3_text", Globals::SP_3_UPGRADE_COUNT},
                                                             {"sp_max_btn", "sp_tav_text", kMaxUpgrades}};
  for (const auto& [line, key, needed] : moves) {
    Object& shown = object->Need<Object>(line);
    ShowLine(shown, upgrades >= needed, BaseScreen::GetValueText(key));
    shown.Need<Label>("needed").SetText(std::to_string(needed));
  }
}

void RobotSkills::ShowAbilities(const PlayerRobotInfo& robot) {
  const bool isExclusive = Globals::IsExclusiveRobot(robot.m_strRobotName);
  m_transZozavSection->SetActive(isExclusive);
  m_transSpecialAbilityRobotSection->SetActive(!isExclusive);
  if (isExclusive) {
    using enum eExclusiveRobotAbility;
    const auto owned = COwnedRobotsInfo::Instance().GetOwnedRobotInfo(robot.m_strRobotName);
    const std::tuple<const char*, const char*, eExclusiveRobotAbility> abilities[] = {
        {"last_stand", "last_stand_text", LAST_STAND},
        {"second_wind", "second_wind_text", SECOND_WIND},
        {"encore", "encore_text", ENCORE}};
    for (const auto& [line, key, ability] : abilities) {
      const int league = CRobotsInfo::Instance().GetAbilityUnlockStage(robot.m_strRobotName, ability);
      const bool isReached = owned && static_cast<int>(owned->m_eCurrLeague) >= league;
      const std::string unlock = BaseScreen::GetValueText("unlock_ability_text", std::to_string(league + 1));
      ShowLine(object->Need<Object>(line), isReached,
               BaseScreen::GetValueText(key) + (isReached ? "" : "\n" + unlock));
    }
  } else if (robot.m_objRobotInfo) {
    const std::string ability = NameOf(robot.m_objRobotInfo->m_eAbility);
    m_txtSpecialRobotAbility->SetText(ability);
    m_transAbilitySectioniconImage->SetPicture(
        AssetBundles::LoadResource<Picture>("byor/abilites_icon/" + Globals::ToLower(ability) + "_icon"));
  }
}
