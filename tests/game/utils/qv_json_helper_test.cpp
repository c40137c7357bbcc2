/*
 * Checks how records become JSON and come back. A record names its members in Describe, and that
 * one method serves both directions: writing follows its order, and reading looks up each key.
 * Reading gives nothing when a value does not fit, so callers test the result before they use it.
 * The last tests cover packed texts, file names and JSON walked without a record.
 */
#include "game/utils/qv_json_helper.h"

#include <gtest/gtest.h>

#include "engine/core/date_time.h"
#include "engine/core/ordered_map.h"
#include "engine/storage/data_folder.h"
#include "engine/storage/files.h"
#include "game/utils/json_value.h"
#include "game/utils/qv_json_extensions.h"
#include "game/utils/qv_string_extension.h"

namespace {

// The gap before 7 matters: 0, 1 and 7 are valid numbers and 99 is not.
NAMED_ENUM(eTab, COINS, CASH, OFFERS = 7)

struct Price {
  std::string category;
  bool isOnSale = false;
  int quantity = 0;
  // The JSON names differ from the members' names, and "isOnSell" is the spelling in the data.
  // Renaming a member is harmless, but changing a text here breaks stored files.
  void Describe(Members& m) { m("categoryName", category)("isOnSell", isOnSale)("quantity", quantity); }
};

/// One member of each kind that the game's records have.
struct Reward {
  int64_t id = 0;
  std::optional<std::string> name;
  int64_t createdTimeStamp = -1;
  float share = 0.1f;
  double rate = 3;
  eTab tab = eTab::COINS;
  std::vector<int> cohorts;
  std::map<std::string, std::map<std::string, Price>> items;
  OrderedMap<double> currencies;
  std::unique_ptr<Price> best;
  void Describe(Members& m) {
    m("rwd_id", id)("name", name)("create_ts", createdTimeStamp)("share", share)("rate", rate)("tab", tab);
    m("userCohortIds", cohorts)("items", items)("currencies", currencies)("best", best);
    // Written but not read: the value is computed from the time stamp, and when the JSON comes
    // back the key is passed over.
    m.ReadOnly("IsNew", [&] { return createdTimeStamp < 0; });
  }
};

TEST(QVJsonHelper, WritesMembersInTheirOrderAndReadsThemBack) {
  Reward reward;
  // This is 2 to the power of 53 plus 1. Read by way of a double it would end in 992.
  reward.id = 9007199254740993;  // more than a double can tell
  reward.tab = eTab::OFFERS;
  reward.cohorts = {5, 0, 7};
  reward.items["pack"]["0"].category = "a \"b\" \n ü";
  reward.currencies["coins"] = 2.5;
  reward.currencies["cash"] = 1e20;
  const std::string json = QVJsonHelper::Serialize(reward);
  // The two members that hold nothing, name and best, are left out. A double keeps its point, as
  // in 3.0, and currencies stay in the order of insertion, with coins before cash.
  EXPECT_EQ(json, R"({"rwd_id":9007199254740993,"create_ts":-1,"share":0.1,"rate":3.0,"tab":7,"userCohortIds":[5,0,7],)"
                  R"("items":{"pack":{"0":{"categoryName":"a \"b\" \n ü","isOnSell":false,"quantity":0}}},)"
                  R"("currencies":{"coins":2.5,"cash":1e+20},"IsNew":true})");
  const std::optional<Reward> copy = QVJsonHelper::Deserialize<Reward>(json);
  ASSERT_TRUE(copy);
  // Comparing the JSON once more covers all described members without a comparison for each type.
  EXPECT_EQ(QVJsonHelper::Serialize(*copy), json);

  // Default means the zero of the type, not the value that the member starts with: create_ts,
  // share and rate still have their initial values and are written. The false and the 0 inside the
  // price are dropped.
  EXPECT_EQ(QVJsonHelper::Serialize(reward, QVJsonHelper::ignoreNullAndDefaultSettings),
            R"({"rwd_id":9007199254740993,"create_ts":-1,"share":0.1,"rate":3.0,"tab":7,"userCohortIds":[5,0,7],)"
            R"("items":{"pack":{"0":{"categoryName":"a \"b\" \n ü"}}},)"
            R"("currencies":{"coins":2.5,"cash":1e+20},"IsNew":true})");
  EXPECT_EQ(QVJsonHelper::Serialize(Price(), QVJsonHelper::ignoreNullAndDefaultSettings), "{}");
  EXPECT_EQ(QVJsonHelper::Serialize(reward.best), "") << "nothing has no JSON";
  // The form that gives bytes writes nulls, unlike Serialize with its usual settings.
  EXPECT_NE(QVJsonHelper::Serialize_Bytes(reward).find(R"("name":null)"), std::string::npos);
}

