// The robots of a fight and everything that fights with them, in the order in which it needs each other.
#include "engine/content/text_file.h"
#include "engine/core/layers.h"
#include "engine/physics/collider.h"
#include "engine/render/shader_values.h"
#include "engine/scene/scenes.h"
#include "engine/scene/template.h"
#include "engine/ui/controls/progress_bar.h"
#include "engine/ui/label.h"
#include "game/arena/fight_modifiers.h"
#include "game/arena/in_game_controller.h"
#include "game/arena/init_game.h"
#include "game/arena/upper_arena.h"
#include "game/assets/asset_bundles.h"
#include "game/fight/animation_controller.h"
#include "game/fight/battle_gauge.h"
#include "game/fight/clip_events/animation_events.h"
#include "game/fight/collision_controller.h"
#include "game/fight/controls/user_input_controller.h"
#include "game/fight/game_camera.h"
#include "game/fight/new_ai_controller.h"
#include "game/fight/robot_health_system.h"
#include "game/fight/special_camera.h"
#include "game/picture/post_processing.h"
#include "game/robots/built_robots.h"
#include "game/robots/model/robot_config.h"
#include "game/robots/model/root_motion_computer.h"
#include "game/robots/player_robot_info.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals.h"
#include "game/state/globals_saved.h"
#include "game/state/purse/user_data.h"
#include "game/state/table_lines.h"
#include "game/state/upper_game.h"
#include "game/state/utility_scene.h"

using enum ePlayerType;
using Globals::TutorialScreenInfo::IsFirstFight;

namespace {

// Who fights when an arena is opened without a menu.
constexpr const char* Testing_PlayerRobotName = "vantor";
constexpr const char* Testing_OpponentRobotName = "kordath";

constexpr std::array kSides = {USER_ROBOT, OPPONENT_ROBOT};
ePlayerType Other(ePlayerType side) { return side == USER_ROBOT ? OPPONENT_ROBOT : USER_ROBOT; }
const char* NameOfSide(ePlayerType side) { return side == USER_ROBOT ? "Player" : "Opponent"; }

std::shared_ptr<RobotConfig>& Config(ePlayerType side) {
  return side == USER_ROBOT ? InitGame::m_objPlayerRobotConfig : InitGame::m_objOpponentRobotConfig;
}

/// A new fight counts anew, whichever way leads into it. The mode's part of the record stays.
void ForgetLastFight() {
  FightAnalysisData& fight = FightAnalysisData::Instance();
  fight.m_objUserRobotAnalysisData.ResetAnalysisData();
  fight.m_objOpponentRobotAnalysisData.ResetAnalysisData();
  fight.m_bIsTimeUp = false;
  fight.m_bIsLPButtonPress = fight.m_bIsHPButtonPress = true;
}

/// So that an arena can be opened alone.
void ChooseTestRobots() {
  eGameModes& mode = FightAnalysisData::Instance().m_eFightModePlayed;
  if (!Globals::playerRobot && mode == eGameModes::NONE) mode = eGameModes::FREESPARRING;
  if (!Globals::playerRobot) {
    Globals::playerRobot = std::make_shared<PlayerRobotInfo>(Testing_PlayerRobotName);
    Globals::eCurrLoadingType = UpperGame::GetProgress().tier >= 3 ? eLoadingType::LOADING9 : eLoadingType::LOADING2;
    Globals::NextLeveltoLoad = Scenes::CurrentName();
  }
  if (!Globals::opponentRobot) Globals::opponentRobot = std::make_shared<RobotInfo>(Testing_OpponentRobotName);
}

/// The last fight of the two highest tiers is against a robot in the player's own shape. One that can't be built from
/// parts comes as a copy that is made of an element.
FighterOptions OptionsOfOpponent() {
  const FightAnalysisData& fight = FightAnalysisData::Instance();
  const bool isBoss = fight.m_eFightModePlayed == eGameModes::TOURNAMENT && UpperGame::IsItVorivFight();
  FighterOptions options{.isAnimatedParts = isBoss, .enableParticle = !isBoss};
  const RobotInfo& player = *Globals::playerRobot;
  if (isBoss && !player.m_bIsCustomRobot && Globals::isNotHaveByorParts(player.m_strRobotName)) {
    options.element = fight.m_FightTier == 3 ? eElement::DARKMATTER : eElement::ELECTRIC;
    options.elementalRobotName = player.m_strRobotName;
  }
  return options;
}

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

void AddCapsule(const RobotConfig& config) {
  const CapsuleSize size = FindCapsuleSize(config.Robot_Name);
  auto* capsule = config.Torso->Add<CapsuleCollider>();
  capsule->radius = size.radius;
  capsule->height = size.height;
  capsule->center = {0, size.height / 2, 0};
  config.Torso->SetLayer(Layers::Of("CharacterCapsule"));
}

}  // namespace

