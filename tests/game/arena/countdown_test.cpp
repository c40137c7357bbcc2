#include "game/arena/hud/countdown.h"

#include <gtest/gtest.h>

#include "engine/core/world.h"
#include "engine/scene/template.h"
#include "game/fight/game_state_machine.h"
#include "game/state/fight_analysis_data.h"

namespace {

struct CountdownTest : testing::Test {
  CountdownTest() {
    GameStateMachine::SetState(GameState::Fight_With_AI);
    countdown->delegateActionAfterFadeOut = [this] {
      ++calls;
      object->Destroy();
    };
  }
  static void Frames(int count) {
    for (int i = 0; i < count; ++i) World::Get().RunFrame(1.0 / 30);
  }
  /// What is on the screen.
  std::string Word() const {
    const Label* label = object ? object->GetBelow<Label>() : nullptr;
    return label ? label->Text() : "";
  }

  Ref<Object> object = MakeFromTemplate("countdown/countdown");
  Countdown* countdown = object->Get<Countdown>();
  int calls = 0;
};

TEST_F(CountdownTest, CountsToTheFightAndCallsOnce) {
  countdown->play();
  std::string words;
  for (int i = 0; i < 120 && calls == 0; ++i) {
    if (!words.ends_with(Word())) words += " " + Word();
    Frames(1);
  }
  EXPECT_EQ(words, " 3 2 1 " + BaseScreen::GetValueText("fight_text"));
  EXPECT_EQ(calls, 1);
  Frames(30);
  EXPECT_EQ(calls, 1);
  EXPECT_FALSE(object);
}

TEST_F(CountdownTest, StandsWhileTheFightIsPaused) {
  countdown->play();
  Frames(5);
  const glm::vec3 size = object->ChildAt(0)->LocalScale();
  GameStateMachine::SetState(GameState::GamePaused);
  Frames(60);
  EXPECT_EQ(object->ChildAt(0)->LocalScale(), size);
  EXPECT_FALSE(object->ChildAt(0)->IsActive()) << "it would lie over the pause menu";
  GameStateMachine::SetState(GameState::Fight_With_AI);
  Frames(1);
  EXPECT_TRUE(object->ChildAt(0)->IsActive());
}

TEST_F(CountdownTest, ShowsTheTimeLimitOfALadderFight) {
  FightAnalysisData::Instance().m_eFightModePlayed = eGameModes::LADDER;
  FightAnalysisData::Instance().m_fTimeLimit = 30.9f;
  countdown->play();
  const Ref<Object> limit = FindObject("countdown_timer(Clone)");
  ASSERT_TRUE(limit);
  EXPECT_EQ(limit->GetBelow<Label>()->Text(), "30.00");
  for (int i = 0; i < 120 && calls == 0; ++i) Frames(1);
  EXPECT_TRUE(limit) << "it flies to the clock";
  Frames(40);
  EXPECT_FALSE(limit);
}

}  // namespace
