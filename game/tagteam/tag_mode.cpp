// The fights of the teams as the arena knows them.
#include "engine/content/content_check.h"
#include "game/arena/fight_mode.h"
#include "game/menu/screen_calls.h"
#include "game/reports/fight_reports.h"
#include "game/robots/player_robot_info.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/upper_game.h"
#include "game/tagteam/tag_events.h"
#include "game/tagteam/tag_fight.h"
#include "game/tagteam/tag_progression_controller.h"
#include "game/tagteam/tag_result.h"

namespace {

// Each has a title and a description.
constexpr const char* kNextTeam = "load_next_team";
constexpr const char* kGiveUp = "load_next_team_double_confirm";

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const std::string question : {kNextTeam, kGiveUp}) {
    check.Wants("text", question + "_title");
    check.Wants("text", question + "_description");
  }
});

TagProgressionController& Progress() { return TagProgressionController::Instance(); }

void Ask(const std::string& question, std::function<void(bool isYes)> onAnswer) {
  ScreenCalls::Ask(question + "_title", question + "_description", std::move(onAnswer));
}

class TagMode final : public FightMode {
 public:
  TagMode() : FightMode({eGameModes::TAG_MODE}) {}
  int RequiredEnergy() const override { return 0; }

  FightTeams Teams() override {
    TagProgressionController& progress = Progress();
    FightTeams teams;
    for (const auto& robot : progress.m_objCurrentPlayerRobotInfoList) {
      const RosterRobot* own = progress.GetRosterRobot(robot->m_strRobotName);
      teams.players.push_back({robot, own ? std::optional(own->health) : std::nullopt});
    }
    teams.isCarryForwardMatch = !progress.carryForwardOpponents.empty();
    for (const CarryForwardRobots& robot : progress.carryForwardOpponents) {
      teams.opponents.push_back({robot.cf_robotInfo, robot.health, robot.battleGaugePoints});
    }
    for (const auto& robot : progress.m_objCurrentOpponentRobotInfoList) {
      if (!teams.isCarryForwardMatch) teams.opponents.push_back({robot});
    }
    for (auto* team : {&teams.players, &teams.opponents}) {
      if (!team->empty() && team->front().health) LetStand(*team->front().health);
    }
    return teams;
  }

  bool CanBeRestarted() const override { return false; }
  WayOut ScreenBefore() const override {
    return {"TagMapScreen", "Menu3Dscene", eLoadingType::LOADING8, eController::TAG_CONTROLLER};
  }
  std::string QuestionBeforeGivingUp() const override { return kGiveUp; }
  std::string SubGameMode() const override { return NameOf(Progress().SelectedLadderType()); }
  std::string FightName() const override {
    const int fight = Progress().CurrentFight().m_iFightNo;
    const TagLadderInfo& ladder = TagLadderInfo::Instance();
    return fmt::format("Milestone{}_CheckPoint{}_Fight{}", ladder.GetCompletedMilestones(fight),
                       ladder.GetCompletedCheckpoints(fight), fight + 1);
  }
  void ReportQuit() const override {
    TagEvents::SendUsedBoosts();
    PlayerWalletQVA::SetFightModePlayed();
    TagEvents::SendTAGModeFightEndQVA(0, false);
  }
  WayOut GiveUp() override {
    Progress().ReturnToCheckPoint();
    return ScreenBefore();
  }

  bool IsSettledByKnockOut() const override { return true; }
  /// Whoever has lost may send his next team.
  Next FightEnded(bool isWon) override {
    Progress().AssignHelthToRosterRobots();
    FightAnalysisData& fight = FightAnalysisData::Instance();
    for (size_t robot = 0; robot < Progress().m_objCurrentPlayerRobotInfoList.size(); ++robot) {
      if (fight.GetPlayerFightTime(robot) > 0) ++fight.m_iTagPlayerRobotsUsed;
    }
    if (isWon || !Progress().HasNextTeam()) return Next::Result;
    OfferNextTeam();
    return Next::OfMode;
  }
  void Settle() override {
    TagResult::Instance().FightEnded();
    UpperGame::UploadProgressionData();
  }
  WayOut ResultScreen() const override {
    return {"TagResultScreen", "Menu3Dscene", eLoadingType::LOADING8, eController::TAG_CONTROLLER};
  }

 private:
  /// Whoever begins, even if he was beaten just now and has had no time to heal.
  static void LetStand(float& health) { health = std::max(health, 1.0f); }

  /// Who declines is asked again: he loses his way since the last checkpoint.
  void OfferNextTeam() {
    Ask(kNextTeam, [this](bool goesOn) {
      TagEvents::SendNextTeamAnswer(goesOn ? "Yes" : "No");
      if (goesOn) return TagFight::BeginNextTeam();
      Ask(kGiveUp, [this](bool isSure) {
        if (!isSure) return OfferNextTeam();
        Settle();
        LeaveArena(ResultScreen());
      });
    });
  }
};

TagMode s_mode;

}  // namespace
