#include "game/backend/framework/guid.h"
#include "game/backend/goals/achievements.h"
#include "game/backend/goals/quests.h"
#include "game/backend/player/fn_user.h"
#include "tests/game/backend/backend_test.h"

using namespace Fenwright;

namespace {

class GoalsTest : public BackendTest {
 protected:
  GoalsTest() {
    Listen("quests", Events::Quests::OnQuestsListRetrieved);
    Listen("no quests", Events::Quests::OnQuestsListFailed);
    Listen("own quests", Events::Quests::OnUserQuestsListRetrieved);
    Listen("status", Events::Quests::OnUserQuestStatusUpdated);
    Listen("no status", Events::Quests::OnUserQuestStatusUpdateFailed);
    Listen("progress", Events::Quests::OnUserQuestProgressUpdated);
    Listen("no progress", Events::Quests::OnUserQuestProgressUpdateFailed);
    Listen("achievements", Events::Achievements::OnUserAchievementsRetrieved);
    Listen("no achievements", Events::Achievements::OnUserAchievementsFailed);
  }
  const SharedUser rosa = std::make_shared<FNUser>("username", "Rosa");
};

TEST_F(GoalsTest, KeepsThePlayersQuests) {
  const auto progress = std::make_shared<FNUserQuestProgress>();
  progress->owner = rosa;
  progress->quest.id = GuidDigits("{0F8FAD5B-d9cb-469f-a165-70867728950e}").value();
  progress->status = "inactive";
  const std::string unreadable = "-20 E_SERVER_ERROR Invalid JSON in output [t]";

  EXPECT_EQ(After([&] { progress->UpdateStatus("done", "t"); }),
            "no status: -30 E_INVALID_REQUEST status string 'done' not one of complete, active, in_progress, inactive "
            "[t]");
  EXPECT_EQ(After([&] { progress->UpdateProgress({}, "t"); }),
            "no progress: -30 E_INVALID_REQUEST new progress map is empty [t]");

  const std::string quest =
      R"("quest":{"id":"0f8fad5bd9cb469fa16570867728950e","name":"Ten","criteria":[{"kills":"10"}]})";
  Choose("quests/*", R"({"status":"ok","user_quest":{"status":"active","progress":null,)" + quest + "}}");
  EXPECT_EQ(After([&] { progress->UpdateStatus("active", "t"); }), "status: [t]");
  EXPECT_EQ(SentFields(), "quests/0f8fad5bd9cb469fa16570867728950e/username/Rosa status=active");
  EXPECT_EQ(progress->status, "inactive");

  OrderedMap<double> kills;
  kills["kills"] = 10;
  kills["share"] = 2.5;
  Choose("quests/*", R"({"status":"ok","user_quest":{"status":"active","progress":{"kills":10},)" + quest + "}}");
  EXPECT_EQ(After([&] { progress->UpdateProgress(kills, "t"); }, 2), "no progress: " + unreadable);
  EXPECT_EQ(progress->status, "inactive");
  Choose("quests/*", R"({"status":"ok","user_quest":{"status":"active","progress":{"kills":10.0},)" + quest + "}}");
  EXPECT_EQ(After([&] { progress->UpdateProgress(kills, "t"); }), "progress: [t]");
  EXPECT_EQ(SentFields(), "quests/0f8fad5bd9cb469fa16570867728950e/username/Rosa/progress kills=10&share=2.5");
  EXPECT_EQ(*progress->progress.Find("kills"), 10);
  EXPECT_EQ(*progress->quest.criteria.at(0).Find("kills"), "10");

  Choose("quests", R"({"status":"ok","quests":[{"id":"ten","name":null}]})");
  EXPECT_EQ(After([] { FNManager::FetchAllQuests({}, "t"); }, 2), "no quests: " + unreadable);
  EXPECT_EQ(SentFields(), "quests?");
  Choose("quests/*", R"({"status":"ok","user_quests":[]})");
  EXPECT_EQ(After([&] { FNManager::FetchUserQuests(rosa, "all", "t"); }), "own quests: [t]");
  EXPECT_EQ(SentFields(), "quests/username/Rosa?status=all");
}

TEST_F(GoalsTest, ReadsAchievements) {
  std::vector<Achievements::UserAchievement> read;
  const auto token = Events::Achievements::OnUserAchievementsRetrieved.Add(
      [&](const auto& achievements, const std::string&) { read = achievements; });
  const auto reply = [](const char* completion) {
    return fmt::format(R"({{"status":"ok","achievements":[{{"id":"1","name":"n","descr":"d","incremental":true,
        "repeatable":false,"total_goals":3,"completion":{},"next_goal":null,"completed_goals":[{{"description":"g",
        "reward":null,"requirements":{{"operator":">","field":"wins","value":"3"}}}}]}}]}})",
                       completion);
  };
  for (const char* completion : {"50", "50.0"}) {
    Choose("achievements/*", reply(completion));
    EXPECT_EQ(After([&] { rosa->FetchAchievements("t"); }), "achievements: [t]");
    ASSERT_EQ(read.size(), 1u);
    EXPECT_EQ(read[0].completion_percentage, 50);
    EXPECT_EQ(read[0].description, "d");
    EXPECT_FALSE(read[0].next_goal);
    EXPECT_EQ(read[0].completed_goals.at(0).requirement.op, ">");
  }
  Choose("achievements/*", reply("\"half\""));
  EXPECT_EQ(After([&] { rosa->FetchAchievements("t"); }, 2),
            "no achievements: -20 E_SERVER_ERROR Invalid JSON in output [t]");
  Events::Achievements::OnUserAchievementsRetrieved.Remove(token);
}

}  // namespace
