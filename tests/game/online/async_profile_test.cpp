/*
 * Tests what changes a player's account: profile updates, linked networks, a new name, scores, the
 * wallet and device tokens. Many of these go out as a profile update, so a general "updated" line
 * comes with the operation's own event, and the tag shows which call it answers. The tests refuse
 * or lose replies on purpose and then check that the player in memory still has the old values.
 * Most of the order between lines is part of what is compared.
 */
#include "device/social_network.h"
#include "game/online/qv_game_scores.h"
#include "game/online/qv_player.h"
#include "tests/game/online/async_account_test.h"

using namespace QV_Async;

namespace {

using Lines = std::vector<std::string>;
using Type = QV_AsyncMultiplayer::QV_Login_Type;

class AsyncProfile : public AsyncAccount {
 protected:
  AsyncProfile() {
    Note("not updated", Facade::OnUpdateProfileFailureEvent);
    Note("game data", Facade::OnUpdateGameDataSuccessEvent);
    Note("no game data", Facade::OnUpdateGameDataFailureEvent);
    Note("leagues", Facade::OnUpdateExistingLeaguesSuccessEvent);
    Note("device", Facade::OnUpdateDeviceIDSuccessEvent);
    Note("no device", Facade::OnUpdateDeviceIDFailureEvent);
    Note("linked", Facade::OnLinkAccountSuccessEvent);
    Note("not linked", Facade::OnLinkAccountFailureEvent);
    Note("unlinked", Facade::OnDeLinkSocialAccountSuccessEvent);
    Note("not unlinked", Facade::OnDeLinkSocialAccountFailureEvent);
    Note("named", Facade::OnUpdateUserNameSuccessEvent);
    Note("not named", Facade::OnUpdateUserNameFailureEvent);
    SocialNetwork::Player().id = "f1";  // whoever links an account is logged in there
    // The login is answered later, so frames must run before a test may link an account.
    SocialNetwork::Logins().Ask({}, {});
    RunFramesUntil(&SocialNetwork::IsLoggedIn);
  }
  /// What the call has sent of the player's profile.
  std::string SentBy(const std::function<void()>& call) {
    Choose("profile/username/*", R"({"status":"ok"})");
    Told(call, "updated");
    return SentFields();
  }
  std::string Attribute(const char* name) {
    // An attribute that is missing gives "none", while one that is there but empty gives "".
    const std::string* value = facade.CurrentPlayerUser()->attribs().Find(name);
    return value ? *value : "none";
  }
};

TEST_F(AsyncProfile, EachOperationGetsTheAnswerToItsOwnUpdate) {
  Create("bob");
  facade.Logout();
  Create("ann");
  Facade::CurrentPlayer->gameData->SetAttribute("wins", "3");
  // Two updates are on their way at once, one for ann and one for bob, and the path chosen decides
  // which is refused. Each must then tell its own outcome under its own tag, and neither may take
  // the answer of the other.
  const auto both = [&](const char* refused) {
    Choose(refused, kRefused);
    Lines lines = Told(
        [&] {
          facade.UpdateGameData("data");
          facade.UpdateDeviceID("", "bob", Type::UserName, "other");
        },
        "");
    // The two answers may come in either order, so the lines are sorted before they are compared.
    std::ranges::sort(lines);
    return lines;
  };
  EXPECT_EQ(both("profile/username/bob"), (Lines{"game data: [data]", "no device: -7[E_ODD][other]",
                                                 "not updated: -7[E_ODD][other]", "updated: [data]"}));
  EXPECT_EQ(both("profile/username/ann"), (Lines{"device: [other]", "no game data: -7[E_ODD][data]",
                                                 "not updated: -7[E_ODD][data]", "updated: [other]"}));

  // What got no answer leaves nothing behind for the next one with its tag.
  Choose("profile/username/ann", "", 500);
  EXPECT_EQ(Told([&] { facade.UpdateGameData("t"); }, "server error").size(), 1u);
  // The lost update of the game data had the same tag. If it were still remembered, this answer
  // would also tell "game data".
  EXPECT_EQ(Told([&] { facade.UpdateExistingLeagues("t"); }, "leagues"), (Lines{"updated: [t]", "leagues: [t]"}));
  EXPECT_EQ(Facade::CurrentPlayer->userName, "ann");
}

TEST_F(AsyncProfile, UpdatesNameWhatTheyChange) {
  Create("ann");
  OrderedMap<std::string> values;
  values["gameData:level"] = "7";
  values["FB_ID"] = "f1";
  values["firstName"] = "Ann";
  const std::string sent = SentBy([&] { facade.UpdateProfile(values, "t"); });
  // One key can become several fields, or a field of another name: FB_ID is sent as fbid and
  // FB_ID, firstName as first_name, and the colon in gameData:level turns into an underscore. The
  // device, the name and the type of the user are added without being asked for.
  EXPECT_EQ(sent,
            "profile/username/ann attrib:gameData_level=7&attrib:fbid=f1&attrib:FB_ID=f1&attrib:first_name=Ann&"
            "attrib:device_id=" +
                Facade::DeviceID() + "&attrib:name=Rosa&attrib:uType=2");
  // The name went along with the update before, so an update without values doesn't repeat it.
  EXPECT_EQ(SentBy([&] { facade.UpdateProfile({}, "t"); }).find("attrib:name="), std::string::npos);
  EXPECT_EQ(SentBy([&] { facade.UpdateDisplayName(QV_ServerLayer::DisplayName::FirstName, "t"); }),
            "profile/username/ann attrib:uType=2&attrib:display_name=FirstName");
}

TEST_F(AsyncProfile, ALinkThatFailedDidNotHappen) {
  Create("ann");
  const auto link = [&] { facade.LinkFBAccount("f1", "a@b", "", ""); };
  const auto isLinked = [] { return Facade::CurrentPlayer->IsFBLinked(); };
  // The reply is either a refusal, which is told to the caller as a failed link, or no proper
  // answer, which is told just as a server error. Both must leave the account as it was.
  const struct {
    const char* reply;
    int status;
    Lines told;
  } cases[] = {{kRefused, 200, {"not updated: -7[E_ODD][f1]", "not linked: -7[E_ODD][f1]"}},
               {"", 500, {"server error: -20[Server error: 500 Internal Server Error][f1]"}}};
  for (const auto& [reply, status, events] : cases) {
    Choose("profile/username/ann", reply, status);
    // The first eight letters of the last event, "not link" or "server e", are what the wait looks
    // for, so the lines before it are in by then.
    EXPECT_EQ(Told(link, events.back().substr(0, 8)), events);
    EXPECT_FALSE(isLinked());
    // Both attributes have to be there and empty. A missing one would add "none" to the text.
    EXPECT_EQ(Attribute("fbid") + Attribute("FB_Email"), "");
  }
  // Without a network the call has to end with this one line, and the link must not be kept for
  // later.
  SetNetworkReachability(Reachability::None);
  EXPECT_EQ(Told(link, "no network").size(), 1u);
  SetNetworkReachability(Reachability::LocalNetwork);
  EXPECT_FALSE(isLinked());

  EXPECT_EQ(Told(link, "linked"), (Lines{"updated: [f1]", "linked: [f1]"}));
  EXPECT_TRUE(isLinked());
  // Nothing is linked there, and so nothing is sent.
  EXPECT_EQ(Told([&] { facade.DeLinkSocialAccount(false, true, true, ""); }, "unlinked"),
            (Lines{"updated: [DeLinkSocialAccount]", "unlinked: [DeLinkSocialAccount]"}));
  Choose("profile/username/ann", kRefused);
  Told([&] { facade.DeLinkSocialAccount(true, false, false, "t"); }, "not unlinked");
  // The refusal came after the request to unlink, so both the link and the id behind it must still
  // be in place.
  EXPECT_TRUE(isLinked());
  EXPECT_EQ(Attribute("fbid"), "f1");

  Told([&] { facade.LinkAPPLEAccount("a1", "", "Anna", "", "t"); }, "linked");
  EXPECT_EQ(Attribute("first_name"), "Rosa") << "he has his name from the other network";
  Told([&] { facade.DeLinkSocialAccount(true, true, true, "t"); }, "unlinked");
  EXPECT_FALSE(isLinked() || Facade::CurrentPlayer->IsAPPLELinked());
}

// Bob holds 9 coins and the guest 5, so the saved data shows later whose account a name leads to.
// The guest fails to become bob, loses one reply, and then is renamed twice, first by linking an
// account and then by his own choice.
TEST_F(AsyncProfile, ANewNameIsTheSamePlayer) {
  Create("bob");
  Save({{"coins", "9"}});
  facade.Logout();
  Facade::Account guest{.userName = "guest1", .uType = Facade::QV_Username_Type::Guest};
  guest.roles = {Facade::QV_Role_Type::Normal, Facade::QV_Role_Type::Guest};
  Told([&] { facade.CreateLogin(guest, "new"); }, "updated");
  Save({{"coins", "5"}});
  const auto player = Facade::CurrentPlayer;
  const auto rename = [&](const char* name) {
    return Told([&] { facade.UpdateUserName(name, Facade::QV_Username_Type::Custom, "t"); }, "");
  };

  // The profile event has the wanted name joined to its tag, while the event for the name gets the
  // plain tag back.
  EXPECT_EQ(rename("bob"),
            (Lines{"not updated: -10004[E_PROFILE_EXISTS][t|||bob]", "not named: -10004[E_PROFILE_EXISTS][t]"}));
  Choose("profile/username/guest1", "", 500);
  EXPECT_EQ(rename("ann").size(), 1u);
  // The name is kept in three places, and a lost reply must change none of them. Joined together
  // they read guest1 three times.
  EXPECT_EQ(Facade::UserName() + player->userName + Attribute("username"), "guest1guest1guest1");
  EXPECT_TRUE(player->bIsGuest);

  // For a guest the link is also a renaming: he takes the id f1 as his name and loses the guest
  // role. So a third event follows, after the one for the link.
  EXPECT_EQ(Told([&] { facade.LinkFBAccount("f1", "", "", "t"); }, "named"),
            (Lines{"updated: [t|||f1]", "linked: [t]", "named: [f1][t]"}));
  EXPECT_EQ(player->roles, "Normal");
  EXPECT_FALSE(player->bIsGuest);
  EXPECT_EQ(rename("ann"), (Lines{"updated: [t|||ann]", "named: [ann][t]"}));
  // It is the same object, so pointers to the player held elsewhere stay good after a renaming.
  EXPECT_EQ(Facade::CurrentPlayer, player);
  // The 5 coins of the guest have come along under the new name.
  EXPECT_EQ(Fetch("ann"), R"({"coins":"5"})");

  // The stored login is read anew here. It must have the last name, since the login below gives
  // neither a name nor a type and depends on it.
  const StoredLogin next;
  EXPECT_EQ(next.userName, "ann");
  EXPECT_EQ(Told([&] { facade.Login("", Type::None, "again"); }, "in"), Lines{"in: [again]"});
}

TEST_F(AsyncProfile, ScoresReachThePlayerAndTheRowsOfLeaderboards) {
  Note("scores", Facade::OnGetProfileScoresSuccessEvent);
  Note("set", Facade::OnUpdateProfileScoresSuccessEvent);
  Create("bob");
  OrderedMap<std::string> scores;
  scores["level"] = "7";
  // The empty tag is told as the name of the user.
  EXPECT_EQ(Told([&] { facade.UpdateProfileScores("bob", scores, ""); }, "set"), Lines{"set: [bob]"});
  EXPECT_EQ(Facade::CurrentPlayer->profileScores->level, 7);
  facade.Logout();

  Create("ann");
  const auto row = std::make_shared<QV_GameScore>();
  row->userName = "bob";
  row->id = "board";
  // The row has to be on the current board before its scores are asked for, as the answer is meant
  // to reach the rows there.
  Facade::GameScores = std::make_shared<QV_GameScores>();
  Facade::GameScores->global = {row};
  Told([&] { row->GetProfileScores(); }, "scores");
  ASSERT_TRUE(row->profileScores);
  EXPECT_EQ(row->profileScores->level, 7);
  // Bob's level 7 belongs to his row alone; ann is the one logged in and keeps her 0.
  EXPECT_EQ(Facade::CurrentPlayer->profileScores->level, 0);
}

TEST_F(AsyncProfile, TheWalletIsToldBeforeItsChange) {
  Create("ann");
  Note("wallet", Facade::OnGetWalletSuccessEvent);
  Note("no wallet", Facade::OnGetWalletFailureEvent);
  Note("credit", Facade::OnCreditWalletSuccessEvent);
  Note("no debit", Facade::OnDebitWalletFailureEvent);
  Choose("wallet/*", R"({"status":"ok","wallet":{"currencies":{"gems":12.5}}})");
  // One reply serves two events, the wallet first, so whoever hears of the credit can already read
  // the new balance.
  EXPECT_EQ(Told([&] { facade.CreditWallet("ann", "gems", 2.5, ""); }, "credit"),
            (Lines{"wallet: [ann]", "credit: [ann]"}));
  EXPECT_EQ(SentFields(), "wallet/username/ann/credit gems=2.5");
  // The balance is the 12.5 from the reply. The 2.5 credited are not added to it again.
  EXPECT_EQ(Facade::CurrentPlayer->wallet->GetValue("gems"), 12.5f);
  Choose("wallet/*", kRefused);
  EXPECT_EQ(Told([&] { facade.DebitWallet("ann", "gems", 99, "t"); }, "no debit"),
            (Lines{"no wallet: -7[E_ODD][t]", "no debit: -7[E_ODD][t]"}));
  QV_ServerLayer::Instance().IsWalletEnabled = false;
  // With wallets switched off, nothing is sent, so the facade isn't busy right after the call.
  facade.GetWallet("ann", "t");
  EXPECT_FALSE(Facade::IsBusy());
}

TEST_F(AsyncProfile, PushMessagesReachTheDeviceUntilItIsTakenOff) {
  Create("ann");
  Note("on", Facade::OnRegisterDeviceTokenSuccessEvent);
  Note("off", Facade::OnUnRegisterDeviceTokenSuccessEvent);
  EXPECT_EQ(Told([&] { facade.RegisterDeviceToken("secret", "t"); }, "on"), Lines{"on: [t]"});
  EXPECT_EQ(Told([&] { facade.UnRegisterDeviceToken("t"); }, "off"), Lines{"off: [t]"});
}

TEST_F(AsyncProfile, KeysOfNetworksAreShownToTheBackend) {
  Create("ann");
  Note("key", Facade::OnSetFacebookTokenSuccessEvent);
  Note("google key", Facade::OnSetGooglePlusTokenSuccessEvent);
  Note("no google key", Facade::OnSetGooglePlusTokenFailureEvent);
  Note("good for", Facade::OnGetGPAccessTokenExpirySuccessEvent);
  Note("unknown", Facade::OnGetGPAccessTokenExpiryFailureEvent);
  facade.SetAccessToken(Type::Facebook, "f1", "secret", {}, "");
  EXPECT_FALSE(Facade::IsBusy()) << "he isn't linked";
  Told([&] { facade.LinkFBAccount("f1", "", "", "t"); }, "linked");
  Told([&] { facade.LinkGPAccount("g1", "", "", "t"); }, "linked");
  Choose("social/*", kRefused);
  const auto lines = Told(
      [&] {
        facade.SetAccessToken(Type::Google, "g1", "secret", {}, "");
        // The first key must have got its refusal before the next reply is prepared and the second
        // key goes out.
        RunFramesUntil([] { return !Facade::IsBusy(); });
        Choose("social/*", R"({"status":"ok"})");
        facade.SetAccessToken(Type::Facebook, "f1", "secret", {}, "");
      },
      "key");
  // The wait for "key" isn't ended by "no google key", because names are compared from the start
  // of the line.
  EXPECT_EQ(lines, (Lines{"no google key: -7[E_ODD][g1]", "key: [f1]"}));
  EXPECT_EQ(SentFields(), "social/graph/fb/f1/token token=secret&expires=253402300800");

  QV_ServerLayer::Instance().TokenInfoUrl = site + "/v1/app/1042/tokeninfo";
  // A reply counts as good if it is JSON with expires_in. Other JSON and a page of HTML both fail,
  // and the text received is put into the message.
  const struct {
    const char* reply;
    const char* told;
  } cases[] = {{R"({"expires_in": 3599})", "good for: 3599[t]"},
               {R"({"error": "old"})", "unknown: -20[No Data in output{\"error\": \"old\"}][t]"},
               {"<html>", "unknown: -20[Invalid JSON in output<html>][t]"}};
  for (const auto& [reply, event] : cases) {
    Choose("tokeninfo", reply);
    EXPECT_EQ(Told([&] { facade.GetGPAccessTokenExpiry("a&b", "t"); }, ""), Lines{event});
  }
}

}  // namespace
