// From the fight button to the arena: energy, what the robot's upgrades bring, warnings, and the way to the loading
// screen.
#include "engine/scene/scenes.h"
#include "game/arena/fight_mode.h"
#include "game/career/career_fight_events.h"
#include "game/career/career_notes.h"
#include "game/career/chosen_fight.h"
#include "game/career/screens/byor_pre_fight_screen_ugui.h"
#include "game/career/tournament.h"
#include "game/career/upper_offers.h"
#include "game/career/video_reward.h"
#include "game/menu/main_controller.h"
#include "game/menu/popup_manager_ugui.h"
#include "game/menu/popup_type.h"
#include "game/menu/screen_calls.h"
#include "game/robots/abilities/ability_text.h"
#include "game/robots/player_robot_info.h"
#include "game/sound/sound_effect.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/fight_details.h"
#include "game/state/globals.h"
#include "game/state/globals_robots.h"
#include "game/state/globals_saved.h"
#include "game/state/purse/user_data.h"
#include "game/state/scene_change.h"
#include "game/state/upper_game.h"

namespace {

/// Otherwise it shows what is missing.
bool IsReady(const PlayerRobotInfo& robot) {
  if (!robot.IsComplete()) {
    ScreenCalls::Tell("", "Robot_incomplete");
    return false;
  }
  if (FightMode::Current().HasEnergy()) return true;
  ScreenCalls::Menu().ShowCustomPopUp(ePopupType::BATTERY);
  return false;
}

bool IsAlwaysAble(const PlayerRobotInfo& robot) {
  return Globals::IsExclusiveRobot(robot.RobotName()) || Globals::IsAbilitySpecialRobot(robot.RobotName());
}

}  // namespace

void ByorPreFightScreen_UGUI::ClickedFightButton() {
  const std::shared_ptr<PlayerRobotInfo> robot = UserData::Instance().m_objSelectedRobot;
  if (m_isLeaving || !robot) return;
  PopupManager_UGUI::ClosePopUpMessage();
  ScreenCalls::Play(SoundEffect::Fight_button);
  if (!IsReady(*robot)) return;
  robot->TakeUpgrades();
  robot->m_UpgradeBonusLeague = robot->IsAbilityActive();
  if (IsAlwaysAble(*robot) || robot->m_UpgradeBonusLeague == eLeague::NONE) {
    AskBeforeFight();
  } else {
    ShowBonusOfUpgrades();
  }
}

/// Each popup that opens here leads into the fight by itself.
void ByorPreFightScreen_UGUI::AskBeforeFight() {
  using enum eTutorialStates;
  const bool isTutorial = Globals::BYORTutorialModeActive;
  const eTutorialStates state = Globals::CurrTutorialState;
  const FightAnalysisData& fight = FightAnalysisData::Instance();
  if (!isTutorial && VideoReward::IsOfferedByPopup()) {
    return ScreenCalls::Menu().ShowCustomPopUp(ePopupType::ADMONETIZATION_WATCH_VIDEO_POPUP);
  }
  const bool isGuided =
      isTutorial && state != MODESEL_ALLMODES_UNLOCK && state != UPGRADE_FTUE_END && state != UPGRADE_MAP_PROGRESSION;
  if (isGuided || CareerNotes::eSelDifficulty == eFreeSparringDifficulty::PRACTICE ||
      !UpperOffers::IsFightWarningDue(fight.m_eFightModePlayed, fight.m_FightTier)) {
    return FightFunctionality();
  }
  FightDetails::Instance().m_bFightButtonPressed = false;
  ScreenCalls::Menu().ShowCustomPopUp(ePopupType::FIGHT_WARNING_POPPUP);
}

/// The player chooses the bonus of a built robot; a stock robot has one of its own.
void ByorPreFightScreen_UGUI::ShowBonusOfUpgrades() {
  PlayerRobotInfo& robot = *UserData::Instance().m_objSelectedRobot;
  if (robot.m_bIsCustomRobot) return ScreenCalls::Menu().ShowCustomPopUp(ePopupType::FULL_UPGRADE_BYOR_POPUP);
  if (robot.m_eRobotAbility == eRobotAbility::None) return FightFunctionality();
  PopupManager_UGUI::ShowPopupMessage(NotifyPopUp::NOTIFY_FIGHT, "full_upgrade_achieved_legend_title_text",
                                      DescribeAbility(robot.m_RobotAbilityValues), [this](Control& button) {
                                        ScreenCalls::PlayTap();
                                        PopupManager_UGUI::ClosePopUpMessage();
                                        if (button.object->Name() != "popup_close_btn") FightFunctionality();
                                      });
}

void ByorPreFightScreen_UGUI::NavigateToFightAfterAdReward() { FightFunctionality(); }

void ByorPreFightScreen_UGUI::FightFunctionality() {
  const std::shared_ptr<PlayerRobotInfo> robot = UserData::Instance().m_objSelectedRobot;
  if (m_isLeaving || !robot || !IsReady(*robot)) return;
  m_isLeaving = true;
  m_untouchable = {TapBlock(this, Kit::Canvas), TapBlock(this, Kit::Sprites)};
  FightMode::Current().SpendEnergy(true);
  ScreenCalls::Menu().UpdateUserDataOnScreen();
  In<&ByorPreFightScreen_UGUI::Fight>(SecondsBeforeFight());
}

void ByorPreFightScreen_UGUI::Fight() {
  UserData& user = UserData::Instance();
  FightAnalysisData& fight = FightAnalysisData::Instance();
  const bool isTournament = fight.m_eFightModePlayed == eGameModes::TOURNAMENT;
  Globals::m_bPlayAnimation = true;
  Globals::playerRobot = user.m_objSelectedRobot;
  ChosenFight::TakeHelp();
  UpperGame::UploadProgressionData();
  CareerFightEvents::SendStart();
  Globals::NextLeveltoLoad = isTournament ? Tournament::Instance().GetCurrentFightArenaName()
                                          : ChosenFight::GetArenaName(fight.m_eFightModePlayed);
  MainController::CheckForNewArena();
  const std::string arena = Globals::NextLeveltoLoad;
  if (!Scenes::Exists(arena)) return CallOffFight("there is no arena " + arena);
  const bool isHighTier = isTournament && Tournament::Instance().CurrentProgressedTier() >= 3;
  ChangeScene(isHighTier ? eLoadingType::LOADING9 : eLoadingType::LOADING2, arena);
}
