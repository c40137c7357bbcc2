// Zero health, the finisher, victory and the end of the fight.
#include "engine/physics/collider.h"
#include "game/fight/animation_controller.h"
#include "game/fight/animation_controller_observer.h"
#include "game/fight/fight_screens.h"
#include "game/fight/game_camera.h"
#include "game/fight/game_events_screen.h"
#include "game/fight/game_state_machine.h"
#include "game/fight/robot_ability_system.h"
#include "game/fight/robot_health_system.h"
#include "game/fight/robot_staging.h"
#include "game/fight/special_camera.h"
#include "game/fight/tag_team_controller.h"
#include "game/robots/model/robot_config.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/game_debug.h"
#include "game/state/globals.h"
#include "game/state/globals_saved.h"
#include "game/state/upper_game.h"

using namespace FightStates;

namespace {

constexpr float kBarelyAlive = 0.1f;
constexpr float kVictoryAfterMissedFinisher = 2;  // seconds

bool IsPracticeSparring() {
  return FightAnalysisData::Instance().m_eFightModePlayed == eGameModes::FREESPARRING &&
         UpperGame::GetFight().sparringDifficulty == eFreeSparringDifficulty::PRACTICE;
}

}  // namespace

bool AnimationController::IsBeaten() const { return m_objHealthSystem->CurrentHealth() <= 0; }

/// Nearly every change of state comes through here. At zero health it becomes the fitting way down. False: no change at
/// all.
bool AnimationController::CheckIfHealthIsZeroInSetState(CharacterState& value) {
  RobotHealthSystem& health = *m_objHealthSystem;
  if (!IsBeaten()) return true;
  const bool isPlayer = m_ePlayerType == ePlayerType::USER_ROBOT;
  if (!isPlayer && IsPracticeSparring()) {
    health.SetCurrentHealth(kBarelyAlive);
    return false;
  }
  if (isPlayer && Globals::CurrTutorialState == eTutorialStates::MODESEL_FORCE_INTRO) {
    health.SetCurrentHealth(1);
    return false;
  }
  if (Abilities().isStunAbilityActive || Abilities().m_bVenomousClawAbilityActive) {
    QV::Debug::Debug::Log("My health is zero : " + object->Name() +
                          " Health = " + std::to_string(health.CurrentHealth()));
    return false;
  }
  TagTeamController* team = Globals::isTagMode ? TagTeamController::Instance_TagteamController.Get() : nullptr;
  if (!team) Tell(hIGM.Get(), &FightScreens::PauseHUDTimer);
  return isPlayer ? KnockOutPlayer(value, team) : KnockOutOpponent(value, team);
}

bool AnimationController::KnockOutPlayer(CharacterState& value, TagTeamController* team) {
  if (opponentAnimController->m_objHealthSystem->CurrentHealth() <= 0) {  // the player survives a double knock-out
    m_objHealthSystem->SetCurrentHealth(kBarelyAlive);
    return false;
  }
  if (team && team->CanSwap(m_ePlayerType)) {
    return TagTeamController::IsThisReaction(value) || LeaveTeam(value, *team);
  }
  if (team) Tell(hIGM.Get(), &FightScreens::KeepMatchEndTime);
  if (value == GetUp) {
    value = Corpse;
    Tell(Events(), &GameEventsScreen::ShowOpponentSpecialFinish);
  } else {
    value = FallDown;
    if (observer && observer->RipCondition()) return false;
  }
  GoDown();
  return true;
}

bool AnimationController::KnockOutOpponent(CharacterState& value, TagTeamController* team) {
  if (team && team->CanSwap(m_ePlayerType)) {
    const bool isStaged = TagTeamController::IsThisSpecial(opponentAnimController->GetState());
    const bool waits =
        value == GetUp ? isStaged && !IsInSpecialMoveReaction() : isStaged || TagTeamController::IsThisReaction(value);
    return waits || LeaveTeam(value, *team);
  }
  if (value == GetUp) {
    value = Corpse;
    Tell(Events(), &GameEventsScreen::ShowPlayerSpecialFinish);
    GoDown();
  } else if (!Is(WeakStance)) {
    value = WeakStance;
    Tell(Events(), &GameEventsScreen::StartRipOffBubblePopQTEvents);
  }
  return true;
}

