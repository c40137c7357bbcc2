#include <gtest/gtest.h>

#include "device/ad_service.h"
#include "engine/core/world.h"
#include "game/loading/upper_start.h"
#include "game/plugins/ads/qv_google_mobile_ads.h"
#include "game/plugins/attribution/qv_apps_flyer.h"
#include "game/plugins/billing/iap_controller.h"
#include "tests/game/plugins/plugin_test.h"

namespace {

using namespace QVPlugins;
using AdConsent::PrivacyOptions;

class AttributionTest : public PluginTest {
 protected:
  /// What was told since the last call, a line for each.
  std::string Told() {
    std::string text;
    for (; m_read < Attribution::Calls().size(); ++m_read) text += Attribution::Calls()[m_read] + "\n";
    return text;
  }

 private:
  size_t m_read = 0;
};

TEST_F(AttributionTest, RespectsThePlayersConsent) {
  const struct {
    bool isObtained;
    PrivacyOptions privacyOptions;
    const char* consent;
  } cases[] = {{true, PrivacyOptions::NOT_REQUIRED, "protected=yes, data usage=yes, ads personalization=yes"},
               {true, PrivacyOptions::REQUIRED, "protected=yes, data usage=yes, ads personalization=yes"},
               {false, PrivacyOptions::REQUIRED, "protected=yes, data usage=no, ads personalization=no"},
               {false, PrivacyOptions::UNKNOWN, "protected=yes, data usage=no, ads personalization=no"},
               {false, PrivacyOptions::NOT_REQUIRED, "protected=no"}};
  for (const auto& [isObtained, privacyOptions, consent] : cases) {
    QVGoogleMobileAds::Instance().IsConsentObtained = isObtained;
    AdConsent::answers.privacyOptions = privacyOptions;
    QVAppsFlyer::SetGDPRConsent(AppsFlyerConfigData::FromServiceConfig());
    EXPECT_EQ(Told(), fmt::format("consent: {}\n", consent));
  }
}

TEST_F(AttributionTest, HearsOfPurchasesAndAdsOnce) {
  UpperStart::StartAttribution();
  UpperStart::StartAttribution();
  const std::string start = Told();
  EXPECT_NE(start.find("initialized: app=com.halvanegames.kdmarena, has key=yes"), start.npos) << start;
  EXPECT_EQ(start.find("started"), start.rfind("started"));

  PurchaseDetails purchase{.orderId = "order-1", .productId = "coins"};
  purchase.skuDetails = SKUDetails{.price = "0.99", .priceCurrencyCode = "EUR"};
  IAPController::onPurchaseComplete(purchase);
  purchase.isPurchased = true;
  IAPController::onPurchaseComplete(purchase);
  EXPECT_EQ(Told(),
            "event af_purchase_sandbox: af_currency=EUR, af_price=0.99, af_quantity=1, af_revenue=0.99, "
            "af_content_id=coins, af_content_type=coins, af_order_id=order-1\n");

  AdService::OnImpression(
      R"({"adNetwork": "AppLovin", "instanceId": "3", "adUnit": "video", "placement": "GIFT", "revenue": 0.25})");
  EXPECT_EQ(Told(),
            "ad revenue: network=ironsource, mediation=APPLOVIN_MAX, revenue=0.25 USD, country=, ad_unit=3, "
            "ad_type=video, placement=GIFT\n");
  for (const char* broken : {"[", R"({"revenue": 3})"}) AdService::OnImpression(broken);
  EXPECT_EQ(Told(), "");
}

TEST_F(AttributionTest, HearsOfThePlayer) {
  QVAppsFlyer::LevelAchievedEvent("", "1200");
  QVAppsFlyer::LevelAchievedEvent("", "");
  QVAppsFlyer::TutorialCompleteEvent("", "");
  EXPECT_EQ(Told(), "event af_level_achieved: af_score=1200\nevent af_tutorial_completion: af_success=true\n");
  for (const bool isOnlyOnce : {false, true}) {
    QVAppsFlyer::Instance().SendLoginEvent("7", "phone", "Ann\nLee", "", "", isOnlyOnce);
  }
  EXPECT_EQ(Told(), "event af_login: UserId=7, DeviceID=phone, UserName=Ann Lee\ncustomer user id: id=7\n");
}

TEST_F(AttributionTest, ReadsPurchasesOfTheBillingClient) {
  const std::pair<const char*, const char*> cases[] = {
      {R"({"productId": "a", "skuDetails": {"price": "0.99", "priceCurrencyCode": "EUR"}})",
       R"({"ProductId":"a","Price":"0.99","Currency":"EUR"})"},
      {R"({"productId": 5, "orderId": "o", "skuDetails": "{\"price\": 2, \"productId\": \"b\"}"})",
       R"({"ProductId":"5","Price":"2","OrderId":"o"})"},
      {R"({"skuDetails": "{"})", "{}"},
      {"[]", "nothing"}};
  for (const auto& [json, expected] : cases) {
    const auto purchase = AppsFlyerPurchaseDetails::FromQVPurchaseDetails(json);
    EXPECT_EQ(purchase ? purchase->ToString() : "nothing", expected) << json;
  }
}

}  // namespace
