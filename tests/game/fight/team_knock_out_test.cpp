#include "game/fight/tag_team_controller.h"
#include "game/state/globals.h"
#include "tests/game/fight/ring_test.h"

namespace {

/// A fight in which both sides may have a team-mate outside the ring.
class TeamKnockOutTest : public RingTest, public TagTeamController {
 protected:
  TeamKnockOutTest() {
    Instance_TagteamController = this;
    Globals::isTagMode = true;
  }
  bool CanSwap(ePlayerType) override { return canSwap; }
  void SwapRobot(ePlayerType, CharacterState exit) override { exits.push_back(exit); }
  void DisableRobot(ePlayerType) override {}
  void KeepMatchEndTime() override {}

  bool canSwap = true;
  std::vector<CharacterState> exits;
};

TEST_F(TeamKnockOutTest, ATeamMateTakesOver) {
  struct {
    const char* what;
    Robot& robot;
    CharacterState otherState, wanted, got;
    bool swaps;
  } cases[] = {
      {"a struck opponent reels first", opponent, Stance, LeftPunchReaction, LeftPunchReaction, false},
      {"then it leaves", opponent, Stance, Stance, GetOut, true},
      {"out of a special move", opponent, SpecialMove1, Stance, Stance, false},
      {"after a knock-down", opponent, Stance, GetUp, GetOutBack, true},
      {"the player's robot", player, Stance, Stance, GetOut, true},
      {"the player's robot after a knock-down", player, Stance, GetUp, GetOutBack, true},
  };
  for (const auto& test : cases) {
    exits.clear();
    Robot& other = &test.robot == &player ? opponent : player;
    other.machine->SetState(test.otherState);
    test.robot.machine->SetState(Forward);
    test.robot.health->SetCurrentHealth(0);
    test.robot.machine->SetState(test.wanted);
    EXPECT_EQ(test.robot.State(), test.got) << test.what;
    EXPECT_EQ(exits.size(), test.swaps) << test.what;
    test.robot.health->SetCurrentHealth(100);
  }
}

TEST_F(TeamKnockOutTest, TheLastOneFallsLikeAnyOther) {
  canSwap = false;
  opponent.health->SetCurrentHealth(0);
  opponent.machine->SetState(Forward);
  EXPECT_EQ(opponent.State(), WeakStance);
  opponent.health->SetCurrentHealth(100);
  player.health->SetCurrentHealth(0);
  player.machine->SetState(Forward);
  EXPECT_EQ(player.State(), FallDown);
  EXPECT_EQ(opponent.State(), Win);
}

}  // namespace
