#include "engine/storage/preferences.h"

#include <gtest/gtest.h>
#include <sys/resource.h>
#include <sys/stat.h>
#include <unistd.h>

#include <csignal>
#include <fstream>

#include "engine/core/log.h"
#include "engine/storage/data_folder.h"
#include "engine/storage/files.h"

namespace {

const std::filesystem::path File() { return DataFolder() / "preferences.db"; }

TEST(Preferences, KeepsValuesOfEachTypeUnderAnyName) {
  const std::string odd("a'b\"\0c%é\n", 11);
  {
    Preferences preferences(File());
    preferences.SetInt("whole", -2147483647);
    preferences.SetFloat("float", 0.1f);
    preferences.SetFloat("no number", NAN);
    preferences.SetString(odd, odd);
    preferences.SetString("", "");
    preferences.SetInt("changes type", 1);
    preferences.SetString("changes type", "1");
    preferences.SetInt("gone", 1);
    preferences.DeleteKey("gone");
  }
  Preferences preferences(File());
  EXPECT_EQ(preferences.GetInt("whole"), -2147483647);
  EXPECT_EQ(preferences.GetFloat("float"), 0.1f);
  EXPECT_TRUE(std::isnan(preferences.GetFloat("no number")));
  EXPECT_EQ(preferences.GetString(odd), odd);
  EXPECT_TRUE(preferences.HasKey(""));
  EXPECT_EQ(preferences.GetString("changes type"), "1");
  EXPECT_EQ(preferences.GetInt("changes type", 7), 7);
  EXPECT_EQ(preferences.GetString("whole", "other type"), "other type");
  EXPECT_FALSE(preferences.HasKey("gone"));

  preferences.DeleteKey("whole");
  EXPECT_TRUE(preferences.Save());
  {
    Preferences next(File());
    EXPECT_FALSE(next.HasKey("whole"));
    EXPECT_EQ(next.GetString(odd), odd) << "a write touches only what has changed";
  }

  preferences.DeleteAll();
  preferences.SetInt("after", 1);
  EXPECT_TRUE(preferences.Save());
  Preferences again(File());
  EXPECT_FALSE(again.HasKey("float"));
  EXPECT_EQ(again.GetInt("after"), 1);
}

TEST(Preferences, FullDiskLosesNothing) {
  Preferences preferences(File());
  preferences.SetString("saved", "before");
  ASSERT_TRUE(preferences.Save());

  std::signal(SIGXFSZ, SIG_IGN);
  rlimit unlimited;
  getrlimit(RLIMIT_FSIZE, &unlimited);
  rlimit full = {.rlim_cur = 64 * 1024, .rlim_max = unlimited.rlim_max};
  setrlimit(RLIMIT_FSIZE, &full);
  preferences.SetString("saved", "during");
  preferences.SetString("large", std::string(200'000, 'x'));
  EXPECT_FALSE(preferences.Save());
  EXPECT_FALSE(WriteFile(DataFolder() / "file", std::string(200'000, 'x')));
  EXPECT_EQ(preferences.GetString("saved"), "during");
  full.rlim_cur = 0;
  setrlimit(RLIMIT_FSIZE, &full);
  static std::vector<std::string> complaints;
  AddLogReader([](LogLevel level, std::string_view text) {
    if (level == LogLevel::Error) complaints.emplace_back(text);
  });
  EXPECT_FALSE(SetDataFolder(DataFolder().parent_path()));
  Preferences first(DataFolder() / "first.db");
  first.SetInt("coins", 5);
  EXPECT_FALSE(first.Save());
  EXPECT_FALSE(WriteFile(DataFolder() / "another", "file"));
  ASSERT_EQ(complaints.size(), 1u) << "one line sums it up";
  EXPECT_NE(complaints[0].find("Make room there, or"), std::string::npos) << complaints[0];
  EXPECT_EQ(Preferences(File()).GetString("saved"), "before");
  setrlimit(RLIMIT_FSIZE, &unlimited);

  EXPECT_TRUE(first.Save());
  EXPECT_EQ(Preferences(DataFolder() / "first.db").GetInt("coins"), 5);
  EXPECT_TRUE(preferences.Save());
  Preferences again(File());
  EXPECT_EQ(again.GetString("saved"), "during");
  EXPECT_EQ(again.GetString("large").size(), 200'000u);
}

TEST(Preferences, ReadOnlyFolderGoesOnInMemory) {
  { Preferences(File()).SetInt("coins", 5); }
  auto setWritable = [](bool writable) {
    chmod(File().c_str(), writable ? 0666 : 0444);
    chmod(DataFolder().c_str(), writable ? 0777 : 0555);
  };
  std::filesystem::permissions(DataFolder().parent_path(), std::filesystem::perms(0755));
  const uid_t user = geteuid();
  setWritable(false);
  if (user == 0) ASSERT_EQ(seteuid(65534), 0);  // root may write everywhere
  {
    Preferences preferences(File());
    EXPECT_EQ(preferences.GetInt("coins"), 5);
    preferences.SetInt("coins", 6);
    EXPECT_FALSE(preferences.Save());
    EXPECT_EQ(preferences.GetInt("coins"), 6);
    EXPECT_EQ(Preferences(File()).GetInt("coins"), 5);
    static std::string complaint;
    AddLogReader([](LogLevel, std::string_view text) { complaint = text; });
    EXPECT_FALSE(SetDataFolder(DataFolder().parent_path()));
    EXPECT_NE(complaint.find("Give yourself the right to write there, or"), complaint.npos) << complaint;

    if (user == 0) ASSERT_EQ(seteuid(user), 0);
    setWritable(true);
    EXPECT_TRUE(preferences.Save());
  }
  EXPECT_EQ(Preferences(File()).GetInt("coins"), 6);
}

TEST(Preferences, DamagedFileIsSetAside) {
  WriteFile(File(), "this is no database, but somebody's text of more than a hundred bytes: " + std::string(100, '.'));
  {
    Preferences preferences(File());
    preferences.SetInt("coins", 5);
    EXPECT_TRUE(preferences.Save());
  }
  EXPECT_EQ(Preferences(File()).GetInt("coins"), 5);
  EXPECT_TRUE(ReadFile(File().native() + ".damaged")->starts_with("this is no database"));
}

TEST(Preferences, DamageCostsNoMoreThanTheLastGame) {
  { Preferences(File()).SetInt("coins", 5); }
  { Preferences(File()).SetInt("coins", 6); }
  const std::string text = " damage: this was a database, and now it is somebody's text ";
  for (const std::string& damaged : {std::string(), "first" + text, "second" + text}) {
    ASSERT_TRUE(WriteFile(File(), damaged));
    Preferences restored(File());
    EXPECT_EQ(restored.GetInt("coins"), 5) << damaged;
    EXPECT_TRUE(restored.TakeRestored());
    EXPECT_FALSE(restored.TakeRestored()) << "the player is told once";
  }
  EXPECT_EQ(ReadFile(File().native() + ".damaged"), "first" + text);
  EXPECT_EQ(ReadFile(File().native() + ".damaged2"), "second" + text);
}

TEST(Preferences, VanishedFolderIsMadeAnew) {
  {
    Preferences preferences(File());
    preferences.SetInt("coins", 5);
    ASSERT_TRUE(preferences.Save());
    std::filesystem::remove_all(DataFolder());
  }
  EXPECT_EQ(Preferences(File()).GetInt("coins"), 5);
}

}  // namespace
