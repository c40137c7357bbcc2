#include "game/arena/prefight_3d_robots.h"

#include "engine/animation/clip_player.h"
#include "engine/core/random.h"
#include "engine/scene/template.h"
#include "game/fight/animation_controller.h"
#include "game/menu/game_controller.h"
#include "game/menu/screen_calls.h"
#include "game/menu/ugui_screen_manager.h"
#include "game/robots/model/prefight_animation_events.h"
#include "game/robots/model/robot_config.h"
#include "game/robots/robot_info.h"
#include "game/state/globals.h"

namespace {

const RegisterComponent<Prefight3dRobots> s_class;

Object* Make(const std::shared_ptr<RobotInfo>& robot, Object* place) {
  if (!robot || !place) return nullptr;
  Object* made = RobotConfig::Make(robot, Globals::BYORCubemapName, eGameAnimationCategoryMode::PREFIGHT)->Torso;
  if (!made) return nullptr;
  made->Add<PrefightAnimationEvents>();
  made->SetParent(place, false);
  made->SetLocalPosition({});
  made->SetLocalAngles({});
  made->SetLocalScale({1, 1, 1});
  AnimationController::ClearPositionCurves(made);
  return made;
}

void Play(Object* robot, const char* clip) {
  if (auto* player = robot ? robot->Get<ClipPlayer>() : nullptr) player->Play(clip);
}

}  // namespace

void Prefight3dRobots::Describe(Members& m) { m("Ref_winner_vfx", Ref_winner_vfx); }

void Prefight3dRobots::ShowStage(const Object& screen) {
  const bool isStage = screen.GetBelow<Prefight3dRobots>(true) != nullptr;
  ScreenCalls::ShowPanels({isStage ? eUGUIScreenPanels::PrefightBGPanel : eUGUIScreenPanels::GenericBGPanel,
                           eUGUIScreenPanels::UserDataPanel});
  GameController::Instance().UGUIScreenManagerHandle()->EnablePrefightCamera(isStage);
}

void Prefight3dRobots::Init3DRobots(const std::shared_ptr<RobotInfo>& player,
                                    const std::shared_ptr<RobotInfo>& opponent) {
  const bool isOther = std::exchange(Globals::InstiatePrefight3dRobots, false);
  if (!isOther && m_transPlayerRobot && m_transOpponentRobot) return;
  Destroy3dRobots();
  const UGUIScreenManager* stage = GameController::Instance().UGUIScreenManagerHandle();
  m_transPlayerRobot = Make(player, stage->PlayerPrefightSpawnPosition());
  m_transOpponentRobot = Make(opponent, stage->OpponentPrefightSpawnPosition());
}

void Prefight3dRobots::Destroy3dRobots() {
  for (Ref<Object>* robot : {&m_transPlayerRobot, &m_transOpponentRobot}) {
    if (*robot) (*robot)->Destroy();
    *robot = nullptr;
  }
}

void Prefight3dRobots::PlayPrefightAnimations() {
  const bool isFirst = Random::Range(0, 2) == 0;  // they never move alike
  Play(m_transPlayerRobot, isFirst ? "prefight_entry" : "prefight_entry2");
  Play(m_transOpponentRobot, isFirst ? "prefight_entry2_flip" : "prefight_entry_flip");
}

void Prefight3dRobots::PlayResultAnimations(bool isPlayerWinner) {
  const bool isFirst = Random::Range(0, 2) == 0;
  if (isPlayerWinner) {
    Play(m_transPlayerRobot, isFirst ? "resultscreen_win1" : "resultscreen_win2");
    Play(m_transOpponentRobot, "resultscreen_lose_flip");
  } else {
    Play(m_transPlayerRobot, "resultscreen_lose");
    Play(m_transOpponentRobot, isFirst ? "resultscreen_win1_flip" : "resultscreen_win2_flip");
  }
  if (winner_vfx) winner_vfx->Destroy();
  const Ref<Object>& winner = isPlayerWinner ? m_transPlayerRobot : m_transOpponentRobot;
  winner_vfx = winner && !Ref_winner_vfx.empty() ? MakeFromTemplate(Ref_winner_vfx, winner->Parent()) : nullptr;
}

void Prefight3dRobots::Disabled() {
  if (winner_vfx) winner_vfx->Destroy();
  for (const Ref<Object>& robot : {m_transPlayerRobot, m_transOpponentRobot}) {
    if (auto* player = robot ? robot->Get<ClipPlayer>() : nullptr) player->Stop();
  }
}
