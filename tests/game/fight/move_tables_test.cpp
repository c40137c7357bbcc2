#include "game/fight/move_tables.h"

#include <gtest/gtest.h>

#include "engine/content/text_file.h"
#include "game/fight/fight_states.h"

namespace {

using enum CharacterState;

TEST(MoveTablesTest, TheSameLineMeansSomethingElseForEachRobot) {
  const std::string table =
      "# next state, hit range, frame, distance, damage, blocked, ready, ready when fast, can be hit, points\n"
      "None,None,0,-1,0,0,0,0,0,0,0,0,1,0,0,0,0,0,0,0\n\n"
      "Stance,Forward,0,10,1.2,1.5,0.3,30,20,30,8,0,0.9,0.4,0,0,0,0,0,0\n"
      "Forward,Sideways,0,0,0,0,0,0,0,0,0,0,1,0,0,0,0,0,0,0\n"
      "LeftForwardFar,None,1,-1,0,0,0,30,20,0,0,0,1,0,0,0,0,0,0,0\n";
  struct {
    RobotHitReachType reach;
    float distance;
  } cases[] = {{RobotHitReachType::Short, 1.2f}, {RobotHitReachType::Medium, 1.42f}, {RobotHitReachType::Long, 1.56f}};
  for (const auto& test : cases) {
    MoveTables::Moves moves;
    MoveTables::ReadCommonMoves(table, {test.reach, 5, 10}, moves);
    const AnimationInfo& move = moves[1];
    EXPECT_FLOAT_EQ(move.hitDist, test.distance);
    EXPECT_EQ(move.hitRange, 0);
    EXPECT_EQ(move.nextState, Forward);
    EXPECT_EQ(move.animName, "stance");
    EXPECT_FLOAT_EQ(move.hitFrameTime, 10 / 30.0f);
    EXPECT_FLOAT_EQ(move.animOverFrameTime, 25 / 30.0f);
    EXPECT_FLOAT_EQ(move.reactOverFrameTime, 0.99f);
    EXPECT_LT(moves[3].hitFrameTime, 0);
    EXPECT_EQ(moves[2].animName, "");  // the broken line; the next one keeps its state
    EXPECT_EQ(moves[3].animName, "leftforwardfar");
  }
}

TEST(MoveTablesTest, OwnMovesAreFoundByTheirClips) {
  const std::string rest = ",GetUp,1,-1,2.31,%,0,0,0,0,0,0,1,True,0,0,0,0,0,0\n";
  const auto line = [&](const char* clip, const char* damage) {
    return clip + std::string(rest).replace(rest.find('%'), 1, damage);
  };
  const std::string table = line("alpha_win", "1") + line("alpha_ripoff ", "2") + line("alpha_win", "3") +
                            line("alpha_winner", "4") + "#" + line("alpha_win", "5");
  const auto move = MoveTables::FindUniqueMove(table, "alpha_win", {RobotHitReachType::Medium});
  ASSERT_TRUE(move);
  EXPECT_EQ(move->damageVal, 3);
  EXPECT_FLOAT_EQ(move->hitDist, 2.53f);
  EXPECT_TRUE(move->bCapsuleReduction);
  EXPECT_FLOAT_EQ(MoveTables::FindUniqueReaction(table, "alpha_win", 0)->hitDist, 2.31f);
  EXPECT_FALSE(MoveTables::FindUniqueMove(table, "alpha_ripoff", {}));
}

TEST(MoveTablesTest, TheGamesTableHasWhatTheFightReliesOn) {
  MoveTables::Moves moves;
  MoveTables::ReadCommonMoves(LoadText("data/anim_frame/framedata").value(), {}, moves);
  for (int i = 1; i <= static_cast<int>(Intro); ++i) {
    const auto state = static_cast<CharacterState>(i);
    const AnimationInfo& move = moves[static_cast<size_t>(i)];
    const std::string name = NameOf(state);
    EXPECT_EQ(move.hitFrameTime > 0, FightStates::IsAction(state)) << name;
    if (FightStates::IsAction(state)) {  // else a row of equal blows can't be answered
      const AnimationInfo& reaction = moves[static_cast<size_t>(FightStates::GetReactionState(state))];
      EXPECT_LT(reaction.animOverFrameTime, move.animOverFrameTime) << name;
      EXPECT_EQ(move.reactOverFrameTime, 0) << name;  // else the quickest blow can't be interrupted
    }
    if (FightStates::IsBlockReaction(state)) {  // whoever blocks can act before the attacker
      const auto blow = EnumOf<CharacterState>(name.substr(0, name.find("BlockReaction"))).value();
      const AnimationInfo& blocked = moves[static_cast<size_t>(blow)];
      EXPECT_LT(blocked.hitFrameTime + move.animOverFrameTime, blocked.animOverFrameTime) << name;
    }
    if (FightStates::IsGetOut(state)) EXPECT_NE(move.nextState, None) << name;  // else they are never hidden
    if (FightStates::IsAction(state) || FightStates::IsBetween(state, LeftPunchBlockReaction, PowerfulTurboReaction)) {
      EXPECT_EQ(move.nextState, Stance) << name;
    }
    if (FightStates::IsOneOf(state, Stance, Forward, Backward, UpperBlock, WeakStance)) {
      EXPECT_EQ(move.reactOverFrameTime, 0) << name;
    }
  }
  EXPECT_EQ(moves[static_cast<size_t>(Knockdown)].nextState, GetUp);
}

TEST(FightStatesTest, ReactionsFollowFromBlows) {
  using FightStates::GetReactionState;
  EXPECT_EQ(GetReactionState(PowerfulTurbo), PowerfulTurboReaction);
  EXPECT_EQ(GetReactionState(SpecialMove2), SpecialMove2Reaction);
  EXPECT_EQ(GetReactionState(SpecialMove1Fail), None);
  EXPECT_EQ(GetReactionState(Knockdown), None);
  EXPECT_TRUE(FightStates::IsHeavyAttack(LeftUppercut));
  EXPECT_EQ(FightStates::CommonClipName(Win), "");
}

}  // namespace
