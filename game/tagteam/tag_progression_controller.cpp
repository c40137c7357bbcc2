#include "game/tagteam/tag_progression_controller.h"

#include "engine/core/clock.h"
#include "game/fight/animation_controller.h"
#include "game/fight/battle_gauge.h"
#include "game/fight/robot_health_system.h"
#include "game/fight/tag_team_controller.h"
#include "game/home/upper_home.h"
#include "game/profile/upper_profile.h"
#include "game/rewards/reward_system.h"
#include "game/rewards/upper_rewards.h"
#include "game/robots/model/robot_config.h"
#include "game/robots/owned_robots_info.h"
#include "game/robots/player_robot_info.h"
#include "game/robots/robot_rules.h"
#include "game/state/globals.h"
#include "game/state/labels/globals_text.h"
#include "game/state/save/saved_enum.h"
#include "game/state/save/saved_value.h"
#include "game/state/save/up_to_date.h"
#include "game/state/upper_game.h"
#include "game/store/upper_store.h"

using enum eTagLadderType;

namespace {

SavedValue<int> s_selectedLadder("SelctedTagLadder");

/// "5|vantor,custom_robot_1_2": the checkpoint, and the roster in its order. Broken texts count as far as they can be
/// read.
struct SavedLadder {
  int checkPoint = 0;
  std::string roster;

  static SavedLadder Read(eTagLadderType type) {
    const std::string text = CustomPlayerPref::GetString(NameOf(type));
    const size_t bar = text.find('|');
    if (bar == text.npos) return {0, text};
    return {std::max(Globals::ConvertToInt(text.substr(0, bar)), 0), text.substr(bar + 1)};
  }
  void Write(eTagLadderType type) const {
    CustomPlayerPref::SetString(NameOf(type), fmt::format("{}|{}", checkPoint, roster), true);
  }
};

/// Null when the player doesn't have it any more, or has taken parts from it.
std::shared_ptr<PlayerRobotInfo> FindOwnRobot(const std::string& name) {
  auto robot = std::make_shared<PlayerRobotInfo>(name);
  const bool isThere = robot->m_bIsCustomRobot
                           ? robot->CustomRobotData && robot->CustomRobotData->IsRobotCreationComplete()
                           : COwnedRobotsInfo::Instance().IsRobotOwned(name);
  return isThere ? robot : nullptr;
}

/// It stays as wounded as it was, though its armor changes with its strength.
void ChangeStrength(RosterRobot& robot, void (PlayerRobotInfo::*change)()) {
  const float share = robot.health / robot.FullHealth();
  (*robot.r_playerRobotInfo.*change)();
  robot.health = share * robot.FullHealth();
}

bool HasElement(const RobotInfo& robot) {
  return robot.CustomRobotData && robot.CustomRobotData->IsAnyPartElement() != eElement::NONE;
}

const bool s_answers = [] {
  UpperGame::IsTagLadderOfElements = [] {
    return TagProgressionController::Instance().SelectedLadderType() == TAG_LADDER_3;
  };
  UpperGame::IsTagRosterUsedUp = [] { return !TagProgressionController::Instance().HasNextTeam(); };
  UpperProfile::GetRosterSize = [] {
    return static_cast<int>(TagProgressionController::Instance().m_lstRosterRobots.size());
  };
  UpperHome::GetTeamLadders = [] {
    const TagProgressionController& teams = TagProgressionController::Instance();
    std::array<UpperHome::LadderProgress, MAX_TAG_LADDERS> ladders;
    for (size_t i = 0; i < ladders.size(); ++i) {
      const int fights = teams.noOfFights[i];
      ladders[i] = {std::min(teams.GetLadderCheckPoint(static_cast<eTagLadderType>(i)), fights), fights};
    }
    return ladders;
  };
  UpperRewards::GetTeamFight = [] {
    const TagProgressionController& teams = TagProgressionController::Instance();
    return UpperRewards::TeamFight{NameOf(teams.SelectedLadderType()), std::to_string(teams.ladderProgress)};
  };
  UpperStore::GetLadderPosition = []() -> std::optional<UpperStore::LadderPosition> {
    const TagProgressionController& teams = TagProgressionController::Instance();
    return UpperStore::LadderPosition{static_cast<int>(teams.SelectedLadderType()), teams.ladderProgress};
  };
  return true;
}();

}  // namespace

float RosterRobot::FullHealth() const { return r_playerRobotInfo->MyAPS().Armor(); }

TagProgressionController& TagProgressionController::Instance() {
  static TagProgressionController instance;
  return UpToDate(instance, &TagProgressionController::ClearInstance);
}

void TagProgressionController::ClearInstance() {
  *this = TagProgressionController();
  RewardSystem::Instance().m_PlayerRewardBoxes.clear();
}

