// Where the player goes from the result of a fight: on to the map, to his robot's upgrades, or into the ring again.
#include "game/arena/fight_mode.h"
#include "game/arena/prefight_3d_robots.h"
#include "game/career/career_fight_events.h"
#include "game/career/career_result.h"
#include "game/career/chosen_fight.h"
#include "game/career/fight_end_page.h"
#include "game/career/reward_stats.h"
#include "game/career/screens/career_reward_screen_ugui.h"
#include "game/career/tournament.h"
#include "game/career/upper_offers.h"
#include "game/fight/game_state_machine.h"
#include "game/menu/game_controller.h"
#include "game/menu/i_user_data_screen.h"
#include "game/menu/main_controller.h"
#include "game/menu/new_achievements.h"
#include "game/menu/popup_type.h"
#include "game/menu/screen_calls.h"
#include "game/robots/equal_terms.h"
#include "game/robots/player_robot_info.h"
#include "game/sound/sound_manager.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals.h"
#include "game/state/globals_player.h"
#include "game/state/globals_saved.h"
#include "game/state/purse/user_data.h"
#include "game/state/save/save_keys.h"
#include "game/state/scene_change.h"
#include "game/state/screen_return.h"
#include "game/state/upper_game.h"

namespace {

constexpr double kBeforeRematch = 2.2;  // seconds

/// A cleared tier is announced on the home screen. New players see their garage before the map.
const char* NextScreen() {
  const bool isTournament = FightAnalysisData::Instance().m_eFightModePlayed == eGameModes::TOURNAMENT;
  if (isTournament && Tournament::Instance().IsTierClearRewardPopupDisplay()) return ScreenNames::TITLE;
  const bool knowsMap = !Globals::BYORTutorialModeActive || CustomPlayerPref::HasKey("NEWOWN_INFO_END");
  return knowsMap ? ScreenNames::CAREER_SCREEN : ScreenNames::NEW_OWNED_ROBOT_SCREEN;
}

/// The upgrade tutorial of old versions goes on after a fight of the tournament; a save can still be in it.
void AdvanceOldTutorial() {
  using namespace Globals::TutorialScreenInfo;
  constexpr int kCompleted = 9;
  if (TutorialModeActive) return;
  if (bDelayUpgradeFTUEByOneMatch) {
    bDelayUpgradeFTUEByOneMatch = false;
    bIsUpgradeFTUEActive = true;
  } else if (bIsUpgradeFTUEActive) {
    CustomPlayerPref::SetInt(PlayerPrefData::Key_Upgarde_state, kCompleted, true);
  }
}

}  // namespace

void CareerRewardScreen_UGUI::ClickedNextButton() {
  GoOn();
  ShowFightEndPage("FIGHT_END_NEXT");
}

void CareerRewardScreen_UGUI::GoOn() {
  if (SoundManager* sounds = GameController::Instance().SoundManagerHandle()) sounds->StopAll();
  ScreenCalls::PlayTap();
  Prefight3dRobots::Destroy3dRobots();
  CareerFightEvents::SendNext(m_bIsFShareButtonClicked);
  ScreenCalls::Menu().UserDataScreenObject()->ShowAddCashCoinButton();
  if (FightAnalysisData::Instance().m_eFightModePlayed == eGameModes::TOURNAMENT) {
    ShowNewAchievements(eAchievementCause::TOURNAMENT);
    AdvanceOldTutorial();
  }
  ScreenCalls::Open(NextScreen());
}

void CareerRewardScreen_UGUI::CalllbackUpgradeBtnClicked() {
  Globals::LastScreenInfo::m_ScreenNameNavigateFrom = ScreenNames::REWARD;
  ScreenCalls::Open(ScreenNames::UPGRADE_NEW);
}

void CareerRewardScreen_UGUI::EndBoughtStrength() {
  if (!Globals::gIsEqualizeFromWarningPopup) return;
  EqualTerms::End();
  ScreenCalls::Menu().UpdateUserDataOnScreen();
}

// ---- Once more ----

void CareerRewardScreen_UGUI::ClickedReplayButton() {
  ScreenCalls::PlayTap();
  UserData& user = UserData::Instance();
  const std::shared_ptr<PlayerRobotInfo> robot = user.m_objSelectedRobot;
  if (!robot) return;
  if (user.bIsBuffLifeOver()) user.SetCurrentTinkerBuff(eBuff::INVALID);
  if (!FightMode::Current().HasEnergy()) return ScreenCalls::Menu().ShowCustomPopUp(ePopupType::BATTERY);
  ScreenCalls::Menu().UpdateUpgradeTimers();  // he may have waited here for one
  robot->UpdateAbility();
  robot->m_UpgradeBonusLeague = robot->IsAbilityActive();
  CareerFightEvents::SendRematch();
  EndBoughtStrength();
  const FightAnalysisData& fight = FightAnalysisData::Instance();
  const bool hasBonus = robot->m_UpgradeBonusLeague != eLeague::NONE;
  if (hasBonus && robot->m_bIsCustomRobot) {
    ScreenCalls::Menu().ShowCustomPopUp(ePopupType::FULL_UPGRADE_BYOR_POPUP);
  } else if (!hasBonus && UpperOffers::IsFightWarningDue(fight.m_eFightModePlayed, fight.m_FightTier)) {
    Globals::gIsRewardRestartPress = true;
    ScreenCalls::Menu().ShowCustomPopUp(ePopupType::FIGHT_WARNING_POPPUP);
  } else {
    RestartFightFromBuff();
  }
}

void CareerRewardScreen_UGUI::RestartFightFromBuff() {
  if (m_isLeaving || !FightMode::Current().HasEnergy()) return;
  m_isLeaving = true;
  m_untouchable = {TapBlock(this, Kit::Canvas), TapBlock(this, Kit::Sprites)};
  FightMode::Current().SpendEnergy(true);
  In<&CareerRewardScreen_UGUI::LoadFightAgain>(kBeforeRematch);
}

void CareerRewardScreen_UGUI::LoadFightAgain() {
  GiveExperience();
  UpdateUserdataWithDelay();
  ChosenFight::TakeHelp();
  UpperGame::UploadProgressionData();
  Globals::m_bPlayAnimation = true;
  GameStateMachine::SetState(GameState::Fight_With_AI);
  ChangeScene(eLoadingType::LOADING2, RewardStats::Instance().m_currLevelName);
}
