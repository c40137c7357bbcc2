/*
 * Checks the two stores for settings and the object files below one of them. QVPlayerPref writes a
 * typed table to a file at each change, and a new instance reads it back; the same list of
 * expected answers is used before and after that step. QVPref keeps its settings as JSON, where
 * the types of numbers are less exact. The tests for object files use a table built byte by byte,
 * then cut and damage it to see that the reader refuses or at least returns.
 */
#include <gtest/gtest.h>

#include "engine/core/world.h"
#include "engine/storage/data_folder.h"
#include "engine/storage/files.h"
#include "game/utils/object_storage.h"
#include "game/utils/qv_player_pref.h"
#include "game/utils/qv_pref.h"
#include "game/utils/qv_unity_manager.h"

namespace {

using std::string;

std::filesystem::path StoreFile() {
  return std::filesystem::path(QVUnityManager::GetQVPluginsDataFolderPath()) / QVPlayerPref::PREF_FILE_NAME;
}

// Shared by the test that fills the store through its setters and the one that loads a file. Both
// must agree, so the file has to keep the type of each value and not just its text.
void ExpectTheTypedAnswers() {
  // An integer is not read as a float: the default 1.5 comes back, although GetDouble below does
  // convert it.
  EXPECT_EQ(QVPlayerPref::GetFloat("int", 1.5f), 1.5f);
  EXPECT_EQ(QVPlayerPref::GetDouble("int"), 3.0);
  EXPECT_EQ(QVPlayerPref::GetString("int"), "3");
  EXPECT_EQ(QVPlayerPref::GetBool("int"), true);
  // Nor is it widened to a long, so the result is the default 7 and not the stored 3.
  EXPECT_EQ(QVPlayerPref::GetLong("int", 7), 7);
  EXPECT_EQ(QVPlayerPref::GetFloat("float"), 2.5f);
  EXPECT_EQ(QVPlayerPref::GetInt("float"), 2) << "a half becomes the even number";
  // 3.5 lies between 3 and 4, and 4 is the even one; 2.5 above goes down to 2 by the same rule.
  EXPECT_EQ(QVPlayerPref::GetInt("double"), 4);
  // 2 to the power of 40 is 1099511627776, far above the largest int, 2147483647. The default is
  // returned instead of a cut-off number.
  EXPECT_EQ(QVPlayerPref::GetInt("long", -1), -1) << "too large";
  EXPECT_EQ(QVPlayerPref::GetLong("long"), 1LL << 40);
  EXPECT_EQ(QVPlayerPref::GetInt("text"), 12);
  EXPECT_EQ(QVPlayerPref::GetInt("words", 5), 5);
  EXPECT_EQ(QVPlayerPref::GetBool("bool"), true);
  EXPECT_EQ(QVPlayerPref::GetString("bool"), "True");
  // A stored null counts as a key but not as a value, so HasKey and the default of GetString can
  // both apply.
  EXPECT_TRUE(QVPlayerPref::HasKey("null"));
  EXPECT_EQ(QVPlayerPref::GetString("null", "default"), "default");
}

TEST(QVPlayerPref, ConvertsWhatItHolds) {
  EXPECT_FALSE(QVPlayerPref::HasKey("int"));
  QVPlayerPref::SetInt("int", 3);
  QVPlayerPref::SetFloat("float", 2.5f);
  QVPlayerPref::SetDouble("double", 3.5);
  QVPlayerPref::SetLong("long", 1LL << 40);
  QVPlayerPref::SetString("text", "12");
  QVPlayerPref::SetString("words", "abc");
  QVPlayerPref::SetBool("bool", true);
  QVPlayerPref::SetString("null", std::nullopt);
  // An empty key is ignored: nine values are set in this test, and the file is expected to hold
  // eight.
  QVPlayerPref::SetInt("", 1);
  ExpectTheTypedAnswers();

  // Reads the file past the store, since the store would answer from memory even if nothing had
  // been written.
  const auto saved = Util::ReadObjectFromStorage(StoreFile());
  ASSERT_TRUE(saved) << "every change is on the disk";
  EXPECT_EQ(saved->Size(), 8u);
}

TEST(QVPlayerPref, ConvertsTheSameAfterARestart) {
  ObjectTable saved;
  // The C++ type of each value matters here: int, float, double and int64_t are kept apart in the
  // file, and the typed answers depend on it.
  saved["int"] = 3;
  saved["float"] = 2.5f;
  saved["double"] = 3.5;
  saved["long"] = int64_t(1) << 40;
  saved["text"] = "12";
  saved["words"] = "abc";
  saved["bool"] = true;
  saved["null"] = LooseValue();
  ASSERT_TRUE(Util::WriteObjectToStorage(saved, StoreFile()));
  // Stands for the restart: the new instance has to take its values from the file written above.
  QVPlayerPref::CreateInstance();
  ExpectTheTypedAnswers();
}

TEST(QVPlayerPref, DeletesByPartsOfKeys) {
  for (const char* key : {"1_isCollected", "1_isVisited", "2_isCollected"}) QVPlayerPref::SetString(key, "yes");
  // Two of the three keys contain this part, so 1_isVisited is left alone in the file.
  QVPlayerPref::DeleteAllKeyIfContains("_isCollected");
  EXPECT_EQ(Util::ReadObjectFromStorage(StoreFile())->Size(), 1u);
  EXPECT_TRUE(QVPlayerPref::HasKey("1_isVisited"));
  // An empty part is contained in any key, so this call removes the last one too.
  QVPlayerPref::DeleteAllKeyIfContains("");
  EXPECT_FALSE(QVPlayerPref::HasKey("1_isVisited"));
}

TEST(QVPlayerPref, SurvivesABrokenFileAndAWriteThatWasStopped) {
  // The file cannot be read as a table. The store must start without it and replace it at the next
  // change.
  WriteFile(StoreFile(), "no settings");
  QVPlayerPref::SetInt("builds", 1);
  const string whole = ReadFile(StoreFile()).value();
  {
    // Half of the content is written and the replacement goes out of scope unfinished, as if the
    // game had been stopped. The old file has to stay whole, so new content must not go straight
    // into it.
    FileReplacement stopped(StoreFile());
    stopped.Write(whole.substr(0, whole.size() / 2));
  }
  EXPECT_EQ(ReadFile(StoreFile()), whole);
}

TEST(QVPlayerPref, TriesAgainWhenAWriteFailed) {
  // A folder under the name of the store's file makes the write fail, and the folder inside it
  // keeps it from being empty.
  const std::filesystem::path inTheWay = StoreFile() / "folder";
  std::filesystem::create_directories(inTheWay);
  QVPlayerPref::SetInt("builds", 1);
  EXPECT_FALSE(ReadFile(StoreFile()));
  std::filesystem::remove_all(StoreFile());
  // Ten seconds of game time pass without another change, so the file that appears comes from the
  // store's own new attempt.
  for (int second = 0; second < 10; ++second) World::Get().RunFrame(1);
  const auto saved = Util::ReadObjectFromStorage(StoreFile());
  ASSERT_TRUE(saved);
  EXPECT_TRUE(saved->Has("builds"));
}

/// Writes object files by hand, as older versions of the game did.
struct HandMade {
  string bytes;
  HandMade& Bytes(std::initializer_list<int> values) {
    for (int value : values) bytes += static_cast<char>(value);
    return *this;
  }
  // Copies the four bytes as they lie in memory, so the table comes out right on machines that
  // store the lowest byte first.
  HandMade& Ints(std::initializer_list<int32_t> values) {
    for (int32_t value : values) bytes.append(reinterpret_cast<const char*>(&value), 4);
    return *this;
  }
  // The length takes a single byte here, which is enough for the short texts of this table but not
  // for long ones.
  HandMade& Text(const string& text) {
    bytes += static_cast<char>(text.size());
    bytes += text;
    return *this;
  }
};

/// A table {"one": "late", "two": "late", "late": 5}. Its texts are references, also to objects that come later.
string TableWithReferences() {
  HandMade file;
  // The order of these calls is the file's layout. Counts and numbers of objects have to agree
  // across the lines, so none can be changed alone.
  file.Bytes({0}).Ints({1, -1, 1, 0});
  file.Bytes({4}).Ints({1}).Text("System.Collections.Generic.Dictionary`2[[System.String, core]]").Ints({3});
  file.Text("Version").Text("HashSize").Text("KeyValuePairs").Bytes({0, 0, 3, 8, 8}).Text("Pair[]").Ints({9, 3});
  file.Bytes({9}).Ints({3});
  file.Bytes({7}).Ints({3}).Bytes({0}).Ints({1, 3}).Bytes({3}).Text("Pair");
  file.Bytes({4}).Ints({-4}).Text("Pair").Ints({2}).Text("key").Text("value").Bytes({1, 2});
  file.Bytes({6}).Ints({5}).Text("one").Bytes({9}).Ints({8});
  file.Bytes({1}).Ints({-6, -4}).Bytes({9}).Ints({7}).Bytes({9}).Ints({8});
  file.Bytes({1}).Ints({-9, -4}).Bytes({9}).Ints({8}).Bytes({8, 8}).Ints({5});
  // The texts "two" and "late" are written out here, after the pairs that refer to them. A reader
  // cannot resolve such a reference where it meets it and has to come back to it.
  file.Bytes({6}).Ints({7}).Text("two").Bytes({6}).Ints({8}).Text("late").Bytes({11});
  return file.bytes;
}

TEST(ObjectFile, FollowsReferencesAndIgnoresStrayBytes) {
  const auto table = Util::ReadObject(TableWithReferences() + "left over from a longer file");
  ASSERT_TRUE(table);
  ASSERT_EQ(table->Size(), 3u);
  EXPECT_EQ(*table->Find("one"), LooseValue("late"));
  EXPECT_EQ(*table->Find("two"), LooseValue("late"));
  EXPECT_EQ(*table->Find("late"), LooseValue(5));
}

TEST(ObjectFile, RefusesWhatIsBroken) {
  const string whole = TableWithReferences();
  // Each shorter beginning of the file must be refused as a whole; a table that lacks its last
  // entries would pass for a real one.
  for (size_t length = 0; length < whole.size(); ++length) EXPECT_FALSE(Util::ReadObject(whole.substr(0, length)));
  for (size_t at = 0; at < whole.size(); ++at) {
    // Puts four values in turn into each position, which damages counts, lengths, references and
    // texts alike. The result is not compared, because some changes still leave a readable table.
    for (const char value : {'\xFF', '\x7F', '\x00', '\x09'}) {
      string changed = whole;
      changed[at] = value;
      Util::ReadObject(changed);  // whatever it gives, it ends soon and takes no memory
    }
  }
  // An empty table is a valid result and must differ from the missing one that a broken file
  // gives.
  const auto empty = Util::ReadObject(EncodeObjectTable({}));
  EXPECT_TRUE(empty && empty->IsEmpty());
}

TEST(ObjectFile, KeepsRecordsByTheirKeys) {
  struct Rate {
    double amount = 0;
    void Describe(Members& m) { m("amount", amount); }
  };
  const auto file = DataFolder() / "rates" / "currency_data.txt";
  EXPECT_FALSE(Util::ReadObjectFromStorage<Rate>(file));
  // Any record with a Describe method can be kept this way, as a map from key to record. The same
  // file gave nothing before it was written.
  EXPECT_TRUE(Util::WriteObjectToStorage(std::map<string, Rate>{{"EUR", {0.9}}}, file));
  EXPECT_EQ(Util::ReadObjectFromStorage<Rate>(file)->at("EUR").amount, 0.9);
}

TEST(QVPref, KeepsSettingsAsJson) {
  const string file = (DataFolder() / "settings.json").string();
  {
    // The inner block ends this object before the file is read and a second object opened on it.
    QVPref pref(file);
    pref.SetFloat("share", 0.1f);
    pref.SetInt("count", 4);
    pref.SetString("null", std::nullopt);
    pref.SetString("gone_1", "x");
    pref.DeleteAllKeyIfContains("gone");
  }
  // Keys stay in the order in which they were set, a deleted one leaves no trace and null is kept.
  // The float is written in its short form, not with the digits that it would show as a double.
  EXPECT_EQ(ReadFile(file), R"({"share":0.1,"count":4,"null":null})");
  const QVPref pref(file);
  EXPECT_EQ(pref.GetFloat("share"), 0.1f);
  EXPECT_EQ(pref.GetString("share"), "0.1");
  EXPECT_EQ(pref.GetInt("count"), 4);
  // JSON has one kind of whole number, so 4 can be read as a long here, which QVPlayerPref
  // refuses. A float is still not made from it, and the default 0.5 comes back.
  EXPECT_EQ(pref.GetLong("count"), 4);
  EXPECT_EQ(pref.GetFloat("count", 0.5f), 0.5f);
  EXPECT_TRUE(pref.HasKey("null"));
}

}  // namespace
