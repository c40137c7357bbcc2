#include "game/experiments/firebase_remote_config_manager.h"

#include <gtest/gtest.h>

#include "device/app_platform.h"
#include "engine/core/world.h"
#include "game/plugins/firebase/qv_firebase.h"
#include "game/plugins/plugins_manager.h"
#include "game/state/upper_game.h"

namespace {

using RemoteConfiguration::Offered;

std::string s_switch;

class RemoteConfigurationTest : public testing::Test {
 protected:
  RemoteConfigurationTest() {
    PluginsManager::hasInitilized = true;
    UpperGame::GetExperimentVariable = [](const std::string& key) {
      return key == "ENABLE_FIREBASE_ABTESTING" ? s_switch : "";
    };
  }
  static void StartPlatform() {
    QVPlugins::QVFirebase::Instance().Initialize(true);
    Frames(10);
  }
  static void Frames(int count) {
    for (int i = 0; i < count; ++i) World::Get().RunFrame(1.0 / 30);
  }
  static std::string PathOf(const char* experiment) { return manager().GetFilePathForExperiment(experiment); }
  static FirebaseRemoteConfigManager& manager() { return FirebaseRemoteConfigManager::Instance(); }
};

TEST_F(RemoteConfigurationTest, HoldsUpNobodyWhenItIsOff) {
  Offered() = {{"KEY_FILECONFIG", R"({"Prices": "b.txt"})"}};
  s_switch = "yes";
  manager().Init();
  EXPECT_TRUE(manager().isFRCInitialized());
  Frames(5);
  EXPECT_EQ(PathOf("Prices"), "");
}

TEST_F(RemoteConfigurationTest, NamesTablesBelowTheirFolder) {
  s_switch = "TRUE";
  StartPlatform();
  Offered() = {{"KEY_FILECONFIG", R"({"Prices": "shop/b.txt", "Up": "a/../../b.txt", "Root": "/etc/passwd"})"}};
  manager().Init();
  EXPECT_FALSE(manager().isFRCInitialized());
  Frames(3);
  EXPECT_TRUE(manager().isFRCInitialized());
  EXPECT_EQ(PathOf("Prices"), "shop/b.txt");
  EXPECT_EQ(PathOf("Up") + PathOf("Root") + PathOf("Unknown"), "");

  for (const char* broken : {"", "[1]", "{\"Prices\": 5}", "{\"Prices\": \"c.txt\""}) {
    RemoteConfiguration::Change({{"KEY_FILECONFIG", broken}});
    Frames(2);
    EXPECT_EQ(PathOf("Prices"), "shop/b.txt") << broken;
  }
  RemoteConfiguration::Change({{"KEY_FILECONFIG", R"({"Prices": "c.txt"})"}});
  Frames(2);
  EXPECT_EQ(PathOf("Prices"), "c.txt");
}

TEST_F(RemoteConfigurationTest, IsGivenUpWhenItDoesNotAnswer) {
  s_switch = "1";
  AppPlatform::Checks().AnswerWith(AppPlatform::Dependencies::OUTDATED);
  StartPlatform();
  manager().Init();
  Frames(30 * 4);
  EXPECT_FALSE(manager().isFRCInitialized());
  Frames(30 * 2);
  EXPECT_TRUE(manager().isFRCInitialized());
}

}  // namespace
