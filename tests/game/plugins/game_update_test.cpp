/*
 * Checks who is offered a game update, and that an offer comes with its texts and picture. The
 * first test parses offers directly. The second puts an offer into a content pack whose addresses
 * lead to the service below, runs the whole check and then looks texts up in several languages.
 */
#include <httplib.h>

#include "engine/app/platform.h"
#include "engine/content/content_files.h"
#include "engine/render/picture.h"
#include "engine/storage/files.h"
#include "game/plugins/game_update/qv_game_update_manager.h"
#include "game/utils/device_info_android.h"
#include "game/utils/qv_player_pref.h"
#include "services/service.h"
#include "tests/game/plugins/plugin_test.h"

namespace {

class GameUpdate : public PluginTest {};

TEST_F(GameUpdate, IsOfferedToThoseWhoShouldGetIt) {
  QVPlayerPref::SetString("QV_PLUGINS_COUNTRY_NAME", "INDIA");
  struct Case {
    const char* offer;
    bool isOffered;
  };
  // The same version in other letters is no update, and neither is an offer that is switched off,
  // has no store address, excludes the running version or is for other countries. Countries match
  // whatever their case. IsVersionChanged is worked out anew: a true in the document doesn't help
  // a disabled offer.
  for (const Case& test : {Case{R"("NewVersion": "1.1-RC", "CurrentBuildVersion": "1.1-rc")", false},
                           Case{R"("NewVersion": "1.0.4")", true},  // any other version counts
                           Case{R"("NewVersion": "2", "IsSDKEnable": false)", false},
                           Case{R"("NewVersion": "2", "AppStoreUrlAndroid": "")", false},
                           Case{R"("NewVersion": "2", "ExcludedVersions": ["1.0.262"])", false},
                           Case{R"("NewVersion": "2", "EligibleCountry": ["Japan", "India"])", true},
                           Case{R"("NewVersion": "2", "EligibleCountry": ["Japan"])", false},
                           Case{R"("NewVersion": "2", "IsVersionChanged": true, "IsSDKEnable": false)", false},
                           Case{R"("IsForceUpdate": true)", false}, Case{"broken", false}}) {
    const std::string json =
        std::string(R"({"AppStoreUrlAndroid": "https://store.example", "IsSDKEnable": true, )") + test.offer + "}";
    EXPECT_EQ(GameUpdateConfigData::ParseGameUpdateConfigData(json).IsVersionChanged, test.isOffered) << test.offer;
  }
}

/// A server that the texts and pictures of an offer come from.
std::string s_texts;
std::string s_picture;
const Service s_service([](const ServiceHost& host) {
  host.http.Get("/test/update-texts", [](const httplib::Request&, httplib::Response& response) {
    // The tag is made from the length alone. Texts that follow each other in a test need different
    // lengths, or a client that compares tags would keep the old ones.
    response.set_header("ETag", "\"" + std::to_string(s_texts.size()) + "\"");
    response.set_content(s_texts, "text/plain");
  });
  host.http.Get("/test/update-picture", [](const httplib::Request&, httplib::Response& response) {
    response.set_content(s_picture, "image/png");
  });
});

TEST_F(GameUpdate, ComesWithTextsAndPictures) {
  // In the format string doubled braces stand for single ones, and {0} is the address of the
  // test's services.
  WriteFile(DataFolder() / "pack/force_update_data.txt",
            fmt::format(R"({{"AppStoreUrlAndroid":"https://store.example","IsSDKEnable":true,"NewVersion":"2",
                "LocalizationFileUrl":"{0}/test/update-texts","Images":{{"banner":"{0}/test/update-picture"}}}})",
                        site));
  ContentFiles::AddPack(DataFolder() / "pack");
  GameUpdateConfigData offer;
  // Keeps the whole offer for the text lookups that follow, and returns whether it counts as an
  // update.
  const auto check = [&] {
    bool isOver = false;
    QVGameUpdateManager::CheckForGameUpdate([&](const GameUpdateConfigData& update) {
      offer = update;
      isOver = true;
    });
    RunFramesUntil([&] { return isOver; });
    return offer.IsVersionChanged;
  };
  const auto text = [&](const char* language, const char* key) {
    // The language is read at the lookup, so one offer can answer in several languages without
    // another check.
    Platform::SetLanguage(language);
    return offer.GetLocalizedValueForKey(key, "default");
  };
  // The picture is still empty. Without it the offer doesn't stand, though its texts have been
  // read.
  s_texts = "Key,English\ntitle,New";
  EXPECT_FALSE(check()) << "there is no picture";
  EXPECT_EQ(text("English", "title"), "New");

  // The quoted cell has a comma in it, and "body" has no French cell. A missing cell or a missing
  // language falls back to English, and an unknown key to the caller's default.
  s_texts = "Key,English,French\r\ntitle,New version,\"Nouvelle version, enfin\"\r\nbody,Get it";
  s_picture = Picture::Make(2, 3)->ToPng();
  EXPECT_TRUE(check());
  EXPECT_TRUE(offer.GetImage());
  EXPECT_EQ(text("French", "title"), "Nouvelle version, enfin");
  EXPECT_EQ(text("French", "body"), "Get it");
  EXPECT_EQ(text("German", "title"), "New version");
  EXPECT_EQ(text("German", "nothing"), "default");
}

}  // namespace
