/*
 * Tests how a robot's description is put together from its name, the catalogue and the save, and
 * how texts and tables of abilities turn into numbers. The fixture loads the catalogue before a
 * test constructs its robots. Strength can then be overridden and taken back, and fight results
 * travel from one object through the save into the next one with the same name. The ability tests
 * feed short texts or a written table to the loaders and read single fields back.
 */
#include "game/robots/robot_info.h"

#include "game/robots/abilities/custom_robot_ability_values.h"
#include "game/robots/abilities/robot_abilities_config_data.h"
#include "game/state/upper_game.h"
#include "tests/game/robots/catalogue.h"

namespace {

class RobotInfoTest : public CatalogueTest {
 protected:
  RobotInfoTest() { Catalogue(); }
};

TEST_F(RobotInfoTest, StrengthAndTierCanBeOverridden) {
  RobotInfo robot("kordath");
  EXPECT_EQ(robot.AISheetName(), "AIHard");
  EXPECT_EQ(robot.HitReach(), RobotHitReachType::Long);
  EXPECT_TRUE(robot.IsRobotPremium());
  EXPECT_FALSE(RobotInfo("vantor").IsRobotPremium());
  const int own = robot.MyAPS().Rank();
  // 38 * 1.15 is 43.7, so a whole rank of 43 or 44 passes.
  EXPECT_NEAR(own, 38 * 1.15, 1);
  EXPECT_EQ(robot.MyTier(), 0);

  const APS fight(290, 24.8f, 4), moment(725, 62, 10);  // ranks 40 and 100
  // The override changes both the tier and what CalculateAPS() returns. SetMyAPS() below replaces
  // only the current strength: MyAPS() then has rank 100 while CalculateAPS() still gives 40.
  // Resetting drops the override, so tier 0 and the first rank come back.
  robot.SetOverriddenAPS(fight, 3);
  EXPECT_EQ(robot.MyTier(), 3);
  EXPECT_EQ(robot.MyAPS().Rank(), fight.Rank());
  robot.SetMyAPS(moment);
  EXPECT_EQ(robot.MyAPS().Rank(), moment.Rank());
  EXPECT_EQ(robot.CalculateAPS().Rank(), fight.Rank());
  robot.ResetUpgradeBasedAPS();
  EXPECT_EQ(robot.MyTier(), 0);
  EXPECT_EQ(robot.CalculateAPS().Rank(), own);
}

TEST_F(RobotInfoTest, WhatKindOfRobotItIs) {
  // The name decides what is built: custom_robot_1_0 is, and its shown name starts empty, but
  // customer, which merely begins alike, is taken as it stands. Only hexley, made with the second
  // argument 3, has a rank above 0.
  struct {
    const char* what;
    RobotInfo robot;
    bool isBuilt;
    const char *shownName, *sheet;
    bool hasStrength;
  } const cases[] = {
      {"built", RobotInfo("custom_robot_1_0"), true, "", "AIEasy", false},
      {"only called so", RobotInfo("customer"), false, "customer", "AIEasy", false},
      {"of a ladder", RobotInfo("hexley", 3), false, "hexley", "AIEasy", true},
      {"unknown", RobotInfo("nobody"), false, "nobody", "", false},
  };
  // The array above has to exist before the log is read, because constructing the unknown robot is
  // what writes the error.
  EXPECT_NE(Errors().find("no robot nobody"), std::string::npos);
  for (const auto& test : cases) {
    SCOPED_TRACE(test.what);
    EXPECT_EQ(test.robot.m_bIsCustomRobot, test.isBuilt);
    EXPECT_EQ(test.robot.m_strRobotDisplayName, test.shownName);
    EXPECT_EQ(test.robot.AISheetName(), test.sheet);
    EXPECT_EQ(test.robot.MyAPS().Rank() > 0, test.hasStrength);
    EXPECT_EQ(test.robot.MyTier(), 0);
  }
  EXPECT_EQ(cases[3].robot.HitReach(), RobotHitReachType::Short);
  EXPECT_EQ(cases[3].robot.Cost().Coins(), 0);
}

TEST_F(RobotInfoTest, OnlyRipOffsThatSucceedReachTheSave) {
  RobotInfo robot("vantor");
  robot.setRobotStatsForCareer(true, false, 100);
  robot.setRobotStatsForCareer(false, false, 10);
  // The first flag is a win, the second a rip-off that succeeded. The lost fight counts as no
  // rip-off, so after a win and a loss the total is 1.
  EXPECT_EQ(robot.m_objRobotStats.m_RipOff_TotalCnt, 1);
  EXPECT_EQ(robot.m_objRobotStats.m_RipOff_FailCnt, 1);
  // A fresh object reads the save, where the failed rip-off is still absent. The success that
  // follows writes the totals, and 2 are read back.
  EXPECT_EQ(RobotInfo("vantor").m_objRobotStats.m_RipOff_TotalCnt, 0);
  robot.setRobotStatsForCareer(true, true, 1);

  const RobotStats saved = RobotInfo("vantor").getRobotStats();
  EXPECT_EQ(saved.m_Career_TotalFightCnt, 3);
  EXPECT_EQ(saved.m_Career_WinFightCnt, 2);
  EXPECT_EQ(saved.m_Career_LoseFightCnt, 1);
  EXPECT_EQ(saved.m_RipOff_TotalCnt, 2);
  EXPECT_EQ(saved.m_RipOff_SucessCnt, 1);
  // The lost fight earns as well: 100 + 10 + 1.
  EXPECT_EQ(saved.m_totalEarning, 111);
}

// ---- Abilities ----

TEST(RobotAbilityValues, ReadsWhatTheAbilityHas) {
  // Joins the fields into one text, so that a number landing in the wrong field fails too. For
  // EchoStrike, "0.15|0.5|3" puts 0.15 into m_fProbability, 0.5 into m_factor and 3 into
  // m_iTimeInSecs, and what has no number stays 0.
  const auto load = [](eRobotAbility ability, const char* text) {
    RobotAbilityValues values;
    values.LoadValues(text, ability);
    const RobotAbilityValues& v = values;
    return fmt::format("{} {} | {} {} {} {} {} {} {} | {} {}", v.m_primaryVal, v.m_secondaryVal, v.m_iHPLimit,
                       v.m_iTimeInSecs, v.m_iPlayerHitCntFactor, v.m_iPlayerHitCnt, v.m_iOppHitCnt, v.m_iHPIncreaseFact,
                       v.m_iPlayCnt, v.m_fProbability, v.m_factor);
  };
  using enum eRobotAbility;
  struct {
    eRobotAbility ability;
    const char *text, *values;
  } const cases[] = {
      {PowerDrain, " 2 |10", "2 10 | 0 0 0 0 0 0 0 | 0 0"},
      {CorrosiveFists, "4", "0 0 | 0 0 0 0 0 0 0 | 0 0"},
      {Invincible, "20|5|8|15|1", "0 0 | 20 5 0 0 8 15 1 | 0 0"},
      {ShatterShock, "12|3", "0 0 | 0 3 0 0 12 0 0 | 0 0"},
      {SystemScramble, "15|3|0.6", "0 0 | 0 3 0 0 15 0 0 | 0.6 0"},
      {EchoStrike, "0.15|0.5|3", "0 0 | 0 3 0 0 0 0 0 | 0.15 0.5"},
      {AtomicCollapse, "1.5|2", "0 0 | 0 0 0 0 3 0 0 | 1.5 2"},
      {VenomousClaw, "12|0.5|0.25|4", "0 0 | 0 4 0 0 12 0 0 | 0.5 0.25"},
      {ThrowBack, "12|0.25|4", "0 0 | 0 4 0 0 12 0 0 | 0 0.25"},
      {Combust, "10|0.3|0.5|5|4", "0 0 | 0 4 10 5 0 0 0 | 0.5 0.3"},
      {Combust, "10|0.3", "0 0 | 0 0 10 0 0 0 0 | 0 0.3"},
  };
  for (const auto& test : cases) EXPECT_EQ(load(test.ability, test.text), test.values) << NameOf(test.ability);
}

TEST_F(RobotInfoTest, TablesOfAbilitiesSkipBrokenRows) {
  WriteTable("robot_info/robot_abilities_config.txt",
             "# PowerDrain,a,9,b,9\nPowerDrain,light,2,heavy,6\nShowStopper,-,1\nPowerdrain,a,1,b,1\n"
             "CorrosiveFists,a,1\nSwiftStrikes,a,fast\n");
  // The commented row would give 9 and the misspelt Powerdrain row 1, so a 6 shows that neither
  // got in.
  EXPECT_EQ(RobotAbilitiesConfigData::Instance().PowerDrainData.BGDrainByHP, 6);
  EXPECT_EQ(RobotAbilitiesConfigData::Instance().CorrosionFistsData.DurationInSec, 0);
  const std::string errors = Errors();
  EXPECT_EQ(std::count(errors.begin(), errors.end(), '\n'), 3) << errors;

  // The game's own.
  const CustomRobotAbilityValues& bonus = CustomRobotAbilityValues::Instance();
  EXPECT_EQ(bonus.m_IncreasedSPDamage[4], 1.25f);
  // The last pair guards the lower end: 1.001 is a tenth of a percent above one, yet must come out
  // as 1 and not as 0.
  for (const auto& [value, percent] : {std::pair(bonus.m_IncreasedHP[0], 5),
                                       {bonus.m_IncreasedDamage[1], 8},
                                       {bonus.m_IncreasedHP[2], 12},
                                       {bonus.m_IncreasedHP[4], 20},
                                       {1.001f, 1}}) {
    EXPECT_EQ(CustomRobotAbilityValues::Percent(value), percent);
  }
}

TEST(PVPModValues, MissingNumbersAreNone) {
  // Potency 1 supplies a single number, so the second parameter has to fall back to 0. The others
  // get four, of which 9 is the third.
  UpperGame::GetModValues = [](eMods, ePotency potency) {
    return std::string(potency == ePotency::POTENCY_1 ? "7" : "7|8|9|10");
  };
  EXPECT_EQ(PVPModValues(eMods::PERFECT_BLOCK, ePotency::POTENCY_1).m_iParam2, 0);
  EXPECT_EQ(PVPModValues(eMods::PERFECT_BLOCK, ePotency::POTENCY_3).m_iParam3, 9);
}

}  // namespace
