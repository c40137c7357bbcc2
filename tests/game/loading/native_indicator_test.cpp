#include "game/loading/native_indicator.h"

#include <gtest/gtest.h>

#include "game/utils/qv_android_native_manager.h"

namespace {

TEST(NativeIndicator, CallsTheViewOnceItIsCreated) {
  QVAndroidNativeManager::Initilize();
  std::string calls;
  JavaClass(NativeIndicator::kView)
      .Method("createindicator",
              [&](JavaObject activity, std::string, std::string weak, std::string, int x, int, int, std::string, int,
                  int, int) { calls += fmt::format("create {} {} {};", activity != nullptr, weak, x); })
      .Method("showindicator", [&](JavaObject) { calls += "show;"; })
      .Method("SetWifiState", [&](JavaObject, bool isWeak) { calls += isWeak ? "weak;" : "strong;"; });
  NativeIndicator& indicator = NativeIndicator::Instance();
  indicator.Show();
  EXPECT_FALSE(indicator.IsShowing());
  indicator.Create("circle", "weak.png", "strong.png", 1029.7f, 0, 1000, "", 0, 0, 0);
  indicator.Show();
  indicator.ShowWifiState(true);
  EXPECT_TRUE(indicator.IsShowing());
  EXPECT_EQ(calls, "create true weak.png 1029;show;weak;");
}

}  // namespace
