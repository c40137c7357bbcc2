/*
 * Plays fights of a two-robot team on one ladder, without a scene, and checks what a result pays,
 * saves and undoes. The fixture writes a saved ladder at progress 0 and loads it; Fight then puts
 * the fight number and the winner into the shared singletons, runs FightEnded and measures the
 * coins. The tests read the same singletons afterwards for progress, health, waiting boxes and the
 * saved text. Experience is asked for separately and belongs to the last fight.
 */
#include "game/tagteam/tag_result.h"

#include "device/native_library.h"
#include "game/profile/achievement.h"
#include "game/rewards/reward_system.h"
#include "game/robots/owned_robots_info.h"
#include "game/robots/player_robot_info.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/user_data.h"
#include "game/state/save/custom_player_pref.h"
#include "game/store/offers/roster_offers.h"
#include "game/tagteam/tag_progression_controller.h"
#include "tests/game/robots/catalogue.h"

namespace {

using enum UserLevel::eXPCategory;

class TagResultTest : public CatalogueTest {
 protected:
  TagResultTest() {
    Catalogue();
    for (const char* robot : {"hexley", "vantor"}) {
      COwnedRobotsInfo::Instance().AddRobotInOwnedList(robot, eLeague::BRONZE);
    }
    // The text is the saved progress, a bar and the roster by name. It has to be written before
    // LoadTagLadder, which takes the roster from it.
    CustomPlayerPref::SetString("TAG_LADDER_0", "0|hexley,vantor", true);
    teams.LoadTagLadder();
  }
  /// Answers the coins that it has brought.
  int Fight(int number, bool isWon = true) {
    teams.ladderProgress = number;
    // The robots go in nearly broken, so IsWell can tell afterwards whether the result has healed
    // them.
    for (RosterRobot& robot : teams.m_lstRosterRobots) robot.health = 1;
    FightAnalysisData::Instance().m_ePlayerWon = isWon ? ePlayerType::USER_ROBOT : ePlayerType::OPPONENT_ROBOT;
    const int before = Coins();
    result.FightEnded();
    return Coins() - before;
  }
  static int Coins() { return UserData::Instance().m_objBalance.Coins(); }
  static size_t WaitingBoxes() { return RewardSystem::Instance().m_PlayerRewardBoxes.size(); }
  std::string Experience() {
    std::string given;
    // Asks twice on purpose: a single name in the answer proves that a fight gives its experience
    // once.
    for (int i = 0; i < 2; ++i) result.GiveExperience([&](auto category) { given += NameOf(category) + " "; });
    return given;
  }
  bool IsWell() const { return teams.m_lstRosterRobots[1].health == teams.m_lstRosterRobots[1].FullHealth(); }
  static std::string Saved() { return CustomPlayerPref::GetString("TAG_LADDER_0"); }