// ---- Ladders ----

eTagLadderType TagProgressionController::SelectedLadderType() const {
  return SavedEnum(s_selectedLadder, TAG_LADDER_0);
}

void TagProgressionController::SetSelectedLadderType(eTagLadderType type) const {
  s_selectedLadder = static_cast<int>(type);
}

int TagProgressionController::GetLadderCheckPoint(eTagLadderType type) const {
  return SavedLadder::Read(type).checkPoint;
}

bool TagProgressionController::IsRosterCreated(eTagLadderType type) const {
  return CustomPlayerPref::HasKey(NameOf(type));
}

// ---- The selected ladder ----

void TagProgressionController::LoadTagLadder() {
  TagLadderInfo& ladder = TagLadderInfo::Instance();
  ladder.LoadLadder(SelectedLadderType());
  ladderProgress = currentCheckPoint = ladder.Within(GetLadderCheckPoint(SelectedLadderType()));
  Globals::eSelTagDifficulty = eTagReplaybilityDifficulty::NONE;
  LoadRoster();
}

void TagProgressionController::SaveCheckPoint() {
  currentCheckPoint = ladderProgress;
  SavedLadder ladder = SavedLadder::Read(SelectedLadderType());
  ladder.checkPoint = currentCheckPoint;
  ladder.Write(SelectedLadderType());
}

void TagProgressionController::ReturnToCheckPoint() {
  rosterPtr = 0;
  ladderProgress = currentCheckPoint;
  Globals::eSelTagDifficulty = eTagReplaybilityDifficulty::NONE;
  ClearCarryForwardOpponent();
  UndoEqualizing();
  ResetRosterRobotstHelth();
  RewardSystem::Instance().m_PlayerRewardBoxes.clear();
}

// ---- The roster ----

void TagProgressionController::LoadOwnedRobotData() { m_lstOwnedRobots = PlayerRobotInfo::AllThatCanFight(); }

void TagProgressionController::LoadRoster() {
  m_lstRosterRobots.clear();
  for (const std::string& name : Globals::Split(SavedLadder::Read(SelectedLadderType()).roster, ',')) {
    const auto robot = name.empty() ? nullptr : FindOwnRobot(name);
    if (robot) m_lstRosterRobots.push_back({robot, robot->MyAPS().Armor()});
  }
}

void TagProgressionController::RefreshRoster() {
  LoadRoster();
  if (!IsRosterCreated(SelectedLadderType())) ladderProgress = 0;
  if (SelectedLadderType() != TAG_LADDER_3) return;
  std::erase_if(m_lstRosterRobots, [](const RosterRobot& robot) { return !HasElement(*robot.r_playerRobotInfo); });
}

void TagProgressionController::RobotsHaveChanged() {
  LoadOwnedRobotData();
  RefreshRoster();
  if (SelectedLadderType() == TAG_LADDER_3) SaveRoster();
}

void TagProgressionController::SaveRoster() {
  std::vector<std::string> names;
  for (const RosterRobot& robot : m_lstRosterRobots) names.push_back(robot.r_playerRobotInfo->m_strRobotName);
  SavedLadder ladder = SavedLadder::Read(SelectedLadderType());
  currentCheckPoint = ladder.checkPoint;
  ladder.roster = fmt::format("{}", fmt::join(names, ","));
  ladder.Write(SelectedLadderType());
}

void TagProgressionController::SwapRosterRobots(int index1, int index2) {
  std::swap(m_lstRosterRobots.at(static_cast<size_t>(index1)), m_lstRosterRobots.at(static_cast<size_t>(index2)));
  SaveRoster();
}

RosterRobot* TagProgressionController::GetRosterRobot(const std::string& robotName) {
  const auto robot = std::ranges::find_if(
      m_lstRosterRobots, [&](const RosterRobot& each) { return each.r_playerRobotInfo->m_strRobotName == robotName; });
  return robot == m_lstRosterRobots.end() ? nullptr : &*robot;
}

std::vector<std::shared_ptr<PlayerRobotInfo>> TagProgressionController::GetEligibleRobots() const {
  std::vector<std::shared_ptr<PlayerRobotInfo>> robots;
  std::ranges::copy_if(m_lstOwnedRobots, std::back_inserter(robots), [type = SelectedLadderType()](const auto& robot) {
    if (!robot->m_bIsCustomRobot) return type != TAG_LADDER_3;
    return type != TAG_LADDER_2 && (type != TAG_LADDER_3 || HasElement(*robot));
  });
  return robots;
}

std::vector<std::shared_ptr<PlayerRobotInfo>> TagProgressionController::GetRobotListFromRoster() const {
  std::vector<std::shared_ptr<PlayerRobotInfo>> robots;
  for (const RosterRobot& robot : m_lstRosterRobots) robots.push_back(robot.r_playerRobotInfo);
  return robots;
}

