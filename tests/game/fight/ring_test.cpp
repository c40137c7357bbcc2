#include "tests/game/fight/ring_test.h"

#include "engine/core/layers.h"

namespace {

bool Loops(CharacterState state) {
  using enum CharacterState;
  return FightStates::IsBlock(state) || FightStates::IsOneOf(state, Stance, Forward, Backward, WeakStance);
}

/// A model without bones, clips or weapons.
struct BareModel final : RobotConfig {
  explicit BareModel(std::shared_ptr<RobotInfo> info) : RobotConfig(std::move(info), eRobotPaintKind::STOCK_FIGHTER) {}
  std::map<CharacterState, std::string> NameUniqueAnims() const override { return {}; }
  std::string OwnerOfHeavyMove(const std::string&) const override { return {}; }
  std::string OwnerOfTaunt() const override { return {}; }
};

}  // namespace

void NotedScreens::StartRipOffBubblePopQTEvents() {
  if (std::exchange(hasFinisherBegun, true)) return;
  for (AnimationController* robot : FindComponents<AnimationController>()) {
    if (robot->m_ePlayerType == ePlayerType::USER_ROBOT) robot->In<&AnimationController::PerformWinOnRipOffQTEFail>(1);
  }
}

RingTest::Robot::Robot(const std::string& name, float z, float angle) : object(Object::Make(name)) {
  object->SetPosition({0, 0, z});
  object->SetAngles({0, angle, 0});
  object->SetLayer(Layers::Of("CharacterCapsule"));
  Object::Make("Robot", object);
  clips = object->Add<ClipPlayer>();
  capsule = object->Add<CapsuleCollider>();
  capsule->radius = 0.6f;
  capsule->height = 2.4f;
  capsule->center = {0, 1.2f, 0};
  machine = object->Add<AnimationController>();
  if (name.starts_with("Opponent")) machine->m_ePlayerType = ePlayerType::OPPONENT_ROBOT;
  auto info = std::make_shared<RobotInfo>("alpha");
  info->SetMyAPS({100, 80, 0});
  machine->robotConfiguration = std::make_shared<BareModel>(info);
  machine->robotConfiguration->Robot_Name = name.substr(name.find('_') + 1);
  health = machine->m_objHealthSystem = object->Add<RobotHealthSystem>();
  health->InitHealthSystemSpecs(*info);
  gauge = machine->battleGauge = object->Add<BattleGauge>();
  gauge->MAX_SPLVL_UNLOCKED = eSP_LEVEL::LEVEL_3;
  for (int i = 1; i < static_cast<int>(Last); ++i) {
    const auto state = static_cast<CharacterState>(i);
    AddClip(state, Loops(state));
    AnimationInfo& move = machine->Move(state);
    move.animName = NameOf(state);
    move.nextState = Loops(state) ? None : Stance;
    if (FightStates::IsOneOf(state, FallDown, Corpse, Win)) move.nextState = None;
    if (FightStates::IsSpecialMoveReaction(state) || state == Knockdown) move.nextState = GetUp;
    move.animOverFrameTime = 0.5f;
    if (!FightStates::IsAction(state) && !FightStates::IsSpecialMove(state)) continue;
    move.hitFrameTime = FightStates::IsAction(state) ? 10 / Clip::kFrameRate : -1;
    move.hitDist = move.hitRange = 2;
    move.damageVal = 1;
    move.bgp = 8;
  }
}

void RingTest::Robot::AddClip(CharacterState state, bool loops, glm::vec3 way) {
  auto clip = std::make_shared<Clip>();
  clip->name = NameOf(state);
  clip->frames = 20;
  clip->loops = loops;
  Clip::Node& body = clip->nodes.emplace_back();
  body.path = "Robot";
  for (int i = 0; i <= clip->frames; ++i) {
    body.positions.push_back(way * (static_cast<float>(i) / static_cast<float>(clip->frames)));
  }
  clips->AddClip(clip);
}

RingTest::RingTest() {
  record.m_CriticalDamageFileName = "no";
  for (auto [one, other] : {std::pair(&player, &opponent), std::pair(&opponent, &player)}) {
    one->machine->opponent = other->object;
    one->machine->opponentAnimController = other->machine;
    one->machine->observer = observer;
    one->object->Add<CollisionController>();
  }
  for (Robot* robot : {&player, &opponent}) {
    robot->object->Add<RootMotionComputer>();
    robot->machine->InitOtherCompObject();
  }
  GameStateMachine::SetState(GameState::Fight_With_AI);
  Run(1);
  player.machine->SetState(Stance);
  opponent.machine->SetState(Stance);
  Run(1);
}
