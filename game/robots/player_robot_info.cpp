#include "game/robots/player_robot_info.h"

#include <charconv>

#include "game/robots/built_robots.h"
#include "game/robots/custom_robot_handler.h"
#include "game/robots/owned_parts_info.h"
#include "game/robots/owned_robots_info.h"
#include "game/robots/robots_info.h"
#include "game/state/globals.h"
#include "game/state/globals_robots.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/globals_text.h"
#include "game/state/save/player_pref_data.h"
#include "game/state/upper_game.h"

namespace {

const bool s_answers = [] {
  UpperGame::IsRobotOwned = [](const std::string& robotName) {
    return COwnedRobotsInfo::Instance().IsRobotOwned(robotName);
  };
  UpperGame::MakePlayerRobot = [](const std::string& robotName) -> std::shared_ptr<PlayerRobotInfo> {
    auto robot = std::make_shared<PlayerRobotInfo>(robotName);
    return robot->m_bIsCustomRobot && !robot->CustomRobotData ? nullptr : robot;
  };
  return true;
}();

/// The last piece of "custom_robot_1_2"; -1 for other names.
int SlotOf(const std::string& robotName) {
  const std::vector<std::string> pieces = Globals::Split(robotName, '_');
  int slot = -1;
  if (pieces.size() > 3) std::from_chars(pieces[3].data(), pieces[3].data() + pieces[3].size(), slot);
  return slot;
}

std::shared_ptr<COwnedRobot> OwnedRobot(const std::string& robotName) {
  const COwnedRobotsInfo& robots = COwnedRobotsInfo::Instance();
  return robots.IsRobotOwned(robotName) ? robots.GetOwnedRobotInfo(robotName) : nullptr;
}

}  // namespace

PlayerRobotInfo::PlayerRobotInfo(const std::string& robotName) : RobotInfo(robotName) {
  if (m_bIsCustomRobot) {
    CustomRobotData = CustomRobotHandler::Instance().GetCustomRobotInfo(SlotOf(robotName));
    if (CustomRobotData) m_strRobotDisplayName = CustomRobotData->m_custom_robot_display_name;
  }
  UpdateAps();
  UpdateAbility();
  InitPlayerRobotDamageLevel();
  m_objRobotColorPackInfo.ReadDataFromPrefs();
}

void PlayerRobotInfo::FinishDeliveries() {
  if (Globals::BYORTutorialModeActive && Globals::bIsInUpgradeTutorial() &&
      Globals::CurrTutorialState <= eTutorialStates::UPGRADE_SKIP_WAIT_TIME) {
    return;
  }
  COwnedPartsInfo::Instance().CheckForExpiedUpgradeTimers();
  COwnedRobotsInfo::Instance().CheckForExpiedUpgradeTimers();
}

std::vector<std::shared_ptr<PlayerRobotInfo>> PlayerRobotInfo::AllThatCanFight() {
  FinishDeliveries();
  std::vector<std::shared_ptr<PlayerRobotInfo>> robots;
  for (const auto& [name, robot] : COwnedRobotsInfo::Instance().GetOwnedRobotsList()) {
    robots.push_back(std::make_shared<PlayerRobotInfo>(robot->m_sRobotName));
  }
  for (int slot = 0; slot < Globals::MAX_BYOR_SLOTS(); ++slot) {
    const auto robot = CustomRobotHandler::Instance().GetCustomRobotInfo(slot);
    if (!robot || !robot->IsRobotCreationComplete()) continue;
    robots.push_back(std::make_shared<PlayerRobotInfo>(robot->CustomRobotName()));
  }
  return robots;
}

bool PlayerRobotInfo::IsComplete() const {
  return !m_bIsCustomRobot || (CustomRobotData && CustomRobotData->IsRobotCreationComplete());
}

int PlayerRobotInfo::GetUpgradeCount() const {
  if (m_bIsCustomRobot) return CustomRobotData ? CustomRobotData->GetUpgradeCount() : 0;
  const auto owned = OwnedRobot(m_strRobotName);
  return owned ? owned->GetUpgradeCount() : 0;
}
eSP_LEVEL PlayerRobotInfo::GetRobotStage(int upgradeCount) const {
  if (upgradeCount >= Globals::SP_3_UPGRADE_COUNT) return eSP_LEVEL::LEVEL_3;
  return upgradeCount >= Globals::SP_2_UPGRADE_COUNT ? eSP_LEVEL::LEVEL_2 : eSP_LEVEL::LEVEL_1;
}

bool PlayerRobotInfo::CheckIfRobotFullyUpgraded() const {
  if (m_bIsCustomRobot) return CustomRobotData && CustomRobotData->GetFullyUpgradedLeague() != eLeague::NONE;
  const auto owned = OwnedRobot(m_strRobotName);
  return owned && owned->m_iUpgradeStage == kLastStage;
}

void PlayerRobotInfo::UpdateAps() {
  if (m_bIsCustomRobot) {
    if (CustomRobotData) m_objBaseAPS = CustomRobotData->CustomRobotHPS();
  } else if (const auto owned = OwnedRobot(m_strRobotName)) {
    m_objBaseAPS = owned->m_objCurrAPS;
  }
  UpdateSpLevel();
}

void PlayerRobotInfo::UpdateAbility() {
  m_eRobotAbility = eRobotAbility::None;
  const eLeague league = m_bIsCustomRobot ? eLeague::NONE : IsAbilityActive();
  const CRobot* able = league == eLeague::NONE ? nullptr : CRobotsInfo::Instance().GetRobotInfo(m_strRobotName, league);
  if (!able) return;
  m_eRobotAbility = able->m_eAbility;
  m_RobotAbilityValues.LoadValues(able->m_AbilityValue, able->m_eAbility);
}

void PlayerRobotInfo::TakeUpgrades() {
  FinishDeliveries();
  UpdateAps();
  UpdateAbility();
}

void PlayerRobotInfo::InitPlayerRobotDamageLevel() {
  m_eDamageLevelStatus = PlayerPrefData::LoadPlayerDamageLevel(m_strRobotName);
}

eLeague PlayerRobotInfo::IsAbilityActive() const {
  if (m_bIsCustomRobot) return CustomRobotData ? CustomRobotData->GetFullyUpgradedLeague() : eLeague::NONE;
  const auto owned = OwnedRobot(m_strRobotName);
  const bool isActive = owned && (owned->m_iUpgradeStage == kLastStage || Globals::IsExclusiveRobot(m_strRobotName) ||
                                  Globals::IsAbilitySpecialRobot(m_strRobotName));
  return isActive ? owned->m_eCurrLeague : eLeague::NONE;
}