// ---- Health ----

void TagProgressionController::ResetRosterRobotstHelth() {
  for (RosterRobot& robot : m_lstRosterRobots) robot.health = robot.FullHealth();
}

void TagProgressionController::TakeUpgrades() {
  for (RosterRobot& robot : m_lstRosterRobots) ChangeStrength(robot, &PlayerRobotInfo::TakeUpgrades);
}

void TagProgressionController::UndoEqualizing() {
  for (RosterRobot& robot : m_lstRosterRobots) {
    if (robot.r_playerRobotInfo->m_bIsOverrideAPS) ChangeStrength(robot, &PlayerRobotInfo::ResetUpgradeBasedAPS);
  }
}

void TagProgressionController::UpdatedRosterRobotHealth() {
  for (RosterRobot& robot : m_lstRosterRobots) {
    const APS strength = robot.r_playerRobotInfo->MyAPS();
    if (robot.health >= strength.Armor()) continue;
    const float gain = strength.Armor() / 100 * GetHealthRegenCoefficient(strength.Rank()) * Time::Frame();
    robot.health = std::min(robot.health + gain, strength.Armor());
  }
}

void TagProgressionController::AssignHelthToRosterRobots() {
  const TagTeamController* teams = TagTeamController::Instance_TagteamController;
  if (!teams) return;
  for (const auto& fighter : teams->TeamOf(ePlayerType::USER_ROBOT).robots) {
    RosterRobot* robot = GetRosterRobot(fighter->robotConfiguration->m_objRobotInfo->m_strRobotName);
    if (robot) robot->health = std::clamp(fighter->m_objHealthSystem->CurrentHealth(), 0.0f, robot->FullHealth());
  }
}

// ---- The next fight ----

void TagProgressionController::SetPlayerRobotList() {
  if (!HasNextTeam()) rosterPtr = 0;
  m_objCurrentPlayerRobotInfoList.clear();
  for (int i = 0; i < MAX_TEAM_SIZE && HasNextTeam(); ++i) {
    m_objCurrentPlayerRobotInfoList.push_back(m_lstRosterRobots[static_cast<size_t>(rosterPtr++)].r_playerRobotInfo);
  }
}

std::vector<std::shared_ptr<RobotInfo>> TagProgressionController::GetTagOpponentRobots(
    const TagFightInfo& fight) const {
  std::vector<std::shared_ptr<RobotInfo>> robots;
  for (const TagOpponetInfo& opponent : fight.m_lstOppRobots) {
    const auto robot = Globals::StartsWith(opponent.m_sRobotName, "CR")
                           ? Globals::GenerateCustomRobot(eTier::UW1, opponent.m_sRobotName)
                           : std::make_shared<RobotInfo>(opponent.m_sRobotName);
    if (!robot) continue;
    if (robot->CustomRobotData && opponent.HasElementParts() && opponent.m_RobotElement != eElement::NONE) {
      Globals::GenerateElementalParts(*robot->CustomRobotData, opponent.m_RobotElement, opponent.m_iNoOfElementParts,
                                      opponent.m_eElementPartCat);
    }
    robot->SetBaseAps(Globals::GetAPSFromRank(static_cast<float>(opponent.m_objAPS.Rank()), *robot));
    robot->eSpLevel = opponent.m_eSPLevel;
    robot->m_eRobotAbility = opponent.m_eAbility;
    robot->m_RobotAbilityValues.LoadValues(opponent.m_sAbilityVal, opponent.m_eAbility);
    robot->SetRobotBehavior(opponent.eRobotBehaviour);
    robot->m_tagTypeInitial = robot->m_tagTypeAfter = opponent.m_eTagAiType;
    robots.push_back(robot);
  }
  return robots;
}

// ---- Opponents who have beaten a team ----

void TagProgressionController::SetCarryForwardOpponent() {
  carryForwardOpponents.clear();
  const TagTeamController* teams = TagTeamController::Instance_TagteamController;
  if (!teams) return;
  m_objCurrentOpponentRobotInfoList.clear();
  const TagTeamController::Team& opponents = teams->TeamOf(ePlayerType::OPPONENT_ROBOT);
  for (const int index : opponents.sequence) {
    const AnimationController& robot = opponents.Robot(index);
    carryForwardOpponents.push_back({robot.robotConfiguration->m_objRobotInfo, robot.m_objHealthSystem->CurrentHealth(),
                                     robot.battleGauge->BattleGaugePoints()});
    m_objCurrentOpponentRobotInfoList.push_back(carryForwardOpponents.back().cf_robotInfo);
  }
}
