// The robots of a fight, from the records that the menu has left.
#include "engine/scene/scenes.h"
#include "game/arena/fight_mode.h"
#include "game/arena/in_game_controller.h"
#include "game/arena/init_game.h"
#include "game/fight/animation_controller.h"
#include "game/fight/boosts/tappable_buff_system.h"
#include "game/fight/controls/user_input_controller.h"
#include "game/fight/fighters.h"
#include "game/fight/game_camera.h"
#include "game/fight/new_ai_controller.h"
#include "game/fight/robot_health_system.h"
#include "game/robots/model/robot_config.h"
#include "game/robots/player_robot_info.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals.h"
#include "game/state/globals_saved.h"
#include "game/state/purse/user_data.h"
#include "game/state/scene_change.h"
#include "game/state/upper_game.h"

using enum ePlayerType;
using Globals::TutorialScreenInfo::IsFirstFight;

namespace {

// Who fights when an arena is opened without a menu.
constexpr const char* Testing_PlayerRobotName = "vantor";
constexpr const char* Testing_OpponentRobotName = "kordath";

constexpr std::array kSides = {USER_ROBOT, OPPONENT_ROBOT};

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

/// The last fight of the two highest tiers is against a robot in the player's own shape, which puts itself together in
/// the ring.
FighterOptions OptionsOfOpponent() {
  const bool isBoss =
      FightAnalysisData::Instance().m_eFightModePlayed == eGameModes::TOURNAMENT && UpperGame::IsItVorivFight();
  return {.isAnimatedParts = isBoss, .enableParticle = !isBoss};
}

}  // namespace

void InitGame::InstantiateGame() {
  ForgetLastFight();
  if (Globals::isTagMode) return Tag_InstantiateGame();
  ChooseTestRobots();
  BuildRobots();
  for (const ePlayerType side : kSides) {
    if (!Config(side)->Torso)
      return CallOffFight("there is no model of " + Config(side)->m_objRobotInfo->m_strRobotName);
  }
  for (const ePlayerType side : kSides) At(side).m_acRobot = &Fighters::Make(side, Config(side));
  AnimationController &player = Robot(USER_ROBOT), &opponent = Robot(OPPONENT_ROBOT);
  FightModifiers::InitCustomRobotAbilities(player, opponent);
  for (const ePlayerType side : kSides) Fighters::Prepare(Robot(side));
  RobotHealthSystem& health = *player.m_objHealthSystem;
  if (const auto left = FightMode::Current().HealthOfPlayer(health.MaxHealth())) health.SetCurrentHealth(*left);
  Fighters::Pair(player, opponent);
  for (const ePlayerType side : kSides) Fighters::AddSpecialCamera(Robot(side));
  AddOpponentsMind();
  constexpr eTappableBuff kNone = eTappableBuff::INVALID;
  m_objIGMenu->m_objTappableBuffSysPlayer = Fighters::AddBoosts(player, {FightModifiers::PlayerBoost(), kNone, kNone});
  m_objIGMenu->m_objTappableBuffSysOpponent =
      Fighters::AddBoosts(opponent, {FightModifiers::OpponentBoost(), kNone, kNone});
  FightModifiers::InitChFightModifiers(player, opponent);
  FightModifiers::InitDDA(player, opponent);
  FightModifiers::AdmonetizationIncreaseDamageFactor(opponent);
  player.object->Add<UserInputController>()->InitController(player.object->Name(), opponent.object->Name());
  if (m_objGameCamera) {
    m_objGameCamera->Robot1 = player.object;
    m_objGameCamera->Robot2 = opponent.object;
  }
  In<&InitGame::LoadSFX>(0.25);
}

void InitGame::BuildRobots() {
  const std::string& arena = Globals::NextLeveltoLoad;
  constexpr auto kCategory = eGameAnimationCategoryMode::NORMAL_GAMEPLAY;
  if (IsFirstFight()) Globals::playerRobot->eSpLevel = eSP_LEVEL::LEVEL_3;  // its lessons need all special moves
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

void InitGame::AddOpponentsMind() {
  m_objAI = &Fighters::AddComputer(Robot(OPPONENT_ROBOT));
  if (IsFirstFight()) m_objAI->settingsArray[0] = NewAIController::ReadSheetText("AITutorial");
  m_objAI->ripOffLevel = Globals::aiRipOffLevel;
  const eGameModes mode = FightAnalysisData::Instance().m_eFightModePlayed;
  const bool isPractice =
      mode == eGameModes::FREESPARRING && UpperGame::GetFight().sparringDifficulty == eFreeSparringDifficulty::PRACTICE;
  m_objAI->SetDiffculty(mode != eGameModes::CHALLENGE && (isPractice || IsFirstFight()) ? 1 : 0);
  for (const ePlayerType side : kSides) Robot(side).observer = m_objAI;
}

void InitGame::LoadSFX() {
  m_objIGMenu->LoadRobotSpecificSFX(Globals::playerRobot->m_strRobotName, Globals::opponentRobot->m_strRobotName);
}
