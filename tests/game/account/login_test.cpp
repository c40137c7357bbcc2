// How the starts of the game end, with and without an account, and how a player gets one.
#include "tests/game/account/login_test.h"

#include "device/attribution.h"
#include "device/social_network.h"
#include "engine/app/input_events.h"
#include "engine/ui/controls/text_field.h"
#include "game/account/menu_login.h"
#include "game/career/mode_ways.h"
#include "game/career/tournament.h"
#include "game/menu/popup_type.h"
#include "game/menu/screen_calls.h"
#include "game/online/qv_player.h"
#include "game/pvp/pvp_data.h"
#include "game/state/globals.h"
#include "game/state/scene_change.h"
#include "game/state/upper_game.h"

namespace {

class Login : public LoginTest {};

TEST_F(Login, EachStartEndsWithAScreenOrPopup) {
  struct Case {
    bool isStored, hasSession;
    int profiles;
    std::string_view failing;  // a path of the backend that answers with an error
    const char* reply;
    const char* shown;
  };
  constexpr const char* kHome = "title_screen";
  constexpr const char* kNoProfile = R"({"status":"error","error":{"code":-1,"code_str":"E_NO_PROFILE","message":""}})";
  constexpr const char* kMaintenance =
      R"({"status":"maintenance","error":{"code":-1,"code_str":"E_BUSY","message":""}})";
  constexpr std::string_view kAbsent = "no server", kOffline = "no network";
  const Case cases[] = {
      {false, false, 0, "", "", "PVP_LOGIN_POPUP"},
      {false, false, 1, "", "", "PVP_RETURNINGUSER_POPUP"},
      {false, false, 2, "", "", "PVP_RETURNINGUSER_POPUP"},
      {false, true, 0, "", "", "PVP_LOGIN_POPUP"},
      {false, true, 1, "", "", "PVP_RETURNINGUSER_POPUP"},
      {false, true, 2, "", "", "PVP_RETURNINGUSER_POPUP"},
      {true, false, 1, "", "", kHome},
      {true, true, 1, "", "", kHome},
      {true, false, 1, "profile/username/*", kNoProfile, "PVP_LOGIN_POPUP"},
      {true, false, 1, "profile/username/*", "", "The game's server"},
      {true, false, 1, "profile/username/*", kMaintenance, "The game's server is being"},
      {true, false, 1, "storage/*", "", "There is no connection"},
      {false, false, 0, "profile/search", "", "There is no connection"},
      {false, true, 0, "profile/search", "", "The game's server"},
      {false, true, 0, "profile/username/*", "", "The game's server"},
      {false, false, 0, "timer/*", "", "PVP_LOGIN_POPUP"},
      {false, false, 0, kAbsent, "", kHome},
      {true, true, 1, kAbsent, "", kHome},
      {false, true, 0, kOffline, "", kHome},
  };
  for (const Case& start : cases) {
    Forget();
    if (start.hasSession) LogInWithNetwork();
    start.hasSession ? MakePlayers(start.profiles, "fbid", SocialNetwork::UserId())
                     : MakePlayers(start.profiles, "device_id", Facade::DeviceID());
    if (start.isStored) {
      LogIn("rosa1");
    }
    if (!start.failing.empty()) {
      database.Run("INSERT INTO backend_replies (path, reply, status) VALUES (?, ?, ?)", start.failing, start.reply,
                   *start.reply ? 200 : 500);
    }
    if (start.failing == kAbsent) setenv("ROBOT_BOXING_SERVICES", "http://127.0.0.1:1", 1);
    if (start.failing == kOffline) SetNetworkReachability(Reachability::None);
    const std::string shown = Start();
    BringServerBack();
    EXPECT_TRUE(shown.starts_with(start.shown))
        << shown << " where " << start.shown << " was expected: " << start.isStored << start.hasSession
        << start.profiles << start.failing;
  }
}

TEST_F(Login, ATapOnTheLeaguesLeadsThereOrTellsWhyNot) {
  MakePlayers(1, "device_id", Facade::DeviceID());
  Start();
  LogIn("rosa1");
  Tournament::Instance().EnterTier(1);
  for (const bool isServerThere : {false, true}) {
    PopupMessageScreen::ClosePopUpMessage();
    if (!isServerThere) setenv("ROBOT_BOXING_SERVICES", "http://127.0.0.1:1", 1);
    Globals::IsUserLoggedIn = false;
    Globals::NextLeveltoLoad.clear();
    ModeWays::Enter(eGameModes::PVP);
    RunUntil([] { return PopupMessageScreen::m_bIsPopUpActive() || !Globals::NextLeveltoLoad.empty(); });
    EXPECT_EQ(Globals::NextLeveltoLoad, isServerThere ? "PVPScene" : "");
    BringServerBack();
  }
}

TEST_F(Login, WhoGivesUpTheLeaguesStaysInTheMenuWhenHeLogsInLater) {
  for (const bool isInOptions : {false, true}) {
    Forget();
    SetNetworkReachability(Reachability::None);
    EXPECT_EQ(Start(), ScreenNames::TITLE);
    BringServerBack();
    Globals::bIsLoginPopupShown = isInOptions;
    Globals::IsUserLoggedIn = false;
    Tournament::Instance().EnterTier(1);
    ModeWays::Enter(eGameModes::PVP);
    RunUntil([] { return Shown() == "PVP_LOGIN_POPUP"; });
    Press("popup_close_btn");
    if (isInOptions) {
      RunUntil([] { return Shown() == ScreenNames::TITLE; });
      UpperMenu::OnFBLogin();
    } else {
      RunUntil([] { return Shown() == "PVP_LOGIN_POPUP"; });
      PvPData::Instance().userName = "ann";
      MenuLogin::CreateLogin();
    }
    RunUntil([] { return FindObject("w_next_button"); });
    Globals::NextLeveltoLoad.clear();
    Press("w_next_button");
    RunUntil([] { return Shown() == ScreenNames::TITLE || !Globals::NextLeveltoLoad.empty(); });
    EXPECT_EQ(Globals::NextLeveltoLoad, "") << isInOptions;
  }
}

TEST_F(Login, ANewPlayerChoosesHisName) {
  Start();
  database.Run("INSERT INTO players (id, joined) VALUES (1, 0)");
  database.Run("INSERT INTO player_attributes VALUES (1, 'username', 'rosa')");
  struct Case {
    const char* typed;
    const char* name;
    const char* answer;
  };
  const Case cases[] = {{"", "", "A name needs"},
                        {"a n", "an", "A name needs"},
                        {"rosa", "rosa", "Somebody has this name"},
                        {"\u00e9 ann+#1", "ann+#1", "PVP_LOGIN_POPUP"}};
  for (const auto& [typed, name, answer] : cases) {
    EXPECT_EQ(Shown(), "PVP_LOGIN_POPUP");
    TextField& field = FindObject("username_text_field")->Need<TextField>();
    field.Focus();
    field.SetValue("");
    QueueInputEvent({.kind = InputEvent::Kind::Text, .text = typed});
    Frame();
    EXPECT_EQ(field.Value(), name);
    EXPECT_EQ(FindObject("user_name_bubble") != nullptr, std::string_view(typed) != name);
    Press("async_create_button");
    RunUntil([] { return Shown() != "please wait"; });
    EXPECT_TRUE(Shown().starts_with(answer)) << Shown();
    if (PopupMessageScreen::m_bIsPopUpActive()) PopupMessageScreen::ClosePopUpOnBackKeyPress();
  }
  EXPECT_EQ(Facade::CurrentPlayer->userName, "ann+#1");
  Press("w_next_button");
  Frame();
  EXPECT_EQ(Shown(), ScreenNames::TITLE);
  EXPECT_EQ(Start(), ScreenNames::TITLE) << "he is logged in from now on";
}

TEST_F(Login, AMenuThatStartsAloneLogsInAllTheSame) {
  PvPData::Instance().userName = "ann";
  for (const bool isOnline : {false, true}) {
    if (!isOnline) SetNetworkReachability(Reachability::None);
    MenuLogin::CreateLogin();
    RunUntil([] { return Shown() != "please wait"; });
    EXPECT_EQ(PopupMessageScreen::m_bIsPopUpActive(), !isOnline) << Shown();
    PopupMessageScreen::ClosePopUpMessage();
    BringServerBack();
  }
  EXPECT_EQ(Shown(), "PVP_LOGIN_POPUP") << "it welcomes him";
  EXPECT_EQ(Facade::CurrentPlayer->userName, "ann");
}

TEST_F(Login, TheSocialNetworkBelongsToOneAccount) {
  Start();
  PvPData::Instance().userName = "ann";
  MenuLogin::CreateLogin();
  RunUntilAnswered();
  EXPECT_EQ(std::ranges::count(Attribution::Calls(), "event af_complete_registration: af_registration_method=Custom"),
            1);
  Press("w_next_button");
  Frame();
  const auto logIn = [] {
    UpperGame::UploadProgressionData();
    RunUntilAnswered();
    MenuLogin::OnFBLogin();
    RunUntil([] { return Shown() == "please wait"; });
    ScreenCalls::SaveBeforeQuitting();  // he wants to close the window, and stays
    RunUntil([] { return PopupMessageScreen::m_bIsPopUpActive() && !Facade::IsBusy(); });
    const std::string shown = Shown();
    PopupMessageScreen::ClosePopUpOnBackKeyPress();
    return shown;
  };
  EXPECT_TRUE(logIn().starts_with("Your account is linked"));
  EXPECT_TRUE(Facade::CurrentPlayer->IsFBLinkedWith(SocialNetwork::UserId()));
  EXPECT_EQ(Facade::CurrentPlayer->lastName, "Vale");

  Forget();
  Start();
  MakePlayers(1, "fbid", SocialNetwork::UserId());
  PvPData::Instance().userName = "bob";
  MenuLogin::CreateLogin();
  RunUntilAnswered();
  LogInWithNetwork();
  database.Run("INSERT OR REPLACE INTO player_attributes VALUES (1, 'fbid', ?)", SocialNetwork::UserId());
  EXPECT_TRUE(logIn().starts_with("This social network login belongs"));
  EXPECT_FALSE(MyFaceBook::IsSessionValid());
  EXPECT_EQ(Facade::UserName(), "bob");
}

TEST_F(Login, WhoComesBackByTheSocialNetworkIsAsked) {
  LogInWithNetwork();
  MakePlayers(1, "fbid", SocialNetwork::UserId());
  MyFaceBook::Instance().Logout();
  Start();
  Press("fb_button");
  RunUntil([] { return Menu().CurrentPopUpType() == ePopupType::PVP_RETURNINGUSER_POPUP; });
  EXPECT_FALSE(FindObject("username_text_field")) << "the login is still open behind it";
  EXPECT_EQ(FindObject("loadprofile_button_text")->Get<Label>()->Text(), "rosa1");
  for (const bool isByKey : {false, true}) {
    isByKey ? Menu().HandleBackKey() : Press("skip_button");
    Frame(2);
    EXPECT_EQ(Shown(), ScreenNames::TITLE) << isByKey;
    EXPECT_EQ(Start(), "PVP_RETURNINGUSER_POPUP");
  }

  // Somebody has his id as a name, and he could never begin by it.
  database.Run("DELETE FROM player_attributes");
  database.Run("INSERT INTO player_attributes VALUES (1, 'username', ?)", SocialNetwork::UserId());
  EXPECT_TRUE(Start().starts_with("Somebody has this name"));
  PopupMessageScreen::ClosePopUpOnBackKeyPress();
  EXPECT_TRUE(FindObject("username_text_field")->Get<TextField>()->IsInteractable());
}

TEST_F(Login, ARetryGoesOnWhereItFailed) {
  const auto failToLogIn = [&](const std::function<void()>& begin) {
    database.Run("INSERT INTO backend_replies (path, reply, status) VALUES ('profile/*/login', '', 500)");
    begin();
    RunUntil([] { return PopupMessageScreen::m_bIsPopUpActive() && !Facade::IsBusy(); });
    EXPECT_FALSE(UpperGame::IsSaveToComeBack()) << "he could go on with his own, and would wait for what he buys";
    Press("yes_button");
    RunUntil([] { return Shown() != "please wait"; });
  };
  MakePlayers(1, "device_id", Facade::DeviceID());
  EXPECT_EQ(Start(), "PVP_RETURNINGUSER_POPUP");
  failToLogIn([] { Press("loadprofile_button"); });
  EXPECT_EQ(Shown(), "PVP_WELCOMEBACK_POPUP");

  Forget();
  Start();
  PvPData::Instance().userName = "ann";
  failToLogIn(&MenuLogin::CreateLogin);
  EXPECT_EQ(Shown(), "PVP_LOGIN_POPUP");
  EXPECT_TRUE(Facade::IsInitialized()) << "the name that he has made is taken";
}

TEST(PvPData, ShowsANameThatFits) {
  const std::pair<std::array<std::string, 3>, const char*> cases[] = {
      {{"id", "Ann", "a@b"}, "Ann"},
      {{"id", "Ann B", "rf@mail"}, "rf"},
      {{"id", "", ""}, "id"},
      {{"id", "TwelveLetter", ""}, "TwelveLetter"},
      {{"id", "FourteenLetter", ""}, "FourteenLet..."},
      {{"FourteenLet...", "", ""}, "FourteenLet..."},
      {{"ЧетырнадцатьБа", "", ""}, "Четырнадцат..."},
      {{"<size=900>A", "", ""}, "size=900>A"},
      {{"[#000000]A\n", "", ""}, "#000000]A"},
      {{"NobodyReadsSoMuch...", "", ""}, "NobodyReads..."},
  };
  for (const auto& [names, shown] : cases) EXPECT_EQ(PvPData::GetDisplayName(names[0], names[1], names[2]), shown);
}

}  // namespace
