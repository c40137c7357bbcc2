#include "game/plugins/pricing/pricing.h"

#include <httplib.h>

#include <set>

#include "engine/net/network.h"
#include "engine/storage/database.h"
#include "game/plugins/pricing/pricing_plugin.h"
#include "game/plugins/pricing/pricing_tool.h"
#include "game/utils/crypto_util.h"
#include "game/utils/project_manager.h"
#include "game/utils/util.h"
#include "services/service.h"
#include "tests/game/plugins/plugin_test.h"

namespace {

NAMED_ENUM(Currency, Coins, Cash, Time)

/// What the test's own pricing service answers, and what it was asked.
std::string s_answer;
std::string s_request;
const Service s_service([](const ServiceHost& host) {
  host.http.Post("/test/pricing/getItemData2.0", [](const httplib::Request& request, httplib::Response& response) {
    s_request = request.body;
    response.set_content(s_answer, "application/octet-stream");
  });
  // The older service, with the list of version 6.
  const auto answerWith = [&host](const char* path, std::string json) {
    host.http.Post(path, [json, path](const httplib::Request& request, httplib::Response& response) {
      s_request += std::string(path) + " ";
      response.set_content(*CryptoUtil::EncryptData(json), "text/plain");
    });
  };
  answerWith("/test/old/getVersion", R"({"Version":6})");
  answerWith("/test/old/getItemData", R"({"Items":[{"ItemName":"A","Quantity":1,"OnSale":"Y","Extra_10":"last",
      "Currency":{"Currency2":"Cash"},"Price":{"Price2":7}}]})");
});

std::string Packed(std::string_view json) { return *CryptoUtil::EncryptBytes(*Util::CompressToBytes(json)); }

std::shared_ptr<PricingItemCollection> List(const char* json) {
  return PricingItemCollection::ParseFromJsonString(json);
}

TEST(PricingItem, PricesAndExtras) {
  const auto list = List(R"({"items":{"I":{"0":{"quantity":3,"isOnSell":true,"discountAmount":"5%",
      "currencies":"{\"Coins\":99.99,\"CASH\":-2.9,\"time\":1e12}","extras":"{\"Extra_1\":\"x\",\"Extra_2\":null}"}},
      "Broken":{"0":{"currencies":"{\"Coins\":","extras":"[]"}}}})");
  const auto item = list->GetItem("I"), broken = list->GetItem("Broken");
  ASSERT_TRUE(item && broken);
  EXPECT_EQ(item->itemName, "I");
  EXPECT_TRUE(item->isOnSale);
  EXPECT_EQ(item->GetPrice("Coins"), 99.99);
  EXPECT_EQ(item->GetPrice("coins"), 0) << "neither coins nor COINS is there";
  EXPECT_EQ(item->GetPrice_Int(Currency::Coins), 99);
  EXPECT_EQ(item->GetPrice_Int(Currency::Cash), -2);
  EXPECT_EQ(item->GetPrice_Int(Currency::Time), std::numeric_limits<int>::max());
  EXPECT_EQ(item->GetExtra("Extra_1") + item->GetExtra("Extra_2") + item->GetExtra("Extra_11"), "x");
  for (int time = 0; time < 2; ++time) {
    EXPECT_EQ(broken->GetPrice_Int(Currency::Coins), 0);
    EXPECT_EQ(broken->GetExtra("Extra_1"), "");
  }
  PricingItem priceless;
  priceless.SetPrices({{"Coins", std::numeric_limits<double>::infinity()}});
  EXPECT_EQ(priceless.GetPrice_Int(Currency::Coins), std::numeric_limits<int>::min());
}

TEST(PricingItemCollection, GivesTheValuesOfThePlayersGroup) {
  const auto list = List(R"({"userCohortIds":[5,0,7],"items":{
      "Both":{"0":{"quantity":1},"7":{"quantity":2}},"Default":{"0":{"quantity":3},"5":null},"Others":{"6":{}}}})");
  EXPECT_EQ(list->GetItem("Both")->quantity, 2);
  EXPECT_EQ(list->userCohortIds, (std::vector<int>{5, 7}));
  EXPECT_EQ(list->GetItem("Default")->quantity, 3);
  EXPECT_FALSE(list->GetItem("Others"));
  EXPECT_FALSE(list->GetItem("both"));
  EXPECT_FALSE(list->GetItem(""));
}

class PricingTest : public PluginTest {
 protected:
  void Refresh() {
    bool isOver = false;
    PricingPlugin::Instance()->RefreshPricingItems([&] { isOver = true; }, 5);
    RunFramesUntil([&] { return isOver; });
  }
  /// The quantities of A, B and C; 0 for one that is not there.
  static std::string Quantities() {
    std::string all;
    for (const char* name : {"A", "B", "C"}) {
      const auto item = PricingPlugin::Instance()->GetItem(name);
      all += std::to_string(item ? item->quantity : 0);
    }
    return all;
  }
  static int Cash(const char* name) { return PricingPlugin::Instance()->GetItem(name)->GetPrice_Int(Currency::Cash); }
};