void InitGame::InstantiateGame() {
  ForgetLastFight();
  ChooseTestRobots();
  BuildRobots();
  if (!Config(USER_ROBOT)->Torso || !Config(OPPONENT_ROBOT)->Torso) {
    LogError("there is no fight without the models of {} and {}", Globals::playerRobot->m_strRobotName,
             Globals::opponentRobot->m_strRobotName);
    return;
  }
  for (const ePlayerType side : kSides) {
    Object* robot = Config(side)->Torso;
    // Screens and controls find the robots by these names.
    robot->SetName(std::string(NameOfSide(side)) + "_" + Config(side)->Robot_Name);
    At(side).m_goRobot = robot;
    AddCapsule(*Config(side));
  }
  if (m_objGameCamera) {
    m_objGameCamera->Robot1 = At(USER_ROBOT).m_goRobot;
    m_objGameCamera->Robot2 = At(OPPONENT_ROBOT).m_goRobot;
  }
  AddControllersAndEvents();
  for (const ePlayerType side : kSides) {
    At(side).m_goRobot->Add<CollisionController>()->opponent = At(Other(side)).m_goRobot;
  }
  AddOpponentsMind();
  for (const ePlayerType side : kSides) At(side).m_goRobot->Add<RootMotionComputer>();
  for (const ePlayerType side : kSides) At(side).m_acRobot->InitOtherCompObject();

  AnimationController &player = *At(USER_ROBOT).m_acRobot, &opponent = *At(OPPONENT_ROBOT).m_acRobot;
  FightModifiers::InitChFightModifiers(player, opponent);
  FightModifiers::InitDDA(player, opponent);
  FightModifiers::AdmonetizationIncreaseDamageFactor(opponent);
  player.object->Add<UserInputController>()->InitController(player.object->Name(), opponent.object->Name());
  In<&InitGame::LoadSFX>(0.25);
}

void InitGame::BuildRobots() {
  const std::string& arena = Globals::NextLeveltoLoad;
  constexpr auto kCategory = eGameAnimationCategoryMode::NORMAL_GAMEPLAY;
  At(USER_ROBOT).m_objRobotInfo = Globals::playerRobot;
  At(OPPONENT_ROBOT).m_objRobotInfo = Globals::opponentRobot;
  Config(USER_ROBOT) =
      RobotConfig::Make(Globals::playerRobot, arena, kCategory,
                        {.isAnimatedParts = Globals::playerRobot->m_bIsCustomRobot, .enableParticle = false});
  Config(OPPONENT_ROBOT) = RobotConfig::Make(Globals::opponentRobot, arena, kCategory, OptionsOfOpponent());
  if (IsFirstFight()) {
    Config(USER_ROBOT)->LoadVantorDreamFightAnimations();
    Config(OPPONENT_ROBOT)->LoadKordathDreamFightAnimations();
  }
  const UserData& user = UserData::Instance();
  if (user.bIsBuffLifeOver()) {
    Config(USER_ROBOT)->ResetBuffAllBodyDefaultColor();
  } else {
    Config(USER_ROBOT)->ApplyBuffColor(user.CurrentTinkerBuff());
  }
}

// ---- What belongs to each robot ----

void InitGame::AddControllersAndEvents() {
  for (const ePlayerType side : kSides) Config(side)->LoadUniqueReactionInfo(*Config(Other(side)));
  for (const ePlayerType side : kSides) Config(side)->LoadUniqueReactions();
  for (const ePlayerType side : kSides) At(side).m_acRobot = At(side).m_goRobot->Add<AnimationController>();
  for (const ePlayerType side : kSides) {
    AnimationController& robot = *At(side).m_acRobot;
    robot.robotConfiguration = Config(side);
    robot.opponent = At(Other(side)).m_goRobot;
    robot.opponentAnimController = At(Other(side)).m_acRobot;
  }
  // Their abilities change what the health systems start with.
  FightModifiers::InitCustomRobotAbilities(*At(USER_ROBOT).m_acRobot, *At(OPPONENT_ROBOT).m_acRobot);
  for (const ePlayerType side : kSides) AddHealthAndGauge(side);
  for (const ePlayerType side : kSides) {
    At(side).m_acRobot->m_objHealthSystem->InitCriticalHealthProb(*Config(Other(side))->m_objRobotInfo);
  }
  for (const ePlayerType side : kSides) {
    AnimationController& robot = *At(side).m_acRobot;
    robot.m_hitReachType = At(side).m_objRobotInfo->HitReach();
    robot.AnimationInfoLoader();
    robot.animevent = At(side).m_animevent = robot.object->Add<AnimationEvents>();
  }
  for (const ePlayerType side : kSides) {
    At(side).m_animevent->CreateAnimationEventCommonMoves();
    At(side).m_animevent->CreateAnimationEventsUniqueMoves();
  }
  for (const ePlayerType side : kSides) AddSpecialCamera(side);
}

