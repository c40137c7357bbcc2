// The teams of a fight of teams, from the mode's rosters.
#include "game/arena/fight_mode.h"
#include "game/arena/in_game_controller.h"
#include "game/arena/init_game.h"
#include "game/effects/blows/dynamic_vfx.h"
#include "game/fight/animation_controller.h"
#include "game/fight/battle_gauge.h"
#include "game/fight/boosts/tappable_buff_system.h"
#include "game/fight/controls/user_input_controller.h"
#include "game/fight/fighters.h"
#include "game/fight/new_ai_controller.h"
#include "game/fight/robot_health_system.h"
#include "game/fight/tag_team_controller.h"
#include "game/robots/model/robot_config.h"
#include "game/robots/robot_info.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/purse/user_data.h"
#include "game/state/scene_change.h"

using enum ePlayerType;

void InitGame::Tag_InstantiateGame() {
  FightAnalysisData::Instance().ClearPlayerFightTime();
  const FightTeams teams = FightMode::Current().Teams();
  if (teams.players.empty() || teams.opponents.empty()) return CallOffFight("a team has no robots");
  auto* controller = Object::Make("TagTeam")->Add<TagTeamController>();
  controller->object->Add<UserInputController>();
  for (const ePlayerType side : {USER_ROBOT, OPPONENT_ROBOT}) {
    for (const TeamMember& member : side == USER_ROBOT ? teams.players : teams.opponents) {
      AnimationController* robot = MakeTeamRobot(side, member);
      if (!robot) return CallOffFight("there is no model of " + member.robot->m_strRobotName);
      controller->AddRobot(*robot);
    }
  }
  controller->InitTeam();
  m_isCarryForwardMatch = teams.isCarryForwardMatch;
  for (const ePlayerType side : {USER_ROBOT, OPPONENT_ROBOT}) At(side).m_acRobot = &controller->TeamOf(side).InRing();
  m_objAI = Robot(OPPONENT_ROBOT).m_objAIComponent;
  BoostSystem& boosts = UserData::Instance().m_BoostSystem;
  boosts.LoadBoostsFromPref();
  m_objIGMenu->m_objTappableBuffSysPlayer = Fighters::AddBoosts(Robot(USER_ROBOT), boosts.m_PlayerBoosts);
  m_objIGMenu->m_objTappableBuffSysOpponent = Fighters::AddBoosts(Robot(OPPONENT_ROBOT), boosts.m_AIBoosts);
}

/// It stands where its side begins.
AnimationController* InitGame::MakeTeamRobot(ePlayerType side, const TeamMember& member) {
  member.robot->Type = static_cast<RobotType>(side);
  const auto model =
      RobotConfig::Make(member.robot, Globals::NextLeveltoLoad, eGameAnimationCategoryMode::NORMAL_GAMEPLAY);
  if (!model->Torso) return nullptr;
  AnimationController& robot = Fighters::Make(side, model);
  Place(*robot.object, *At(side).m_transSpawnObject);
  robot.InitialTransform = At(side).m_transSpawnObject;
  robot.myPos = robot.object->Position();
  robot.myRot = robot.object->Rotation();
  Fighters::Prepare(robot);
  if (member.health) robot.m_objHealthSystem->SetCurrentHealth(*member.health);
  robot.battleGauge->SetBattleGaugePoints(member.gauge);
  Fighters::AddSpecialCamera(robot);
  DynamicVFX::StartVFX(robot.object);
  if (side == USER_ROBOT) return &robot;
  NewAIController& computer = Fighters::AddComputer(robot);
  // All of them fight by one sheet: the parts in the team tell them apart.
  computer.settingsArray[0] = NewAIController::ReadSheetText("AINew");
  return &robot;
}
