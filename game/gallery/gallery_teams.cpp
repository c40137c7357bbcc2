#include "game/gallery/gallery_teams.h"

#include "engine/core/log.h"
#include "engine/input/input.h"
#include "game/arena/fight_mode.h"
#include "game/arena/in_game_controller.h"
#include "game/fight/controls/user_input_controller.h"
#include "game/fight/critical_damage_system.h"
#include "game/fight/fighters.h"
#include "game/fight/new_ai_controller.h"
#include "game/fight/tag_team_controller.h"
#include "game/gallery/described_robot.h"
#include "game/robots/robot_info.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/user_data.h"
#include "game/state/scene_change.h"
#include "game/state/upper_game.h"

using enum ePlayerType;
using enum eTappableBuff;

namespace {

const RegisterComponent<GalleryTeams> s_class;

constexpr const char* kCriticalHits = "critical_damage/critical_damage_TAG_0_01.txt";
// As the ladders hand them out.
constexpr std::array kParts = {AI_Type::NORMAL, AI_Type::DPS, AI_Type::TANK};

std::vector<TeamMember> DescribeTeam(const std::string& robots) {
  std::vector<TeamMember> team;
  for (const std::string& words : Globals::Split(robots, '|')) {
    const auto robot = DescribeRobot(words);
    if (robot->CustomRobotData) robot->CustomRobotData->m_custom_robot_display_name = words;
    robot->m_tagTypeInitial = kParts[team.size() % kParts.size()];
    robot->m_tagTypeAfter = AI_Type::NORMAL;
    team.push_back({robot});
  }
  return team;
}

/// Takes the place of the game's own mode.
class ShownMode final : public FightMode {
 public:
  ShownMode() : FightMode({eGameModes::TAG_MODE}) {}
  FightTeams Teams() override { return teams; }
  Next FightEnded(bool isWon) override {
    LogInfo("The {} team has won", isWon ? "player's" : "other");
    return Next::OfMode;
  }
  FightTeams teams;
};

TagTeamController& Teams() { return *Ref(TagTeamController::Instance_TagteamController); }

}  // namespace

void GalleryTeams::Describe(Members& m) {
  m("players", players)("opponents", opponents)("hasElements", hasElements)("change", change);
}

void GalleryTeams::Created() {
  static ShownMode s_mode;
  s_mode.teams = {DescribeTeam(players), DescribeTeam(opponents)};
  Globals::isTagMode = true;
  Globals::NextLeveltoLoad = "port_ellery";
  BoostSystem& boosts = UserData::Instance().m_BoostSystem;
  boosts.m_PlayerBoosts = boosts.m_AIBoosts = {FULL_HEALTH, DOUBLE_DAMAGE, FULL_DEFENSE};
  boosts.SavePlayerBoostsToPref();
  if (hasElements) UpperGame::IsTagLadderOfElements = [] { return true; };
  FightAnalysisData& fight = FightAnalysisData::Instance();
  fight.m_eFightModePlayed = eGameModes::TAG_MODE;
  CriticalDamageSystem::Instance().ChooseTable(kCriticalHits);
}

void GalleryTeams::Destroyed() { Globals::isTagMode = false; }

void GalleryTeams::Start() {
  const TagTeamController& teams = Teams();
  for (const auto& robot : teams.TeamOf(USER_ROBOT).robots) {
    Fighters::AddComputer(*robot).Tag_Setup(robot, &teams.TeamOf(OPPONENT_ROBOT).InRing());
  }
}

void GalleryTeams::Update() {
  const bool hasBegun = Ref(FindComponent<InGameController>())->m_bCountDownTimerOver;
  m_isPlayed |= hasBegun && Input::IsAnythingPressed();
  TagTeamController& teams = Teams();
  AnimationController &player = teams.TeamOf(USER_ROBOT).InRing(), &opponent = teams.TeamOf(OPPONENT_ROBOT).InRing();
  player.observer = opponent.observer = this;
  Computer(USER_ROBOT).Tag_Assign(&player, &opponent);
  Computer(USER_ROBOT).SetEnabled(hasBegun && !m_isPlayed);
  teams.object->Need<UserInputController>().SetEnabled(m_isPlayed);
  teams.auto_tag_time_sec = m_isPlayed ? 0 : change;
}

NewAIController& GalleryTeams::Computer(ePlayerType side) {
  return *Ref<NewAIController>(Teams().TeamOf(side).InRing().m_objAIComponent);
}

void GalleryTeams::StateSet(CharacterState state, AnimationController* controller) {
  for (const ePlayerType side : {USER_ROBOT, OPPONENT_ROBOT}) Computer(side).StateSet(state, controller);
}
void GalleryTeams::Collided() {
  for (const ePlayerType side : {USER_ROBOT, OPPONENT_ROBOT}) Computer(side).Collided();
}
void GalleryTeams::OnHitFrame(AnimationController* controller) {
  for (const ePlayerType side : {USER_ROBOT, OPPONENT_ROBOT}) Computer(side).OnHitFrame(controller);
}
bool GalleryTeams::RipCondition() { return Computer(OPPONENT_ROBOT).RipCondition(); }
