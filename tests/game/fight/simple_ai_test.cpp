#include "game/fight/ai_controller.h"
#include "tests/game/fight/ring_test.h"

namespace {

/// The simple fighter leads the opponent, by tables of the test.
class SimpleAITest : public RingTest {
 protected:
  SimpleAITest() {
    settings.ExecutionDelay = {0, 0};
    computer->opponent = player.object;
    opponent.machine->observer = player.machine->observer = computer;
  }
  static constexpr size_t kWait = 5;
  void Always(size_t decision) {
    for (auto& row : settings.probabilities) row = {}, row[decision] = 100;
  }

  AIController* computer = opponent.object->Add<AIController>();
  AISettings& settings = computer->settingsArray[0];
};

TEST_F(SimpleAITest, AnswersWhatItSees) {
  settings.Attack1ChoicesSL[6] = 100;
  struct {
    size_t decision;
    CharacterState seen;
    float smart;
    CharacterState answer;
  } cases[] = {{0, Stance, 1, DoubleUppercut}, {0, UpperBlock, 1, LowerLeftHook}, {0, UpperBlock, 0, DoubleUppercut},
               {0, LeftPunch, 1, LeftPunch},   {1, LeftPunch, 0, UpperBlock},     {4, Stance, 0, Backward}};
  for (const auto& test : cases) {
    Always(kWait);
    settings.ProbSmartDecision = test.smart;
    player.machine->SetState(Stance);
    opponent.machine->SetState(Stance);
    opponent.object->SetPosition({0, 0, 1.5f});
    Run(20);  // until it can act
    Always(test.decision);
    player.machine->SetState(test.seen);
    for (int i = 0; i < 40 && opponent.State() == Stance; ++i) Run(1);
    EXPECT_EQ(opponent.State(), test.answer) << NameOf(test.seen);
  }
}

TEST_F(SimpleAITest, RestsAfterFourBlows) {
  Run(1);
  for (int i = 0; i < 4; ++i) computer->StateSet(LeftPunch, opponent.machine);
  Always(0);
  settings.Attack1ChoicesSL[0] = 100;
  Run(85);
  EXPECT_EQ(opponent.State(), Stance);
  for (int i = 0; i < 40 && opponent.State() == Stance; ++i) Run(1);
  EXPECT_EQ(opponent.State(), LeftPunch);
}

TEST_F(SimpleAITest, LetsTheLoserFall) {
  Run(1);
  player.health->SetCurrentHealth(0);
  player.machine->SetState(LeftPunch);
  EXPECT_EQ(player.State(), FallDown);
}

TEST_F(SimpleAITest, ReadsItsSheetByLines) {
  std::string text;
  for (int line = 0; line < 81; ++line) text += std::to_string(line) + ",1\n";
  settings.aiDataFile = std::make_shared<TextFile>(AssetFile{"sheet.txt", text});
  settings.ReadSheet();
  EXPECT_EQ(settings.probabilities[7][0], 7);
  EXPECT_EQ(settings.AIUpdateStepSecsInOutRange.x, 16);
  EXPECT_FLOAT_EQ(settings.ProbCorrectBlock, 0.21f);
  EXPECT_EQ(settings.MoveAwayRangePercent, 23);
  EXPECT_EQ(settings.Attack1ChoicesSH[0], 25);
  EXPECT_EQ(settings.AttackChoices[2][17][0], 80);
}

}  // namespace
