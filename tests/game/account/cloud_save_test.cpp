// Which save counts when the player has one on his device and one at the server.
#include "device/app_store.h"
#include "engine/app/input_events.h"
#include "game/career/tournament.h"
#include "game/menu/popup_type.h"
#include "game/menu/screen_calls.h"
#include "game/robots/owned_robots_info.h"
#include "game/state/globals.h"
#include "game/state/globals_player.h"
#include "game/state/purse/user_data.h"
#include "game/state/save/save_cipher.h"
#include "game/state/save/save_keys.h"
#include "game/state/upper_game.h"
#include "game/store/purchases/inapp_purchase.h"
#include "tests/game/account/login_test.h"

namespace {

constexpr int kHere = 70, kThere = 900;  // coins
constexpr const char* kNothingOfAPlayer =
    R"({"status":"ok","version":"latest","states":[{"key":"~I_USER_COIN","value":"?","last_modified":"2026-01-01 00:00:00"}]})";

/// The player rosa1, who has 70 coins here.
class CloudSave : public LoginTest {
 protected:
  void SetUp() override {
    LoginTest::SetUp();
    Start();
    MakePlayers(1, "device_id", "another one");
    LogIn("rosa1");
  }
  /// Stamps are seconds; 0: there is no save.
  void Prepare(int stampHere, int stampThere) {
    PlayHere(stampHere);
    database.Run("DELETE FROM player_states");
    if (stampThere == 0) return;
    for (const auto& [key, value] :
         {std::pair<const char*, std::string>("~S_Key_LAST_SAVED_TIME", std::to_string(stampThere)),
          {"~I_USER_COIN", std::to_string(kThere)},
          {"~S_SaveDigest", "of another device"},
          {"~S_OwnedRobotsData", "hexley,2,0,1"},
          {"~S_SelectedRobotName", "hexley"},
          {"~I_TournamentTier", "2"},
          {"~I_Key_CurrentTutorialState", "20"}}) {
      database.Run("INSERT INTO player_states VALUES (1, 'latest', ?, ?, 0)", key, '"' + value + '"');
    }
  }
  static void PlayHere(int stamp) {
    CustomPlayerPref::SetString(PlayerPrefData::Key_LAST_SAVED_TIME, std::to_string(stamp), true);
    Globals::LastTimeInSeconds = stamp;
    UserData::Instance().m_objBalance.SetCoins(kHere);
  }
  static int CoinsHere() { return UserData::Instance().m_objBalance.Coins(); }
  int CoinsThere() {
    Rows row = database.Query("SELECT value FROM player_states WHERE key = '~I_USER_COIN'");
    return row.Next() ? std::stoi(std::string(row.Text(0)).substr(1)) : 0;
  }
  /// As at the end of a mode.
  static void Upload() {
    UpperGame::UploadProgressionData();
    RunUntilAnswered();
    Frame(3);
  }
};

TEST_F(CloudSave, TheNewerOneCounts) {
  struct Case {
    int here, there;
    const char* shown;
    int coinsHere, coinsThere;
  };
  const Case cases[] = {
      {500, 0, "title_screen", kHere, kHere},   {500, 499, "title_screen", kHere, kHere},
      {500, 500, "title_screen", kHere, kHere}, {500, 501, "FN_SYNC_POPUP", kHere, kThere},
      {0, 0, "title_screen", kHere, kHere},     {0, 500, "PVP_WELCOMEBACK_POPUP", kThere, kThere},
  };
  for (const Case& start : cases) {
    Prepare(start.here, start.there);
    EXPECT_EQ(Start(), start.shown) << start.here << " " << start.there;
    RunUntilAnswered();
    EXPECT_EQ(CoinsHere(), start.coinsHere) << start.here << " " << start.there;
    EXPECT_EQ(CoinsThere(), start.coinsThere) << start.here << " " << start.there;
  }
}

TEST_F(CloudSave, ComesBackWhole) {
  Prepare(500, 501);
  Start();
  Press("ok_button");
  RunUntil([] { return Shown() == "PVP_WELCOMEBACK_POPUP"; });
  EXPECT_EQ(CoinsHere(), kThere);
  EXPECT_TRUE(COwnedRobotsInfo::Instance().IsRobotOwned("hexley"));
  EXPECT_EQ(Tournament::Instance().CurrentProgressedTier(), 2);
  const Ref<MainController> before = &Menu();
  Press("welome_button");
  RunUntil([&] { return !before && IsOpen(); });
  // Meanwhile he has played on at the other device.
  database.Run("UPDATE player_states SET value = '\"502\"' WHERE key = '~S_Key_LAST_SAVED_TIME'");
  CustomPlayerPref::SetInt(PlayerPrefData::Key_USER_COIN, kHere, true);
  Upload();
  EXPECT_EQ(CoinsThere(), kThere);
  EXPECT_EQ(Shown(), "FN_SYNC_POPUP");
}

TEST_F(CloudSave, IsNotOverwrittenWhenItDidNotCome) {
  for (const auto& [reply, status] : {std::pair(kNothingOfAPlayer, 200), {"", 500}}) {
    Prepare(0, 501);
    database.Run("INSERT INTO backend_replies (path, reply, status, times) VALUES ('storage/*', ?, ?, 2)", reply,
                 status);
    FNPluginManager::Instance().RequestUserData("rosa1", {}, FNPluginManager::kRestore);
    RunUntilAnswered();
    EXPECT_TRUE(Start().starts_with("There is no connection")) << Shown();
    EXPECT_TRUE(UpperGame::IsSaveToComeBack());
    PopupMessageScreen::ClosePopUpOnBackKeyPress();
    PlayHere(600);
    Upload();
    EXPECT_EQ(CoinsThere(), kThere);

    database.Run("DELETE FROM backend_replies");
    EXPECT_EQ(Start(), "PVP_WELCOMEBACK_POPUP");
    EXPECT_EQ(CoinsHere(), kThere);
    EXPECT_FALSE(UpperGame::IsSaveToComeBack());
  }
}

TEST_F(CloudSave, IsOfferedAgainWhenItDidNotComeToOneWhoPlaysOn) {
  struct Case {
    bool isOffline;
    const char* reply;
    int status;
  };
  for (const auto& [isOffline, reply, status] :
       {Case{true, "", 500}, {false, "", 500}, {false, kNothingOfAPlayer, 200}}) {
    Prepare(500, 501);
    EXPECT_EQ(Start(), "FN_SYNC_POPUP");
    if (isOffline) SetNetworkReachability(Reachability::None);
    database.Run("INSERT INTO backend_replies (path, reply, status, times) VALUES ('storage/*', ?, ?, 1)", reply,
                 status);
    Press("ok_button");
    RunUntil([] { return Shown() != "please wait"; });
    EXPECT_TRUE(Shown().starts_with("There is no connection")) << Shown();
    EXPECT_EQ(CoinsHere(), kHere) << "they would be those that the question was answered with, and all else gone";
    PopupMessageScreen::ClosePopUpOnBackKeyPress();
    EXPECT_EQ(Shown(), "title_screen");
    BringServerBack();
    database.Run("DELETE FROM backend_replies");
    Upload();
    EXPECT_EQ(Shown(), "FN_SYNC_POPUP");
    EXPECT_EQ(Start(), "FN_SYNC_POPUP") << "what he has played would be gone";
    EXPECT_EQ(CoinsHere(), kHere);
    EXPECT_EQ(CoinsThere(), kThere);
  }
}

TEST_F(CloudSave, IsOfferedAgainWhenTheGameWasKilledBeforeItCame) {
  Prepare(500, 501);
  Start();
  Press("ok_button");
  Facade::OnGetUserSavedDataSuccessEvent.Assign([](auto&&...) {});
  RunUntilAnswered();
  Menu().HideCustomPopUp(ePopupType::PLEASE_WAIT_POPUP);
  SetNetworkReachability(Reachability::None);
  EXPECT_EQ(Start(), "title_screen") << "he plays on with his own one";
  BringServerBack();
  EXPECT_EQ(Start(), "FN_SYNC_POPUP");
  EXPECT_EQ(CoinsHere(), kHere);
}

TEST_F(CloudSave, IsCheckedBeforeTheFirstUpload) {
  Prepare(500, 501);
  SetNetworkReachability(Reachability::None);
  EXPECT_EQ(Start(), "title_screen");
  BringServerBack();
  Upload();
  EXPECT_EQ(Shown(), "FN_SYNC_POPUP");
  EXPECT_TRUE(UpperGame::IsSaveToComeBack()) << "what he has bought would come, and be gone with his OK";
  EXPECT_EQ(CoinsThere(), kThere);
  Menu().HideCustomPopUp(ePopupType::FN_SYNC_POPUP);
  Prepare(500, 500);
  Upload();
  EXPECT_EQ(CoinsThere(), kHere);
  EXPECT_FALSE(UpperGame::IsSaveToComeBack());
}

TEST_F(CloudSave, OfAnotherDeviceIsNotOverwrittenByOneThatPlaysOn) {
  Prepare(500, 500);
  Start();
  Upload();
  EXPECT_EQ(CoinsThere(), kHere);
  const int uploaded = static_cast<int>(Globals::LastTimeInSeconds);
  Prepare(uploaded, uploaded + 1);
  Upload();
  EXPECT_EQ(CoinsThere(), kThere);
  EXPECT_EQ(Shown(), "FN_SYNC_POPUP");
}

TEST_F(CloudSave, OfAnotherDeviceStaysNewWhileThisOneIsOnlyOpened) {
  Prepare(500, 500);
  Start();
  const int64_t sent = Globals::LastTimeInSeconds;
  for (const char* name : {"UserSessions", "cal202612_Calendar_Last_Participate_Date", "COfferKey",
                           "StarterPackAutoOpenTime", "DailyObjectiveData", "userUSER_DEFAULT_BATTERY"}) {
    CustomPlayerPref::SetString(name, "later", true);
  }
  EXPECT_EQ(Start(), "title_screen");
  EXPECT_EQ(Globals::LastTimeInSeconds, sent);
  // He opens it only to get what he has done on another device.
  database.Run("UPDATE player_states SET value = ? WHERE key = '~S_Key_LAST_SAVED_TIME'",
               fmt::format("\"{}\"", sent + 99));
  EXPECT_EQ(Start(), "FN_SYNC_POPUP");
  Menu().HandleBackKey();  // there is no way to play on with the old progress
  RunUntil([] { return Shown() == "PVP_WELCOMEBACK_POPUP"; });
  Upload();
  EXPECT_EQ(Globals::LastTimeInSeconds, sent + 99);
  UserData::Instance().m_objBalance.AddCoins(1);
  Upload();
  EXPECT_GT(Globals::LastTimeInSeconds, sent + 99);
  EXPECT_EQ(CoinsThere(), kHere + 1);
}

/// Its clock may be late, and it may save in the moment between this device's question and its upload.
TEST_F(CloudSave, IsKnownFromThatOfAnotherDeviceWhateverTheClocksSay) {
  static int s_now, s_savedMeanwhile;
  static Database* s_database;
  s_database = &database;
  UpperGame::GetServerTimeInSeconds = [] {
    if (s_savedMeanwhile > 0) {
      s_database->Run("UPDATE player_states SET value = ? WHERE key = '~S_Key_LAST_SAVED_TIME'",
                      fmt::format("\"{}\"", std::exchange(s_savedMeanwhile, 0)));
    }
    return int64_t{s_now};
  };
  struct Case {
    int there, now, savedMeanwhile, sent;  // 0: refused
  };
  Prepare(500, 500);
  Start();
  for (const auto& [there, now, savedMeanwhile, sent] :
       {Case{500, 600, 0, 600}, {500, 500, 0, 501}, {500, 400, 0, 501}, {500, 600, 650, 0}, {500, 600, 600, 0}}) {
    Prepare(there, there);
    s_now = now;
    s_savedMeanwhile = savedMeanwhile;
    Upload();
    EXPECT_EQ(CoinsThere(), sent ? kHere : kThere) << now << " " << savedMeanwhile;
    EXPECT_EQ(UpperGame::IsSaveToComeBack(), !sent) << now << " " << savedMeanwhile;
    if (sent) EXPECT_EQ(Globals::LastTimeInSeconds, sent);
  }
  EXPECT_EQ(Shown(), "FN_SYNC_POPUP");
}

/// Nobody knows whether it came there. Its stamp may lie ahead of those that other devices make later, or be the same:
/// where the last one is ahead of the clock, all devices go on from it by ones.
TEST_F(CloudSave, IsKnownFromThatOfAnotherDeviceAfterAnUploadThatBrokeOff) {
  static Database* s_database;
  static int64_t s_now;
  static bool s_breaksOff;
  s_database = &database;
  UpperGame::GetServerTimeInSeconds = [] {  // asked between the question and the upload
    if (std::exchange(s_breaksOff, false)) {
      s_database->Run("INSERT INTO backend_replies (path, reply, status, times) VALUES ('storage/*', '', 500, 1)");
    }
    return s_now;
  };
  Prepare(500, 500);
  Start();
  struct Case {
    int now;
    bool breaksOff;
    int stampThere, coinsThere;  // what the server has in the end
    bool isOfAnother;
  };
  for (const auto& [now, breaksOff, stampThere, coinsThere, isOfAnother] : {Case{9000, true, 550, kThere, true},
                                                                            {400, true, 501, kThere, true},
                                                                            {400, true, 501, kHere, true},
                                                                            {9000, true, 500, kThere, false},
                                                                            {9000, false, 9000, kHere, false}}) {
    Prepare(500, 500);
    s_now = now;
    s_breaksOff = breaksOff;
    Upload();
    EXPECT_EQ(CoinsThere(), breaksOff ? kThere : kHere);
    s_now = 600;
    for (const auto& [key, value] : {std::pair("~S_Key_LAST_SAVED_TIME", stampThere), {"~I_USER_COIN", coinsThere}}) {
      database.Run("UPDATE player_states SET value = ? WHERE key = ?", fmt::format("\"{}\"", value), key);
    }
    UserData::Instance().m_objBalance.AddCoins(1);
    Upload();
    EXPECT_EQ(CoinsThere(), isOfAnother ? coinsThere : kHere + 1) << now << " " << stampThere;
    EXPECT_EQ(UpperGame::IsSaveToComeBack(), isOfAnother) << now << " " << stampThere;
  }
}

/// Else the next start would take it for that of another device.
TEST_F(CloudSave, IsKnownAgainWhenTheGameIsKilledAfterTheUpload) {
  Prepare(500, 500);
  UpperGame::UploadProgressionData();
  RunUntil([&] { return CoinsThere() == kHere; });
  Database disk(DataFolder() / "preferences.db");
  Rows stamp = disk.Query("SELECT value FROM preferences WHERE name = ?",
                          Utility::Encrypt_Aes(PlayerPrefData::Key_LAST_SAVED_TIME));
  ASSERT_TRUE(stamp.Next());
  EXPECT_EQ(Utility::Decrypt_Aes(stamp.Text(0)), std::to_string(Globals::LastTimeInSeconds));
}

TEST_F(CloudSave, OfAnotherDeviceWaitsBehindTheQuestionWhetherToQuit) {
  Prepare(500, 500);
  Start();
  Upload();
  const int uploaded = static_cast<int>(Globals::LastTimeInSeconds);
  Prepare(uploaded, uploaded + 1);
  ScreenCalls::AskWhetherToQuit();
  RunUntilAnswered();
  Frame(10);
  EXPECT_EQ(CoinsThere(), kThere);
  EXPECT_TRUE(PopupMessageScreen::m_bIsPopUpActive());
  EXPECT_TRUE(FindTapPoint("no_button"));
  EXPECT_FALSE(FindTapPoint("ok_button"));
  Press("no_button");
  Frame(10);
  EXPECT_EQ(Shown(), "FN_SYNC_POPUP");
  EXPECT_TRUE(FindTapPoint("ok_button"));
}

TEST_F(CloudSave, OfAnotherDeviceGetsWhatIsBoughtHere) {
  Prepare(500, 500);
  Start();
  Upload();
  const int uploaded = static_cast<int>(Globals::LastTimeInSeconds);
  Prepare(uploaded, uploaded + 1);
  UserData::Instance().m_objBalance.AddCash(100);  // with less he gets an offer when he leaves the store
  Menu().OpenStore();
  Frame(2);
  AppStore::Payments().AnswerByHand();
  InappPurchase::BuyProduct("com.halvanegames.kdmarena.grindcurrency1");
  Frame(3);
  AppStore::Payments().AnswerNext(AppStore::Payment::BOUGHT);  // sooner than the server
  Frame(10);
  RunUntilAnswered();
  Frame(10);
  EXPECT_EQ(CoinsHere(), kHere) << "they would be gone with the save";
  PopupMessageScreen::ClosePopUpMessage();
  Press("BackButton");
  RunUntil([] { return Shown() == "FN_SYNC_POPUP"; });
  Press("ok_button");
  RunUntil([] { return Shown() == "PVP_WELCOMEBACK_POPUP"; });
  const Ref<MainController> before = &Menu();
  Press("welome_button");
  RunUntil([&] { return !before && IsOpen(); });
  Frame(10);
  EXPECT_GE(CoinsHere(), kThere + 5000);
}

}  // namespace
