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
#include "game/robots/model/robot_config.h"
#include "game/robots/robot_info.h"
#include "game/sound/sound_manager.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/game_debug.h"
#include "game/state/globals_saved.h"
#include "game/utils/qv_progress_bar_circle.h"

using enum ePlayerType;
using Globals::TutorialScreenInfo::IsFirstFight;

namespace {

// Seconds in which the picture fades in.
constexpr float kFadeToFight = 2;
constexpr float kShortFade = 0.5f;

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
  if (!At(USER_ROBOT).m_acRobot) return;
  if (!m_isCarryForwardMatch) return In<&InitGame::PlayerIntro>(0.25);
  QVProgressBar_Circle::HideProgressBar();
  m_objAI->SetEnabled(false);
  for (const ePlayerType side : {USER_ROBOT, OPPONENT_ROBOT}) Robot(side).SetState(CharacterState::Stance);
  BeginGame(kShortFade);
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
    Object& body = *robot.m_acRobot->object;
    if (robot.m_transIntroSpawnObject) Place(body, *robot.m_transIntroSpawnObject);
    // Staged moves bring the robots back here.
    robot.m_acRobot->myPos = body.Position();
    robot.m_acRobot->myRot = body.Rotation();
  }
  Robot(OPPONENT_ROBOT).object->SetActive(false);
  Robot(USER_ROBOT).DisableRootMotionComputer();
  BeginIntro(USER_ROBOT);
  bIsPlayerIntroInitiated = true;
  m_objIGMenu->PlayMusic(eIngameMusicType::INTRO_MUSIC);
}

void InitGame::OpponentIntro() {
  BeginIntro(OPPONENT_ROBOT);
  bIsOpponentIntroInitiated = true;
}

void InitGame::BeginIntro(ePlayerType side) {
  AnimationController& robot = Robot(side);
  SpecialCamera* camera = robot.m_objSpecialCamera;
  robot.object->SetActive(true);
  if (FadeInOut* fade = m_objIGMenu->m_objFadeComponent) {
    fade->SetRealTime(true);
    fade->SetBlack();
    if (camera) camera->m_objCameraFade = fade;
  }
  robot.SetState(CharacterState::Intro);
  if (camera) camera->SetSPCamState(eSpCameraState::Intro);
  if (auto* armour = robot.object->Get<AnimateParts>()) {
    armour->StartAnimation(robot.Move(CharacterState::Intro).animName);
  }
  m_objIGMenu->LoadnPlayRobotThemeAndVO(side, *robot.robotConfiguration->m_objRobotInfo, robot.object);
}

bool InitGame::IsIntroOver(ePlayerType side) const {
  const AnimationController& robot = Robot(side);
  return robot.HasDoneIntro() || robot.CheckForSkipIntro();
}

void InitGame::EndPlayerIntro() {
  bIsPlayerIntroInitiated = false;
  EndIntro(Robot(USER_ROBOT));
  Robot(USER_ROBOT).object->SetActive(false);
  m_objAI->SetEnabled(false);
  StopSounds(SoundEffect::Robot_Intro_VO, SoundEffect::Robot_Intro_sfx);
  In<&InitGame::OpponentIntro>(0);
}

void InitGame::EndOpponentIntro() {
  bIsOpponentIntroInitiated = false;
  Robot(USER_ROBOT).object->SetActive(true);
  for (const ePlayerType side : {USER_ROBOT, OPPONENT_ROBOT}) EndIntro(Robot(side));
  Robot(USER_ROBOT).EnableRootMotionComputer();
  if (SoundManager* sounds = SoundManager::Find()) sounds->StopAll();
  if (Object* dream = FindObject("HLX_Victory_VFX")) dream->SetActive(false);
  In<&InitGame::BeginGame>(0, kFadeToFight);
}

void InitGame::EndIntro(AnimationController& robot) {
  if (auto* armour = robot.object->Get<AnimateParts>()) armour->SkipAnimation();
  robot.SetState(CharacterState::Stance);
  SpecialCamera* camera = robot.m_objSpecialCamera;
  if (!camera) return;
  camera->SetSPCamState(eSpCameraState::None);
  camera->SetTransparent();
  // The next picture begins a frame later, from black.
  if (FadeInOut* fade = camera->m_objCameraFade) fade->SetBlack();
}

void InitGame::Place(Object& robot, const Object& mark) {
  robot.SetPosition(mark.Position());
  robot.SetRotation(mark.Rotation());
  AnimationController::InitRobotVerticalPosition(&robot);
}

// ---- Start ----

void InitGame::BeginGame(float fade) {
  for (RobotData& robot : m_robots) {
    robot.m_acRobot->InitialTransform = robot.m_transSpawnObject;
    Place(*robot.m_acRobot->object, *robot.m_transSpawnObject);
  }
  if (m_objGameCamera && m_transArenaShowCasePosition) {
    // From there it flies to the robots while the picture fades in.
    m_objGameCamera->object->SetPosition(m_transArenaShowCasePosition->Position());
    m_objGameCamera->object->SetRotation(m_transArenaShowCasePosition->Rotation());
  }
  m_objIGMenu->m_objFadeComponent->SetBlack();
  m_objIGMenu->m_objFadeComponent->FadeIn(fade, [self = Ref(this)] {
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
  // A window over the fight had ended it.
  if (GameStateMachine::GetState() == GameState::Init) GameStateMachine::SetState(GameState::Fight_With_AI);
  ReleaseSounds(SoundEffect::Robot_Intro_sfx, SoundEffect::Robot_Intro_VO, SoundEffect::Countdown_1,
                SoundEffect::Countdown_2, SoundEffect::Countdown_3, SoundEffect::Countdown_Fight);
  m_objIGMenu->ShowScreen(IsFirstFight() ? InGameScreenNames::INGAME_TUTORIAL_SCREEN : InGameScreenNames::HUDSCREEN);
  m_objAI->SetEnabled(true);
  if (FightAnalysisData::Instance().m_eFightModePlayed == eGameModes::PVP) ShowMods();
  // In this order: the display counts a pause that is still open when it is shown.
  if (m_objIGMenu->m_objHUDScreen) m_objIGMenu->m_objHUDScreen->m_PauseStartTime = 0;
  m_objIGMenu->ResumeHUDTimer();
  if (m_isCarryForwardMatch && m_objIGMenu->m_objHUDScreen) m_objIGMenu->m_objHUDScreen->SetTagCarryForwrdTime();
}

/// This mod works from the first blow on.
void InitGame::ShowMods() {
  for (const ePlayerType side : {USER_ROBOT, OPPONENT_ROBOT}) {
    const auto& mod = Robot(side).robotConfiguration->m_objRobotInfo->m_objModValues;
    if (!mod || mod->m_eMod != eMods::INCREASE_LP_HP_DMG) continue;
    Robot(side).animevent->SpawnAbiltyVfx(SparkingPartReactant::RightHand, -1, mod->m_eMod);
  }
}

void InitGame::TestRipOff() {
  constexpr std::pair<const char*, eRipOff> kKeys[] = {{"Keypad 5", eRipOff::Head},
                                                       {"Keypad 4", eRipOff::LeftHand},
                                                       {"Keypad 6", eRipOff::RightHand},
                                                       {"Keypad 2", eRipOff::LeftLeg},
                                                       {"Keypad 8", eRipOff::RightLeg}};
  for (const auto& [key, part] : kKeys) {
    auto* tears = m_objIGMenu->m_acOpponent->object->Get<RipOffEvents>();
    if (tears && Input::IsKeyPressed(key)) return tears->TestRipOff(part);
  }
}