TEST(QVJsonHelper, MatchesKeysExactlyOrElseIgnoringCase) {
  struct Twins {
    int64_t small = -1, capital = -1, other = -1;
    void Describe(Members& m) { m("id", small)("ID", capital)("other", other); }
  };
  // "ID" has an exact match, so it fills capital and leaves small alone. "OTHER" has none and
  // finds other by ignoring case. The unknown key is skipped with all that it holds.
  auto read = QVJsonHelper::Deserialize<Twins>(R"({"ID":2,"OTHER":3,"unknown":[{}]})");
  ASSERT_TRUE(read);
  EXPECT_EQ(read->small, -1);
  EXPECT_EQ(read->capital, 2);
  EXPECT_EQ(read->other, 3);
}

TEST(QVJsonHelper, TakesWhatFitsAndRefusesTheRest) {
  struct Case {
    const char* json;
    const char* expected;  // nullptr: nothing
  };
  // Texts and numbers are converted into each other where that works, null leaves the initial
  // value, 5.0 counts as whole, and a byte order mark is skipped. The number 4294967296 is 2 to
  // the power of 32 and too large for an int. Text after the object is refused, as is an object
  // that never closes.
  for (const auto& [json, expected] : std::initializer_list<Case>{
           {R"({"quantity":"12","isOnSell":1,"categoryName":7})",
            R"({"categoryName":"7","isOnSell":true,"quantity":12})"},
           {R"({"quantity":null,"categoryName":null})", R"({"categoryName":"","isOnSell":false,"quantity":0})"},
           {R"({"quantity":5.0})", R"({"categoryName":"","isOnSell":false,"quantity":5})"},
           {"\xEF\xBB\xBF{}", R"({"categoryName":"","isOnSell":false,"quantity":0})"},
           {R"({"quantity":4294967296})", nullptr},
           {R"({"quantity":{}})", nullptr},
           {R"({"quantity":1)", nullptr},
           {"{} x", nullptr},
           {"", nullptr}}) {
    auto read = QVJsonHelper::Deserialize<Price>(json);
    EXPECT_EQ(read ? QVJsonHelper::Serialize(*read) : "nothing", expected ? expected : "nothing") << json;
  }
  // Reading one level inside the other without a limit would use up the stack here; the input has
  // to be refused instead.
  EXPECT_FALSE(QVJsonHelper::Deserialize<JsonValue>(std::string(100'000, '[')));
}

/// The list of prices as the service sends it: items by name and cohort, of which any may be null.
struct PriceList {
  using ByCohort = std::map<std::string, std::shared_ptr<Price>>;
  std::optional<std::vector<int>> userCohortIds;
  std::optional<std::map<std::string, std::optional<ByCohort>>> items;
  void Describe(Members& m) { m("userCohortIds", userCohortIds)("items", items); }
};

TEST(QVJsonHelper, TellsNullFromEmpty) {
  auto prices = QVJsonHelper::Deserialize<PriceList>(
      R"({"userCohortIds":null,"items":{"battery":null,"pack":{"0":{"quantity":3},"7":null}}})");
  ASSERT_TRUE(prices && prices->items);
  EXPECT_FALSE(prices->userCohortIds);
  // The key is there but its value is null, which is not the same as a missing key, for which at()
  // would throw.
  EXPECT_FALSE(prices->items->at("battery"));
  EXPECT_EQ(prices->items->at("pack")->at("0")->quantity, 3);
  EXPECT_FALSE(prices->items->at("pack")->at("7"));
  // Turns the null list into an empty one. That is written as [], even with the settings that
  // leave out nulls.
  prices->userCohortIds.emplace();
  // Leaving out applies to members of records and not to entries of maps, so the nulls under
  // "battery" and "7" stay.
  EXPECT_EQ(QVJsonHelper::Serialize(*prices, QVJsonHelper::ignoreNullAndDefaultSettings),
            R"({"userCohortIds":[],"items":{"battery":null,"pack":{"0":{"quantity":3},"7":null}}})");
}

TEST(QVJsonHelper, ReadsListsOfEnumerators) {
  using Tabs = std::vector<eTab>;
  // Names match in any case and numbers by value. Without the flag repeated values are dropped:
  // "cash" and 1 are the same, 99 is unknown and skipped, and 0 gives COINS.
  EXPECT_EQ(QVJsonHelper::DeserializeEnum<eTab>(R"(["cash",1,99,0])", false), (Tabs{eTab::CASH, eTab::COINS}));
  // With the flag set the repeated value stays, while 99 is still skipped.
  EXPECT_EQ(QVJsonHelper::DeserializeEnum<eTab>(R"(["CASH",1,99])", true), (Tabs{eTab::CASH, eTab::CASH}));
  // An unknown name refuses the whole list, unlike an unknown number.
  EXPECT_FALSE(QVJsonHelper::DeserializeEnum<eTab>(R"(["CASH","GOLD"])", true));
  EXPECT_FALSE(QVJsonHelper::DeserializeEnum<eTab>("{}", true));
}

TEST(QVJsonHelper, KeepsRecordsInFiles) {
  const auto file = DataFolder() / "new folder" / "price.json";
  EXPECT_FALSE(QVJsonHelper::DeserializeFromFile<Price>(file));
  // The folder is made on the way. The category is not valid UTF-8, which must not stop the record
  // from being written and read again; just the quantity is compared.
  EXPECT_TRUE(QVJsonHelper::SerializeToFile(Price{.category = "\xFF no UTF-8", .quantity = 3}, file));
  auto read = QVJsonHelper::DeserializeFromFile<Price>(file);
  ASSERT_TRUE(read);
  EXPECT_EQ(read->quantity, 3);
}

TEST(QVJsonHelper, WritesDatesAsIsoTexts) {
  struct Visit {
    DateTime time, end;
    void Describe(Members& m) { m("time", time)("end", end); }
  };
  const Visit visit{.time = DateTime(2024, 2, 29, 12, 30).AddSeconds(0.25)};
  // The fraction is written without zeros at its end, and a date that was never set is the first
  // day of year 1.
  const std::string json = R"({"time":"2024-02-29T12:30:00.25","end":"0001-01-01T00:00:00"})";
  EXPECT_EQ(QVJsonExtensions::SerializeToJson(visit), json);
  // That first day is the default of a date, so these settings drop it.
  EXPECT_EQ(QVJsonHelper::Serialize(visit, QVJsonHelper::ignoreNullAndDefaultSettings),
            R"({"time":"2024-02-29T12:30:00.25"})");
  const auto read = QVStringExtension::DeserializeToJson<Visit>(R"({"time":"2024-02-29T12:30:00.25Z","end":null})");
  ASSERT_TRUE(read);
  EXPECT_EQ(read->time, visit.time) << "universal time stays universal";
  // A date that cannot be read refuses the whole record instead of leaving the default, as null
  // does.
  EXPECT_FALSE(QVStringExtension::DeserializeToJson<Visit>(R"({"time":"soon"})"));
}

TEST(QVStringExtension, KeepsLongTextsShort) {
  const std::string ids(1000, '7');
  const auto packed = QVStringExtension::CompressToString(ids);
  ASSERT_TRUE(packed);
  EXPECT_LT(packed->size(), 50u);
  EXPECT_EQ(QVStringExtension::DecompressToString(*packed), ids);
  // An empty text packs to nothing, and a text that was never packed unpacks to nothing instead of
  // throwing.
  EXPECT_TRUE(QVStringExtension::IsNullOrEmpty(QVStringExtension::CompressToString("")));
  EXPECT_TRUE(QVStringExtension::IsNullOrEmpty(QVStringExtension::DecompressToString("no such thing")));
  const auto file = DataFolder() / "notes.txt";
  // The name is given just for a file that exists, although it could be told from the path alone.
  EXPECT_FALSE(QVStringExtension::GetFileNameWithoutExtension(file));
  WriteFile(file, "1234");
  EXPECT_EQ(QVStringExtension::GetFileNameWithoutExtension(file), "notes");
  EXPECT_EQ(QVStringExtension::GetFileSize(file), 4);
}

TEST(JsonValue, IsWalkedWithoutARecord) {
  const JsonValue json = JsonValue::Parse(R"({"a":{"b":[7,7.0,null,"\u00fc"]}})");
  const JsonValue::List& list = *json["a"]["b"].AsList();
  EXPECT_EQ(*list[0].AsInt(), 7);
  EXPECT_EQ(*list[1].AsDouble(), 7.0);
  EXPECT_TRUE(list[2].IsNull());
  EXPECT_EQ(*list[3].AsText(), "ü");
  // A missing key gives a null value that can be asked further, so a whole path can be followed
  // with one check at its end.
  EXPECT_TRUE(json["a"]["missing"]["further"].IsNull());
  // A whole double is written here as 7, not as 7.0 as a double member of a record would be, and
  // the escaped letter comes out as itself.
  EXPECT_EQ(json.ToJson(false), R"({"a":{"b":[7,7,null,"ü"]}})");
}

}  // namespace
