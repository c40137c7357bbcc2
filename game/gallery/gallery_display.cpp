#include "game/gallery/gallery_display.h"

#include "engine/scene/template.h"
#include "game/arena/hud/countdown.h"
#include "game/arena/hud/hud_screen.h"
#include "game/arena/in_game_controller.h"
#include "game/fight/animation_controller.h"
#include "game/fight/battle_gauge.h"
#include "game/fight/boosts/tappable_buff_system.h"
#include "game/fight/fighters.h"
#include "game/fight/game_state_machine.h"
#include "game/fight/robot_health_system.h"
#include "game/gallery/gallery_fight.h"
#include "game/menu/fades/fade_in_out.h"
#include "game/robots/model/robot_config.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals.h"
#include "game/state/purse/user_data.h"

namespace {

const RegisterComponent<GalleryDisplay> s_class;

InGameController& Menu() { return *Ref(FindComponent<InGameController>()); }

}  // namespace

void GalleryDisplay::Describe(Members& m) {
  m("mode", mode)("timeLimit", timeLimit)("gauge", gauge)("opponentsHealth", opponentsHealth)("hasBoosts", hasBoosts);
}

void GalleryDisplay::Created() {
  FightAnalysisData& fight = FightAnalysisData::Instance();
  fight.m_eFightModePlayed = mode;
  fight.m_fTimeLimit = timeLimit;
  for (const AnimationController* robot : FindComponents<AnimationController>()) {
    const bool isPlayer = robot->m_ePlayerType == ePlayerType::USER_ROBOT;
    (isPlayer ? Globals::playerRobot : Globals::opponentRobot) = robot->robotConfiguration->m_objRobotInfo;
  }
}

void GalleryDisplay::Start() {
  Ref(FindComponent<GalleryFight>())->SetEnabled(false);
  for (AnimationController* robot : FindComponents<AnimationController>()) robot->SetState(CharacterState::Stance);
  Menu().m_objFadeComponent->FadeIn(1);
  In<&GalleryDisplay::CountDown>(1);
}

void GalleryDisplay::CountDown() {
  m_countdown = MakeFromTemplate("countdown/countdown");
  auto& countdown = m_countdown->Need<Countdown>();
  countdown.delegateActionAfterFadeOut = [this] { BeginFight(); };
  Menu().PauseHUDTimer();
  countdown.play();
}

void GalleryDisplay::BeginFight() {
  m_countdown->Destroy();
  Menu().ShowScreen(InGameScreenNames::HUDSCREEN);
  Menu().m_objHUDScreen->m_PauseStartTime = 0;
  Menu().ResumeHUDTimer();
  for (AnimationController* robot : FindComponents<AnimationController>()) {
    robot->battleGauge->SetBattleGaugePoints(gauge);
    const bool isPlayer = robot->m_ePlayerType == ePlayerType::USER_ROBOT;
    if (!isPlayer && opponentsHealth > 0) robot->m_objHealthSystem->SetCurrentHealth(opponentsHealth);
  }
  if (hasBoosts) AddBoosts();
  GameStateMachine::SetState(GameState::Fight_With_AI);
  Ref(FindComponent<GalleryFight>())->SetEnabled(true);
}

void GalleryDisplay::AddBoosts() {
  using enum eTappableBuff;
  BoostSystem& boosts = UserData::Instance().m_BoostSystem;
  boosts.m_PlayerBoosts = boosts.m_AIBoosts = {FULL_HEALTH, DOUBLE_DAMAGE, FULL_DEFENSE};
  boosts.SavePlayerBoostsToPref();
  Menu().m_objTappableBuffSysPlayer = Fighters::AddBoosts(*Menu().m_acPlayer, boosts.m_PlayerBoosts);
  Menu().m_objTappableBuffSysOpponent = Fighters::AddBoosts(*Menu().m_acOpponent, boosts.m_AIBoosts);
}
