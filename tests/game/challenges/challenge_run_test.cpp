// A player's way through a challenge: from the hub of all modes into the arena, and on from its results.
#include "engine/app/input_events.h"
#include "game/arena/hud/hud_screen.h"
#include "game/arena/in_game_controller.h"
#include "game/career/upper_offers.h"
#include "game/challenges/ch_prefs.h"
#include "game/fight/animation_controller.h"
#include "game/fight/robot_health_system.h"
#include "game/state/fight_analysis_data.h"
#include "tests/game/career/career_screens.h"

namespace {

using namespace ScreenNames;

class ChallengeRun : public CareerScreens {
 protected:
  ChallengeRun() {
    UpperOffers::IsOfferAvailable = [](ePlacement, std::optional<eConditionType>) { return false; };
  }
  static InGameController* Arena() { return FindComponent<InGameController>(); }
  static void RunUntil(const std::function<bool()>& condition) {
    for (int frames = 0; frames < 900 && !condition(); ++frames) Frame();
    ASSERT_TRUE(condition());
  }
  static void ComeToTheBell() {
    RunUntil([] { return Arena() && Arena()->m_acOpponent; });
    for (const auto& robot : {Arena()->m_acPlayer, Arena()->m_acOpponent}) {
      RunUntil([&] { return robot->object->IsActive() && robot->GetState() == CharacterState::Intro; });
      QueueInputEvent({.kind = InputEvent::Kind::KeyDown, .text = "Escape"});  // skips it
      QueueInputEvent({.kind = InputEvent::Kind::KeyUp, .text = "Escape"});
    }
    RunUntil([] { return Arena()->m_objHUDScreen->object->IsActive(); });
  }
  /// In an instant, and up to the buttons of the result. A won one meets all objectives of the first fight.
  static void EndFight(bool isWon) {
    FightAnalysisData& fight = FightAnalysisData::Instance();
    for (int i = 0; isWon && i < 5; ++i) fight.HitEvent(ePlayerType::OPPONENT_ROBOT, false, true, false);
    const auto& loser = isWon ? Arena()->m_acOpponent : Arena()->m_acPlayer;
    loser->m_objHealthSystem->SetCurrentHealth(0);
    loser->SetState(CharacterState::LeftPunchReaction);
    if (!isWon) {
      const auto noRetry = [] { return FindObject("continue_button"); };
      RunUntil([&] { return noRetry() && noRetry()->IsActive(); });
      noRetry()->Need<Control>().Tap();
    }
    RunUntil([] { return Scenes::CurrentName() == "Menu3Dscene" && Menu().CurrentScreenName() == CH_REWARD_SCREEN; });
    WaitForButtons();
  }
};

TEST_F(ChallengeRun, LeadsThroughADefeatAnUpgradeAndARematchToTheNextFight) {
  const int energy = Energy();
  Open(MODE_SELECTION_SCREEN);
  for (const char* button : {"m_btnChallenges", "mode_btn", "btnChallenge", "overlaybg1", "m_objGoBtn"}) Tap(button);
  Tap("m_objFightButton");
  ComeToTheBell();
  EndFight(false);
  Tap("m_objUpgradeButton");
  EXPECT_EQ(Menu().CurrentScreenName(), UPGRADE_NEW);
  Menu().HandleBackKey();
  Frame();
  EXPECT_EQ(Menu().CurrentScreenName(), CH_REWARD_SCREEN);
  Tap("m_objRematchButton");
  ComeToTheBell();
  EndFight(true);
  EXPECT_EQ(Energy(), energy - 2);
  EXPECT_EQ(ChPrefs::RewardsWonForFight("RC1_CH1", 0), 3);
  Tap("m_objNextButton");
  Frame(120);
  EXPECT_EQ(Way("FightsScrollRect"), "1-.");
}

}  // namespace
