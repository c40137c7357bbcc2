#include "engine/content/content_check.h"

#include <fmt/ranges.h>
#include <gtest/gtest.h>

#include "engine/content/text_file.h"
#include "tests/engine/content/content_pack.h"

namespace {

TEST(ContentCheck, FindsNothingInTheWholeContent) {
  const std::vector<std::string> complaints = ContentCheck::Run();
  EXPECT_TRUE(complaints.empty()) << fmt::format("{}", fmt::join(complaints, "\n"));
}

TEST(ContentCheck, NamesWhatIsMissingOrDoubled) {
  ContentPack pack;
  pack.Write("check/here.txt", "");
  pack.Write("scenes/check.xml", "<Scene>\n<Object target='x'/></Scene>");
  const ContentQuestions questions([](ContentCheck& check) {
    check.WantsAsset<TextFile>("check/here");
    check.WantsAsset<TextFile>("check/there", {"shop.cpp", 7});
    check.Defines("robot", "zeus", {"robots.txt", 2});
    check.Defines("robot", "zeus", {"robots.txt", 9});
    check.Wants("robot", "zeus");
    check.Wants("robot", "zeuz", {"shop.txt", 3});
    check.Defines("move", "atlas_jab", {"moves.txt", 5});
    check.Defines("move", "zest", {"spices.txt", 1});
    check.Wants("move", "zeus_jab", {"shop.txt", 4});
  });
  const std::vector<std::string> complaints = ContentCheck::Run();
  for (const char* expected :
       {"scenes/check.xml:2: Object has no field target", "shop.cpp:7: there is no TextFile check/there",
        "shop.txt:3: there is no robot zeuz; zeus stands in robots.txt:2",
        "shop.txt:4: there is no move zeus_jab; atlas_jab stands in moves.txt:5",
        "robots.txt:9: the robot zeus already stands in robots.txt:2"}) {
    EXPECT_EQ(std::count(complaints.begin(), complaints.end(), expected), 1) << expected;
  }
}

}  // namespace
