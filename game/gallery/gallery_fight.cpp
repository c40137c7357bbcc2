#include "game/gallery/gallery_fight.h"

#include "engine/animation/clip_player.h"
#include "engine/content/content_files.h"
#include "engine/core/clock.h"
#include "engine/core/layers.h"
#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/input/input.h"
#include "engine/physics/collider.h"
#include "engine/scene/template.h"
#include "game/fight/animation_controller.h"
#include "game/fight/battle_gauge.h"
#include "game/fight/collision_controller.h"
#include "game/fight/controls/action_button.h"
#include "game/fight/controls/user_input_controller.h"
#include "game/fight/game_events_screen.h"
#include "game/fight/game_state_machine.h"
#include "game/fight/robot_health_system.h"
#include "game/robots/model/robot_config.h"
#include "game/robots/model/root_motion_computer.h"
#include "game/robots/robot_info.h"
#include "game/robots/robots_info.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals_text.h"

using enum CharacterState;

namespace {

const auto s_class = RegisterComponent<GalleryFight>();

void AddClip(ClipPlayer& player, const std::string& path, const std::string& name) {
  if (!ContentFiles::Find(path + name, {".clip"})) return;
  if (const auto holder = LoadAsset<ClipHolder>(path + name)) player.AddClip(holder->Find(name), name);
}

struct BareModel final : RobotConfig {
  explicit BareModel(const std::string& name)
      : RobotConfig(std::make_shared<RobotInfo>(name), eRobotPaintKind::STOCK_FIGHTER) {}
  void ApplyBuffColor(eBuff) override {}
};

std::shared_ptr<RobotConfig> Configure(const std::string& name) {
  auto config = std::make_shared<BareModel>(name);
  for (int i = static_cast<int>(Intro); i <= static_cast<int>(RipOffFail); ++i) {
    const auto state = static_cast<CharacterState>(i);
    config->UniqueAnimNames[state] = name + "_" + Globals::ToLower(NameOf(state));
  }
  return config;
}

void LearnReactions(RobotConfig& robot, const RobotConfig& other) {
  for (const auto& [move, reaction, block] : {std::tuple(SpecialMove1, SpecialMove1Reaction, SpecialMove1BlockReaction),
                                              std::tuple(SpecialMove2, SpecialMove2Reaction, SpecialMove2BlockReaction),
                                              std::tuple(SpecialMove3, SpecialMove3Reaction, SpecialMove3BlockReaction),
                                              std::tuple(RipOff, RipOffReaction, RipOffReaction)}) {
    const std::string& clip = other.UniqueAnimNames.at(move);
    robot.UniqueReactionNames[block] = clip + "blockreaction";
    robot.UniqueReactionNames[reaction] = clip + "reaction";
  }
}

void LoadClips(ClipPlayer& player, const RobotConfig& robot, const std::string& other) {
  for (int i = static_cast<int>(Stance); i < static_cast<int>(Intro); ++i) {
    const std::string name(FightStates::CommonClipName(static_cast<CharacterState>(i)));
    for (const char* folder : {"basic", "action", "reaction"}) {
      AddClip(player, fmt::format("robots/animation/{}/robot@", folder), name);
    }
  }
  const std::string own = "robots_ab/" + robot.Robot_Name + "/animation/";
  AddClip(player, own + "taunt/robot@", "infighttaunt");
  for (const auto& [state, name] : robot.UniqueAnimNames) AddClip(player, own + "unique/robot@", name);
  for (const auto& [state, name] : robot.UniqueReactionNames) {
    AddClip(player, "robots_ab/" + other + "/animation/uniquereaction/robot@", name);
    AddClip(player, "robots_ab/" + other + "/animation/uniqueblockreaction/robot@", name);
  }
}

}  // namespace

void GalleryFight::Describe(Members& m) { m("player", player)("opponent", opponent)("aggressiveness", aggressiveness); }

AnimationController* GalleryFight::MakeRobot(const std::string& name, const char* side) {
  const Object* mark = FindObject(side);
  Object* robot = MakeFromTemplate("robots_ab/" + name + "/fbx/" + name);
  if (!mark || !robot) return nullptr;
  robot->SetName(std::string(side) + "_" + name);
  robot->SetPosition(mark->Position());
  robot->SetRotation(mark->Rotation());
  robot->SetLayer(Layers::Of("CharacterCapsule"));
  robot->GetOrAdd<ClipPlayer>();
  auto* capsule = robot->Add<CapsuleCollider>();
  capsule->radius = 0.6f;
  capsule->height = 2.4f;
  capsule->center = {0, 1.2f, 0};
  auto* machine = robot->Add<AnimationController>();
  machine->robotConfiguration = Configure(name);
  machine->InitialTransform = FindObject(side);
  machine->myPos = robot->Position();
  machine->myRot = robot->Rotation();
  return machine;
}

