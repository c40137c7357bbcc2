#include "game/state/internet_cheker.h"

#include <gtest/gtest.h>

#include "engine/core/world.h"
#include "engine/net/network.h"
#include "game/plugins/plugins_manager.h"

namespace {

TEST(InternetCheker, TellsEachChangeOnce) {
  setenv("ROBOT_BOXING_TIME_SERVERS", "http://127.0.0.1:1", 1);
  std::string changes;
  InternetCheker::OnInternetConnectivityStatusChange.Add([&](bool isConnected) { changes += isConnected ? "+" : "-"; });
  const auto expect = [&](double seconds, const char* expected, const char* why) {
    World::Get().RunFrame(seconds);
    EXPECT_EQ(std::exchange(changes, ""), expected) << why;
  };

  SetNetworkReachability(Reachability::None);
  InternetCheker::Initialize();
  InternetCheker::Initialize();
  expect(0, "-", "it counts as there until the first look");
  SetNetworkReachability(Reachability::LocalNetwork);
  expect(1.9, "", "two seconds between looks");
  expect(0.2, "+", "back");

  SetNetworkReachability(Reachability::None);
  PluginsManager::OnApplicationPaused(true);
  expect(5, "", "nobody looks in the background");
  PluginsManager::OnApplicationPaused(false);
  PluginsManager::OnApplicationPaused(true);
  PluginsManager::OnApplicationPaused(false);
  expect(0, "-", "the first look after the return");
}

}  // namespace
