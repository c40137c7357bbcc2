#include "game/utils/util.h"

#include <gtest/gtest.h>

#include <thread>

#include "device/permissions.h"
#include "engine/core/date_time.h"
#include "engine/core/world.h"
#include "engine/render/picture.h"
#include "engine/storage/data_folder.h"
#include "game/utils/android_permission_util.h"
#include "game/utils/device_info_android.h"
#include "game/utils/enum_utils.h"
#include "game/utils/json_value.h"
#include "game/utils/qv_android_native_manager.h"
#include "game/utils/qv_unity_main_thread_helper.h"
#include "tests/engine/content/content_pack.h"

namespace {

namespace fs = std::filesystem;

/// The names of all files below the folder.
std::string Names(const fs::path& folder) {
  std::string names;
  for (const std::string& file : Util::SearchFilesAtPath(folder, "*")) {
    names += (names.empty() ? "" : " ") + fs::relative(file, folder).string();
  }
  return names;
}

void MakeFiles(const fs::path& folder, std::initializer_list<const char*> names) {
  for (const char* name : names) Util::WriteFile(folder / name, "x", false);
}

TEST(UtilFiles, AnEmptyFileCountsAsMissing) {
  const fs::path file = DataFolder() / "new" / "file";
  EXPECT_TRUE(Util::WriteFile(file, "", false));
  EXPECT_TRUE(fs::exists(file));
  EXPECT_FALSE(Util::IsFileExist(file));
  EXPECT_FALSE(Util::ReadFile(file));
  EXPECT_TRUE(Util::WriteFile(file, "one\r\n", true));
  EXPECT_TRUE(Util::WriteFile(file, "two\n\nthree\n", true));
  EXPECT_FALSE(Util::WriteFile_Bytes(file, "")) << "no bytes leave the old ones";
  EXPECT_EQ(Util::ReadFile(file), "one\r\ntwo\n\nthree\n");
  EXPECT_EQ(Util::ReadLines(file), (std::vector<std::string>{"one", "two", "", "three"}));
  EXPECT_TRUE(Util::DeleteFile(file));
  EXPECT_FALSE(Util::DeleteFile(file));
  EXPECT_FALSE(Util::WriteFile("/proc/no such folder/file", "x", false));
}

TEST(UtilFiles, ReadsOnAThreadAndAnswersInALaterFrame) {
  QVUnityMainThreadHelper::CreateInstance();
  MakeFiles(DataFolder(), {"file"});
  int answers = 0;
  Util::ReadFile_Asynchronous(DataFolder() / "missing", [&](auto text) { answers += text ? 100 : 1; });
  EXPECT_EQ(answers, 1) << "a missing file is answered at once";
  Util::ReadFile_Asynchronous(DataFolder() / "file", [&](auto text) { answers += text == "x" ? 1 : 100; });
  EXPECT_EQ(answers, 1);
  for (int frame = 0; answers == 1 && frame < 2000; ++frame) {
    World::Get().RunFrame(1.0 / 30);
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  }
  EXPECT_EQ(answers, 2);
}

TEST(UtilFiles, SearchesCopiesAndDeletes) {
  const fs::path source = DataFolder() / "source", copy = DataFolder() / "copy";
  MakeFiles(source, {"a.meta", "a.png", "skip.png", "cache_1", "sub/b.meta", "sub/cache_2"});
  EXPECT_EQ(Util::SearchFilesAtPath(source, "?.meta").size(), 2u);
  EXPECT_EQ(Util::SearchFileAtPath(source, "*.meta", Util::SearchOption::TopDirectoryOnly), source / "a.meta");
  EXPECT_TRUE(Util::SearchFilesAtPath(source / "missing", "*").empty());

  Util::CopyDirectory(source, copy, true, ".meta", {"skip"});
  EXPECT_EQ(Names(copy), "a.png cache_1 sub/b.meta sub/cache_2") << "the filters apply to the top folder";

  EXPECT_FALSE(Util::DeleteFileRegex("cache_"));
  EXPECT_TRUE(Util::DeleteFileRegex((copy / "cache_").string()));
  EXPECT_EQ(Names(copy), "a.png sub/b.meta sub/cache_2");
  Util::EmptyDirectoryTree(copy);
  EXPECT_TRUE(fs::is_directory(copy / "sub"));
  EXPECT_EQ(Names(copy), "");
  EXPECT_TRUE(Util::DeleteDirectory(source, false));
  EXPECT_FALSE(fs::exists(source));
  EXPECT_FALSE(Util::DeleteDirectory(source));
}

TEST(UtilFiles, ReadsWhatIsBuiltIn) {
  ContentPack pack;
  pack.Write("tables/prices.txt", "  x \n");
  pack.Write("data.txt", "data");
  EXPECT_EQ(Util::ReadFileFromResourceFolder("tables/prices.json"), "x") << "its extension does not count";
  EXPECT_EQ(Util::ReadFileFromResourceFolder_Bytes("tables/prices"), "  x \n");
  EXPECT_EQ(Util::ReadFileFromResourceFolder("data.v2/prices"), "data");
  EXPECT_FALSE(Util::ReadFileFromResourceFolder("tables/missing"));
}

TEST(UtilFiles, SharesFilesOnlyWithPermission) {
  QVAndroidNativeManager::Initilize();
  DeviceInfoAndroid::Initialize();
  EXPECT_TRUE(Util::WriteFileInExternal_Android("robot.txt", "Zeus"));
  EXPECT_FALSE(Util::WriteFileInExternal_Android("../robot.txt", "Zeus"));
  EXPECT_TRUE(fs::exists(fs::path(Util::GetExternalStoragePath()) / "robot.txt"));
  EXPECT_FALSE(Util::ReadFromExternalStorage_Android("robot.txt"));
  Permissions::Set(AndroidPermissionUtil::PERMISSION_WRITE_EXTERNAL_STORAGE, true);
  EXPECT_EQ(Util::ReadFromExternalStorage_Android("robot.txt"), "Zeus");
}

TEST(UtilFiles, KeepsPicturesByTheirName) {
  const auto picture = Picture::Make(2, 3);
  Util::SaveTextureInLocalStorage(*picture, DataFolder() / "a.png.jpg");
  Util::SaveTextureInLocalStorage(*picture, DataFolder() / "photo.jpeg");
  EXPECT_EQ(Util::ReadFile(DataFolder() / "a.png.jpg")->substr(1, 3), "PNG");
  const auto photo = Util::LoadTextureFromFile(DataFolder() / "photo.jpeg");
  ASSERT_TRUE(photo);
  EXPECT_EQ(photo->Height(), 3);
  EXPECT_FALSE(Util::LoadTextureFromFile(DataFolder() / "missing"));
}

TEST(UtilJson, ConvertsValuesOrTellsTheCaller) {
  const JsonValue json = JsonValue::Parse(
      R"({"half":2.5,"more":3.5,"text":"12","null":null,"five":5,"whole":5.0,"empty":"","no":false,"TRUE":" TRUE ",)"
      R"("yes":"yes","zero":0,"list":[]})");
  EXPECT_EQ(Util::GetIntFromJson(json, "half"), 2);
  EXPECT_EQ(Util::GetIntFromJson(json, "more"), 4);
  EXPECT_EQ(Util::GetIntFromJson(json, "text"), 12);
  EXPECT_EQ(Util::GetIntFromJson(json, "null"), 0);
  EXPECT_EQ(Util::GetIntFromJson(json, "missing"), -1);
  EXPECT_THROW(Util::GetIntFromJson(json, "list"), ConversionError);
  EXPECT_THROW(Util::GetIntFromJson(JsonValue(), "five"), ConversionError);
  EXPECT_EQ(Util::GetLongFromJson(json, "five"), 5);
  EXPECT_THROW(Util::GetLongFromJson(json, "whole"), ConversionError);
  EXPECT_EQ(Util::GetStringFromJson(json, "empty", "default"), "default");
  EXPECT_EQ(Util::GetStringFromJson(json, "zero"), "0");
  EXPECT_EQ(Util::GetStringFromJson(json, "no"), "False");
  EXPECT_TRUE(Util::GetBoolFromJson(json, "TRUE"));
  EXPECT_TRUE(Util::GetBoolFromJson(json, "yes", true)) << "no boolean: the default";
  EXPECT_FALSE(Util::GetBoolFromJson(json, "zero", true));
}

TEST(UtilText, ParsesOrTakesTheDefault) {
  EXPECT_EQ(Util::ConvertStringToInt(" +42 "), 42);
  EXPECT_EQ(Util::ConvertStringToInt("4.2", 7), 7);
  EXPECT_EQ(Util::ConvertStringToInt("4294967296", 7), 7);
  EXPECT_EQ(Util::ConvertStringToDouble("1,234.5e1"), 12345);
  EXPECT_EQ(Util::ConvertStringToDouble("abc", 0.5), 0.5);
  EXPECT_EQ(Util::ConvertStringTo<bool>("True"), true);
  EXPECT_EQ(Util::ConvertStringTo<uint8_t>("300", 3), 3);
}

NAMED_ENUM(eTag, NONE, GOLD, SILVER, BOTH = 3)
std::string_view DescriptionOf(eTag tag) { return tag == eTag::GOLD ? "<gold>" : ""; }

TEST(UtilText, KnowsEnumerators) {
  EXPECT_EQ(Util::ParseEnum<eTag>(" GOLD "), eTag::GOLD);
  EXPECT_EQ(Util::ParseEnum<eTag>("2"), eTag::SILVER);
  EXPECT_EQ(Util::ParseEnum<eTag>("GOLD, SILVER"), eTag::BOTH);
  EXPECT_EQ(Util::ParseEnum<eTag>("gold"), eTag::NONE);
  EXPECT_EQ(EnumUtils::GetDescription(eTag::SILVER), "None");
  EXPECT_EQ(Util::GetDescription(eTag::GOLD), "<gold>");
  EXPECT_EQ(EnumUtils::FromDescription<eTag>("<gold>"), eTag::GOLD);
  EXPECT_EQ(EnumUtils::FromDescription<eTag>(""), eTag::NONE);
}

TEST(UtilDigests, TextsSurviveCompression) {
  const std::string text = "robots, " + std::string(100'000, 'r') + " Zürich";
  EXPECT_EQ(Util::DecompressToString(Util::CompressToString(text).value()), text);
  EXPECT_FALSE(Util::CompressToString(""));
  const std::string bytes = Util::CompressToBytes(text).value();
  EXPECT_FALSE(Util::DecompressBytes(bytes.substr(2))) << "without its header";
  EXPECT_FALSE(Util::DecompressBytes(bytes.substr(0, bytes.size() / 2)));
  EXPECT_FALSE(Util::DecompressToString("no Base64!"));
  EXPECT_EQ(Util::GenerateMD5FromString("abc"), "900150983cd24fb0d6963f7d28e17f72");
  EXPECT_EQ(Util::GenerateMD5FromString("Zürich €"), Util::GenerateMD5FromString("Z?rich ?"));
}

TEST(UtilDates, CountMillisecondsSince1970) {
  EXPECT_EQ(Util::GetMillisFromServerTime("Mon, 01 Jan 2024 00:00:00 GMT"), 1704067200000);
  for (const char* broken : {"Tue, 01 Jan 2024 00:00:00 GMT", "Mon, 1 Jan 2024 00:00:00 GMT", "GMT", "",
                             "Mon, 01 Jan 2024 00:00:00 GMT ", "Mon, 01 Jan 2024 00:00:00 +0000"}) {
    EXPECT_EQ(Util::GetMillisFromServerTime(broken), 0) << broken;
  }
  EXPECT_EQ(Util::GetMilliSeconds(DateTime(1970, 1, 1) - TimeSpan{5000}), 0) << "half a millisecond before";
  EXPECT_EQ(Util::GetDateFromMillis(1.5), DateTime(1970, 1, 1) + TimeSpan{20'000});
  EXPECT_EQ(Util::GetDateFromMillis(-1.5), DateTime(1970, 1, 1) - TimeSpan{20'000});
  EXPECT_EQ(Util::GetMilliSeconds(Util::GetDateFromMillis("1704067200123")), 1704067200123);
  EXPECT_EQ(Util::GetDateFromMillis("soon"), DateTime(1970, 1, 1));
  EXPECT_EQ(Util::GetTimestamp().size(), 18u);
}

}  // namespace
