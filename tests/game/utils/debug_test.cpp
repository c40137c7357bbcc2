/*
 * Writes log messages and reads the finished lines back, to check the caller's name, the filled
 * places and the cutting of long texts. A log reader registered at the start collects the lines in
 * s_lines, which the tests share. The caller is taken from the compiler's text for the function,
 * so the messages come from real methods, a template and a lambda.
 */
#include "game/utils/debug.h"

#include <gtest/gtest.h>

#include "engine/storage/files.h"
#include "game/utils/caller.h"
#include "game/utils/logger.h"
#include "game/utils/qv_unity_manager.h"

namespace {

std::vector<std::string> s_lines;
// The initializer registers the reader once, before the tests run. It stands below s_lines because
// variables of a file are initialized in their order, and it copies each line, since a view does
// not own its text.
const bool s_reads = [] {
  AddLogReader([](LogLevel, std::string_view line) { s_lines.emplace_back(line); });
  return true;
}();

std::string LastLine() { return s_lines.empty() ? "" : s_lines.back(); }

struct Inbox {
  void Refresh() { QVPluginsLogs::Log("{0} is new"); }
  template <class T>
  std::map<int, std::string> RefreshLater(T count) {
    // The lambda, the template and the comma in the return type all clutter the function's text,
    // yet the log must name RefreshLater.
    [&] { QVPluginsLogs::LogFormat("{0} of {1}, {2} {3}", count, 2.5f, true, LogLevel::Info == LogLevel::Error); }();
    return {};
  }
  void Fail() { QVPluginsLogs::LogException(std::runtime_error("no {disk}")); }
};

TEST(PluginLog, NamesItsCaller) {
  Inbox().Refresh();
  EXPECT_EQ(LastLine(), "QVLogs->Inbox->Refresh->>{0} is new");
  Inbox().RefreshLater(1);
  EXPECT_EQ(LastLine(), "QVLogs->Inbox->RefreshLater->>1 of 2.5, True False");
  Inbox().Fail();
  EXPECT_EQ(LastLine(), "QVLogs->Inbox->Fail->>Exception:no {disk}");
  // A place without an argument must end in a log line about the exception, not in a throw.
  QVPluginsLogs::LogFormat("{0}");
  EXPECT_TRUE(LastLine().starts_with("QVLogs->Exception->")) << LastLine();
  EXPECT_EQ(QVPluginsLogs::ParseLogMessage("", "", "x{0}y", std::nullopt), "QVLogs->NotFound->NotFound->>xy");
}

TEST(PluginLog, KeepsTheNewestServerResponse) {
  const std::filesystem::path folder = QVUnityManager::GetQVPluginsDataFolderPath() + "/Debug_Data";
  std::filesystem::create_directories(folder);
  // The temporary stream closes at the end of the statement, so the old response is on disk before
  // the new one replaces it.
  std::ofstream(folder / "Inbox_1_2_3_4.txt") << "old";
  EXPECT_TRUE(QVPluginsLogs::SaveServerResponse("Inbox", "new"));
  std::vector<std::filesystem::path> files(std::filesystem::directory_iterator(folder), {});
  ASSERT_EQ(files.size(), 1u);
  EXPECT_EQ(ReadFile(files[0]), "new");
}

TEST(PluginLog, ReadsWhatTheCompilerCallsAFunction) {
  // A function outside a class has an empty class name, hence the blank before main. Template
  // arguments and namespaces drop out, and a lambda counts as the method around it.
  const std::pair<const char*, const char*> kCases[] = {
      {"int main(int, char **)", " main"},
      {"void Util::Write(std::string)", "Util Write"},
      {"std::vector<int> *ns::Store<std::pair<int, Price>>::Load(T) [T = int]", "Store Load"},
      {"void (anonymous namespace)::Reader::Next()", "Reader Next"},
      {"auto Store::Load()::(anonymous class)::operator()(int) const", "Store Load"},
  };
  for (const auto& [function, expected] : kCases) {
    const Caller caller = Caller::Parse(function);
    EXPECT_EQ(caller.className + " " + caller.method, expected);
  }
}

TEST(CallerInfoLog, CutsLongMessagesBetweenCharacters) {
  // This is the line of the lambda below, from which each message is logged, so the two must stay
  // next to each other.
  const int line = __LINE__ + 1;
  const auto log = [](const std::string& text) { Logger::LogEssential(text); };
  log("");
  // An empty message leaves just the head. The 10 skipped characters are "[Unknown.[", and what
  // follows up to "]]" is the file.
  const std::string head = fmt::format("[Unknown.[{}:{}]]", LastLine().substr(10, LastLine().find("]]") - 10), line);
  // The limit counts characters, not bytes: "ä" takes two bytes in UTF-8, so a text of room * 2
  // bytes has room characters. One more goes into a second part.
  const size_t room = 1000 - head.size();
  std::string text;
  while (text.size() < room * 2) text += "ä";
  log(text);
  EXPECT_EQ(LastLine(), head.substr(0, head.rfind(':')) + "]]\n" + text) << "just fits, so no line number";
  // Emptied so that the number of lines is the number of parts.
  s_lines.clear();
  log(text + "ö");
  ASSERT_EQ(s_lines.size(), 2u);
  EXPECT_EQ(s_lines[0], head + "  [1]\n" + text);
  EXPECT_EQ(s_lines[1], head + "  [2]\nö");
  log("a {5}");
  EXPECT_TRUE(LastLine().ends_with("\na {5}"));
  log("a {1}");
  EXPECT_EQ(LastLine(), "Message contains curly braces, please remove them from the message, message:a {1}");
}

}  // namespace
