/*
 * Checks when the currency rates are requested and how prices are turned into dollars. The test's
 * own service sends s_answer and counts its requests; a test sets the clock and the answer,
 * initializes the plugin and compares count and price. The last test uses the rates of the local
 * services instead.
 */
#include <httplib.h>

#include "engine/app/device_clock.h"
#include "game/plugins/currency/qv_currency_util.h"
#include "game/utils/project_manager.h"
#include "game/utils/util.h"
#include "services/service.h"
#include "tests/game/plugins/plugin_test.h"

namespace {

std::string s_answer;
// The steps below compare absolute counts, so nothing may ask this path before them in the same
// process.
int s_requests = 0;
const Service s_service([](const ServiceHost& host) {
  host.http.Get("/test/rates", [](const httplib::Request&, httplib::Response& response) {
    ++s_requests;
    response.set_content(s_answer, "text/plain");
  });
});

class CurrencyTest : public PluginTest {
 protected:
  void Initialize() {
    bool isOver = false;
    QVCurrencyUtil::Initialize([&] { isOver = true; });
    RunFramesUntil([&] { return isOver; });
  }
};

TEST_F(CurrencyTest, AsksForTheRatesOnceADay) {
  ProjectManager::Instance()->currencyUrl = site + "/test/rates";
  const DateTime start(2024, 5, 1, 12);
  struct Step {
    int hours;
    const char* answer;
    int requests;
    double price;  // of 400 X in dollars
  };
  // Failed answers don't use up the day, so the second step asks again in the same hour. The rates
  // taken at hour 1 still hold at 24, 23 hours later, but not at 26. A rate is units for a dollar:
  // 400 / 80 = 5, then 400 / 100 = 4. Of two entries for X the later one counts.
  for (const Step& step :
       {Step{0, "no Base64", 1, 0}, Step{0, "[]", 2, 0},
        Step{1, R"([{"currencyCode":"X","amount":1},{"currencyCode":"X","amount":80},{"currencyCode":"Z"}])", 3, 5},
        Step{24, "[]", 3, 5}, Step{26, R"([{"currencyCode":"X","amount":100}])", 4, 4}}) {
    DeviceClock::Set(start.AddHours(step.hours));
    // Lists travel compressed, as the game expects them. The other text goes out as it is, to fail
    // in decoding.
    s_answer = step.answer[0] == '[' ? *Util::CompressToString(step.answer) : step.answer;
    Initialize();
    EXPECT_EQ(s_requests, step.requests) << step.hours;
    EXPECT_EQ(QVCurrencyUtil::GetPriceInUSD("400", "X"), step.price) << step.hours;
  }
  EXPECT_EQ(QVCurrencyUtil::GetPriceInUSD(400, "Y"), 0);
  EXPECT_EQ(QVCurrencyUtil::GetPriceInUSD(400, "Z"), 0) << "it has no rate";
}

TEST_F(CurrencyTest, HasTheRatesOfTheLocalServer) {
  Initialize();
  EXPECT_EQ(QVCurrencyUtil::GetPriceInUSD(4.99, "USD"), 4.99);
  EXPECT_GT(QVCurrencyUtil::GetPriceInUSD(4.99, "EUR"), 4.99);
}

}  // namespace
