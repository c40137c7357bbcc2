#include "engine/render/picture.h"
#include "game/backend/player/fn_user.h"
#include "game/backend/player/user_profile.h"
#include "tests/game/backend/backend_test.h"

using namespace Fenwright;

namespace {

class PlayerTest : public BackendTest {
 protected:
  PlayerTest() {
    using Profile = Events::UserProfile;
    Listen("created", Profile::OnProfileCreated);
    Listen("not created", Profile::OnProfileCreationFailed);
    Listen("logged in", Profile::OnLoginSucceeded);
    Listen("not logged in", Profile::OnLoginFailed);
    Listen("profile", Profile::OnProfileRetrieved);
    Listen("no profile", Profile::OnProfileRetrievalFailed);
    Listen("updated", Profile::OnProfileUpdated);
    Listen("not updated", Profile::OnProfileUpdateFailed);
  }
  SharedUser MakePlayer(const std::string& name) {
    EXPECT_EQ(After([&] { FNUser::Create("username", name, {}, "new"); }), "created: [new]");
    return std::make_shared<FNUser>("username", name);
  }
};

TEST_F(PlayerTest, LogsInWithHisProfile) {
  OrderedMap<std::string> attributes;
  attributes["first_name"] = "Rosa";
  EXPECT_EQ(After([&] { FNUser::Create("username", "a/b", attributes, "new"); }), "created: [new]");
  EXPECT_EQ(After([&] { FNUser::Create("username", "a/b", {}, "new"); }),
            "not created: -10004 E_PROFILE_EXISTS This player exists already [new]");
  attributes["username"] = "c";
  EXPECT_EQ(After([&] { FNUser::Create("username", "a", attributes, "new"); }),
            "not created: -30 E_INVALID_REQUEST \"attrib:username\" is given twice [new]");
  MakePlayer("\u00e4 b");

  for (const std::string name : {"a/b", "\u00e4 b"}) {
    const auto player = std::make_shared<FNUser>("username", name);
    EXPECT_EQ(After([&] { player->Login("in"); }), "logged in: [in]");
    EXPECT_EQ(heard.size(), 1u);
    EXPECT_EQ(FNManager::User, player);
    EXPECT_EQ(*player->attribs().Find("username"), name);
    EXPECT_EQ(player->attribs().Has("first_name"), name == "a/b");
    EXPECT_EQ(player->login_status, "online");
  }
  const auto nobody = std::make_shared<FNUser>("username", "b");
  EXPECT_EQ(After([&] { nobody->Login("in"); }), "not logged in: -10003 E_NO_PROFILE There is no such player [in]");
}

TEST_F(PlayerTest, ABrokenProfileFailsTheLoginAndChangesNothing) {
  const SharedUser player = MakePlayer("Rosa");
  Choose("profile/username/Rosa", R"({"status":"error","error":{"code":1,"code_str":"E_ODD","message":"why"}})");
  EXPECT_EQ(After([&] { player->Login("in"); }), "no profile: 1 E_ODD why [in]");
  EXPECT_EQ(FNManager::User, player);

  Choose("profile/username/Rosa", R"({"status":"ok","joined":"today","profile_scores":{},"active_sessions":[]})");
  EXPECT_EQ(After([&] { player->Login("in"); }, 2), "no profile: -20 E_SERVER_ERROR Invalid JSON in output [in]");
  Choose("profile/username/Rosa", R"({"status":"ok","attribs":{"first_name":"X"},"profile_scores":{"wins":"many"}})");
  EXPECT_EQ(After([&] { player->Login("in"); }, 2), "no profile: -20 E_SERVER_ERROR Invalid JSON in output [in]");
  EXPECT_EQ(player->joined, "");
  EXPECT_EQ(player->attribs().Size(), 1u);
}

TEST_F(PlayerTest, ReadsAProfile) {
  const auto player = std::make_shared<FNUser>("username", "Rosa");
  const std::string match = R"("start_time":"","end_time":"","start_time_timestamp":5,"end_time_timestamp":null,
      "attribs":{},"users":null})";
  Choose("profile/*", R"({"status":"ok","is_bot":"TRUE","picture_url":"","attribs":{"n":5,"x":2.5,"b":true,"none":null},
      "profile_scores":{"wins":3,"points":"2.5"},"wallet":{"currencies":{"coins":100,"gold":0.1}},
      "active_sessions":[{},{"sess_id":"0"},{"sess_id":"1",)" +
                          match + R"(,{"sess_id":"1",)" + match + R"(,{"sess_id":"2",)" + match + "]}");
  EXPECT_EQ(After([&] { player->RefreshProfile("get"); }), "profile: [get]");
  std::string attributes;
  for (const auto& [name, value] : player->attribs()) attributes += name + "=" + value + " ";
  EXPECT_EQ(attributes, "username=Rosa n=5 x=2.5 b=True none= ");
  EXPECT_TRUE(player->is_bot.value_or(false));
  EXPECT_EQ(player->picture_url(), "");
  EXPECT_EQ(*player->profile_scores.scores.Find("wins"), 3);
  EXPECT_EQ(*player->profile_scores.scores.Find("points"), 2.5);
  EXPECT_EQ(player->wallet.get("gold"), 0.1f);
  EXPECT_THROW(player->wallet.get("steel"), std::out_of_range);
  EXPECT_EQ(player->active_sessions.Size(), 2u);

  std::weak_ptr<FNUser> left = player;
  EXPECT_EQ(left.use_count(), 1) << "what belongs to the player keeps him";
}

