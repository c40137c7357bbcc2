#include "game/career/smart_reward_system.h"

#include "game/career/legend_robots.h"
#include "game/state/save/custom_player_pref.h"
#include "tests/game/robots/catalogue.h"

namespace {

class SmartRewardSystemTest : public CatalogueTest {};

TEST_F(SmartRewardSystemTest, PlayersOfLongStandingGetOtherRobots) {
  WriteTable(
      "srs_data/srs_data.txt",
      "#\n\n10,5,2\n\n\na,hexley\n#\nc,vantor\n\n\n\n\n\n\n100,0,0,100,0,0,0\n50,50,30,20,0,0,0\n0,90,0,0,0,0,0\n");
  const SmartRewardSystem& robots = SmartRewardSystem::Instance();
  for (const auto& [score, row] : {std::pair(120, 100), {60, 50}, {50, 0}, {10, 0}, {0, 100}}) {
    EXPECT_EQ(robots.GetRewardProbInfo(score).m_iScore, row) << score;
  }
  const auto draw = [&](float hours) {
    CustomPlayerPref::SetFloat("Stats_TotalTimePlayedinSecsReal", hours * 3600, true);
    std::map<std::string, int> drawn;
    for (int i = 0; i < 1000; ++i) ++drawn[robots.GetRobotCoreName()];
    return drawn;
  };
  EXPECT_EQ(draw(11)["vantor"], 1000);
  const auto some = draw(6.5f);
  EXPECT_NEAR(some.at("hexley"), 500, 80) << "the empty group leaves its part to the next one";
  EXPECT_NEAR(some.at("vantor"), 500, 80);
  EXPECT_EQ(draw(1)["hexley"], 1000);
}

TEST_F(SmartRewardSystemTest, StockRobotsHaveTheirFinish) {
  WriteTable("byor/legend_robots.txt", "Hexley, MATTE\nvantor,GLOSSY # no\nnobody\ndunmere,CHROME\n");
  const LegendRobots& robots = LegendRobots::Instance();
  EXPECT_EQ(robots.GetDefaultTextureType("hexley"), eTextureType::MATTE);
  EXPECT_FALSE(robots.IsLegendRobot("vantor"));
  EXPECT_EQ(robots.GetDefaultTextureType("vantor"), eTextureType::METALLIC);
  EXPECT_EQ(robots.GetLegendRobotList().size(), 1);
}

}  // namespace