  TagProgressionController& teams = TagProgressionController::Instance();
  TagResult& result = TagResult::Instance();
};

TEST_F(TagResultTest, AVictoryLeadsToTheNextFightOrCheckpoint) {
  EXPECT_EQ(Fight(1), 340);
  EXPECT_EQ(teams.ladderProgress, 2);
  // Fight 1 leads to no checkpoint. The progress moves to 2 in memory alone, while the saved text
  // still says 0 and the robots keep their damage.
  EXPECT_FALSE(IsWell());
  EXPECT_EQ(Experience(), "TAG_FIGHT_WIN ");
  EXPECT_EQ(Saved(), "0|hexley,vantor");

  RosterOffers::Instance().ReadRosterOffersData(1);  // the player has looked at another ladder
  EXPECT_EQ(Fight(3), 420 + 500) << "and the box of the checkpoint";
  EXPECT_EQ(CustomPlayerPref::GetInt("PointerOffer1Index0"), 1) << "the next robot is on offer here";
  EXPECT_EQ(CustomPlayerPref::GetInt("PointerOffer1Index1"), 0);
  EXPECT_TRUE(IsWell());
  EXPECT_EQ(Saved(), "4|hexley,vantor");
  EXPECT_EQ(WaitingBoxes(), 1u) << "the map shows it";
  // The prizes so far fit 300 coins plus 40 for each fight number: 340 for fight 1, 420 for fight
  // 3 and 580 for fight 7. A second 500 would show here as 1080.
  EXPECT_EQ(Fight(7), 580) << "the player has not seen the map, but got that box before";

  EXPECT_EQ(Fight(12), 80) << "it can be repeated";
  EXPECT_TRUE(result.Last().isLadderWon);
  EXPECT_EQ(teams.ladderProgress, 12);
  EXPECT_TRUE(IsWell());
}

TEST_F(TagResultTest, ADefeatLeadsBackToTheCheckpoint) {
  // A box has to wait before the defeat, or its loss could not be seen.
  RewardSystem::Instance().m_PlayerRewardBoxes.push_back({"TAG0_A"});
  EXPECT_EQ(Fight(3, false), 0);
  // The team falls from fight 3 to the saved progress, which is still 0 here.
  EXPECT_EQ(teams.ladderProgress, 0);
  EXPECT_TRUE(IsWell());
  EXPECT_EQ(WaitingBoxes(), 0u);
  EXPECT_TRUE(result.Last().areBoxesLost);
  // The result remembers the lost fight, though the ladder has already gone back.
  EXPECT_EQ(result.Last().fight.m_iFightNo, 3);
  EXPECT_EQ(Experience(), "TAG_FIGHT_LOSE ");
}

TEST_F(TagResultTest, AVictoryCountsAlsoWhenTheGameEndsBeforeItsResult) {
  CustomPlayerPref::SetInt("TagFightWon", 18, true);
  // The count starts at 18, and the defeat between the two victories adds nothing, so it ends at
  // 20. The achievement comes with the last fight, whose result must therefore name it.
  for (const bool isWon : {true, false, true}) Fight(1, isWon);
  EXPECT_EQ(CustomPlayerPref::GetInt("TagFightWon"), 20);
  EXPECT_TRUE(Achievement::Instance().isAchieved(eAchievement::Achievement87));
  EXPECT_EQ(result.Last().achievements, std::vector{eAchievement::Achievement87}) << "the result screen tells it";
}

TEST_F(TagResultTest, AReplayPaysExperienceAlone) {
  // Any difficulty but NONE would not do for the other tests: with MEDIUM the fight counts as a
  // replay, which moves the progress from 3 to 4 but neither pays nor saves.
  Globals::eSelTagDifficulty = eTagReplaybilityDifficulty::MEDIUM;
  EXPECT_EQ(Fight(3), 0);
  EXPECT_EQ(Saved(), "0|hexley,vantor");
  EXPECT_EQ(teams.ladderProgress, 4);
  EXPECT_EQ(Experience(), "TAG_FIGHT_WIN_MEDIUM ");
  Fight(4, false);
  EXPECT_EQ(Globals::eSelTagDifficulty, eTagReplaybilityDifficulty::NONE);
}

TEST_F(TagResultTest, AnalyticsHearOfThePrizeBeforeTheBoxes) {
  const auto& calls = NativeLibrary::Calls();
  // The list of calls only grows here, so the loop starts behind what was there before the fight.
  const size_t before = calls.size();
  const int coins = Coins();
  Fight(3);
  std::vector<std::string> money;
  for (size_t i = before; i < calls.size(); ++i) {
    if (calls[i].operation != "_SendEvent" || calls[i].arguments[0] != "Wallet") continue;
    const std::vector<std::string> slots = Globals::Split(calls[i].arguments[1], ';');
    if (slots.at(16) == "1") money.push_back(fmt::format("{} {} {}", slots[0], slots[17], slots[18]));
  }
  // The last number is the balance after the payment: 420 more after the fight, then 420 + 500 =
  // 920 more after the box. Paying both at once or in the other order would change these texts.
  const std::vector<std::string> expected = {fmt::format("FIGHT_END 420 {}", coins + 420),
                                             fmt::format("REWARDBOX 500 {}", coins + 920)};
  EXPECT_EQ(money, expected);
}

TEST_F(TagResultTest, EqualizedRobotsAreThemselvesAgain) {
  const std::shared_ptr<PlayerRobotInfo> robot = teams.m_lstRosterRobots[0].r_playerRobotInfo;
  const float armor = robot->MyAPS().Armor();
  robot->SetOverriddenAPS({armor * 4, 50, 5}, robot->MyTier());
  // The health keeps its share of the armor. With an armor of 100 the override makes 400, a health
  // of 100 is then a quarter, and undoing leaves 25 of 100.
  teams.m_lstRosterRobots[0].health = armor;
  teams.UndoEqualizing();
  EXPECT_FLOAT_EQ(teams.m_lstRosterRobots[0].health, armor / 4);
  EXPECT_FLOAT_EQ(robot->MyAPS().Armor(), armor);
}

}  // namespace
