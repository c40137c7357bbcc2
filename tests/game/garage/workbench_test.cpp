// Parts on the robot that the player builds: tried on, bought, put on.
#include "game/garage/parts/workbench.h"

#include <gtest/gtest.h>

#include "game/menu/main_controller.h"
#include "game/robots/custom_robot_handler.h"
#include "game/robots/owned_parts_info.h"
#include "game/robots/player_robot_info.h"
#include "game/robots/robots_info.h"
#include "game/state/purse/user_data.h"

namespace {

using enum eBodyPartType;

class WorkbenchTest : public testing::Test {
 protected:
  WorkbenchTest() {
    CRobotsInfo::Instance().LoadNow();
    MainController::m_objCustomRobotData = std::make_shared<CustomRobotData>();
    MainController::m_objTempCustomRobotData = std::make_shared<CustomRobotData>();
  }
  static PartKey Metal(const char* robot, eBodyPartType part, eLeague league = eLeague::BRONZE) {
    return {robot, part, league};
  }
  static int Price(const PartKey& part) { return part.InCatalogue()->m_objCost.Coins(); }
  static PlayerGameCurrency& Purse() { return UserData::Instance().m_objBalance; }
  static PartKey Saved(eBodyPartType part) {
    const auto robot = CustomRobotHandler::Instance().GetCustomRobotInfo(0);
    return robot ? PartKey::In(*robot, part) : PartKey();
  }
};

TEST_F(WorkbenchTest, BuysWithTheLastCoinButNotWithOneLess) {
  const PartKey head = Metal("hexley", HEAD);
  Purse().SetCoins(Price(head) - 1);
  EXPECT_FALSE(Workbench::Buy(head, false));
  EXPECT_EQ(Purse().Coins(), Price(head) - 1);
  EXPECT_TRUE(COwnedPartsInfo::Instance().m_dictOwnedParts.IsEmpty());
  EXPECT_TRUE(Saved(HEAD).robot.empty());

  Purse().SetCoins(Price(head));
  Workbench::TryOn(head);
  const auto bought = Workbench::Buy(head, false);
  ASSERT_TRUE(bought);
  EXPECT_EQ(Purse().Coins(), 0);
  EXPECT_EQ(bought->Owned()->m_iSlotsUsed, 0);
  EXPECT_EQ(Workbench::Worn(HEAD), *bought);
  EXPECT_EQ(Saved(HEAD), *bought);
  EXPECT_FALSE(Workbench::IsAnyOnTrial());
}

TEST_F(WorkbenchTest, AnotherPartFreesTheOldOne) {
  Purse().SetCash(1000);
  const PartKey first = *Workbench::Buy(Metal("hexley", TORSO), true);
  const PartKey second = *Workbench::Buy(Metal("hexley", TORSO), true);
  EXPECT_EQ(first.Owned()->m_iSlotsUsed, -1);
  EXPECT_FALSE(Workbench::PutOn(second)) << "it is on the robot";
  EXPECT_TRUE(Workbench::PutOn(first));
  EXPECT_EQ(second.Owned()->m_iSlotsUsed, -1);
  EXPECT_EQ(Saved(TORSO), first);
}

TEST_F(WorkbenchTest, ThePlayersOwnRobotGetsThePartToo) {
  Purse().SetCash(1000);
  Workbench::Buy(Metal("hexley", HEAD), true);
  UserData::Instance().SetPlayerRobotName(MainController::m_objCustomRobotData->CustomRobotName());
  const PartKey torso = *Workbench::Buy(Metal("hexley", TORSO), true);
  EXPECT_EQ(PartKey::In(*UserData::Instance().m_objSelectedRobot->CustomRobotData, TORSO), torso);
}

TEST_F(WorkbenchTest, SellsNothingThatTheCatalogueOnlyLends) {
  Purse().SetCoins(1000000);
  EXPECT_FALSE(Workbench::Buy(Metal("nobody", HEAD), false));
  EXPECT_EQ(Purse().Coins(), 1000000);
}

TEST_F(WorkbenchTest, TellsWhatAPartOnTrialWouldChange) {
  Purse().SetCash(10000);
  Workbench::Buy(Metal("hexley", HEAD, eLeague::SILVER), true);
  const int rank = MainController::m_objCustomRobotData->CustomRobotHPS().Rank();
  const auto projected = [](const PartKey& part) {
    Workbench::TryOn(part);
    return Workbench::ProjectedStrength().Rank();
  };
  EXPECT_LT(projected(Metal("hexley", HEAD, eLeague::BRONZE)), rank);
  EXPECT_EQ(projected(Metal("hexley", HEAD, eLeague::SILVER)), rank);
  EXPECT_GT(projected(Metal("hexley", HEAD, eLeague::GOLD)), rank);
  EXPECT_TRUE(Workbench::IsAnyOnTrial());
  Workbench::TryOn(Workbench::Worn(HEAD));
  EXPECT_FALSE(Workbench::IsAnyOnTrial()) << "the robot wears it already";
}

TEST_F(WorkbenchTest, KeepsElementsApart) {
  COwnedPartsInfo& parts = COwnedPartsInfo::Instance();
  for (const auto& [league, element] : {std::pair(eLeague::BRONZE, eElement::NONE),
                                        {eLeague::ELEMENTAL, eElement::ICE},
                                        {eLeague::ELEMENTAL, eElement::FIRE}}) {
    parts.AddPartInOwnedList("hexley", HEAD, league, element);
  }
  EXPECT_EQ(Workbench::OwnedParts(HEAD, eLeague::BRONZE, eElement::NONE).size(), 1u);
  const std::vector<PartKey> ice = Workbench::OwnedParts(HEAD, eLeague::ELEMENTAL, eElement::ICE);
  ASSERT_EQ(ice.size(), 1u);
  EXPECT_EQ(ice[0].ToString(), "hexley-HEAD-ELEMENTAL-ICE-1");
  EXPECT_EQ(PartKey::Read(ice[0].ToString()), ice[0]);
  Workbench::PutOn(ice[0]);
  EXPECT_TRUE(Workbench::IsOfOtherElement(eElement::FIRE));
  EXPECT_FALSE(Workbench::IsOfOtherElement(eElement::ICE));
}

}  // namespace
