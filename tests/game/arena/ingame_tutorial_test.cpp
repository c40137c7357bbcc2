#include "engine/app/input_events.h"
#include "game/arena/tutorial/ingame_tutorial_screen.h"
#include "game/state/globals_saved.h"
#include "game/state/scene_change.h"
#include "tests/game/arena/in_game_controller_test.h"

using enum eIGTutorilScreen;

namespace {

struct IngameTutorialTest : InGameControllerTest {
  IngameTutorialTest() {
    Globals::TutorialScreenInfo::TutorialModeActive = true;
    Globals::TutorialScreenInfo::TutorialNotification = eTutorialNotification::TN_1;
  }
  eIGTutorilScreen Step() const { return menu->m_objIGTutorialScreen->GetState(); }
  void StartFight() {
    Begin(eGameModes::TOURNAMENT);
    for (AnimationController* robot : {player.machine, opponent.machine}) robot->hIGM = menu;
    menu->ShowScreen(InGameScreenNames::INGAME_TUTORIAL_SCREEN);
    Run(2);
    See();
  }
  /// Until the tick is over and the next lesson stands there.
  void See() { Run(60); }
  void Hit(CharacterState blow, CharacterState reaction) {
    player.machine->SetState(blow);
    opponent.machine->SetState(reaction);
    for (AnimationController* robot : {player.machine, opponent.machine}) robot->SetState(CharacterState::Stance);
  }
  static void Touch(int frames) {
    QueueInputEvent({.kind = InputEvent::Kind::TouchBegan, .position = {.3f, .3f}});
    Run(frames);
    QueueInputEvent({.kind = InputEvent::Kind::TouchEnded, .position = {.3f, .3f}});
    Run(1);
  }
  /// The special move starts, explains itself, and hits.
  void UseSpecialMove() {
    menu->SetTutorialPage(static_cast<int>(MAX_DAMAGE_TUTORIAL));
    menu->ShowScreen(InGameScreenNames::INGAME_TUTORIAL_SCREEN);
    GameStateMachine::SetState(GameState::GamePaused);
    Touch(4);
    EXPECT_EQ(Step(), MAX_DAMAGE_TUTORIAL) << "the finger is still on the button of the special move";
    Run(20);
    Touch(1);
    EXPECT_EQ(Step(), NONE);
    EXPECT_EQ(GameStateMachine::GetState(), GameState::Fight_With_AI);
    menu->ShowTutorialAfterSpecialMove();
  }
  void Play() {
    StartFight();
    ASSERT_EQ(Step(), CONTROL_LP_TUTORIAL) << "the robots are near each other";
    for (int i = 0; i < 3; ++i) Hit(CharacterState::LeftPunch, CharacterState::LeftPunchReaction);
    See();
    ASSERT_EQ(Step(), CONTROL_HP_TUTORIAL);
    for (int i = 0; i < 3; ++i) Hit(CharacterState::LeftUppercut, CharacterState::LeftUppercutReaction);
    See();
    ASSERT_EQ(Step(), CONTROL_BLOCK_TUTORIAL);
    player.machine->SetState(CharacterState::LeftPunchBlockReaction);
    See();
    ASSERT_EQ(Step(), FILL_SP_BAR_TUTORIAL);
    player.gauge->SetBattleGaugePoints(110);
    See();
    ASSERT_EQ(Step(), SP_TUTORIAL);
    UseSpecialMove();
    See();
    ASSERT_EQ(Step(), FILL_SP3_BAR_TUTORIAL);
    player.gauge->SetBattleGaugePoints(300);
    See();
    ASSERT_EQ(Step(), SP3_TUTORIAL);
    UseSpecialMove();
    See();
    ASSERT_EQ(Step(), FIGHT_END_TUTORIAL);
    EXPECT_FLOAT_EQ(opponent.health->CurrentHealth(), 10);
    opponent.health->SetCurrentHealth(0);
    Run(1);
    ASSERT_EQ(Step(), RIPOFF_TUTORIAL);
    menu->RipOffQTESuccess();
    EXPECT_EQ(Step(), NONE);
  }
};

TEST_F(IngameTutorialTest, TeachesEachMove) {
  Play();
  menu->object->DestroyNow();
  opponent.health->SetCurrentHealth(100);
  player.gauge->SetBattleGaugePoints(0);
  Play();  // the player has begun anew
  menu->m_objIGTutorialScreen->EndIngameTutorial();
  EXPECT_EQ(Globals::TutorialScreenInfo::TutorialNotification, eTutorialNotification::TN_3);
  EXPECT_EQ(Globals::NextLeveltoLoad, "Menu3Dscene");
}

TEST_F(IngameTutorialTest, GoesOnAfterTheOpponentsSpecialMove) {
  StartFight();
  menu->SetTutorialPage(static_cast<int>(MAX_DEFENSE_TUTORIAL));
  menu->ShowScreen(InGameScreenNames::INGAME_TUTORIAL_SCREEN);
  Run(20);
  Touch(1);
  EXPECT_EQ(Step(), CONTROL_LP_TUTORIAL);
}

}  // namespace
