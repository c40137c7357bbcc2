/*
 * Checks how the player's country is fetched, remembered and asked for again. MoveTo sets what the
 * local service will answer, then a test asks QVCountryUtil and runs frames until its callbacks
 * have come. The second test makes no request of its own: it puts an interval into the game
 * variables and a past time into the preferences, and looks at whether a new request is due.
 */
#include "engine/app/device_clock.h"
#include "engine/storage/database.h"
#include "game/plugins/game_balancing/game_variable_api.h"
#include "game/plugins/qv_country_util.h"
#include "game/utils/project_manager.h"
#include "game/utils/qv_player_pref.h"
#include "game/utils/util.h"
#include "tests/game/plugins/plugin_test.h"

namespace {

class CountryTest : public PluginTest {
 protected:
  // The statement has no WHERE, so it changes the whole table. Names may be in mixed case here, as
  // the game gives them back in capitals.
  void MoveTo(const char* code, const char* name) {
    Database(DataFolder() / "services.db").Run("UPDATE country SET code = ?, name = ?", code, name);
  }
};

TEST_F(CountryTest, AsksOnceAndRemembers) {
  MoveTo("in", "India");
  EXPECT_EQ(QVCountryUtil::GetCountry(), "");  // starts the request
  std::string answers;
  QVCountryUtil::GetCountryName_Callback([&](auto name) { answers += name.value_or("nothing") + " "; });
  QVCountryUtil::GetCountryCode_Callback([&](auto code) { answers += code.value_or("nothing"); });
  // "INDIA " has six characters, so a seventh means that the code has come too. Both callbacks
  // write to one string, which also fixes their order.
  RunFramesUntil([&] { return answers.size() > 6; });
  EXPECT_EQ(answers, "INDIA IN");
  EXPECT_EQ(QVCountryUtil::GetCountry() + QVCountryUtil::GetCountryCode(), "INDIAIN");

  // Half an answer does not count as one.
  QVPlayerPref::DeleteKey(QVCountryUtil::PREF_KEY_LAST_SERVER_HIT);
  // An empty code reaches the callback as no value. The stored "IN" must survive it, and the time
  // of the last request must stay unset.
  MoveTo("", "Chile");
  bool isOver = false;
  QVCountryUtil::Instance()->UpdateUserLocation([&](const auto& name, const auto& code) {
    isOver = true;
    EXPECT_EQ(name, "CHILE");
    EXPECT_FALSE(code);
  });
  RunFramesUntil([&] { return isOver; });
  EXPECT_EQ(QVCountryUtil::GetCountryCode(), "IN");
  EXPECT_FALSE(QVPlayerPref::HasKey(QVCountryUtil::PREF_KEY_LAST_SERVER_HIT));

  // Without an address the callback comes before the call returns, so no frames are run here.
  ProjectManager::Instance()->countryUrl.clear();
  isOver = false;
  QVCountryUtil::Instance()->UpdateUserLocation([&](const auto& name, const auto&) { isOver = !name; });
  EXPECT_TRUE(isOver);
}

TEST_F(CountryTest, AsksAgainAfterTheDaysOfTheGameVariable) {
  struct Case {
    const char* days;
    int hoursAgo;
    bool isDue;
  };
  // Half a day is 12 hours: 13 hours ago is due, 11 is not. Zero, negative, unreadable and empty
  // intervals turn the refresh off. The last case has its last request eight days in the future,
  // which is not due either.
  for (const Case& test : {Case{"7", 8 * 24, true}, Case{"7", 6 * 24, false}, Case{"0.5", 13, true},
                           Case{"0.5", 11, false}, Case{"0", 999, false}, Case{"-1", 999, false},
                           Case{"often", 999, false}, Case{"", 999, false}, Case{"7", -8 * 24, false}}) {
    auto variables = std::make_shared<JsonSchema>();
    variables->gameVariables = JsonValue::Map();
    (*variables->gameVariables.AsMap())["QV_COUNTRY_SERVER_REFRESH_DAYS"] = test.days;
    GameVariableAPI::jsonSchema = variables;
    QVPlayerPref::SetLong(QVCountryUtil::PREF_KEY_LAST_SERVER_HIT,
                          Util::GetMilliSeconds(DeviceClock::Now().AddHours(-test.hoursAgo)));
    EXPECT_EQ(QVCountryUtil::Instance()->CanRefreshUserCountryFromServer(), test.isDue) << test.days << test.hoursAgo;
  }
}

}  // namespace
