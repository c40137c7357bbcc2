#include "engine/storage/files.h"

#include <gtest/gtest.h>

#include "engine/storage/data_folder.h"

namespace {

TEST(Files, NamesFromOutsideStayInTheirFolder) {
  EXPECT_EQ(PathInside("/data", "a/b..c.txt"), "/data/a/b..c.txt");
  for (std::string name : {"", "/etc/passwd", "..", "a/../../b", "a/..", "..\\b"}) {
    EXPECT_EQ(PathInside("/data", name), std::nullopt) << name;
  }
  EXPECT_EQ(PathInside("/data", std::string("a\0b", 3)), std::nullopt);
}

TEST(Files, AnUnfinishedWriteLeavesTheOldFile) {
  const auto file = DataFolder() / "folder" / "file";
  const std::string bytes("a\r\n\0b", 5);
  ASSERT_TRUE(WriteFile(file, bytes));
  { FileReplacement(file).Write("half"); }
  EXPECT_EQ(ReadFile(file), bytes);
  EXPECT_EQ(ReadFile(file.parent_path()), std::nullopt);
  EXPECT_FALSE(WriteFile(file / "below", "a file is no folder"));

  // What a killed program left goes at a later start.
  const auto left = DataFolder() / "folder" / "file.abcdef.unfinished", young = DataFolder() / "other.unfinished";
  WriteFile(left, "half");
  WriteFile(young, "half");
  std::filesystem::last_write_time(left, std::filesystem::file_time_type::clock::now() - std::chrono::hours(2));
  SetDataFolder(DataFolder().parent_path());
  EXPECT_FALSE(std::filesystem::exists(left));
  EXPECT_TRUE(std::filesystem::exists(young));
  EXPECT_EQ(ReadFile(file), bytes);
}

}  // namespace
