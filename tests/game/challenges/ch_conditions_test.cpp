// Which robots may enter a challenge, and what its player is offered else.
#include "game/challenges/ch_conditions.h"

#include "game/career/tournament.h"
#include "game/robots/built_robots.h"
#include "game/robots/custom_robot_handler.h"
#include "game/robots/owned_parts_info.h"
#include "game/state/table_lines.h"
#include "tests/game/challenges/challenge_test.h"
#include "tests/game/home/home_test.h"

namespace {

using enum eElement;

int AddPart(const char* robot, eBodyPartType part, eLeague league, eElement element = NONE) {
  return COwnedPartsInfo::Instance().AddPartInOwnedList(robot, part, league, element);
}

/// Of the robot's parts, and selected. An element makes them elemental.
void Build(int slot, const char* robot, eElement element = NONE) {
  const eLeague league = element == NONE ? eLeague::BRONZE : eLeague::ELEMENTAL;
  std::array<std::string, 6> robots;
  std::array<eLeague, 6> leagues;
  std::array<eElement, 6> elements;
  std::array<int, 6> copies{};
  robots.fill(robot);
  leagues.fill(league);
  elements.fill(element);
  for (size_t i = 0; i < copies.size(); ++i) copies[i] = AddPart(robot, static_cast<eBodyPartType>(i), league, element);
  Globals::CreateNewByorRobot(slot, robots, leagues, elements, copies, "Mine");
  UserData::Instance().SetPlayerRobotName(fmt::format("custom_robot_1_{}", slot));
}

/// What the challenge's screen would show.
std::string Buttons(const std::string& conditions) {
  const ChChallenge challenge("table", TableLine("CH1," + conditions));
  const ChConditions::Answer answer = ChConditions::DoesPlayerFulfillAllChCond(challenge);
  if (answer.isFulfilled) return "Go";
  if (!answer.m_CompatibleRobot || answer.m_ShowHelpBtn) return "Help";
  return std::string(answer.m_ShowEquipBtn ? "Equip" : "") + (answer.m_ShowInstantBtn ? "Instant" : "") +
         (answer.m_ShowInfoBtn ? " info" : "");
}

struct Case {
  const char* conditions;
  const char* buttons;
};
void Expect(std::initializer_list<Case> cases) {
  for (const Case& expected : cases) EXPECT_EQ(Buttons(expected.conditions), expected.buttons) << expected.conditions;
}

TEST_F(ChallengeTest, ConditionsForAStockRobot) {
  EXPECT_EQ(Buttons("C_C0:10"), "Help") << "there is no robot";
  TakeRobot("vantor");
  TakeRobot("hexley");
  Expect({
      {"C_C0:10", "Go"},
      {"C_C0:0", "Help"},  // there is none to equip
      {"C_C0:6,C_V0:1", "Go"},
      {"C_C0:6,C_V0:2", "Help"},
      {"C_C0:6,C_V0:many", "Help"},
      {"C_C0:9", "Go"},
      {"C_C0:11,C_V0:Hexley", "Go"},
      {"C_C0:11,C_V0:vantor", "Equip"},
      {"C_C0:11,C_V0:grimbolt", "Instant"},
      {"C_C0:12,C_V0:1", "Go"},
      {"C_C0:12,C_V0:2", "Help"},
      {"C_C0:1,C_V0:grimbolt-TORSO-SILVER", "Help"},
      {"C_C0:14", ""},
      {"C_C0:3", ""},
      {"C_C0:10,C_C1:11,C_V1:vantor", "Equip"},
      {"C_C0:11,C_V0:vantor,C_C1:6,C_V1:9", "Equip"},  // the first that fails tells
  });
  Build(2, "hexley");
  UserData::Instance().SetPlayerRobotName("hexley");
  EXPECT_EQ(Buttons("C_C0:0"), "Equip");
}

TEST_F(ChallengeTest, ConditionsForABuiltRobot) {
  Build(0, "hexley");
  AddPart("grimbolt", eBodyPartType::TORSO, eLeague::SILVER);
  AddPart("hestor", eBodyPartType::HEAD, eLeague::ELEMENTAL, ICE);
  Expect({
      {"C_C0:0", "Go"},
      {"C_C0:1,C_V0:hexley-TORSO-BRONZE", "Go"},
      {"C_C0:1,C_V0:Grimbolt-TORSO-SILVER", "Equip"},
      {"C_C0:1,C_V0:grimbolt-TORSO-GOLD", "Instant"},
      {"C_C0:1,C_V0:DARAZ-HEAD-BRONZE", "Help"},
      {"C_C0:1,C_V0:grimbolt", "Help"},
      {"C_C0:16,C_V0:hexley-HEAD-BRONZE|grimbolt-TORSO-SILVER||||", "Equip"},
      {"C_C0:16,C_V0:hestor-HEAD-ELEMENTAL|hexley-TORSO-BRONZE||||", "Equip"},
      {"C_C0:16,C_V0:hexley-HEAD-BRONZE|||||", "Go"},
      {"C_C0:16,C_V0:hexley-HEAD-BRONZE||||grimbolt-R_LEGS-GOLD|", ""},
      {"C_C0:16,C_V0:hexley-HEAD-BRONZE", "Help"},
      {"C_C0:13,C_V0:ICE", "Instant"},
      {"C_C0:14", "Instant"},
  });
  Build(1, "hexley", ELECTRIC);
  Expect({
      {"C_C0:14", "Go"},
      {"C_C0:13,C_V0:ELECTRIC", "Go"},
      {"C_C0:13,C_V0:ICE", "Instant"},
      {"C_C0:15,C_V0:6-ELECTRIC", "Go"},
      {"C_C0:15,C_V0:3-ICE", "Help"},
      {"C_C0:15,C_V0:3-ELECTRIC,C_C1:11,C_V1:vantor", "Help"},  // as the first has left it
      {"C_C0:1,C_V0:hestor-HEAD-ELEMENTAL-ICE", "Help"},        // elements don't mix
  });
  for (const char* chosen : {"custom_robot_1_0", "hexley"}) {
    UserData::Instance().SetPlayerRobotName(chosen);
    Expect({{"C_C0:14", "Equip"}, {"C_C0:13,C_V0:ELECTRIC", "Equip"}});
  }
}

TEST_F(ChallengeTest, AChallengeIsLockedUntilItsConditionIsMet) {
  const auto isLocked = [](const std::string& fields) {
    return ChConditions::CheckChallengeLockCondition(ChChallenge("table", TableLine("CH1," + fields)));
  };
  TakeRobot("hexley");
  EXPECT_FALSE(isLocked("C_C0:10"));
  EXPECT_TRUE(isLocked("C_UC:CC_UC_OWN_ROBOT,C_UV:vantor"));
  EXPECT_FALSE(isLocked("C_UC:2,C_UV:Hexley"));
  EXPECT_FALSE(isLocked("C_UC:CC_UC_EQUIP_ROBOT,C_UV:Hexley"));
  EXPECT_TRUE(isLocked("C_UC:CC_UC_EQUIP_BYOR"));
  EXPECT_TRUE(isLocked("C_UC:CC_UC_CROSS_TIER,C_UV:soon"));
  constexpr const char* kTier = "C_UC:CC_UC_CROSS_TIER,C_UV:1-0";
  EXPECT_TRUE(isLocked(kTier));
  Tournament::Instance().EnterTier(1);
  EXPECT_TRUE(isLocked(kTier));
  Tournament::Instance().WinTournamentFight(1, 0);
  EXPECT_FALSE(isLocked(kTier));
}

TEST_F(HomeTest, EquipPutsOnWhatAChallengeAsksFor) {
  Build(1, "hexley");
  AddPart("grimbolt", eBodyPartType::TORSO, eLeague::SILVER);
  COwnedRobotsInfo::Instance().AddRobotInOwnedList("vantor", eLeague::BRONZE);
  UserData::Instance().SetPlayerRobotName("vantor");
  const ChChallenge challenge("table",
                              TableLine("CH1,C_C0:0,C_C1:1,C_V1:Grimbolt-TORSO-SILVER,C_C2:1,C_V2:vantor-HEAD-GOLD"));
  ChConditions::Equip(challenge);
  Frame();
  EXPECT_EQ(UserData::Instance().PlayerRobotName(), "custom_robot_1_1");
  const auto robot = CustomRobotHandler::Instance().GetCustomRobotInfo(1);
  EXPECT_EQ(robot->m_custom_robot_part_info[1], "grimbolt");
  EXPECT_EQ(robot->m_custom_robot_part_info[0], "hexley") << "the player has no other head";
  EXPECT_TRUE(COwnedPartsInfo::Instance().IsPartOwned("hexley", eBodyPartType::TORSO, eLeague::BRONZE, NONE));
}

}  // namespace
