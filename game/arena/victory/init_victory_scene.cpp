/*
 * Builds the player's selected robot for a victory scene, puts it at its mark and plays its clip
 * together with the camera's flight. Update watches for the end of the clip and, a moment later,
 * brings up the menu over the scene. The back key and that menu's button both leave through
 * GotoRewardScreenFromVictoryScene, which acts once.
 */
#include "game/arena/victory/init_victory_scene.h"

#include "engine/animation/clip_player.h"
#include "engine/input/input.h"
#include "engine/scene/scenes.h"
#include "game/arena/fight_mode.h"
#include "game/arena/victory/victory_menu_controller.h"
#include "game/fight/animation_controller.h"
#include "game/fight/game_state_machine.h"
#include "game/fight/victory_special_camera.h"
#include "game/menu/popup_message_screen.h"
#include "game/robots/model/robot_config.h"
#include "game/robots/player_robot_info.h"
#include "game/sound/music_controller.h"
#include "game/state/purse/user_data.h"

namespace {

const RegisterComponent<InitVictoryScene> s_class;

constexpr const char* kClip = "victory";
constexpr double kLastPose = 0.05;  // seconds

template <class T>
T* FindIn(const char* name) {
  const Object* holder = FindObject(name);
  return holder ? holder->GetBelow<T>(true) : nullptr;
}

}  // namespace

void InitVictoryScene::Created() {
  GameStateMachine::SetState(GameState::Tier_Victory_Scene);
  m_objVictoryMenuHandler = FindIn<VictoryMenuController>("victory_menu");
  const UserData& user = UserData::Instance();
  // m_robot stays empty then; Start and Update allow for that, and the scene still reaches its
  // menu.
  if (!user.m_objSelectedRobot) return;
  const bool isBuilt = user.m_objSelectedRobot->m_bIsCustomRobot;
  const std::string& scene = Scenes::CurrentName();
  // A scene called "harbor_victory" gives "harbor". Without "_victory" in the name, find returns
  // npos and the whole name is taken.
  m_robot = RobotConfig::Make(user.m_objSelectedRobot, scene.substr(0, scene.find("_victory")),
                              eGameAnimationCategoryMode::TIER_VICTORY_SCENE, {.enableParticle = isBuilt});
  if (!m_robot->Torso) return;
  if (user.bIsBuffLifeOver()) {
    m_robot->ResetBuffAllBodyDefaultColor();
  } else {
    m_robot->ApplyBuffColor(user.CurrentTinkerBuff());
  }
  PlaceRobot();
}

void InitVictoryScene::PlaceRobot() {
  Object* robot = m_robot->Torso;
  const Object* mark = FindObject("PlayerSpawnObj");
  for (Object* placed : {robot, FindObject("victory_spcamera")}) {
    if (!mark || !placed) continue;
    placed->SetPosition(mark->Position());
    placed->SetRotation(mark->Rotation());
  }
  const std::string& name = m_robot->m_objRobotInfo->RobotName();
  if (!m_robot->m_objRobotInfo->m_bIsCustomRobot && (name == "brackmoor" || name == "ostrel")) {
    AnimationController::ClearPositionCurves(robot);
  }
}

void InitVictoryScene::Start() {
  if (auto* music = FindIn<MusicController>("MusicController")) music->Play(eMusicType::THEME_MUSIC);
  if (auto* player = m_robot && m_robot->Torso ? m_robot->Torso->Get<ClipPlayer>() : nullptr) player->Play(kClip);
  if (auto* camera = FindIn<VictorySpecialCamera>("victory_spcamera")) camera->PlaySpCamVictoryAnimation();
  m_bVictoryAnimBeingPlayed = true;
}

void InitVictoryScene::Update() {
  // An open message keeps the key for itself. It has to be asked for before VictoryMenuController
  // closes it, or one release of the key would close it and leave the scene too.
  if (Input::IsKeyReleased("Escape") && !PopupMessageScreen::m_bIsPopUpActive()) GotoRewardScreenFromVictoryScene();
  if (!m_bVictoryAnimBeingPlayed) return;
  const ClipPlayer* player = m_robot && m_robot->Torso ? m_robot->Torso->Get<ClipPlayer>() : nullptr;
  // No player counts as a clip that has ended, so the menu comes even without a robot.
  if (player && player->IsPlaying(kClip)) return;
  m_bVictoryAnimBeingPlayed = false;
  In<&InitVictoryScene::PauseVictoryAnimationAtEnd>(kLastPose);
}

void InitVictoryScene::PauseVictoryAnimationAtEnd() {
  // The player may have left within the 0.05 seconds of waiting.
  if (m_isLeaving) return;
  GameStateMachine::SetState(GameState::GamePaused);
  if (m_objVictoryMenuHandler) {
    m_objVictoryMenuHandler->ShowSpecificVictoryScreen(VictoryScreenNames::VictoryGUIScreen);
  }
}

void InitVictoryScene::GotoRewardScreenFromVictoryScene() {
  // The exchange returns the old value: the first call gets false and goes on, each later one gets
  // true and stops here.
  if (std::exchange(m_isLeaving, true)) return;
  WayOut way = FightMode::Current().ResultScreen();
  way.loading = eLoadingType::LOADING3;
  LeaveArena(way);
}
