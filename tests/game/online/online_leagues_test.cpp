#include "engine/storage/database.h"
#include "game/backend/player/user_profile.h"
#include "game/online/qv_leagues.h"
#include "game/online/qv_player.h"
#include "game/online/upper_online.h"
#include "tests/game/backend/backend_test.h"

using namespace QV_Async;
using Fenwright::FNLeague;
using Fenwright::FNUser;
using Status = QV_AsyncMultiplayer::QV_LeagueStatus;

namespace {

constexpr int64_t kNow = 1'000'000;

int s_polls = 0;

class OnlineLeagues : public testing::Test {
 protected:
  OnlineLeagues() {
    QV_AsyncMultiplayer::currentTimeInSeconds = kNow;
    UpperOnline::PollNotificationsOnce = [] { ++s_polls; };
    QV_AsyncMultiplayer::OnLeagueStatusChangedEvent.Add(
        [this](const SharedLeague& league, Status old, Status now, const std::string&) {
          events += league->id + " " + NameOf(old) + " " + NameOf(now) + ";";
        });
  }
  static FNLeague Make(const std::string& id, int64_t start, int64_t end, int64_t left,
                       const std::string& platform = R"({"game_id":"g"})") {
    FNLeague league;
    league.league_id = id;
    league.start_time = DateTime(2026, 1, 1);
    league.start_time_timestamp = start;
    league.end_time_timestamp = end;
    league.remaining_time = left;
    league.configs = {{"Platform", {JsonValue::Parse(platform)}}};
    return league;
  }

