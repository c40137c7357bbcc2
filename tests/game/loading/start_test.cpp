// The road from the program's start to the menu.
#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <sys/socket.h>
#include <unistd.h>

#include "device/dialogs.h"
#include "device/native_library.h"
#include "device/permissions.h"
#include "device/web_pages.h"
#include "engine/app/input_events.h"
#include "engine/core/world.h"
#include "engine/net/network.h"
#include "engine/scene/scenes.h"
#include "engine/storage/database.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/scroll_list.h"
#include "engine/ui/controls/state_button.h"
#include "engine/ui/widget.h"
#include "game/gallery/lone_start.h"
#include "game/loading/player_consent.h"
#include "game/loading/upper_start.h"
#include "game/plugins/qv_plugins_manager.h"
#include "game/state/globals.h"
#include "game/state/globals_player.h"
#include "game/state/globals_saved.h"
#include "game/state/purse/user_data.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/save/player_pref_data.h"
#include "game/utils/android_permission_util.h"
#include "tests/game/plugins/plugin_test.h"

namespace {

void Frame(int count = 1) {
  for (int i = 0; i < count; ++i) World::Get().RunFrame(1.0 / 30);
}
void Press(const char* button) {
  FindObject(button)->Get<Button>()->Tap();
  Frame();
}
void PressBack() {
  for (const auto kind : {InputEvent::Kind::KeyDown, InputEvent::Kind::KeyUp}) {
    QueueInputEvent({.kind = kind, .text = "Escape"});
    Frame();
  }
}
bool IsInMenu() { return Scenes::CurrentName() == "Menu3Dscene"; }

class Start : public testing::Test {
 protected:
  static void RunUntil(const std::function<bool()>& isOver) {
    for (int i = 0; i < 3000 && !isOver(); ++i) {
      Frame();
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    ASSERT_TRUE(isOver());
  }
};

TEST_F(Start, LeadsToTheMenuWithoutANetwork) {
  SetNetworkReachability(Reachability::None);
  int consentAge = 0;  // stays so: a new player is asked after his first fight
  static int* s_age = &consentAge;
  UpperStart::AskForConsent = [](int age, std::function<void(bool)> answer) {
    *s_age = age;
    answer(false);
  };
  Scenes::Load("Permission");
  RunUntil([] { return FindObject("legal_info_popup") != nullptr; });
  EXPECT_EQ(consentAge, 0);
  EXPECT_EQ(CustomPlayerPref::GetInt("trailer_played_count"), 1);
  Frame(60);
  EXPECT_EQ(Scenes::CurrentName(), "Video_Logo") << "the menu is read, and waits";
  Press("accept_button");
  RunUntil(&IsInMenu);
  EXPECT_EQ(Globals::AdMonitization_Silver, 3000);
  World::Get().Pause(true);
  EXPECT_TRUE(std::ranges::any_of(NativeLibrary::Calls(), [](const NativeLibrary::Call& call) {
    return call.operation == "_SendEvent" && call.arguments.front() == "Application_pause";
  }));
  World::Get().Pause(false);

  Globals::CurrTutorialState = eTutorialStates::MODESEL_ALLMODES_UNLOCK;
  Scenes::Load("IntroVideo");
  RunUntil([] { return Scenes::CurrentName() == "Video_Logo"; });
  EXPECT_EQ(consentAge, 16);
  RunUntil([] { return IsInMenu() || FindObject("legal_info_popup"); });
  EXPECT_TRUE(IsInMenu());
  EXPECT_EQ(CustomPlayerPref::GetInt("trailer_played_count"), 1);
  EXPECT_EQ(Globals::UserSessions, 1) << "it was one start";
}

TEST_F(Start, IsNotHeldUpAgainAndAgainByNotificationsThatThePlayerRefuses) {
  QVPluginsManager::Initialize();
  Globals::CurrTutorialState = eTutorialStates::MODESEL_ALLMODES_UNLOCK;
  UpperStart::AskForConsent = [](int, std::function<void(bool)> answer) { answer(false); };
  Permissions::Set(AndroidPermissionUtil::PERMISSION_PUSH_NOTIFICATION, false);
  Dialogs().AnswerWith(DialogButton::NEGATIVE);
  for (const size_t questions : {1, 0, 0}) {
    const size_t before = Dialogs().Requests().size();
    bool goesOn = false;
    PlayerConsent::Ask([&] { goesOn = true; });
    RunUntil([&] { return goesOn; });
    EXPECT_EQ(Dialogs().Requests().size() - before, questions);
  }
}

/// It takes connections and never answers.
TEST_F(Start, DoesNotWaitLongForASilentServer) {
  const int silent = socket(AF_INET, SOCK_STREAM, 0);
  sockaddr_in address{.sin_family = AF_INET, .sin_port = 0, .sin_addr = {htonl(INADDR_LOOPBACK)}, .sin_zero = {}};
  socklen_t size = sizeof(address);
  ASSERT_EQ(bind(silent, reinterpret_cast<sockaddr*>(&address), size), 0);
  ASSERT_EQ(listen(silent, 100), 0);
  getsockname(silent, reinterpret_cast<sockaddr*>(&address), &size);
  setenv("ROBOT_BOXING_SERVICES", fmt::format("http://127.0.0.1:{}", ntohs(address.sin_port)).c_str(), 1);
  Globals::LegalInfoShown = 1;

  const auto start = std::chrono::steady_clock::now();
  Scenes::Load("IntroVideo");
  while (Scenes::CurrentName() != "Video_Logo" && std::chrono::steady_clock::now() - start < std::chrono::minutes(1)) {
    Frame();
    std::this_thread::sleep_for(std::chrono::milliseconds(5));
  }
  EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(20));  // on a busy machine; 5 else
  RunUntil(&IsInMenu);
  close(silent);
}

TEST_F(Start, BringsAnOldSaveUpToDateBeforeAnybodyReadsIt) {
  SetNetworkReachability(Reachability::None);
  Globals::LegalInfoShown = 1;
  CustomPlayerPref::SetString("WhatsNewVersion", "1.0.20", true);
  CustomPlayerPref::SetString("OwnedRobot1", "Vantor", true);
  for (const auto& [key, number] : std::map<std::string, int>{
           {"OwnedRobotsListCount", 1}, {"TournamentTier", 2}, {"USER_CASH", 40}, {"New_Tutorial_State", -1}}) {
    CustomPlayerPref::SetInt(key, number, true);
  }
  Scenes::Load("IntroVideo");
  RunUntil(&IsInMenu);
  EXPECT_FALSE(CustomPlayerPref::HasKey("OwnedRobot1"));
  EXPECT_EQ(UserData::Instance().m_objBalance.Cash(), CustomPlayerPref::GetInt("USER_CASH"));
  EXPECT_EQ(UserData::Instance().m_objBalance.Cash(), 50);
}

TEST_F(Start, ShowsTheLegalTexts) {
  SetNetworkReachability(Reachability::None);
  LoneStart::Run();
  Scenes::Load("Video_Logo");
  RunUntil([] { return FindObject("legal_info_popup") != nullptr; });
  Press("eula_button");
  auto* list = FindObject("text_scroll")->Get<ScrollList>();
  EXPECT_EQ(list->Count(), 3) << "a text, a link and a text";
  list->ItemAt(1)->Get<Button>()->Tap();
  EXPECT_EQ(OpenedWebPages().back(), "https://halvanegames.example/eula");
  Press("back_button");
  Press("terms_button");
  EXPECT_EQ(list->Count(), 3) << "nothing is left of the other one";
  PressBack();
  EXPECT_TRUE(FindObject("main_section"));
  PressBack();
  EXPECT_TRUE(FindObject("main_section"));
  EXPECT_GT(FindObject("back_key_text")->Get<Widget>()->alpha, 0.9f);
}

/// A version is on offer in the store.
class UpdateOffer : public PluginTest {
 protected:
  void Offer(const char* version, bool isForced) {
    Globals::LegalInfoShown = 1;
    Database(DataFolder() / "services.db")
        .Run("INSERT OR REPLACE INTO game_variables VALUES ('forceUpdateConfig', ?)",
             fmt::format(R"({{"NewVersion": "{}", "AppStoreUrlAndroid": "https://store.example/game",
                              "IsSDKEnable": true, "IsForceUpdate": {}}})",
                         version, isForced));
    QVPluginsManager::Initialize();
    bool isThere = false;
    GameBalancingPlugin::Initialize(
        "English", false, [&] { isThere = true; }, false);
    RunFramesUntil([&] { return isThere; });
    Scenes::Load("Video_Logo");
    RunFramesUntil([] { return IsInMenu() || FindObject("update_alert_popup"); });
  }
};

