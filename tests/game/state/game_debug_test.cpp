#include "game/state/game_debug.h"

#include <gtest/gtest.h>

#include "game/state/clock/loading_time_test.h"

namespace {

using namespace QV::Debug::Debug;

struct Foo {
  static void Init() { Log("Ready {0}"); }
  static void Fail() { LogImportant("{0} of {1}", 1); }
};

TEST(GameLog, NamesItsCaller) {
  static std::vector<std::string> lines;
  AddLogReader([](LogLevel, std::string_view line) { lines.emplace_back(line); });
  Foo::Init();
  EXPECT_EQ(lines.back(), "KDM_Game->Foo->Init->>Ready {0}");
  Foo::Fail();
  EXPECT_TRUE(lines.back().starts_with("KDM_Game->Exception->")) << lines.back();
  LoadingTimeTest::Instance().LogEstimatedGameLoadTime("end");
  EXPECT_EQ(lines.back(),
            "KDM_Game->LoadingTimeTest->LogEstimatedTime->>No start time recorded for RefName:GameLoadTime");
}

}  // namespace
