#include "game/bundles/native_video.h"

#include <gtest/gtest.h>

#include "engine/net/network.h"
#include "game/bundles/wifi.h"
#include "game/utils/qv_android_native_manager.h"

namespace {

TEST(NativeVideo, IsCalledWhileItPlays) {
  QVAndroidNativeManager::Initilize();
  NativeVideo& video = NativeVideo::Instance();
  video.PlayVideo("intro");
  EXPECT_FALSE(video.isVideoPlaying()) << "this phone has no player";

  std::string calls;
  JavaClass(NativeVideo::kView)
      .Method("show", [&](JavaObject activity, std::string name) { calls += activity ? name + ";" : "nobody"; })
      .Method("showText2", [&](JavaObject, std::string, int x, int, int) { calls += fmt::format("text {};", x); })
      .Method("hide", [&](JavaObject) { calls += "hide;"; });
  video.hide();
  video.PlayVideo("intro");
  EXPECT_TRUE(video.isVideoPlaying());
  video.SetOverlayText2("50 %", 1029.7f, 0, 100);
  video.hide();
  video.hide();
  EXPECT_FALSE(video.isVideoPlaying());
  EXPECT_EQ(calls, "intro;text 1029;hide;");
}

TEST(Wifi, IsOnlyAskedWhenItIsThere) {
  QVAndroidNativeManager::Initilize();
  JavaClass(Wifi::kAnalyser).Method("getlinkspeed", [](JavaObject) { return 54; });
  EXPECT_EQ(Wifi::Instance().getSignalStrength(), 54);
  EXPECT_EQ(Wifi::Instance().getRSSI(), 0);
  SetNetworkReachability(Reachability::Mobile);
  EXPECT_EQ(Wifi::Instance().getSignalStrength(), 0);
}

}  // namespace
