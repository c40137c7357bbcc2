#include "game/gallery/gallery_fight.h"

#include "engine/core/clock.h"
#include "engine/core/log.h"
#include "engine/input/input.h"
#include "engine/scene/template.h"
#include "game/fight/animation_controller.h"
#include "game/fight/battle_gauge.h"
#include "game/fight/controls/action_button.h"
#include "game/fight/controls/user_input_controller.h"
#include "game/fight/critical_damage_system.h"
#include "game/fight/fighters.h"
#include "game/fight/game_state_machine.h"
#include "game/fight/new_ai_controller.h"
#include "game/gallery/described_robot.h"
#include "game/robots/model/robot_config.h"
#include "game/robots/robot_info.h"
#include "game/robots/robots_info.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals.h"

using enum CharacterState;

namespace {

const auto s_class = RegisterComponent<GalleryFight>();

constexpr const char* kCriticalHits = "critical_damage/sparring.txt";
constexpr float kDazed = 0.7f;  // seconds before the opponent is torn apart

}  // namespace

void GalleryFight::Describe(Members& m) { m("player", player)("opponent", opponent)("hasControls", hasControls); }

AnimationController* GalleryFight::MakeRobot(const std::string& name, ePlayerType side) {
  Object* mark = FindObject(side == ePlayerType::USER_ROBOT ? "Player" : "Opponent");
  const auto model = RobotConfig::Make(DescribeRobot(name), "byor_arena", eGameAnimationCategoryMode::NORMAL_GAMEPLAY);
  if (!mark || !model->Torso) return nullptr;
  AnimationController& robot = Fighters::Make(side, model);
  robot.object->SetPosition(mark->Position());
  robot.object->SetRotation(mark->Rotation());
  robot.InitialTransform = mark;
  robot.myPos = mark->Position();
  robot.myRot = mark->Rotation();
  robot.observer = this;
  Fighters::Prepare(robot);
  return &robot;
}

void GalleryFight::Created() {
  GameStateMachine::SetState(GameState::Init);
  if (s_nextFighters) std::tie(player, opponent) = *s_nextFighters;
  m_player = MakeRobot(player, ePlayerType::USER_ROBOT);
  m_opponent = MakeRobot(opponent, ePlayerType::OPPONENT_ROBOT);
  if (!m_player || !m_opponent) return;
  Globals::playerRobot = m_player->robotConfiguration->m_objRobotInfo;
  Globals::opponentRobot = m_opponent->robotConfiguration->m_objRobotInfo;
  CriticalDamageSystem::Instance().ChooseTable(kCriticalHits);
  Fighters::Pair(*m_player, *m_opponent);
  m_playersComputer = &Fighters::AddComputer(*m_player);
  m_opponentsComputer = &Fighters::AddComputer(*m_opponent);
  MakeControls();
  m_hands = m_player->object->Add<UserInputController>();
  m_hands->InitController(m_player->object->Name(), m_opponent->object->Name());
  m_hands->SetEnabled(false);
  if (Object* camera = FindObject("Game Camera")) {
    auto* follows = camera->GetOrAdd<GameCamera>();
    follows->Robot1 = m_player->object;
    follows->Robot2 = m_opponent->object;
    follows->Snap();
  }
}

/// There are no screens of a real fight.
bool GalleryFight::IsAlone() const { return FindObject("ingame_menu") == object; }

void GalleryFight::MakeControls() {
  if (!IsAlone() || !hasControls) return;
  m_controls = MakeFromTemplate("ingame_menuprefabs/controls/controls");
  if (!m_controls) return;
  m_controls->SetParent(object, false);
  for (ActionButton* button : m_controls->GetAllBelow<ActionButton>()) {
    button->bIsControlEnabled = true;
    if (button->object->Name() == "SpecialButton") m_specialButton = button->object;
  }
}

void GalleryFight::EnableComputers(bool areEnabled) {
  if (m_opponentsComputer) m_opponentsComputer->SetEnabled(areEnabled);
  if (m_playersComputer) m_playersComputer->SetEnabled(areEnabled && !m_isPlayed);
}

void GalleryFight::Update() {
  if (!m_player || !m_opponent) return;
  if (!m_isPlayed && Input::IsAnythingPressed()) {
    m_isPlayed = true;
    EnableComputers(true);
    m_hands->SetEnabled(true);
  }
  if (m_specialButton) m_specialButton->SetActive(m_player->battleGauge->IsInSpecial());
  if (m_player->GetState() == None) {
    m_player->SetState(Stance);
    m_opponent->SetState(Stance);
    GameStateMachine::SetState(GameState::Fight_With_AI);
  }
  if (m_opponent->GetState() == WeakStance && IsAlone()) Finish();
}

void GalleryFight::StateSet(CharacterState state, AnimationController* controller) {
  m_playersComputer->StateSet(state, controller);
  m_opponentsComputer->StateSet(state, controller);
}
void GalleryFight::Collided() {
  m_playersComputer->Collided();
  m_opponentsComputer->Collided();
}
void GalleryFight::OnHitFrame(AnimationController* controller) {
  m_playersComputer->OnHitFrame(controller);
  m_opponentsComputer->OnHitFrame(controller);
}
bool GalleryFight::RipCondition() { return m_opponentsComputer->RipCondition(); }

/// The opponent is dazed: nobody strikes it any more, and soon it is torn apart.
void GalleryFight::Finish() {
  m_playersComputer->SetEnabled(false);
  if (m_controls) m_controls->SetActive(false);
  if (m_opponent->ClipTime() > kDazed) m_player->PerformRipOffOnQTESuccess();
}

void GalleryFight::ShowScreen(const std::string& name) {
  const RobotFightAnalysis& record = FightAnalysisData::Instance().m_objUserRobotAnalysisData;
  LogInfo("{} after {:.1f} s: {} has {:.0f} health left, landed {} of {} blows and took {}", name, Time::Game(), player,
          record.m_iHealthRemaining, record.m_iTotalHitsLanded, record.m_iTotalHits, record.m_iTotalHitsTaken);
}