TEST_F(PlayerTest, AnAttributeSetDuringAnUpdateGoesWithTheNext) {
  const SharedUser player = MakePlayer("Rosa");
  player->UpdateProfile("nothing changed");
  player->SetAttribute("username", "Rosalie");
  player->SetAttribute("country", "AT");
  heard.clear();
  player->UpdateProfile("first");
  player->SetAttribute("country", "IT");
  player->SetAttribute("language", "it");
  WaitForEvents(1);
  EXPECT_EQ(heard.back(), "updated: [first]");
  EXPECT_EQ(player->id, "Rosalie");

  Choose("profile/username/Rosalie", R"({"status":"ok"})");
  EXPECT_EQ(After([&] { player->UpdateProfile("second"); }), "updated: [second]");
  EXPECT_EQ(Sent(),
            "POST /v1/app/1042/profile/username/Rosalie secret_key=***&attrib%3Acountry=IT&attrib%3Alanguage=it");

  const SharedUser other = MakePlayer("Otto");
  other->SetAttribute("username", "Rosalie");
  EXPECT_EQ(After([&] { other->UpdateProfile("taken"); }),
            "not updated: -10004 E_PROFILE_EXISTS Another player has this name [taken]");
  EXPECT_EQ(other->id, "Otto");
  // The name that he couldn't have must not hold up what comes after it.
  other->SetAttribute("country", "IT");
  EXPECT_EQ(After([&] { other->UpdateProfile("later"); }), "updated: [later]");
  EXPECT_EQ(*other->attribs().Find("username"), "Otto");
}

