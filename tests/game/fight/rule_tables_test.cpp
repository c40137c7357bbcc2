#include "game/fight/critical_damage_system.h"
#include "game/fight/rps_system.h"
#include "game/fight/speed_critical_data.h"
#include "game/robots/robot_info.h"
#include "tests/game/robots/catalogue.h"

namespace {

using RuleTables = CatalogueTest;

TEST_F(RuleTables, CriticalHitsGoByTheDifferenceInRank) {
  WriteTable("critical_damage/test.txt",
             "# comment\n -1000 : -21,0.5,20,0.25,5\r\n\nbroken,1,1,1,1\n-30:5,0.125,15,0.25,8\n0:9,0.5,x,0.5,1\n");
  CriticalDamageSystem& system = CriticalDamageSystem::Instance();
  system.ReadCriticalDamageData("critical_damage/test.txt");
  const std::string errors = Errors();
  EXPECT_NE(errors.find("critical_damage/test.txt, line 4"), errors.npos);
  EXPECT_NE(errors.find("critical_damage/test.txt, line 6"), errors.npos);
  EXPECT_EQ(system.GetCriticalDamageItem(-25).m_ProbabilityPL, 20) << "the first of two rows counts";
  EXPECT_EQ(system.GetCriticalDamageItem(5).m_DamageInPercentPL, 0.125f);
  EXPECT_EQ(system.GetCriticalDamageItem(5).m_ProbabilityAI, 8);
  EXPECT_EQ(system.GetCriticalDamageItem(6).m_ProbabilityAI, 0);
  system.ReadCriticalDamageData("critical_damage/missing.txt");
  EXPECT_EQ(system.GetCriticalDamageItem(5).m_ProbabilityAI, 0);
}

TEST_F(RuleTables, SpeedTablesAnswerForEachTier) {
  WriteTable("robot_info/speed_critical_data.txt", "# tiers\nA,3,6,5,15\nB,5,5,8,15\n");
  WriteTable("robot_info/sp_fill_rate_values.txt", "9,9,9,9\n1,2,4,20\n");
  const SpeedCriticalData& data = SpeedCriticalData::Instance();
  EXPECT_EQ(data.GetCriticalHitProbability(3, 0), 5);
  EXPECT_EQ(data.GetCriticalHitProbability(9, 0), 25) << "faster than the fastest";
  EXPECT_EQ(data.GetCriticalHitProbability(9, 1), 8);
  Errors();
  EXPECT_EQ(data.GetCriticalHitProbability(9, 2), 0);
  EXPECT_NE(Errors(), "");
  EXPECT_FLOAT_EQ(data.GetBattleGuageFillRate(20), 1.8f);
}

TEST_F(RuleTables, ElementsBeatEachOtherInACircle) {
  Catalogue();
  // Robots of the second and fourth category, whose parts are worth 3 and 5 percent.
  const auto build = [](eElement element, const char* robot, int parts) {
    RobotInfo info("custom");
    info.m_bIsCustomRobot = true;
    info.CustomRobotData = std::make_shared<CustomRobotData>();
    for (size_t i = 0; i < static_cast<size_t>(parts); ++i) {
      info.CustomRobotData->m_custom_robot_part_info[i] = robot;
      info.CustomRobotData->m_custom_robot_part_league[i] = eLeague::ELEMENTAL;
      info.CustomRobotData->m_custom_robot_part_element[i] = element;
    }
    return info;
  };
  using enum eElement;
  struct {
    eElement mine, other;
    std::array<float, 2> percents;
  } cases[] = {{FIRE, DARKMATTER, {9, -10}}, {DARKMATTER, FIRE, {-9, 10}}, {ICE, FIRE, {9, -10}}, {FIRE, ICE, {-9, 10}},
               {FIRE, ELECTRIC, {0, 0}},     {ICE, ICE, {0, 0}},           {NONE, ICE, {0, 0}}};
  for (const auto& test : cases) {
    EXPECT_EQ(RPSsystem::Instance().GetRPSDamagePercent(build(test.mine, "vantor", 3), build(test.other, "kordath", 2)),
              test.percents)
        << NameOf(test.mine) << " against " << NameOf(test.other);
  }
  EXPECT_EQ(RPSsystem::Instance().GetRPSDamagePercent(build(FIRE, "vantor", 3), RobotInfo("kordath")),
            (std::array<float, 2>{0, 0}));
  EXPECT_EQ(RPSsystem::Instance().GetElementDamagePercent(eRobotCategory::NONE), 0);
  EXPECT_EQ(RPSsystem::GetPrevElement(NONE), ICE);
}

}  // namespace
