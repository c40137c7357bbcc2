#include "tests/game/online/async_account_test.h"

#include "device/phone_memory.h"
#include "device/social_network.h"
#include "engine/storage/preferences.h"
#include "game/online/qv_leagues.h"
#include "game/online/qv_player.h"
#include "game/online/qv_sessions.h"

namespace {

using Lines = std::vector<std::string>;
using Type = QV_AsyncMultiplayer::QV_Login_Type;

TEST_F(AsyncAccount, ANewPlayerIsLoggedInAndComesBackToHisData) {
  Facade::Account account{.userName = "ann", .uType = Facade::QV_Username_Type::Custom};
  account.profileData["firstName"] = "Ann";
  EXPECT_EQ(Told([&] { facade.CreateLogin(account, "new"); }, "updated"),
            (Lines{"created: [new]", "in: [new]", "updated: []"}));
  EXPECT_TRUE(Facade::IsInitialized() && facade.IsNewProfile());
  EXPECT_EQ(Facade::CurrentPlayer->name, "Ann");
  EXPECT_TRUE(facade.CurrentPlayerUser()->profile_scores.scores.Has("x5")) << "opponents are found by his scores";
  Save({{"coins", "5"}, {"robot", "vantor"}});

  // What the next start reads, and the login that it makes of it.
  const StoredLogin next;
  EXPECT_EQ(next.userName + next.name + NameOf(next.loginType), "annAnnUserName");
  EXPECT_EQ(Told([&] { facade.Login("", Type::None, "again"); }, "in"), Lines{"in: [again]"});

  facade.Logout();
  EXPECT_FALSE(Facade::IsLoginCreated() || StoredLogin().IsCreated() || Facade::CurrentPlayer);
  EXPECT_EQ(Told([&] { facade.Login("ann", Type::UserName, "back"); }, "in"), Lines{"in: [back]"});
  EXPECT_EQ(Fetch("ann"), R"({"coins":"5","robot":"vantor"})");
  Preferences::Shared().SetInt("QV_AM_loginType", 99);
  EXPECT_FALSE(StoredLogin().IsCreated());
}

TEST_F(AsyncAccount, EachLoginHasOneEnd) {
  Create("ann");
  facade.Logout();
  struct Case {
    const char* path;
    std::string reply;
    Lines told;
  };
  const std::string nameless =
      R"({"status":"ok","attribs":{"username":""},"profile_scores":{},"active_sessions":[],"wallet":null})";
  const Case cases[] = {
      {"profile/username/ann/login", kRefused, {"not in: -7[E_ODD][t]"}},
      {"profile/username/ann", kRefused, {"no profile: -7[E_ODD][t]", "not in: -7[E_ODD][t]"}},
      {"profile/username/ann", nameless, {"not in: -20[E_SERVER_ERROR][t]"}},
  };
  for (const auto& [path, reply, events] : cases) {
    Choose(path, reply);
    EXPECT_EQ(Told([&] { facade.Login("ann", Type::UserName, "t"); }, "not in"), events) << reply;
    EXPECT_FALSE(Facade::IsInitialized());
    facade.Logout();
  }

  // One that got no answer isn't ended by what comes later with its tag.
  Choose("profile/username/ann/login", "", 500);
  Told([&] { facade.Login("ann", Type::UserName, "t"); }, "server error");
  Told([&] { facade.Login("ann", Type::UserName, "u"); }, "in");
  Choose("profile/username/ann", kRefused);
  EXPECT_EQ(Told([&] { facade.GetProfile("", "t"); }, "no profile"), Lines{"no profile: -7[E_ODD][t]"});
  // Nor by another call that has no tag either.
  Choose("notifications/*", "", 500);
  const Lines lines = Told(
      [&] {
        facade.RegisterDeviceToken("key", "");
        facade.Login("ann", Type::UserName, "");
      },
      "in");
  EXPECT_EQ(std::ranges::count(lines, "in: []"), 1);
}

TEST_F(AsyncAccount, AnswersAfterALogoutLogNobodyIn) {
  Create("ann");
  const std::function<void()> calls[] = {[&] { facade.Login("ann", Type::UserName, "late"); },
                                         [&] { facade.GetProfile("ann", "late"); }};
  for (const auto& call : calls) {
    Told([&] { facade.Login("ann", Type::UserName, "t"); }, "in");
    call();
    facade.Logout();
    RunFramesUntil([] { return !Facade::IsBusy(); });
    EXPECT_FALSE(Facade::CurrentPlayer || Facade::IsLoginCreated());
  }
}

TEST_F(AsyncAccount, ThePlayersFightsComeOnce) {
  Create("ann");
  const auto player = facade.CurrentPlayerUser();
  const auto other = std::make_shared<Fenwright::FNUser>("username", "bob");
  Told([] { Fenwright::FNUser::Create("username", "bob", {}, "other"); }, "success: [other]");
  Told([&] { Fenwright::FNSession::NewCompletedSession({.sender = player, .oppn = other}, "fight"); },
       "success: [fight]");
  size_t recent = 0;
  const auto token =
      Facade::OnGetSessionsSuccessEvent.Add([&](auto&&, auto& fights, auto&&) { recent = fights.size(); });
  Note("fights", Facade::OnGetSessionsSuccessEvent);
  for (int i = 0; i < 2; ++i) {
    Told([&] { player->FetchHistory(0, 9, Fenwright::SortOrder::SORT_DESC, "h"); }, "fights");
    EXPECT_EQ(recent, 1u);
    EXPECT_EQ(Facade::CurrentPlayer->sessions->count(), 1);
  }
  Facade::OnGetSessionsSuccessEvent.Remove(token);
}

TEST_F(AsyncAccount, TheClockGoesOnAndIsSetAnew) {
  Create("ann");
  double& now = Facade::currentTimeInSeconds;
  const double start = now;
  const auto pass = [](double seconds) { World::Get().RunFrame(seconds); };
  pass(0.31);
  const double first = now;
  EXPECT_GT(first, start);
  pass(0.2);
  EXPECT_EQ(now, first);
  pass(0.2);
  EXPECT_NEAR(now, first + 0.4, 0.001);

  const auto isAsked = [&](const std::string& tag, const std::function<void()>& call) {
    told.clear();
    call();
    for (int i = 0; i < 50; ++i) {
      pass(0);
      std::this_thread::sleep_for(std::chrono::milliseconds(2));
    }
    EXPECT_EQ(std::ranges::count(told, "start: ") + std::ranges::count(told, "stop: "), 0);
    return std::ranges::count(told, "success: [" + tag + "]") == 1;
  };
  EXPECT_FALSE(isAsked("sync", [&] { pass(290); }));
  EXPECT_TRUE(isAsked("sync", [&] { pass(20); }));
  const auto pause = [&](double seconds) {
    facade.Focused(false);
    facade.Paused(true);
    pass(seconds);
    facade.Paused(false);
    facade.Focused(true);
  };
  EXPECT_FALSE(isAsked("pause", [&] { pause(9.9); }));
  EXPECT_TRUE(isAsked("pause", [&] { pause(10); }));

  Note("network", Facade::OnNetworkSuccessEvent);
  facade.StartAutoNetworkCheck(5);
  SetNetworkReachability(Reachability::None);
  pass(6);
  SetNetworkReachability(Reachability::LocalNetwork);
  pass(4);
  pass(2);
  EXPECT_EQ(std::vector(told.end() - 3, told.end()),
            (Lines{"network: []", "no network: -10[No network connection available.][]", "network: []"}));
}

TEST_F(AsyncAccount, WhoHearsThatALeagueEndsMayLogThePlayerOut) {
  Create("ann");
  for (int i = 0; i < 2; ++i) {
    const auto league = std::make_shared<QV_Async::QV_League>();
    league->SetStatus(Facade::QV_LeagueStatus::Started);
    league->endTimeStamp = league->timeRemaining = 1;
    Facade::CurrentPlayer->leagues->leagueList.push_back(league);
  }
  const auto token = Facade::OnLeagueStatusChangedEvent.Add([&](auto&&...) { facade.Logout(); });
  World::Get().RunFrame(400);
  Facade::OnLeagueStatusChangedEvent.Remove(token);
  EXPECT_FALSE(Facade::CurrentPlayer || Facade::IsTimerInitialized());
}

TEST_F(AsyncAccount, UploadsCarryAllThatIsKnownOfThePlayerAndNothingOfOthers) {
  Create("ann");
  Save({{"a", "0"}, {"b", "2"}});
  facade.Logout();
  Told([&] { facade.Login("ann", Type::UserName, "t"); }, "in");
  EXPECT_EQ(Fetch("ann"), R"({"a":"0","b":"2"})");
  Facade::SavedValues values = {{"a", "1"}};
  facade.UpdatePlayerSavedData(values, "save");
  EXPECT_EQ(values, (Facade::SavedValues{{"a", "1"}, {"b", "2"}}));
  RunFramesUntil([&] { return !Facade::IsBusy(); });
  EXPECT_EQ(Fetch("ann"), R"({"a":"1","b":"2"})");

  // Another player on this device, without a logout between them.
  Create("bob");
  EXPECT_EQ(Facade::CurrentPlayer->userName, "bob");
  Save({{"c", "3"}});
  EXPECT_EQ(Fetch("ann"), R"({"a":"1","b":"2"})");
  EXPECT_EQ(Fetch("bob"), R"({"c":"3"})");
}

/// Names are no secret, and others must not play with his account.
TEST_F(AsyncAccount, APlayerIsKnownByHisDeviceOrHisPersonAndNotByHisName) {
  Note("linked", Facade::OnLinkAccountSuccessEvent);
  Create("ann");
  Save({{"coins", "5"}});
  // As by another start of the game, on a phone that has kept so much.
  const auto logIn = [&](std::initializer_list<Preferences*> lost) {
    facade.Logout();
    for (Preferences* store : lost) store->DeleteAll();
    Fenwright::FNManager::instance->device_key = StoredLogin::DeviceKey();
    return Told([&] { facade.Login("ann", Type::UserName, "t"); }, "");
  };
  Preferences *const game = &Preferences::Shared(), *const phone = &PhoneMemory();
  EXPECT_EQ(logIn({game}), Lines{"in: [t]"}) << "installed anew";
  EXPECT_EQ(logIn({phone}), Lines{"in: [t]"}) << "his data on another phone";

  SocialNetwork::Logins().Ask({}, {});
  RunFramesUntil(&SocialNetwork::IsLoggedIn);
  Told([&] { facade.LinkFBAccount(SocialNetwork::UserId(), "", "", "t"); }, "linked");
  EXPECT_EQ(logIn({game, phone}), Lines{"not in: -10003[E_NO_PROFILE][t]"}) << "somebody else";
  SocialNetwork::Logins().Ask({}, {});
  RunFramesUntil(&SocialNetwork::IsLoggedIn);
  EXPECT_EQ(logIn({}), Lines{"in: [t]"}) << "his second phone";
  EXPECT_EQ(Fetch("ann"), R"({"coins":"5"})");
}

TEST_F(AsyncAccount, TheDeviceLeadsBackToItsPlayerByBothOfItsNames) {
  Note("found", Facade::OnSearchProfilesSuccessEvent);
  Create("ann");
  Told([&] { facade.UpdateDeviceID("phone7", "ann", Type::UserName, "t"); }, "updated");
  facade.Logout();
  for (const char* name : {"device_id", "deviceid"}) {  // the game's, and that of its tools
    OrderedMap<std::string> details;
    details[name] = "phone7";
    Told([&] { facade.SeachProfiles(details, "t"); }, "found");
    ASSERT_EQ(facade.MultipleLoginProfiles().size(), 1u) << name;
    EXPECT_EQ(facade.MultipleLoginProfiles()[0]->userName, "ann");
  }
}

}  // namespace
