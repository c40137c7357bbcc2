#include "device/native_library.h"
#include "game/plugins/analytics/qv_plugins_cpp_manager.h"
#include "game/plugins/analytics/qva_event.h"
#include "game/utils/qv_player_pref.h"
#include "game/utils/util.h"
#include "tests/game/plugins/plugin_test.h"

namespace {

using QVPlugins::QVA::QVAEvent;

class AnalyticsTest : public PluginTest {
 protected:
  static std::string Operations() {
    std::string all;
    for (const NativeLibrary::Call& call : NativeLibrary::Calls()) all += call.operation + " ";
    return all;
  }
};

TEST_F(AnalyticsTest, EventsHaveAllTheirSlots) {
  QVAEvent event;
  EXPECT_EQ(event.AppendSemiColonsInSubEvent(), std::string(25, ';'));
  event.name = "Delivery";
  event.subEvent = "Start";
  event.param_1 = "3";
  event.param_25 = "end";
  event.Send();
  EXPECT_EQ(NativeLibrary::Calls().back().operation, "_SendEvent");
  EXPECT_EQ(NativeLibrary::Calls().back().arguments,
            (std::vector<std::string>{"Delivery", "Start;3" + std::string(24, ';') + "end", "", "", ""}));
}

TEST_F(AnalyticsTest, TheNativeLibraryFollowsTheApp) {
  QVPluginsCPPManager::SetFNUserId("");
  QVPluginsCPPManager::SetFNUserId("player 1");
  QVPluginsCPPManager::Initialize();
  QVPluginsCPPManager::Initialize();
  World::Get().RunFrame(0);
  World::Get().Pause(true);
  World::Get().Pause(false);
  World::Get().Quit();
  EXPECT_EQ(Operations(),
            "_SetFNUserId _SetDebugFlag _InitializePluginsManagerWithBlockedDevices _SetFNUserId _OnPause _OnResume "
            "_OnApplicationQuit ");
  EXPECT_EQ(NativeLibrary::Calls()[3].arguments.at(0), "player 1");
  EXPECT_NE(NativeLibrary::Calls()[2].arguments.at(0).find("gameIdAndroid"), std::string::npos);
}

TEST_F(AnalyticsTest, ReportsANewDevice) {
  const std::string device = DeviceInfoAndroid::Initialize()->GetDeviceUniqueIdentifier();
  const auto check = [&] {
    const RoutineHandle task = QVAEvent::SendDeviceIdChangedQVAEvent();
    RunFramesUntil([&] { return !task.IsRunning(); });
  };
  check();
  EXPECT_TRUE(QVAEvent::IsDeviceIdSavedInPref());
  EXPECT_TRUE(NativeLibrary::Calls().empty()) << "the first device is no news";

  const auto store = [](const std::string& ids) {
    QVPlayerPref::SetString("QV_Plugins_QVA_Device_ID", Util::CompressToString(ids));
  };
  store(R"({"1":"old device"})");
  EXPECT_TRUE(QVAEvent::IsDeviceIdChanged());
  check();
  check();
  ASSERT_EQ(NativeLibrary::Calls().size(), 1u);
  EXPECT_EQ(NativeLibrary::Calls().back().arguments.at(1), ";old device;" + device + std::string(23, ';'));
}

}  // namespace