void GalleryFight::Created() {
  GameStateMachine::SetState(GameState::Init);
  CRobotsInfo::Instance().LoadNow();
  FightAnalysisData::Instance().m_CriticalDamageFileName = "no";
  m_player = MakeRobot(player, "Player");
  m_opponent = MakeRobot(opponent, "Opponent");
  if (!m_player || !m_opponent) return;
  const std::pair<AnimationController*, AnimationController*> sides[] = {{m_player, m_opponent},
                                                                         {m_opponent, m_player}};
  for (const auto& [robot, other] : sides) {
    RobotConfig& config = *robot->robotConfiguration;
    LearnReactions(config, *other->robotConfiguration);
    LoadClips(*robot->object->Get<ClipPlayer>(), config, other->robotConfiguration->Robot_Name);
    robot->opponent = other->object;
    robot->opponentAnimController = other;
    robot->m_objHealthSystem = robot->object->Add<RobotHealthSystem>();
  }
  for (const auto& [robot, other] : sides) {
    const RobotInfo& info = *robot->robotConfiguration->m_objRobotInfo;
    robot->m_objHealthSystem->InitHealthSystemSpecs(info);
    robot->battleGauge = robot->object->Add<BattleGauge>();
    robot->battleGauge->InitBattleGuageConstants(info);
    robot->m_hitReachType = info.HitReach();
    robot->AnimationInfoLoader();
    robot->object->Add<CollisionController>()->opponent = other->object;
    robot->object->Add<RootMotionComputer>();
  }
  m_player->InitOtherCompObject();
  m_opponent->InitOtherCompObject();
  MakeControls();
  if (Object* camera = FindObject("Game Camera")) {
    auto* follows = camera->GetOrAdd<GameCamera>();
    follows->Robot1 = m_player->object;
    follows->Robot2 = m_opponent->object;
    follows->Snap();
  }
}

void GalleryFight::MakeControls() {
  m_controls = MakeFromTemplate("ingame_menuprefabs/controls/controls");
  if (!m_controls) return;
  m_controls->SetParent(object, false);
  for (ActionButton* button : m_controls->GetAllBelow<ActionButton>()) {
    button->bIsControlEnabled = true;
    if (button->object->Name() == "SpecialButton") m_specialButton = button->object;
  }
  m_player->object->Add<UserInputController>()->InitController(m_player->object->Name(), m_opponent->object->Name());
}

void GalleryFight::HideControls() {
  if (m_controls) m_controls->SetActive(false);
}

void GalleryFight::Update() {
  if (!m_player || !m_opponent) return;
  m_isPlayed |= Input::IsAnythingPressed();
  if (m_specialButton) m_specialButton->SetActive(m_player->battleGauge->IsInSpecial());
  if (m_player->GetState() == None) {
    m_player->SetState(Stance);
    m_opponent->SetState(Stance);
    GameStateMachine::SetState(GameState::Fight_With_AI);
  }
  if (GameStateMachine::GetState() != GameState::Fight_With_AI) return;
  for (AnimationController* robot : {m_player.Get(), m_opponent.Get()}) {
    const bool isPlayed = m_isPlayed && robot == m_player;
    if (!isPlayed && robot->IsReadyToAct() && robot->GetState() != WeakStance) Decide(*robot);
  }
}

/// Boxes without much thought: comes near, then hits, blocks, dodges or makes room by chance.
void GalleryFight::Decide(AnimationController& robot) const {
  if (robot.battleGauge->CheckSpecailMoveAvailable() && robot.IsOpponentInRange(SpecialMove1)) {
    return robot.PerformSpecialMove(robot.battleGauge->GetSpecialmove());
  }
  if (!robot.IsOpponentInRange(LeftPunch)) return robot.SetState(Forward);
  const bool isWaiting = FightStates::IsBlock(robot.GetState()) || robot.GetState() == Backward;
  if (isWaiting && robot.ClipTime() < 0.7f) return;
  if (Random::Value() < aggressiveness) {
    return robot.SetState(
        static_cast<CharacterState>(Random::Range(static_cast<int>(LeftPunch), static_cast<int>(UpperBlock))));
  }
  constexpr CharacterState kOthers[] = {UpperBlock, Backward, DodgeLeft, DodgeRight};
  robot.SetState(kOthers[Random::Range(0, static_cast<int>(std::size(kOthers)))]);
}

GameEventsScreen* GalleryFight::EventsScreen() { return object->Get<GameEventsScreen>(); }

void GalleryFight::ShowScreen(const std::string& name) {
  const RobotFightAnalysis& record = FightAnalysisData::Instance().m_objUserRobotAnalysisData;
  LogInfo("{} after {:.1f} s: {} has {:.0f} health left, landed {} of {} blows and took {}", name, Time::Game(), player,
          record.m_iHealthRemaining, record.m_iTotalHitsLanded, record.m_iTotalHits, record.m_iTotalHitsTaken);
}

void GalleryFight::PlayMusic(eIngameMusicType music) { LogInfo("{:.1f} s: {}", Time::Game(), NameOf(music)); }