TEST_F(UpdateOffer, CanBeDeclinedForGood) {
  Offer("2.0", false);
  ASSERT_FALSE(IsInMenu());
  Press("update_button");
  EXPECT_EQ(OpenedWebPages().back(), "https://store.example/game");
  EXPECT_TRUE(FindObject("update_alert_popup")) << "it stays behind the store";
  PressBack();
  RunFramesUntil(&IsInMenu);
  EXPECT_EQ(PlayerPrefData::GetSavedGameVersion(), "") << "he wants to be reminded";

  Scenes::Load("Video_Logo");
  RunFramesUntil([] { return FindObject("update_alert_popup") != nullptr; });
  FindObject("reminder_button")->Get<StateButton>()->Tap();
  Press("skip_button");
  RunFramesUntil(&IsInMenu);
  Scenes::Load("Video_Logo");
  Frame(2);
  RunFramesUntil([] { return IsInMenu() || FindObject("update_alert_popup"); });
  EXPECT_TRUE(IsInMenu());
}

TEST_F(UpdateOffer, CanBeForced) {
  PlayerPrefData::SaveCurrentGameVersion("2.0");
  Offer("2.0", true);
  ASSERT_FALSE(IsInMenu());
  EXPECT_FALSE(FindObject("skip_button"));
  Press("force_update_ok_button");
  Frame(30);
  EXPECT_TRUE(FindObject("update_alert_popup"));
}

}  // namespace
