#include <gtest/gtest.h>

#include "game/plugins/game_update/qv_game_update_manager.h"
#include "game/utils/device_info_android.h"
#include "game/utils/qv_player_pref.h"
#include "tests/game/plugins/plugin_test.h"

namespace {

class GameUpdate : public PluginTest {};

TEST_F(GameUpdate, IsOfferedToThoseWhoShouldGetIt) {
  QVPlayerPref::SetString("QV_PLUGINS_COUNTRY_NAME", "INDIA");
  struct Case {
    const char* offer;
    bool isOffered;
  };
  for (const Case& test :
       {Case{R"("NewVersion": "1.1-RC", "CurrentBuildVersion": "1.1-rc")", false},
        Case{R"("NewVersion": "1.0.4")", true},  // any other version counts
        Case{R"("NewVersion": "2", "IsSDKEnable": false)", false},
        Case{R"("NewVersion": "2", "AppStoreUrlAndroid": "")", false},
        Case{R"("NewVersion": "2", "ExcludedVersions": ["1.0.262"])", false},
        Case{R"("NewVersion": "2", "EligibleCountry": ["Japan", "India"])", true},
        Case{R"("NewVersion": "2", "EligibleCountry": ["Japan"])", false},
        Case{R"("NewVersion": "2", "IsVersionChanged": true, "IsSDKEnable": false)", false}, Case{"broken", false}}) {
    const std::string json =
        std::string(R"({"AppStoreUrlAndroid": "https://store.example", "IsSDKEnable": true, )") + test.offer + "}";
    EXPECT_EQ(GameUpdateConfigData::ParseGameUpdateConfigData(json).IsVersionChanged, test.isOffered) << test.offer;
  }
}

}  // namespace
