/*
 * Checks that remote values fall back to the caller's defaults until a fetch has succeeded, and
 * that later changes reach the getters. The tests script the platform's answers, start the plugin
 * and run frames, because its start is a task that goes on between frames. The last test feeds the
 * values from a file instead of a scripted fetch.
 */
#include <gtest/gtest.h>

#include "device/app_platform.h"
#include "engine/core/world.h"
#include "engine/storage/data_folder.h"
#include "engine/storage/files.h"
#include "game/plugins/firebase/qv_firebase.h"
#include "game/plugins/firebase/qv_firebase_remote_config.h"

namespace {

using Config = QVPlugins::QVFirebaseRemoteConfig;
using RemoteConfiguration::Outcome;

// The default of 20 frames is two thirds of a second of game time; 60 frames are two seconds.
void Frames(int count = 20) {
  for (int i = 0; i < count; ++i) World::Get().RunFrame(1.0 / 30);
}

TEST(RemoteValues, AreTheCallersUntilThePlatformIsThere) {
  // With the platform missing the start must still come to an end, and not wait for it for ever.
  AppPlatform::Checks().AnswerWith(AppPlatform::Dependencies::MISSING);
  const Task start = Config::Instance().Initialize();
  Frames();
  EXPECT_FALSE(start.IsRunning());
  EXPECT_FALSE(QVPlugins::QVFirebase::Instance().IsReadyToUse());
  EXPECT_EQ(Config::GetString("a", "mine") + std::to_string(Config::GetLong("a", 7)), "mine7");
}

TEST(RemoteValues, ComeWithTheCallersDefaults) {
  // These values are on offer from the beginning, but a failed fetch must not let them through:
  // "text" still reads "mine" below.
  RemoteConfiguration::Offered() = {
      {"text", "theirs"}, {"empty", ""}, {"yes", "True"}, {"number", "2.5"}, {"count", "12"}};
  RemoteConfiguration::Fetches().AnswerWith(Outcome::FAILED);
  Config::Instance().Initialize();
  Frames();
  EXPECT_FALSE(QVPlugins::QVFirebase::Instance().FirebaseInstallationId().value_or("").empty());
  EXPECT_FALSE(Config::Instance().IsRemoteConfigInitialized());
  EXPECT_EQ(Config::GetString("text", "mine"), "mine");

  RemoteConfiguration::Fetches().AnswerWith([](const auto&) {
    RemoteConfiguration::Change(RemoteConfiguration::Offered());
    return Outcome::SUCCESS;
  });
  // After a failure the fetch can be repeated by itself, without another start of the whole
  // plugin.
  Config::Instance().InitializeRemoteConfig();
  Frames();
  EXPECT_TRUE(Config::Instance().IsRemoteConfigInitialized());
  EXPECT_EQ(Config::GetString("text", "mine"), "theirs");
  // Empty text counts as missing for GetString, but as 0 for GetLong. Text that doesn't fit the
  // asked type, such as "theirs" as a number, gives the caller's default.
  EXPECT_EQ(Config::GetString("empty", "mine"), "mine");
  EXPECT_EQ(Config::GetLong("empty", 7), 0) << "no text is a number too";
  EXPECT_EQ(Config::GetLong("text", 7), 7);
  EXPECT_EQ(Config::GetLong("count", 7), 12);
  EXPECT_EQ(Config::GetDouble("number", 7), 2.5);
  EXPECT_TRUE(Config::GetBoolean("yes", false));
  EXPECT_TRUE(Config::GetBoolean("text", true));

  // A change after the start arrives without the test asking for another fetch.
  RemoteConfiguration::Change({{"count", "13"}});
  Frames();
  EXPECT_EQ(Config::GetLong("count", 7), 13);
}

TEST(RemoteValues, FollowTheirFile) {
  const std::filesystem::path folder = DataFolder() / "content";
  setenv("ROBOT_BOXING_CONTENT", folder.c_str(), 1);
  // Gives the value as the game sees it after the change. The first call comes before the start,
  // so its result is not used.
  const auto write = [&](const char* text) {
    WriteFile(folder / "services/remote_configuration.json", text);
    Frames(60);
    return Config::GetLong("count", 7);
  };
  write(R"({"count": "1"})");
  Config::Instance().Initialize();
  Frames();
  EXPECT_EQ(Config::GetLong("count", 7), 1);
  // A document that can't be parsed leaves the last good value in place.
  EXPECT_EQ(write(R"({"count": )"), 1) << "somebody is still writing it";
  EXPECT_EQ(write(R"({"count": "2"})"), 2);
}

}  // namespace
