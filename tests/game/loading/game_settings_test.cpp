#include "game/loading/game_settings.h"

#include "game/career/tournament.h"
#include "game/loading/reminders.h"
#include "game/state/globals.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/upper_game.h"
#include "tests/game/robots/catalogue.h"

namespace {

std::map<std::string, std::string> s_variables;

class GameSettings : public CatalogueTest {
 protected:
  GameSettings() {
    Catalogue();
    UpperGame::GetExperimentVariable = [](const std::string& key) { return s_variables[key]; };
  }
};

TEST_F(GameSettings, FollowTheVariables) {
  s_variables = {{"STARTER_PACK_PROBABILITY", "150"},    {"SP2_UNLOCK_VALUE", "many"},
                 {"TITLE_OFFER_COOLING_TIME_HR", "2.5"}, {"SHOW_CAREER_REWARDS", "yes"},
                 {"LAUNCH_TIME_INTERVAL", "7"},          {"KDM_HALLOWEEN_FESTIVAL_2017", "1"}};
  UpdateGameVariableValues();
  EXPECT_EQ(Globals::STARTER_PACK_PROBABILITY, 100);
  EXPECT_EQ(Globals::SP_2_UPGRADE_COUNT, 0);
  EXPECT_EQ(Globals::SP_3_UPGRADE_COUNT, 84) << "there is no such variable";
  EXPECT_EQ(Globals::TITLEOFFER_COOLING_TIME_IN_HOURS, 2.5f);
  EXPECT_FALSE(Globals::SHOW_CAREER_REWARDS);
  EXPECT_TRUE(Globals::ENABLE_LEGAL_INFO);
  EXPECT_EQ(Globals::TimeinMinutes, 7);
  EXPECT_TRUE(Globals::bHalloweenFestivalFlag);

  s_variables = {{"SHOW_CAREER_REWARDS", "Y"}, {"KDM_HALLOWEEN_FESTIVAL_2017", "0"}};
  UpdateGameVariableValues();
  EXPECT_TRUE(Globals::SHOW_CAREER_REWARDS);
  EXPECT_TRUE(Globals::bHalloweenFestivalFlag) << "not in the middle of a game";
}

TEST_F(GameSettings, OpenATierThatCameAfterTheEndOfTheCareer) {
  for (const auto& [tier, after] : {std::pair(3, 4), std::pair(4, 4)}) {
    CustomPlayerPref::SetInt("TournamentTier", tier, true);
    CustomPlayerPref::SetInt("Tournament_GameFinish", 1, true);
    Tournament::Instance().Init();
    UpdateGameVariableValues();
    EXPECT_EQ(Tournament::Instance().CurrentProgressedTier(), after);
    EXPECT_EQ(Tournament::Instance().IsAllTournamentFightComplete(), tier == after);
  }
}

TEST_F(GameSettings, KeepWhatCameWithOpenedNotifications) {
  Reminders::OnOpened({{.pushData = "1|Currency|coins|||250", .isLocalNotification = true},
                       {.pushData = "TimBasedChallenge_7", .isLocalNotification = true},
                       {.pushData = R"({"REWARD":{"rwd":"coins","qty":250}})"},
                       {.pushData = "from the maker"},
                       {.isLocalNotification = true}});
  EXPECT_EQ(Globals::localPushPayload, "1|Currency|coins|||250");
  EXPECT_EQ(Globals::localTimeBasedChallengePayload, "TimBasedChallenge_7");
  EXPECT_EQ(Globals::rewardDataPayload, R"({"REWARD":{"rwd":"coins","qty":250}})") << "a gift of the maker";

  const auto evenings = Reminders::OfDailyChallenges(DateTime(2026, 3, 7).AddHours(20));
  ASSERT_EQ(evenings.size(), 6u) << "today's is over";
  EXPECT_EQ(evenings.front().notification.pnid, 952);
  const auto gifts = Reminders::OfGifts();
  ASSERT_EQ(gifts.size(), 3u);
  EXPECT_EQ(gifts[0].notification.pushData, "1|Currency|coins|none|none|500");
  EXPECT_TRUE(gifts[0].notification.message->starts_with("500 ")) << *gifts[0].notification.message;
}

}  // namespace
