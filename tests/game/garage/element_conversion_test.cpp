// Built robots get another element.
#include "game/garage/elements/element_conversion.h"

#include <gtest/gtest.h>

#include "game/garage/upper_garage.h"
#include "game/robots/custom_robot_handler.h"
#include "game/robots/owned_parts_info.h"
#include "game/robots/robots_info.h"
#include "game/state/purse/user_data.h"

namespace {

using enum eElement;

class ElementConversionTest : public testing::Test {
 protected:
  ElementConversionTest() {
    CRobotsInfo::Instance().LoadNow();
    UpperGarage::GetRequiredGold = [](int modules) { return std::optional(2 * modules); };
  }
  /// The elements of its parts from the head on; the last one also of all others.
  static CustomRobotData Build(std::initializer_list<eElement> elements) {
    COwnedPartsInfo& parts = COwnedPartsInfo::Instance();
    CustomRobotData robot;
    for (size_t i = 0; i < CustomRobotData::kParts; ++i) {
      const eElement element = std::data(elements)[std::min(i, elements.size() - 1)];
      const auto part = static_cast<eBodyPartType>(i);
      robot.m_custom_robot_part_info[i] = "hexley";
      robot.m_custom_robot_part_index[i] =
          parts.AddPartInOwnedList("hexley", part, element == NONE ? eLeague::GOLD : eLeague::ELEMENTAL, element);
    }
    robot.CalculateAPSnLeague();
    return robot;
  }
  static PlayerGameCurrency& Purse() { return UserData::Instance().m_objBalance; }
};

TEST_F(ElementConversionTest, ChangesElementalPartsForModules) {
  CustomRobotData robot = Build({DARKMATTER, FIRE, NONE});
  const int price = robot.GetConversionCost();
  Purse().SetElementalCurrency(FIRE, price - 1);
  EXPECT_FALSE(ElementConversion::ChangeElement(robot, FIRE));
  EXPECT_EQ(robot.GetElementCount(FIRE), 1);
  Purse().SetElementalCurrency(FIRE, price);
  EXPECT_TRUE(ElementConversion::ChangeElement(robot, FIRE));
  EXPECT_EQ(Purse().Fire(), 0);
  EXPECT_EQ(robot.GetElementCount(FIRE), 2);
  EXPECT_EQ(CustomRobotHandler::Instance().GetCustomRobotInfo(0)->GetElementCount(FIRE), 2);
}

TEST_F(ElementConversionTest, PaysForMissingModulesWithCash) {
  CustomRobotData robot = Build({FIRE});
  const int modules = robot.GetConversionCost();
  Purse().SetElementalCurrency(ICE, modules);
  EXPECT_EQ(ElementConversion::PriceOfWholeRobot(robot, ICE)->cash, 0);
  Purse().SetElementalCurrency(ICE, modules - 1);
  Purse().SetCash(1);
  EXPECT_FALSE(ElementConversion::ConvertWholeRobot(robot, ICE));
  Purse().SetCash(2);
  EXPECT_TRUE(ElementConversion::ConvertWholeRobot(robot, ICE));
  EXPECT_EQ(Purse().Ice(), 0);
  EXPECT_EQ(Purse().Cash(), 0);
  EXPECT_TRUE(robot.AllPartsElement(ICE));
}

TEST_F(ElementConversionTest, TransformsMetalForCashAlone) {
  CustomRobotData robot = Build({NONE});
  const int withAllStages = ElementConversion::PriceOfWholeRobot(robot, ICE)->cash;
  COwnedPartsInfo::Instance().UpgradePart("hexley", eBodyPartType::HEAD, 0, 3600);
  Purse().SetElementalCurrency(ICE, 50);
  Purse().SetCash(100000);
  const auto price = ElementConversion::ConvertWholeRobot(robot, ICE);
  ASSERT_TRUE(price);
  EXPECT_GT(price->cash, 0);
  EXPECT_LT(price->cash, withAllStages) << "one is paid already";
  EXPECT_EQ(Purse().Cash(), 100000 - price->cash);
  EXPECT_EQ(Purse().Ice(), 50);
  EXPECT_TRUE(robot.AllPartsElement(ICE));
  const auto head = COwnedPartsInfo::Instance().GetPartInfo("hexley", eBodyPartType::HEAD);
  EXPECT_EQ(head->m_lOwnedPartUpgradesInfo[0].m_lDeliveryTime, 0) << "that stage was one of gold";
}

/// They don't tell which copies a robot wears.
TEST_F(ElementConversionTest, ConvertsRobotsOfOldSaves) {
  auto robot = std::make_shared<CustomRobotData>(Build({FIRE}));
  for (size_t i = 0; i < CustomRobotData::kParts; ++i) {
    COwnedPartsInfo::Instance().EquipPart("hexley", static_cast<eBodyPartType>(i), 0, 0);
  }
  robot->m_custom_robot_part_index.fill(-1);
  CustomRobotHandler::Instance().SaveCustomRobot(robot);
  robot = CustomRobotHandler::Instance().GetCustomRobotInfo(0);
  Purse().SetElementalCurrency(ICE, robot->GetConversionCost());
  EXPECT_TRUE(ElementConversion::ChangeElement(*robot, ICE));
  EXPECT_TRUE(robot->AllPartsElement(ICE));
}

TEST_F(ElementConversionTest, LeavesUnfinishedRobotsAlone) {
  CustomRobotData robot = Build({FIRE});
  robot.m_custom_robot_part_info[1].clear();
  Purse().SetCash(100000);
  EXPECT_FALSE(ElementConversion::ConvertWholeRobot(robot, ICE));
  EXPECT_EQ(Purse().Cash(), 100000);
}

}  // namespace