/// A team-mate takes over, and this robot is on its way out already. False: so it changes its state no more.
bool AnimationController::LeaveTeam(CharacterState value, TagTeamController& team) {
  const CharacterState exit = value == GetUp ? GetOutBack : GetOut;
  if (m_ePlayerType == ePlayerType::USER_ROBOT || exit == GetOut) {
    Announce(m_ePlayerType, &GameEventsScreen::ShowPlayerKO, &GameEventsScreen::ShowOpponentKO);
  }
  team.SwapKnockedOut(m_ePlayerType, exit);
  return false;
}

void AnimationController::GoDown() {
  if (Globals::isTagMode) m_objHealthSystem->ResetHealthToZero();
  m_objHealthSystem->ResetAffectedHealth();
  opponentAnimController->Triumph();
}

// ---- Victory ----

void AnimationController::Triumph() {
  Tell(Events(), &GameEventsScreen::StopSpecialMoveTapping);
  GameStateMachine::SetState(GameState::Win_Animation);
  FilmWith(eSpCameraState::Win);
  SetState(Win);
  EnableRootMotionComputer();
  if (!hIGM) return;
  hIGM->LoadnPlayRobotWinVO(m_ePlayerType);
  hIGM->PlayMusic(m_ePlayerType == ePlayerType::USER_ROBOT ? eIngameMusicType::YOU_WIN_MUSIC
                                                           : eIngameMusicType::YOU_LOOSE_MUSIC);
  hIGM->HideScreen("HUD");
}

void AnimationController::SetToDead() {
  SetState(Corpse);
  opponentAnimController->Triumph();
}

/// The last clip of a fight has ended. Both robots come here, each once.
void AnimationController::EndFight() {
  const bool isPlayer = m_ePlayerType == ePlayerType::USER_ROBOT;
  if (!Is(Win) && !(isPlayer && Is(FallDown, Corpse))) return;
  if (std::exchange(WinScreenCalled, true)) return;
  // Blows that were under way have drained on.
  if (Is(Win) && IsBeaten()) m_objHealthSystem->SetCurrentHealth(kBarelyAlive);
  FightAnalysisData& record = FightAnalysisData::Instance();
  record.SetHealthStatus(m_ePlayerType, m_objHealthSystem->CurrentHealth(),
                         opponentAnimController->m_objHealthSystem->CurrentHealth(), m_objHealthSystem->MaxHealth());
  const bool endsTier = Is(Win) && isPlayer && record.m_eFightModePlayed == eGameModes::TOURNAMENT &&
                        record.m_bIsCurrentTierTournamentLastFight;
  GameStateMachine::SetState(endsTier ? GameState::Tier_Victory_Scene : GameState::GameOver);
  if (hIGM) hIGM->ShowScreen("WinScreen");
}

// ---- Finisher ----

void AnimationController::PerformRipOffOnQTESuccess() {
  QV::Debug::Debug::Log("PerformRipOffOnQTESuccess");
  if (IsEnd(state)) return;  // a last blow has already felled the opponent
  GameStateMachine::SetState(GameState::Fight_With_AI);
  AnimationController& other = *opponentAnimController;
  const RobotStaging::Finisher finisher =
      RobotStaging::ForRipOff(RobotName(), m_ePlayerType, {myPos, myRot}, {other.myPos, other.myRot});
  TakePose(finisher.pose.position, finisher.pose.rotation);
  PlaceOpponentAhead(finisher.distance * Move(RipOff).hitDist);
  SetState(RipOff);
  other.SetState(RipOffReaction);
  FilmWith(eSpCameraState::RipOff);
  auto* capsule = object->Get<CapsuleCollider>();
  if (capsule && RobotStaging::IsThinInRipOff(RobotName())) capsule->radius = 0;
  FightAnalysisData::Instance().SetRipOffStatus(m_ePlayerType, true);
  if (!hIGM) return;
  hIGM->HideScreen("HUD");
  hIGM->PlayMusic(eIngameMusicType::RIPOFF_MUSIC);
}

void AnimationController::PerformWinOnRipOffQTEFail() {
  QV::Debug::Debug::Log("Player Win On RipOff QTE Fail");
  if (IsEnd(state)) return;
  if (m_objGameCamera) {
    static_cast<GameCameraView&>(*m_objGameCamera) = BeforeRipOffQTE;
    m_objGameCamera->Init();
    m_objGameCamera->Snap();
  }
  FilmWith(eSpCameraState::None);
  GameStateMachine::SetState(GameState::Win_Animation);
  opponentAnimController->SetState(FallDown);
  Tell(hIGM.Get(), &FightScreens::HideScreen, "HUD");
  In<&AnimationController::Triumph>(kVictoryAfterMissedFinisher);
}
