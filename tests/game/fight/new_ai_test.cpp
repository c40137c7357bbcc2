#include "engine/core/random.h"
#include "game/fight/new_ai_controller.h"
#include "game/state/utility_tables.h"
#include "tests/game/fight/ring_test.h"
#include "tests/game/robots/catalogue.h"

namespace {

/// The computer leads the opponent by tables of the test.
class NewAITest : public RingTest {
 protected:
  NewAITest() {
    settings->RangeMid = 2;
    settings->RangeFar = 2.5f;
    computer->settingsArray[0] = settings;
    opponent.machine->observer = player.machine->observer = computer;
    Run(1);
  }
  /// The other robot does this, from that distance.
  void Face(CharacterState state, float distance, float reach = 9) {
    opponent.object->SetPosition({0, 0, distance});
    player.machine->Move(state).hitRange = reach;
    player.machine->SetState(Stance);
    opponent.machine->SetState(Stance);
    Run(20);  // it looks around only when it can act
    player.machine->SetState(state);
    Run(1);
  }
  void Always(size_t decision) {
    for (auto& row : settings->AggressiveProbabilities) row = {}, row[decision] = 100;
  }

  std::shared_ptr<NewAISettings> settings = std::make_shared<NewAISettings>();
  NewAIController* computer = opponent.object->Add<NewAIController>();
};

TEST_F(NewAITest, KnowsTheRowOfEachSituation) {
  Face(RightPunch, 2.2f);
  EXPECT_EQ(computer->GetSituationRow(), 7);
  opponent.gauge->SetBattleGaugePoints(300);
  EXPECT_EQ(computer->GetSituationRow(), 82);
  for (int i = 0; i < 2; ++i) computer->StateSet(SpecialMove1Reaction, player.machine);
  Face(UpperBlock, 3);
  EXPECT_EQ(computer->GetSituationRow(), 134);
  opponent.gauge->SetBattleGaugePoints(0);
  while (computer->SmartLevel() > 0) computer->StateSet(SpecialMove1Reaction, opponent.machine);
  Face(DoubleUppercut, 2.2f, 1);
  EXPECT_EQ(computer->GetSituationRow(), 35);
}

TEST_F(NewAITest, GrowsSmarterByItsBlows) {
  for (int i = 0; i < 3; ++i) computer->StateSet(LeftPunchReaction, player.machine);
  EXPECT_EQ(computer->SmartLevel(), 3);
  for (int i = 0; i < 3; ++i) computer->StateSet(Knockdown, opponent.machine);
  EXPECT_EQ(computer->SmartLevel(), 1);
}

TEST_F(NewAITest, DoesWhatItsTablesSay) {
  settings->AttackChoicesLP_HP_HPFar[0][1] = settings->AttackChoicesLP_HP_HPFar[1][8] = 100;
  settings->AttackChoicesLP_HP_HPFar[2][3] = 100;
  const std::pair<size_t, CharacterState> cases[] = {{0, RightPunch}, {1, DoubleUppercut}, {2, RightHook},
                                                     {5, UpperBlock}, {6, DashForward},    {7, DashBackward},
                                                     {8, Forward},    {9, Backward}};
  for (const auto& [decision, state] : cases) {
    Always(decision);
    opponent.object->SetPosition({0, 0, 2.4f});
    opponent.machine->SetState(Stance);
    Run(8);
    EXPECT_EQ(opponent.State(), Stance) << "not ready yet";
    for (int i = 0; i < 60 && opponent.State() == Stance; ++i) Run(1);
    EXPECT_EQ(opponent.State(), state) << decision;
  }
}

TEST_F(NewAITest, AnswersTheBlowThatItSees) {
  Always(3);
  for (size_t level = 0; level < 5; ++level) settings->AttackChoicesCounterMove[level][10] = 100;
  Run(40);
  EXPECT_EQ(opponent.State(), Stance) << "there is nothing to counter";
  player.machine->SetState(LeftPunch);
  Run(7);
  EXPECT_EQ(opponent.State(), UpperBlock);
}

TEST_F(NewAITest, TakesTheSpecialMoveThatTheGaugePays) {
  Always(4);
  struct {
    float points, health;
    CharacterState state;
  } cases[] = {{300, 100, SpecialMove3}, {210, 100, SpecialMove2}, {100, 50, SpecialMove1}};
  for (const auto& test : cases) {
    opponent.object->SetPosition({0, 0, 1.5f});
    player.machine->SetState(Stance);
    opponent.machine->SetState(Stance);
    opponent.health->SetCurrentHealth(test.health);
    opponent.gauge->SetBattleGaugePoints(test.points);
    for (int i = 0; i < 40 && opponent.State() == Stance; ++i) Run(1);
    EXPECT_EQ(opponent.State(), test.state);
    Run(60);
  }
}

TEST_F(NewAITest, TearsTheLoserApartByChance) {
  EXPECT_FALSE(computer->RipCondition());
  settings->RipOffProbabilities[static_cast<size_t>(eRipOffLevel::High)] = 100;
  computer->ripOffLevel = eRipOffLevel::High;
  player.health->SetCurrentHealth(0);
  player.machine->SetState(LeftPunch);
  EXPECT_EQ(opponent.State(), RipOff);
  EXPECT_EQ(player.State(), RipOffReaction);
}

using Sheets = CatalogueTest;

TEST_F(Sheets, ABrokenOrShortSheetStillReads) {
  NewAISettings settings;
  settings.name = "test";
  settings.aiDataFile = "10,20,70\r\n1,x\n# counts like any other line\n0,0,100,0,0,0,0,0,0,0,0,0\n5";
  settings.ReadSheet();
  EXPECT_EQ(settings.AggressiveProbabilities[0][2], 70);
  EXPECT_EQ(settings.AggressiveProbabilities[0][3], 0);
  EXPECT_EQ(settings.AggressiveProbabilities[1][0], 0);
  EXPECT_EQ(settings.AggressiveProbabilities[3][2], 0);
  EXPECT_EQ(settings.AggressiveProbabilities[4][0], 5);
  EXPECT_EQ(settings.MinRange, 1.5f);
  const std::string errors = Errors();
  for (const char* line : {"test, line 2", "test, line 3", "test, line 4", "test ends after line 5"}) {
    EXPECT_NE(errors.find(line), errors.npos) << line << "\n" << errors;
  }
}

}  // namespace