void InitGame::AddHealthAndGauge(ePlayerType side) {
  AnimationController& robot = *At(side).m_acRobot;
  const RobotInfo &own = *At(side).m_objRobotInfo, &other = *At(Other(side)).m_objRobotInfo;
  Object* bars = Utility::FindTransform(FindObject("HUD"), side == USER_ROBOT ? "LeftBar" : "RightBar");
  const auto bar = [bars](const char* name) { return Utility::FindComponentInChildren<ProgressBar>(bars, name, true); };
  auto* health = robot.object->Add<RobotHealthSystem>();
  robot.m_objHealthSystem = health;
  health->m_objRobot_Health_Bar = bar("healthbar");
  health->m_objGlowRobot_Health_Bar = bar("glowhealthbar");
  health->m_objtmp_Health_Bar = bar("tmphealthbar");
  health->m_objHealth_value = Utility::FindComponentInChildren<Label>(bars, "healthvalue", true);
  health->InitHealthSystemSpecs(own);
  if (side == USER_ROBOT && FightAnalysisData::Instance().m_eFightModePlayed == eGameModes::LIVE_EVENTS) {
    health->SetCurrentHealth(UpperArena::GetHealthInLiveEvent(health->MaxHealth()));
  }
  health->SetRPSDamage(own, other);

  robot.battleGauge = robot.object->Add<BattleGauge>();
  robot.battleGauge->SetBattleMeterBar(bar("battlemeter"));
  robot.battleGauge->InitBattleGuageConstants(own);
}

void InitGame::AddSpecialCamera(ePlayerType side) {
  Object* rig = MakeFromTemplate("prefabs3D/specialcamera");
  if (!rig) return;
  const RobotConfig& config = *Config(side);
  rig->SetName(std::string(NameOfSide(side)) + "SPCam_" + config.Robot_Name);
  auto* camera = rig->GetBelow<SpecialCamera>(true);
  At(side).m_objSPCam = At(side).m_acRobot->m_objSpecialCamera = camera;
  // A copy of the player's robot moves like that one, whatever its record says.
  const bool isBuilt =
      config.m_objRobotInfo->m_bIsCustomRobot && config.Robot_Name == config.m_objRobotInfo->m_strRobotName;
  if (isBuilt) {
    camera->LoadCameraAnimationsForBYOR(config);
  } else {
    camera->LoadCameraAnimations(config);
  }
  if (auto* look = rig->GetBelow<PostProcessing>(true)) look->CopyValuesFromGameCam();
}

void InitGame::AddOpponentsMind() {
  const RobotInfo& info = *At(OPPONENT_ROBOT).m_objRobotInfo;
  m_objAI = At(OPPONENT_ROBOT).m_goRobot->Add<NewAIController>();
  m_objAI->settingsArray = {NewAIController::ReadSheetText(IsFirstFight() ? "AITutorial" : info.AISheetName()),
                            NewAIController::ReadSheetText("AINewPractice")};
  m_objAI->ripOffLevel = Globals::aiRipOffLevel;
  m_objAI->m_eRobotBehavior = info.RobotBehavior();
  const eGameModes mode = FightAnalysisData::Instance().m_eFightModePlayed;
  const bool isPractice =
      mode == eGameModes::FREESPARRING && UpperGame::GetFight().sparringDifficulty == eFreeSparringDifficulty::PRACTICE;
  m_objAI->SetDiffculty(mode != eGameModes::CHALLENGE && (isPractice || IsFirstFight()) ? 1 : 0);
  for (const ePlayerType side : kSides) At(side).m_acRobot->observer = m_objAI;
  At(OPPONENT_ROBOT).m_acRobot->m_objAIComponent = m_objAI;
}

void InitGame::LoadSFX() {
  m_objIGMenu->LoadRobotSpecificSFX(Globals::playerRobot->m_strRobotName, Globals::opponentRobot->m_strRobotName);
}
