/*
 * Checks the game's configuration: the one that GetInstance loads by itself and others made from
 * JSON given by the test. Debug data can put staging addresses into the current instance, and the
 * getters choose ids and addresses by platform. The instance is shared, so each test destroys it
 * when it needs a new one, and pointers taken earlier are not used after that.
 */
#include "game/utils/project_manager.h"

#include <gtest/gtest.h>

#include "engine/net/network.h"
#include "game/utils/device_info_android.h"
#include "game/utils/qv_debug_config_data.h"
#include "game/utils/qv_json_helper.h"

namespace {

TEST(ProjectManager, HoldsTheConfigurationOfTheGame) {
  DeviceInfoAndroid::Initialize();
  ProjectManager* project = ProjectManager::GetInstance();
  ASSERT_TRUE(project);
  EXPECT_EQ(project->platform, Plateform::Android);
  EXPECT_FALSE(project->gameName.empty());
  EXPECT_FALSE(project->GameId().empty());
  EXPECT_FALSE(project->PlatformIndependentGameId().empty());
  EXPECT_EQ(project->pricingToolUrl, "") << "only the current pricing service is there";
  EXPECT_TRUE(project->pricingToolUrl_v2.starts_with(kServicesHost));
  // The host that stands in the configuration is exchanged for the address of the services in use,
  // and the path stays.
  EXPECT_EQ(WithServicesAddress(project->pricingToolUrl_v2), ServicesAddress() + "/pricing/");

  // One staging address is filled and the other is empty, to tell a replacement from a gap.
  QVDebugConfigData* debug = QVDebugConfigData::ParseJsonData(
      R"({"debugFlags":["QVPluginsLogs"],"stagingPricingToolUrl_v2":"https://staging.invalid","stagingCountryUrl":""})");
  ASSERT_TRUE(debug);
  EXPECT_TRUE(debug->IsLogEnabled());
  EXPECT_FALSE(debug->ShouldBackupQVPluginsPrefData());
  // Changes the current project in place, so the pointer taken above sees it. The empty staging
  // address does not wipe out the country address.
  debug->SetStagingUrls();
  EXPECT_EQ(project->pricingToolUrl_v2, "https://staging.invalid");
  EXPECT_FALSE(project->countryUrl.empty());
  // Drops the instance together with its staging address; the next GetInstance starts from the
  // normal configuration again.
  project->Destroy();
  EXPECT_TRUE(ProjectManager::GetInstance()->pricingToolUrl_v2.starts_with(kServicesHost));
}

TEST(ProjectManager, AnswersByPlatform) {
  // The object is left open after "platform", and each case adds its value and the closing brace,
  // for example 3}.
  const std::string json = R"({"gameIdAndroid":"android","gameIdAmazon":"amazon","platformIndependentGameId":"KDM",
      "qvaSendUrlDefaultAndroid":"https://events.invalid","GPGSInfo":{"webClientId":"web"},"platform":)";
  struct Case {
    const char* platform;
    const char* gameId;
    const char* eventsEnd;
  };
  // The platform may come as a name in small letters or as a number. Android finds both its id and
  // its events address in the JSON. Number 3 gets the Amazon id but a built-in address, and number
  // 5 gets an empty id.
  for (const auto& [platform, gameId, eventsEnd] :
       std::initializer_list<Case>{{"\"android\"", "android", "//events.invalid"},
                                   {"3", "amazon", "/DataTracking/data_amazon1.0.php"},
                                   {"5", "", "/DataTracking/"}}) {
    ProjectManager* project = ProjectManager::GetInstance(json + platform + "}");
    ASSERT_TRUE(project);
    EXPECT_EQ(project->GameId(), gameId);
    EXPECT_TRUE(project->GetDefaultUrlToSendQVA().ends_with(eventsEnd)) << project->GetDefaultUrlToSendQVA();
    // The id stands in capitals in the JSON and is handed out in small letters.
    EXPECT_EQ(project->PlatformIndependentGameId(), "kdm");
    EXPECT_EQ(project->GPGSInfo->WebClientId, "web");
    project->Destroy();
  }
  // A project without configuration throws when asked for its id, while text that cannot be read
  // gives no project at all.
  EXPECT_THROW(ProjectManager().GameId(), std::runtime_error);
  EXPECT_FALSE(ProjectManager::GetInstance("no JSON"));
  EXPECT_FALSE(ProjectManager::GetInstance(""));
}

}  // namespace
