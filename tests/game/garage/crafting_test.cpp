// Parts made from cores and steel.
#include "game/garage/crafting/crafting.h"

#include <gtest/gtest.h>

#include "engine/core/text.h"
#include "game/garage/crafting/crafting_screen.h"
#include "game/robots/owned_parts_info.h"
#include "game/robots/robots_info.h"
#include "game/state/purse/user_data.h"
#include "tests/game/home/home_test.h"

namespace {

class CraftingTest : public testing::Test {
 protected:
  CraftingTest() { CRobotsInfo::Instance().LoadNow(); }
  static PlayerGameCurrency& Purse() { return UserData::Instance().m_objBalance; }
};

TEST_F(CraftingTest, TakesTheLastCoreAndTheLastSteel) {
  const PartKey part{"hexley", eBodyPartType::TORSO, eLeague::SILVER};
  const Crafting::Price price = *Crafting::PriceOf(part);
  struct Case {
    int cores, steel;
    const char* shortage;
  };
  for (const Case& test : {Case{-1, -1, "x_cores_steel_text"}, {-1, 0, "x_cores_text"}, {0, -1, "x_steel_text"}}) {
    Purse().SetRobotCores("hexley", price.cores + test.cores);
    Purse().SetSteel(price.steel + test.steel);
    EXPECT_EQ(Crafting::FindShortage(part).Text("x"), test.shortage);
    EXPECT_FALSE(Crafting::Craft(part));
    EXPECT_EQ(Purse().Steel(), price.steel + test.steel);
  }
  Purse().SetRobotCores("hexley", price.cores);
  Purse().SetSteel(price.steel);
  EXPECT_TRUE(Crafting::Craft(part));
  EXPECT_EQ(Purse().GetRobotCores("hexley"), 0);
  EXPECT_EQ(Purse().Steel(), 0);
  EXPECT_TRUE(COwnedPartsInfo::Instance().IsPartOwned("hexley", part.part, part.league, eElement::NONE));
}

TEST_F(CraftingTest, ListsRobotsWithMostCoresFirst) {
  const std::vector<Crafting::RobotCores> before = Crafting::SortScrollList();
  Purse().SetRobotCores(before[3].m_sCoreName, 5);
  Purse().SetRobotCores(before[2].m_sCoreName, 5);
  Purse().SetRobotCores(before.back().m_sCoreName, 9);
  const std::vector<Crafting::RobotCores> now = Crafting::SortScrollList();
  ASSERT_EQ(now.size(), before.size());
  const size_t expected[] = {before.size() - 1, 2, 3, 0, 1, 4};
  for (size_t i = 0; i < std::size(expected); ++i) {
    EXPECT_EQ(now[i].m_sCoreName, before[expected[i]].m_sCoreName) << i;
  }
}

using CraftingScreenTest = HomeTest;

TEST_F(CraftingScreenTest, ShowsACardOfEachChosenPart) {
  Menu().ShowScreen(ScreenNames::CRAFTING_SCREEN, true);
  Frame(2);
  const Object& screen = *Menu().Screen<CraftingScreen>()->object;
  for (const char* part : {"torso", "l_legs"}) {
    screen.Need<Control>(part).Tap();
    screen.Need<Control>("info_button").Tap();
    const std::string card = screen.Need("details").GetBelow<Ugui_PartContainer>()->object->Name();
    EXPECT_NE(ToLower(card).find(part), card.npos) << card;
  }
}

}  // namespace
