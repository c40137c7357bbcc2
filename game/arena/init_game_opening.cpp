// From the robots' intros to the start of the fight: the player's robot presents itself, then the opponent's; both take
// their places, the picture fades in, 3-2-1-FIGHT.
#include "engine/input/input.h"
#include "engine/scene/scenes.h"
#include "engine/scene/template.h"
#include "game/arena/crowd/crowd_sfx_manager.h"
#include "game/arena/hud/countdown.h"
#include "game/arena/hud/hud_screen.h"
#include "game/arena/in_game_controller.h"
#include "game/arena/init_game.h"
#include "game/fight/animation_controller.h"
#include "game/fight/clip_events/animation_events.h"
#include "game/fight/clip_events/rip_off_events.h"
#include "game/fight/game_state_machine.h"
#include "game/fight/new_ai_controller.h"
#include "game/fight/special_camera.h"
#include "game/menu/fades/fade_in_out.h"
#include "game/robots/model/animate_parts.h"
#include "game/robots/robot_info.h"
#include "game/sound/sound_manager.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/game_debug.h"
#include "game/state/globals_saved.h"
#include "game/utils/qv_progress_bar_circle.h"

using enum ePlayerType;
using Globals::TutorialScreenInfo::IsFirstFight;

namespace {

constexpr float kFadeToFight = 2;  // seconds

template <class... Sounds>
void StopSounds(Sounds... sounds) {
  if (SoundManager* manager = SoundManager::Find()) (manager->Stop(sounds), ...);
}
template <class... Sounds>
void ReleaseSounds(Sounds... sounds) {
  if (SoundManager* manager = SoundManager::Find()) (manager->Release(sounds), ...);
}

}  // namespace

void InitGame::Start() {
  if (At(USER_ROBOT).m_acRobot) In<&InitGame::PlayerIntro>(0.25);
}

void InitGame::Update() {
  if (!At(USER_ROBOT).m_acRobot) return;
  if (bIsPlayerIntroInitiated && IsIntroOver(USER_ROBOT)) {
    EndPlayerIntro();
  } else if (bIsOpponentIntroInitiated && IsIntroOver(OPPONENT_ROBOT)) {
    EndOpponentIntro();
  }
  if (QV::Debug::Debug::isDebugBuild()) TestRipOff();
}

// ---- Intros ----

void InitGame::PlayerIntro() {
  QVProgressBar_Circle::HideProgressBar();
  for (RobotData& robot : m_robots) {
    if (robot.m_transIntroSpawnObject) Place(robot, *robot.m_transIntroSpawnObject);
    // Staged moves bring the robots back here.
    robot.m_acRobot->myPos = robot.m_goRobot->Position();
    robot.m_acRobot->myRot = robot.m_goRobot->Rotation();
  }
  At(OPPONENT_ROBOT).m_goRobot->SetActive(false);
  At(USER_ROBOT).m_acRobot->DisableRootMotionComputer();
  BeginIntro(USER_ROBOT);
  bIsPlayerIntroInitiated = true;
  m_objIGMenu->PlayMusic(eIngameMusicType::INTRO_MUSIC);
}

void InitGame::OpponentIntro() {
  BeginIntro(OPPONENT_ROBOT);
  bIsOpponentIntroInitiated = true;
}

void InitGame::BeginIntro(ePlayerType side) {
  RobotData& robot = At(side);
  robot.m_goRobot->SetActive(true);
  if (FadeInOut* fade = m_objIGMenu->m_objFadeComponent) {
    fade->SetRealTime(true);
    fade->SetBlack();
    if (robot.m_objSPCam) robot.m_objSPCam->m_objCameraFade = fade;
  }
  robot.m_acRobot->SetState(CharacterState::Intro);
  if (robot.m_objSPCam) robot.m_objSPCam->SetSPCamState(eSpCameraState::Intro);
  if (auto* armour = robot.m_goRobot->Get<AnimateParts>()) {
    armour->StartAnimation(robot.m_acRobot->Move(CharacterState::Intro).animName);
  }
  m_objIGMenu->LoadnPlayRobotThemeAndVO(side, *robot.m_objRobotInfo, robot.m_goRobot);
}

bool InitGame::IsIntroOver(ePlayerType side) const {
  const AnimationController& robot = *At(side).m_acRobot;
  return robot.HasDoneIntro() || robot.CheckForSkipIntro();
}

void InitGame::EndPlayerIntro() {
  bIsPlayerIntroInitiated = false;
  EndIntro(At(USER_ROBOT));
  At(USER_ROBOT).m_goRobot->SetActive(false);
  m_objAI->SetEnabled(false);
  StopSounds(SoundEffect::Robot_Intro_VO, SoundEffect::Robot_Intro_sfx);
  In<&InitGame::OpponentIntro>(0);
}

void InitGame::EndOpponentIntro() {
  bIsOpponentIntroInitiated = false;
  At(USER_ROBOT).m_goRobot->SetActive(true);
  for (RobotData& robot : m_robots) EndIntro(robot);
  At(USER_ROBOT).m_acRobot->EnableRootMotionComputer();
  if (SoundManager* sounds = SoundManager::Find()) sounds->StopAll();
  if (Object* dream = FindObject("HLX_Victory_VFX")) dream->SetActive(false);
  In<&InitGame::BeginGame>(0);
}