  QV_Leagues leagues;
  std::string events;
};

TEST_F(OnlineLeagues, CountDownByTheServersClock) {
  const struct {
    const char* what;
    Status status;
    int64_t start, end, left;
    double wanted;
  } cases[] = {
      {"runs", Status::Started, kNow - 10, kNow + 500, 600, 530},
      {"runs on after its end", Status::Started, kNow - 10, kNow - 5, 600, 630},
      {"is to come", Status::UpComing, kNow + 100, kNow + 900, -2, 130},
      {"is to come, told without a time", Status::UpComing, kNow + 100, kNow + 900, -1, 130},
      {"has no end", Status::Started, kNow - 10, 0, 0, 0},
  };
  for (const auto& c : cases) {
    leagues.Clear();
    ASSERT_EQ(leagues.AddLeague(Make("1", c.start, c.end, c.left), c.status), 0) << c.what;
    EXPECT_EQ(leagues.leagueList[0]->timeRemaining, c.wanted) << c.what;
  }
  const SharedLeague endless = leagues.leagueList[0];
  endless->RefreshTimeRemaining();
  leagues.Update(1e9);
  EXPECT_TRUE(endless->IsEndless());
  EXPECT_EQ(endless->Status(), Status::Started);
  EXPECT_EQ(events, "");
}

TEST_F(OnlineLeagues, StartAndEndByThemselves) {
  leagues.AddLeague(Make("1", kNow + 100, kNow + 500, 0), Status::UpComing);
  const SharedLeague league = leagues.leagueList[0];
  league->timeRemaining = 0.2;
  // Whoever hears of it may change the list.
  const auto token = QV_AsyncMultiplayer::OnLeagueStatusChangedEvent.Add([&](auto&&...) {
    for (int i = 2; i < 40; ++i) leagues.AddLeague(Make(std::to_string(i), kNow, kNow + 9, 9), Status::Started);
  });
  leagues.Update(0.3);
  EXPECT_EQ(events, "1 UpComing Started;");
  EXPECT_EQ(s_polls, 1);
  EXPECT_EQ(league->timeRemaining, 530);
  QV_AsyncMultiplayer::OnLeagueStatusChangedEvent.Remove(token);

  league->timeRemaining = 93784;
  EXPECT_EQ(league->TimeRemainingStr(), "01D : 02H : 03M : 04S");
  leagues.AddLeague(Make("1", kNow - 9, kNow - 1, -1), Status::Completed);
  EXPECT_EQ(events, "1 UpComing Started;1 Started Completed;");
  EXPECT_EQ(league->TimeRemainingStr(), "");
  EXPECT_EQ(leagues.count(), 39);
}

TEST_F(OnlineLeagues, EndForWhoIsLoggedOutInTheirMiddle) {
  const auto player = std::make_shared<QV_Player>();
  player->Initialize();
  for (const char* id : {"1", "2"}) player->leagues->AddLeague(Make(id, kNow + 100, kNow + 500, -2), Status::UpComing);
  QV_AsyncMultiplayer::OnLeagueStatusChangedEvent.Add([&](auto&&...) { player->Clear(); });
  player->Update(200);
  EXPECT_EQ(events, "1 UpComing Started;");
  EXPECT_EQ(s_polls, 0);

  player->Initialize();
  player->leagues->AddLeague(Make("3", kNow - 10, kNow + 500, 9), Status::Started);
  EXPECT_EQ(player->leagues->AddLeague(Make("3", kNow - 10, kNow - 5, -1), Status::Completed), -1) << "it is gone";
}

TEST_F(OnlineLeagues, AreForThisDeviceAndShownWhenTheLeagueServerHasListedThem) {
  const char* mine = R"({"game_id":"kdmarena_android","device":"android"})";
  QV_ServerLayer::Instance().QV_GameID = "kdmarena_android";
  EXPECT_EQ(leagues.AddLeague(Make("1", kNow, kNow + 9, 9, mine), Status::Started), -1) << "nobody is logged in";
  const auto player = QV_AsyncMultiplayer::CurrentPlayer = std::make_shared<QV_Player>();
  player->userName = "ann";
  player->Initialize();
  player->login->device = "Android";
  EXPECT_EQ(leagues.AddLeague(Make("1", kNow, kNow + 9, 9, mine), Status::Started), 0);
  EXPECT_EQ(leagues.AddLeague(Make("2", kNow, kNow + 9, 9, R"({"game_id":"other","device":"ios"})"), Status::Started),
            -1);
  EXPECT_EQ(leagues.AddLeague(FNLeague(), Status::Completed), -1) << "without a start";

  EXPECT_TRUE(leagues.RunningLeagues().empty());
  leagues.leagueList[0]->bIsEligible = true;
  EXPECT_EQ(leagues.RunningLeagues().size(), 1u);
  EXPECT_EQ(&leagues.RunningLeagues(), &leagues.RunningLeagues());
  QV_AsyncMultiplayer::CurrentPlayer.reset();
}

TEST_F(OnlineLeagues, KeepWhatFitsOfTheirRules) {
  FNLeague read = Make("1", kNow, kNow + 9, 9);
  const auto list = [](const char* json) { return *JsonValue::Parse(json).AsList(); };
  read.configs.push_back({"leaderboards", list(R"(["odd",{},{"lb_id":"b","lb_save_order":"add","lb_name":5,
      "user_rank":{"rank_global":"first","score":7,"global_delta":0},"total_entries":9}])")});
  read.configs.push_back({"custom", list(R"([{"PvPMode":"2"},null])")});
  leagues.AddLeague(read, Status::Started);
  const SharedLeague league = leagues.GetLeague_wrt_lb_id("b");
  ASSERT_TRUE(league);
  const QV_GameScore& own = *league->leaderboardConfigs.at(0)->you;
  EXPECT_EQ(own.rank, 0);
  EXPECT_EQ(own.score, 7);
  EXPECT_EQ(own.totalEntries, 9);
  EXPECT_TRUE(own.DidPlayed());
  EXPECT_EQ(*league->customConfigs.at(0)->data["PvPMode"].AsText(), "2");

  read.configs.push_back({"Skip_Processing", list(R"([{" completed ":1}])")});
  leagues.AddLeague(read, Status::Started);
  EXPECT_FALSE(league->leaderboardConfigs.at(0)->you);
  EXPECT_TRUE(QV_League::Create(league->ToJson()));
}

TEST(OnlinePlayer, KeepsOneLeagueOfEachType) {
  QV_Player player;
  const auto make = [](const char* type, const char* id, bool isOpen) {
    auto league = std::make_shared<QV_League>();
    league->type_id = type;
    league->id = id;
    league->bIsCrossPlatform = isOpen;
    return league;
  };
  EXPECT_TRUE(player.AddExistingLeagues({make("duel", "1", true), make("triple", "2", false), nullptr}));
  EXPECT_FALSE(player.AddExistingLeague(make("duel", "3", false)));
  EXPECT_EQ(*player.existingLeagues->Find("duel"), "1|||");
  EXPECT_FALSE(player.RemoveExistingLeague("3"));
  EXPECT_TRUE(player.RemoveExistingLeague("1"));
  EXPECT_EQ(player.existingLeagues->Size(), 1u);
  EXPECT_TRUE(player.RemoveExistingLeagues({nullptr, make("triple", "2", false)}));
  EXPECT_TRUE(player.existingLeagues->IsEmpty());
}

TEST(OnlinePlayer, KnowsHisAccounts) {
  const auto user = std::make_shared<FNUser>("username", "ann");
  for (const auto& [name, value] :
       {std::pair("fbid", "7"), {"FB_ID", "8"}, {"picture_url", "http://p"}, {"uType", "x"}}) {
    user->SetAttribute(name, value);
  }
  QV_Player player;
  player.userName = "ann";
  player.login = QV_Login::Create(user);
  EXPECT_TRUE(player.IsFBLinkedWith("7"));
  EXPECT_FALSE(player.IsFBLinkedWith(""));
  EXPECT_EQ(player.login->picUrl(), "http://p");
  EXPECT_EQ(QV_Login().ToJson().find("firstName"), std::string::npos);
  player.Initialize();
  EXPECT_EQ(player.CreateUser()->profileScores, player.profileScores);
  EXPECT_EQ(QV_Player::Create(player.ToJson())->ToJson(), player.ToJson());
}

TEST(OnlineRewards, AreCollectedOnce) {
  QV_Rewards rewards;
  EXPECT_FALSE(rewards.CollectReward(0));
  auto reward = std::make_shared<QV_Reward>();
  rewards.AddReward(reward);
  EXPECT_EQ(*reward->ToDictionary()["rewardData"]["expireOn"].AsInt(), 0);
  reward->rewardData->expireOn = 100;
  EXPECT_FALSE(rewards.IsExpired(0, 100));
  EXPECT_TRUE(rewards.IsExpired(0, 101));
  EXPECT_FALSE(rewards.CollectReward(0)) << "it is worth nothing";
  reward->points = 5;
  EXPECT_EQ(rewards.CollectReward(0), reward->rewardData) << "also when its time is over";
  EXPECT_FALSE(rewards.CollectReward(0));
}

class LocalLeagues : public BackendTest {
 protected:
  /// "1vs1 7; ..." with the days that are left.
  std::string List(bool isRunning) {
    using Hub = Fenwright::Events::Leagues;
    std::optional<std::string> text;
    auto& event = isRunning ? Hub::OnRunningLeaguesRetrieved : Hub::OnFutureLeaguesRetrieved;
    const auto token = event.Add([&](const std::vector<FNLeague>& read, const std::string&) {
      text = "";
      for (const FNLeague& league : read) {
        *text += fmt::format("{} {}; ", league.description, (league.remaining_time + 60) / 86400);
      }
      leagues = read;
    });
    const auto rosa = std::make_shared<FNUser>("username", "Rosa");
    if (isRunning) {
      Fenwright::FNManager::FetchRunningLeagues(rosa, "t");
    } else {
      Fenwright::FNManager::FetchFutureLeagues(rosa, 0, 5, "t");
    }
    RunFramesUntil([&] { return text.has_value(); });
    event.Remove(token);
    return *text;
  }

  std::vector<FNLeague> leagues;
};

TEST_F(LocalLeagues, NeverRunOut) {
  Listen("created", Fenwright::Events::UserProfile::OnProfileCreated);
  After([] { FNUser::Create("username", "Rosa", {}, "new"); });
  EXPECT_EQ(List(true), "1vs1 7; 2vs2 7; 3vs3 14; ");
  EXPECT_EQ(List(false), "midweek 0; ");
  const std::string midweek = leagues[0].league_id;
  Database database(DataFolder() / "services.db");
  database.Run("INSERT INTO board_scores SELECT ?, player, 150 FROM player_attributes WHERE value = 'Rosa'", midweek);
  database.Run("UPDATE clock SET offset = ?", 8 * 86400);
  EXPECT_EQ(List(true), "3vs3 6; midweek 2; 1vs1 7; 2vs2 7; ");

  QV_Leagues known;
  known.AddLeague(leagues[1], Status::Started);
  const QV_LeaderboardConfig& board = *known.leagueList.at(0)->leaderboardConfigs.at(0);
  EXPECT_EQ(board.id, midweek);
  EXPECT_EQ(board.you->rank, 1);
  EXPECT_EQ(board.you->score, 150);
}

}  // namespace