TEST_F(PlayerTest, AnEarlierUpdateDoesNotOvertakeALaterOne) {
  const SharedUser player = MakePlayer("Rosa");
  player->SetAttribute("extras", std::string(90'000, 'x'));
  player->SetAttribute("country", "AT");
  heard.clear();
  player->UpdateProfile("earlier");
  player->SetAttribute("extras", "");
  player->SetAttribute("country", "IT");
  player->UpdateProfile("later");
  WaitForEvents(2);
  EXPECT_EQ(heard, (std::vector<std::string>{"updated: [earlier]", "updated: [later]"}));
  After([&] { player->RefreshProfile("get"); });
  EXPECT_EQ(*player->attribs().Find("country"), "IT");
}

TEST_F(PlayerTest, NobodyCanLoseHisNameOrShareAnEmptyOne) {
  const SharedUser player = MakePlayer("Rosa");
  player->SetAttribute("username", "");
  player->SetAttribute("fbid", "");
  EXPECT_EQ(After([&] { player->UpdateProfile("t"); }), "updated: [t]");
  EXPECT_EQ(After([&] { player->Login("in"); }), "logged in: [in]");
  EXPECT_EQ(After([] { std::make_shared<FNUser>("facebook", "")->Login("in"); }),
            "not logged in: -10003 E_NO_PROFILE There is no such player [in]");
  EXPECT_EQ(After([] { FNUser::Create("guest", "", {}, "new"); }),
            "not created: -10005 E_NO_NAME A player needs a name [new]");

  size_t found = 1;
  Listen("found", Events::UserProfile::OnProfileSearchCompleted);
  const auto token = Events::UserProfile::OnProfileSearchCompleted.Add(
      [&](const std::vector<SharedUser>& users, const std::string&) { found = users.size(); });
  FNUser::Attributes query;
  query["fbid"] = "";
  EXPECT_EQ(After([&] { FNUser::Search(query, "t"); }), "found: [t]");
  EXPECT_EQ(found, 0u) << "who left the network isn't the one without an account there";
  Events::UserProfile::OnProfileSearchCompleted.Remove(token);
}

TEST_F(PlayerTest, IsEqualByWhatBothKnow) {
  const auto player = [](std::initializer_list<std::pair<const char*, const char*>> attributes) {
    auto user = std::make_shared<FNUser>();
    for (const auto& [name, value] : attributes) user->SetAttribute(name, value);
    return user;
  };
  const SharedUser a = player({{"username", "a"}, {"email", "x"}});
  EXPECT_TRUE(a->Equals(player({{"username", "a"}}).get()));
  EXPECT_TRUE(a->Equals(player({{"fbid", "1"}}).get()));
  EXPECT_FALSE(a->Equals(player({{"username", "b"}}).get()));
  EXPECT_FALSE(a->Equals(nullptr));
}

TEST_F(PlayerTest, HasTheIdAmongHisAttributes) {
  for (const auto& [mode, attribute] : {std::pair("facebook", "fbid"), {"apple", "deviceid"}, {"fbid", "deviceid"}}) {
    EXPECT_TRUE(FNUser(mode, "7").attribs().Has(attribute)) << mode;
  }
  EXPECT_STREQ(FNUser::getServiceForMode("deviceid"), "guest");
  EXPECT_EQ(FNUser().uType(), "0");
}

TEST_F(PlayerTest, BothPlayersHaveAMatchInTheirHistory) {
  std::vector<FNHistoryRecord> records;
  int64_t next = -1;
  const auto token = Events::UserProfile::OnHistoryRetrieved.Add(
      [&](const SharedUser&, const std::vector<FNHistoryRecord>& read, int64_t start, const std::string&) {
        records = read;
        next = start;
      });
  Listen("history", Events::UserProfile::OnHistoryRetrieved);
  const SharedUser rosa = MakePlayer("Rosa"), otto = MakePlayer("Otto");
  Database database(DataFolder() / "services.db");
  for (int points : {8, 9}) {
    database.Run(
        "INSERT INTO finished_sessions (creator, opponent, result, league_id, creator_score, opponent_score, custom, "
        "started, ended) VALUES (1, 2, 'win', 4, 12, ?, '{\"robot\":\"vantor\"}', 1577914445, 1577914500)",
        points);
  }
  EXPECT_EQ(After([&] { otto->FetchHistory(0, 1, SortOrder::SORT_ASC, "t"); }), "history: 1 [t]");
  ASSERT_EQ(records.size(), 1u);
  const FNHistoryRecord lost = records[0];
  EXPECT_EQ(lost.result, "loss");
  EXPECT_EQ(lost.league_id, "4");
  EXPECT_EQ(lost.my_score, 8);
  EXPECT_EQ(lost.oppn_score, 12);
  EXPECT_EQ(lost.creator, lost.oppn);
  EXPECT_EQ(*lost.oppn->attribs().Find("username"), "Rosa");
  EXPECT_EQ(*lost.oppn_custom_data["robot"].AsText(), "vantor");
  EXPECT_EQ(lost.start_time, DateTime(2020, 1, 1, 21, 34, 5));
  EXPECT_EQ(lost.end_time_timestamp, 1577914500u);

  EXPECT_EQ(After([&] { rosa->FetchHistory(1, 9, SortOrder::SORT_DESC, "t"); }), "history: 0 [t]");
  ASSERT_EQ(records.size(), 1u);
  EXPECT_EQ(records[0].result, "win");
  EXPECT_EQ(records[0].creator, rosa);
  EXPECT_EQ(next, 0);
  Events::UserProfile::OnHistoryRetrieved.Remove(token);
}

TEST_F(PlayerTest, ScoresChangeAsTheBackendSaysOrElseAsTheyWereSent) {
  Listen("scored", Events::Scores::OnProfileScoresUpdated);
  Listen("scores", Events::Scores::OnProfileScoresRetrieved);
  const SharedUser player = MakePlayer("Rosa");
  const auto table = [&] {
    std::string text;
    for (const auto& [name, score] : player->profile_scores.scores) text += fmt::format("{}={} ", name, score);
    return text;
  };
  OrderedMap<std::string> changes;
  changes["wins"] = "+1";
  changes["level"] = "7";
  changes["energy"] = "-0.5";
  changes["rank"] = "first";
  player->profile_scores.scores["wins"] = 3;
  player->profile_scores.scores["energy"] = 1;
  Choose("scores/*", R"({"status":"ok"})");
  EXPECT_EQ(After([&] { player->profile_scores.UpdateScores(changes, "t"); }), "scored: [t]");
  EXPECT_EQ(table(), "wins=4 energy=0.5 level=7 ");

  changes.Erase("rank");
  EXPECT_EQ(After([&] { player->profile_scores.UpdateScores(changes, "t"); }), "scored: [t]");
  EXPECT_EQ(table(), "wins=1 level=7 energy=-0.5 ");
  Choose("scores/*", R"({"status":"ok"})");
  EXPECT_EQ(After([&] { player->RefreshScores("t"); }), "scores: [t]");
  EXPECT_EQ(table(), "wins=1 level=7 energy=-0.5 ");
}

TEST_F(PlayerTest, TheWalletFollowsTheReplies) {
  Listen("paid", Events::Wallet::OnWalletDebitSuccess);
  Listen("not paid", Events::Wallet::OnWalletDebitFailed);
  const auto player = std::make_shared<FNUser>("username", "Rosa");
  OrderedMap<float> price;
  price["coins"] = 100;
  price["gold"] = 2.5f;
  Choose("wallet/*", R"({"status":"ok","updated_wallet":{"currencies":{"coins":40,"gold":0.1}}})");
  EXPECT_EQ(After([&] { player->wallet.Debit(price, "t"); }), "paid: [t]");
  EXPECT_EQ(SentFields(), "wallet/username/Rosa/debit coins=100&gold=2.5");
  EXPECT_EQ(player->wallet.get("coins"), 40);

  Choose("wallet/*", R"({"status":"ok","wallet":{"currencies":{"coins":7,"gold":"none"}}})");
  EXPECT_EQ(After([&] { player->wallet.Debit(price, "t"); }, 2),
            "not paid: -20 E_SERVER_ERROR Invalid JSON in output [t]");
  EXPECT_EQ(player->wallet.get("coins"), 40);
}

TEST_F(PlayerTest, HisPictureTakesTheSizeOfTheDownload) {
  Database(DataFolder() / "services.db")
      .Run("INSERT INTO data_files (name, content, in_bytes) VALUES ('rosa.png', ?, 1)", Picture::Make(3, 2)->ToPng());
  const auto player = std::make_shared<FNUser>("username", "Rosa");
  player->set_picture_url(site + "/data-files/rosa.png");
  player->LoadPicture();
  EXPECT_EQ(player->picture->Width(), 128);
  RunFramesUntil([&] { return player->picture->Width() == 3; });
}

TEST_F(PlayerTest, OneManagerLives) {
  Object* second = Object::Make("FNManager");
  second->Add<FNManager>();
  World::Get().RunFrame(1.0 / 30);
  EXPECT_EQ(FNManager::instance.Get(), manager);
  EXPECT_EQ(manager->app_id, "1042");
}

}  // namespace