void InitGame::EndIntro(RobotData& robot) {
  if (auto* armour = robot.m_goRobot->Get<AnimateParts>()) armour->SkipAnimation();
  robot.m_acRobot->SetState(CharacterState::Stance);
  if (!robot.m_objSPCam) return;
  robot.m_objSPCam->SetSPCamState(eSpCameraState::None);
  robot.m_objSPCam->SetTransparent();
}

void InitGame::Place(RobotData& robot, const Object& mark) {
  robot.m_goRobot->SetPosition(mark.Position());
  robot.m_goRobot->SetRotation(mark.Rotation());
  AnimationController::InitRobotVerticalPosition(robot.m_goRobot);
}

// ---- Start ----

void InitGame::BeginGame() {
  for (RobotData& robot : m_robots) {
    robot.m_acRobot->InitialTransform = robot.m_transSpawnObject;
    Place(robot, *robot.m_transSpawnObject);
  }
  if (m_objGameCamera && m_transArenaShowCasePosition) {
    // From there it flies to the robots while the picture fades in.
    m_objGameCamera->object->SetPosition(m_transArenaShowCasePosition->Position());
    m_objGameCamera->object->SetRotation(m_transArenaShowCasePosition->Rotation());
  }
  m_objIGMenu->m_objFadeComponent->SetBlack();
  m_objIGMenu->m_objFadeComponent->FadeIn(kFadeToFight, [self = Ref(this)] {
    if (self) self->StartCountDown();
  });
  GameStateMachine::SetState(GameState::Fight_With_AI);
  m_objIGMenu->PlayMusic(eIngameMusicType::THEME_MUSIC);
}

void InitGame::ArenaAnimationOver() {
  if (IsFirstFight()) {
    if (CrowdSFXManager* crowd = m_objIGMenu->CrowdSFXManagerHandle) crowd->Stop(CrowdSoundEffect::Crowd_Chant);
    In<&InitGame::PlayerIntro>(0);
  } else {
    m_objIGMenu->m_objFadeComponent->FadeIn(0.5f, [self = Ref(this)] {
      if (self) self->StartCountDown();
    });
  }
}

void InitGame::StartCountDown() {
  // The picture also fades in behind the pause menu.
  if (GameStateMachine::GetState() == GameState::GamePaused) return In<&InitGame::StartCountDown>(0);
  m_objCountdown = MakeFromTemplate("countdown/countdown");
  auto* countdown = m_objCountdown ? m_objCountdown->Get<Countdown>() : nullptr;
  if (!countdown) return CountDownFinish();
  countdown->delegateActionAfterFadeOut = [self = Ref(this)] {
    if (self) self->CountDownFinish();
  };
  m_objIGMenu->PauseHUDTimer();
  m_objIGMenu->m_bCountDownTimerOver = false;
  countdown->play();
}

void InitGame::CountDownFinish() {
  m_objIGMenu->m_bCountDownTimerOver = true;
  if (m_objCountdown) m_objCountdown->Destroy();
  ReleaseSounds(SoundEffect::Robot_Intro_sfx, SoundEffect::Robot_Intro_VO, SoundEffect::Countdown_1,
                SoundEffect::Countdown_2, SoundEffect::Countdown_3, SoundEffect::Countdown_Fight);
  m_objIGMenu->ShowScreen(IsFirstFight() ? InGameScreenNames::INGAME_TUTORIAL_SCREEN : InGameScreenNames::HUDSCREEN);
  m_objAI->SetEnabled(true);
  if (FightAnalysisData::Instance().m_eFightModePlayed == eGameModes::PVP) ShowMods();
  // In this order: the display counts a pause that is still open when it is shown.
  if (m_objIGMenu->m_objHUDScreen) m_objIGMenu->m_objHUDScreen->m_PauseStartTime = 0;
  m_objIGMenu->ResumeHUDTimer();
}

/// This mod works from the first blow on.
void InitGame::ShowMods() {
  for (RobotData& robot : m_robots) {
    const auto& mod = robot.m_objRobotInfo->m_objModValues;
    if (!mod || mod->m_eMod != eMods::INCREASE_LP_HP_DMG) continue;
    robot.m_animevent->SpawnAbiltyVfx(SparkingPartReactant::RightHand, -1, mod->m_eMod);
  }
}

void InitGame::TestRipOff() {
  constexpr std::pair<const char*, eRipOff> kKeys[] = {{"Keypad 5", eRipOff::Head},
                                                       {"Keypad 4", eRipOff::LeftHand},
                                                       {"Keypad 6", eRipOff::RightHand},
                                                       {"Keypad 2", eRipOff::LeftLeg},
                                                       {"Keypad 8", eRipOff::RightLeg}};
  for (const auto& [key, part] : kKeys) {
    auto* tears = At(OPPONENT_ROBOT).m_goRobot->Get<RipOffEvents>();
    if (tears && Input::IsKeyPressed(key)) return tears->TestRipOff(part);
  }
}
