#include "game/garage/upgrade/robot_skills.h"

#include "engine/content/content_check.h"
#include "game/menu/base_screen.h"
#include "game/menu/screen_calls.h"
#include "game/robots/catalogue_records.h"
#include "game/robots/player_robot_info.h"
#include "game/state/globals.h"
#include "game/state/globals_saved.h"

static const RegisterComponent<RobotSkills> s_class;
static const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* text : {"m_btnSP", "m_btnAbility"}) check.Wants("text", text);  // on the tabs
});

void RobotSkills::Created() {
  for (const Ref<RadioButton> tab : {m_btnSP.Get(), m_btnAbility.Get()}) {
    tab->changed.Add([this](Control& changed) {
      if (!changed.IsOn()) return;
      ScreenCalls::PlayTap();
      ShowTab();
    });
  }
}

void RobotSkills::Show(const PlayerRobotInfo& robot) {
  ShowSpecialMoves(robot.GetUpgradeCount());
  const bool hasTabs = !robot.m_bIsCustomRobot && RobotAbilities::HasAny(robot.m_strRobotName);
  m_transSPAbilitySection->SetActive(hasTabs);
  m_btnAbility->SetInteractable(!Globals::bIsInUpgradeTutorial());
  if (hasTabs) {
    m_transAbilitySection->Show(robot.m_strRobotName,
                                robot.m_objRobotInfo ? robot.m_objRobotInfo->m_eLeague : eLeague::BRONZE);
  } else {
    m_btnSP->SetOnSilently(true);
  }
  ShowTab();
}

void RobotSkills::ShowTab() {
  m_goSpecialGrp->SetActive(!m_btnAbility->IsOn());
  m_transAbilitySection->object->SetActive(m_btnAbility->IsOn());
}

void RobotSkills::ShowSpecialMoves(int upgrades) {
  sp_title->SetText(fmt::format("{}: {}/{}", BaseScreen::GetValueText("upgrades_text"), upgrades, kMaxUpgrades));
  const std::tuple<const char*, const char*, int> moves[] = {{"sp2_btn", "sp_2_text", Globals::SP_2_UPGRADE_COUNT},
                                                             {"sp3_btn", "sp_3_text", Globals::SP_3_UPGRADE_COUNT},
                                                             {"sp_max_btn", "sp_tav_text", kMaxUpgrades}};
  for (const auto& [line, key, needed] : moves) {
    Object& shown = object->Need<Object>(line);
    ShowSkillLine(shown, upgrades >= needed, BaseScreen::GetValueText(key));
    shown.Need<Label>("needed").SetText(std::to_string(needed));
  }
}
