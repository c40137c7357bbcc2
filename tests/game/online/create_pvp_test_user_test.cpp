#include "game/online/tools/create_pvp_test_user.h"

#include "engine/content/text_file.h"
#include "engine/render/screen.h"
#include "game/online/qv_game_scores.h"
#include "tests/engine/input/tap_screen.h"
#include "tests/game/online/async_rivals_test.h"

namespace {

void Press(float x, float y) {
  TapScreen({x / static_cast<float>(Screen::Width()), 1 - y / static_cast<float>(Screen::Height())});
}

class CreateTestUsers : public AsyncRivals {};

TEST_F(CreateTestUsers, EachBotWinsAFightInTheLeague) {
  const auto bots = CreatePVPTestUser::ReadUserData(LoadText("QV_AsyncRes/CreateBots/bots").value());
  ASSERT_EQ(bots.size(), 5u);
  Create(bots[2].userObj->userName);  // is there from another time
  facade.Logout();
  Object::Make("bots")->Add<CreatePVPTestUser>();
  World::Get().RunFrame(1.0 / 30);
  QV_ServerLayer::Instance().IsSandbox = false;
  Press(200, 200);
  EXPECT_TRUE(QV_ServerLayer::Instance().IsSandbox) << "bots are nothing for players";
  QV_ServerLayer::Instance().QV_DeviceID = QV_ServerLayer::Instance().QV_GameID = "tool";
  RunFramesUntil([] { return Facade::CurrentPlayer && !Facade::CurrentPlayer->leagues->RunningLeagues().empty(); });
  const std::string board = Facade::CurrentPlayer->leagues->RunningLeagues()[0]->leaderboardConfigs[0]->id;
  Press(450, 50);
  RunFramesUntil(
      [&] { return std::ranges::count_if(told, [](const auto& line) { return line.starts_with("sent"); }) == 5; });

  Note("board", Facade::OnGetGameScoresSuccessEvent);
  Told([&] { facade.GetGameScores(board, 10, "board"); }, "board");
  ASSERT_EQ(Facade::GameScores->global.size(), 5u);
  EXPECT_EQ(Facade::GameScores->global[0]->userName, bots[4].userObj->userName);
  EXPECT_EQ(Facade::GameScores->global[0]->score, bots[4].iScore);
}

TEST(TestUserList, SkipsBrokenLines) {
  const std::string fields = "a;b;c;d;e;;1;2;3;4;5;6;7;8;9;1;2;3;4;5;6;7;8;;;;;;";
  const auto bots =
      CreatePVPTestUser::ReadUserData("Short;" + fields + "\nOne;" + fields + "77;{\"streak\":\"3\"}\nTwo;" + fields +
                                      "78;{\"streak\"\nThree;" + fields + "79;{}\n");
  ASSERT_EQ(bots.size(), 3u);
  EXPECT_EQ(bots[0].iScore, 77);
  EXPECT_EQ(bots[0].userObj->gameData->GetAttribute("streak"), "3");
  EXPECT_FALSE(bots[1].userObj->gameData);
  EXPECT_FALSE(bots[2].userObj->gameData);
}

}  // namespace