TEST_F(PricingTest, SellsAtThePricesOfTheBuildWithoutANetwork) {
  SetNetworkReachability(Reachability::None);
  EXPECT_FALSE(PricingPlugin::Instance()->GetItem("EQUALIZE"));
  Refresh();
  EXPECT_TRUE(PricingPlugin::Instance()->IsInitialized());
  EXPECT_EQ(Cash("EQUALIZE"), 8);
  EXPECT_FALSE(PricingPlugin::Instance()->GetItem("nothing of that name"));
}

TEST_F(PricingTest, TakesThePricesOfTheService) {
  Database(DataFolder() / "services.db").Run("INSERT INTO prices VALUES ('EQUALIZE', 'Cash', 3), ('NEW', 'Cash', 4)");
  Refresh();
  EXPECT_EQ(Cash("EQUALIZE"), 3);
  EXPECT_EQ(Cash("NEW"), 4);
  EXPECT_EQ(Cash("GET_ADVANTAGE_PRICE"), 12);
}

TEST_F(PricingTest, StoresAndCompletesItsList) {
  ProjectManager::Instance()->pricingToolUrl_v2 = std::string(kServicesHost) + "/test/pricing/";
  struct Step {
    std::string answer;
    const char* askedVersion;  // nothing was stored: -1
    const char* quantities;    // of A, B, C
  };
  const std::string partial =
      R"({"serverItemVersion":13,"shouldMergeWithLocalData":true,"items":{"B":{"0":{"quantity":5}},"C":{"0":{"quantity":6}}}})";
  const std::vector<Step> steps = {
      {Packed(partial), "-1", "056"},  // a part without the rest is used, but not stored
      {"no answer of ours", "-1", "000"},
      {Packed(R"({"serverItemVersion":12,"items":{"A":{"0":{"quantity":1}},"B":{"0":{"quantity":2}}}})"), "-1", "120"},
      {Packed(R"({"serverItemVersion":99,"error":true,"items":{}})"), "12", "120"},
      {Packed("{"), "12", "120"},
      {Packed(partial), "12", "156"},
      {"", "13", "156"},
  };
  for (const Step& step : steps) {
    s_answer = step.answer;
    Refresh();
    EXPECT_NE(s_request.find(fmt::format("\"serverItemVersion\":{}", step.askedVersion)), s_request.npos) << s_request;
    EXPECT_EQ(Quantities(), step.quantities);
  }
  ASSERT_TRUE(Util::WriteFile(Util::CombinePersistancePath("items_data_v2.bin"), "no Base64", false));
  Refresh();
  EXPECT_EQ(Cash("EQUALIZE"), 8) << "the build's list stands in for a damaged one";
}

TEST_F(PricingTest, AnswersWithoutAPlatform) {
  ProjectManager::Instance()->platform = Plateform::None;
  Refresh();
  EXPECT_FALSE(PricingPlugin::Instance()->IsInitialized());
}

TEST(PricingTool, ReadsTheOlderLists) {
  using Deprecated::PricingTool;
  const std::string object = R"({"Items":[{"ItemName":"A","Extra_1":"say \"hi\"","Price":{"Price1":5,"Price2":6},
      "Currency":{"Currency1":"Coins","Currency2":"Coins","Currency3":"Cash"}},{"ItemName":"A"},{}]})";
  std::string escaped = "\"";
  for (char sign : object) escaped += sign == '"' || sign == '\\' ? std::string("\\") + sign : std::string(1, sign);
  escaped += '"';
  std::erase(escaped, '\n');
  for (const std::string& text : {object, escaped}) {
    const auto items = PricingTool::ParseServerResponse(text);
    ASSERT_TRUE(items) << text;
    ASSERT_EQ(items->size(), 1u);
    EXPECT_EQ(items->at("A").Extra_1, "say \"hi\"");
    EXPECT_EQ(items->at("A").MapPriceWithCurrency(), (std::map<std::string, double>{{"Coins", 5}, {"Cash", 0}}));
  }
  EXPECT_TRUE(PricingTool::ParseServerResponse(R"({\"Items\":[{\"ItemName\":\"A\"}]})"));
  for (const char* text : {"", "{}", "[]", R"({"Items":null})"}) EXPECT_FALSE(PricingTool::ParseServerResponse(text));
}

TEST_F(PricingTest, TheOlderServiceServesAsWell) {
  ProjectManager::Instance()->pricingToolUrl = std::string(kServicesHost) + "/test/old/";
  for (const char* requests : {"/test/old/getVersion /test/old/getItemData ", "/test/old/getVersion "}) {
    s_request.clear();
    Refresh();
    EXPECT_EQ(s_request, requests) << "the list is fetched once for each version";
    const auto item = PricingPlugin::Instance()->GetItem("A");
    ASSERT_TRUE(item);
    EXPECT_NE(item, PricingPlugin::Instance()->GetItem("A"));
    EXPECT_EQ(item->GetPrice_Int(Currency::Cash), 7);
    EXPECT_TRUE(item->isOnSale);
    EXPECT_EQ(item->GetExtra("Extra_10") + item->GetExtra("Extra_11"), "last");
    EXPECT_FALSE(PricingPlugin::Instance()->GetItem("EQUALIZE"));
  }
}

}  // namespace
