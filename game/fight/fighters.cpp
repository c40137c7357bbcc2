#include "game/fight/fighters.h"

#include "engine/content/text_file.h"
#include "engine/core/layers.h"
#include "engine/physics/collider.h"
#include "engine/scene/template.h"
#include "engine/ui/controls/progress_bar.h"
#include "engine/ui/label.h"
#include "game/assets/asset_bundles.h"
#include "game/fight/animation_controller.h"
#include "game/fight/battle_gauge.h"
#include "game/fight/boosts/ai_buff_decision_system.h"
#include "game/fight/boosts/tappable_buff_system.h"
#include "game/fight/clip_events/animation_events.h"
#include "game/fight/collision_controller.h"
#include "game/fight/new_ai_controller.h"
#include "game/fight/robot_health_system.h"
#include "game/fight/special_camera.h"
#include "game/picture/post_processing.h"
#include "game/robots/model/robot_config.h"
#include "game/robots/model/root_motion_computer.h"
#include "game/robots/robot_info.h"
#include "game/state/table_lines.h"
#include "game/state/utility_scene.h"

namespace {

/// Screens and controls find the robots by these names.
const char* NameOfSide(ePlayerType side) { return side == ePlayerType::USER_ROBOT ? "Player" : "Opponent"; }

struct CapsuleSize {
  float radius = 0.6f;
  float height = 2.4f;
};
CapsuleSize FindCapsuleSize(const std::string& robot) {
  CapsuleSize size;
  const std::string path = "Data/capsule_size";
  const auto table = AssetBundles::LoadResource<TextFile>(path);
  ReadTable(path, table ? table->Text() : "", [&](const TableLine& line) {
    if (line.Text(0) == robot) size = {line.Float(1), line.Float(2)};
  });
  return size;
}

Object* BarsOf(const AnimationController& robot) {
  const bool isPlayer = robot.m_ePlayerType == ePlayerType::USER_ROBOT;
  return Utility::FindTransform(FindObject("HUD"), isPlayer ? "LeftBar" : "RightBar");
}

void ConnectBars(AnimationController& robot) {
  Object* bars = BarsOf(robot);
  if (!bars) return;
  const auto bar = [bars](const char* name) { return Utility::FindComponentInChildren<ProgressBar>(bars, name, true); };
  RobotHealthSystem& health = *robot.m_objHealthSystem;
  health.m_objRobot_Health_Bar = bar("healthbar");
  health.m_objGlowRobot_Health_Bar = bar("glowhealthbar");
  health.m_objtmp_Health_Bar = bar("tmphealthbar");
  health.m_objHealth_value = Utility::FindComponentInChildren<Label>(bars, "healthvalue", true);
  robot.battleGauge->SetBattleMeterBar(bar("battlemeter"));
}

}  // namespace

AnimationController& Fighters::Make(ePlayerType side, std::shared_ptr<RobotConfig> model) {
  Object& robot = *model->Torso;
  robot.SetName(fmt::format("{}_{}", NameOfSide(side), model->Robot_Name));
  robot.SetLayer(Layers::Of("CharacterCapsule"));
  const CapsuleSize size = FindCapsuleSize(model->Robot_Name);
  auto* capsule = robot.Add<CapsuleCollider>();
  capsule->radius = size.radius;
  capsule->height = size.height;
  capsule->center = {0, size.height / 2, 0};

  auto* machine = robot.Add<AnimationController>();
  machine->m_ePlayerType = side;
  machine->robotConfiguration = std::move(model);
  machine->m_objHealthSystem = robot.Add<RobotHealthSystem>();
  machine->battleGauge = robot.Add<BattleGauge>();
  robot.Add<AnimationEvents>();
  robot.Add<CollisionController>();
  robot.Add<RootMotionComputer>();
  return *machine;
}

void Fighters::Prepare(AnimationController& robot) {
  const RobotInfo& info = *robot.robotConfiguration->m_objRobotInfo;
  ConnectBars(robot);
  robot.m_objHealthSystem->InitHealthSystemSpecs(info);
  robot.battleGauge->InitBattleGuageConstants(info);
  robot.m_hitReachType = info.HitReach();
  robot.AnimationInfoLoader();
}

void Fighters::Pair(AnimationController& player, AnimationController& opponent) {
  const std::pair<AnimationController&, AnimationController&> sides[] = {{player, opponent}, {opponent, player}};
  for (const auto& [robot, other] : sides) {
    robot.opponent = other.object;
    robot.opponentAnimController = &other;
    robot.robotConfiguration->LoadUniqueReactionInfo(*other.robotConfiguration);
  }
  for (const auto& [robot, other] : sides) {
    const RobotInfo &info = *robot.robotConfiguration->m_objRobotInfo,
                    &otherInfo = *other.robotConfiguration->m_objRobotInfo;
    robot.robotConfiguration->LoadUniqueReactions();
    robot.UniqueReactionInfoLoader();
    robot.m_objHealthSystem->SetRPSDamage(info, otherInfo);
    robot.m_objHealthSystem->InitCriticalHealthProb(otherInfo);
    robot.InitOtherCompObject();
  }
  for (const auto& [robot, other] : sides) {
    robot.animevent->CreateAnimationEventCommonMoves();
    robot.animevent->CreateAnimationEventsUniqueMoves();
  }
}

NewAIController& Fighters::AddComputer(AnimationController& robot) {
  const RobotInfo& info = *robot.robotConfiguration->m_objRobotInfo;
  auto* computer = robot.object->Add<NewAIController>();
  computer->settingsArray = {NewAIController::ReadSheetText(info.AISheetName()),
                             NewAIController::ReadSheetText("AINewPractice")};
  computer->m_eRobotBehavior = info.RobotBehavior();
  computer->SetDiffculty(0);
  robot.m_objAIComponent = computer;
  return *computer;
}

TappableBuffSystem* Fighters::AddBoosts(AnimationController& robot, const BoostSystem::Slots& boosts) {
  Object* bars = BarsOf(robot);
  if (!bars) return nullptr;
  auto* system = bars->GetOrAdd<TappableBuffSystem>();
  system->SetMyAnimController(robot);
  system->EquipTappableBoost(boosts);
  if (robot.m_ePlayerType == ePlayerType::OPPONENT_ROBOT) bars->GetOrAdd<AIBuffDecisionSystem>();
  return system;
}

SpecialCamera* Fighters::AddSpecialCamera(AnimationController& robot) {
  Object* rig = MakeFromTemplate("prefabs3D/specialcamera");
  if (!rig) return nullptr;
  const RobotConfig& model = *robot.robotConfiguration;
  rig->SetName(fmt::format("{}SPCam_{}", NameOfSide(robot.m_ePlayerType), model.Robot_Name));
  auto* camera = rig->GetBelow<SpecialCamera>(true);
  if (!camera) return nullptr;
  robot.m_objSpecialCamera = camera;
  // A copy of the player's robot moves like that one, whatever its record says.
  const RobotInfo& info = *model.m_objRobotInfo;
  if (info.m_bIsCustomRobot && model.Robot_Name == info.m_strRobotName) {
    camera->LoadCameraAnimationsForBYOR(model);
  } else {
    camera->LoadCameraAnimations(model);
  }
  if (auto* look = rig->GetBelow<PostProcessing>(true)) look->CopyValuesFromGameCam();
  return camera;
}
