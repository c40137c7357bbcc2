#include "game/options/options_screen.h"

#include "device/clipboard.h"
#include "device/web_pages.h"
#include "engine/net/network.h"
#include "engine/ui/controls/scroll_list.h"
#include "engine/ui/label.h"
#include "game/menu/base_screen.h"
#include "game/online/my_face_book.h"
#include "game/options/account_info.h"
#include "game/plugins/plugins_manager.h"
#include "game/utils/crypto_util.h"
#include "game/utils/device_info_manager.h"
#include "tests/game/home/home_test.h"

namespace {

class OptionsTest : public HomeTest {
 protected:
  void SetUp() override {
    HomeTest::SetUp();
    OpenOptions();
  }
  static void OpenOptions() {
    Menu().ShowScreen(ScreenNames::OPTIONS, true);
    Frame();
  }
  static const Object& Screen() { return *FindObject("options_screen"); }
  static void Tap(const char* name) {
    auto& control = Screen().Need<Control>(name);
    control.Tap();
    if (auto* list = control.object->GetInParents<ScrollList>()) list->changed(control);  // as after a finger's tap
    Frame();
  }
  static std::string Heading() { return Screen().Need<Label>("option_heading").PlainText(); }
};

TEST_F(OptionsTest, OpensOnThePageOfTheLastTime) {
  EXPECT_EQ(Heading(), "Moves");
  Tap("Sound");
  EXPECT_TRUE(FindObject("music_slider"));
  EXPECT_FALSE(FindObject("move_list"));
  Menu().HandleBackKey();
  EXPECT_EQ(Menu().CurrentScreenName(), ScreenNames::TITLE);
  OpenOptions();
  EXPECT_TRUE(FindObject("music_slider"));
  EXPECT_FALSE(FindObject("PrivacyPolicyButton"));
}

TEST_F(OptionsTest, ChangesTheLanguageEverywhere) {
  Tap("Language");
  Tap("German");
  EXPECT_EQ(Heading(), "Sprache");
  EXPECT_EQ(BaseScreen::GetValueText("fight_text"), "Kampf");
  BaseScreen::m_eSelectedLanguage = eLangauges::English;
  BaseScreen::SelectDefaultLangauge();  // as after a restart
  EXPECT_EQ(BaseScreen::m_eSelectedLanguage, eLangauges::German);
}

TEST_F(OptionsTest, TellsTheDeviceToSupport) {
  Tap("About");
  Tap("copy_stats_button");
  EXPECT_EQ(Clipboard::Text(), "Device ID - " + DeviceInfoManager::GetDeviceUniqueIdentifier());
  Tap("PrivacyPolicyButton");
  EXPECT_TRUE(OpenedWebPages().back().ends_with("/privacy-policy/"));
  Tap("Support");
  EXPECT_TRUE(OpenedWebPages().back().ends_with("/support-kdm/"));
}

TEST_F(OptionsTest, LeadsToThePageThatDeletesAccounts) {
  Tap("deleteaccount");
  SetNetworkReachability(Reachability::None);
  const size_t opened = OpenedWebPages().size();
  Tap("deleteaccount_button");
  EXPECT_EQ(OpenedWebPages().size(), opened);
  SetNetworkReachability(Reachability::LocalNetwork);
  Tap("deleteaccount_button");
  ASSERT_EQ(OpenedWebPages().size(), opened + 1);
  EXPECT_EQ(OpenedWebPages().back().find_first_of("+ ", 10), std::string::npos) << "Base64 must reach the page whole";
}

TEST(AccountInfoTest, NamesThePlayerToThePage) {
  using namespace QV::DeleteAccount;
  DataToSend data(DataToSend::Environment::Prod);
  EXPECT_FALSE(data.IsValid()) << "before the plugins stand";
  data.devData.AddUserManagementData(DevData::UserManagement::Fenwright, "");
  data.devData.AddUserManagementData(DevData::UserManagement::None, "nobody");
  data.devData.AddUserManagementData(DevData::UserManagement::Fenwright, "player7");
  data.gameName = "Robot \"Boxing\"";
  data.buildVersion = "1.0";
  data.gameId = "game";
  data.deviceId = "device";
  EXPECT_EQ(CryptoUtil::DecryptData(*data.ToJson()),
            R"({"devData":{"UserManagementData":{"Fenwright":"player7"},"Facebook":"","FacebookToken":"","Apple":"",)"
            R"("AppleToken":"","GameCenter":"","GameCenterToken":"","GPGS":"","GPGSToken":""},)"
            R"("gameName":"Robot \"Boxing\"","buildVersion":"1.0","gameId":"game","deviceId":"device","env":"Prod"})");
}

TEST_F(OptionsTest, LogsThePlayerOutOfTheSocialNetwork) {
  constexpr int kPlaceOfFriends = 5;
  MyFaceBook::Instance().Login({});
  Frame(10);
  Menu().Screen<OptionsScreen>()->ShowScreen(kPlaceOfFriends, 0);
  const auto button = [] { return Screen().Need<Button>("fbconnect_button").Text(); };
  EXPECT_EQ(button(), "Log out");
  Tap("fbconnect_button");
  EXPECT_EQ(button(), "Social login");
  EXPECT_FALSE(MyFaceBook::IsSessionValid());
}

}  // namespace
