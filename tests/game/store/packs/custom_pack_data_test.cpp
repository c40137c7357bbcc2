/*
 * Reads custom packs from a master table, picks those for the store and swaps bought ones for
 * others of the same price. The master table says what a pack holds, Parts.txt explains the parts
 * it names, and CustomPacks_v1.txt lists the packs for the store. RefreshStoreCustomPacks builds
 * the store list from these, from the purchases and from the robots owned. The last test checks
 * that downloaded pictures replace the built-in ones.
 */
#include "game/store/packs/custom_pack_data.h"

#include "engine/render/picture.h"
#include "game/menu/base_screen.h"
#include "game/robots/owned_robots_info.h"
#include "game/state/upper_game.h"
#include "tests/game/robots/catalogue.h"
#include "tests/game/store/offers/another_save.h"
#include "tests/game/utils/plugins_and_services.h"

namespace {

// Behind the two numbers after the price, items come in groups of three fields. The second small1
// repeats an id, broken1 names an unknown part and broken2 is too short, so these three are
// dropped.
constexpr const char* kPacks =
    "small1,s1_nc_,t,null,,5$ Pack,2,0,COINS,100\n"
    "small2,s2_nc_,t,null,,5$ Pack,,10,,,,CASH,5,,PART,1,fist\n"
    "small3,s3,t,null,,5$ Pack,1,0,BOOST,2,fullhealth\n"
    "robots,com.robotpack_x,t,null,,10$ Pack,1,0,LEGENDROBOT,1,hexley-BRONZE,LEGENDROBOT,1,kordath-GOLD\n"
    "SMALL1,other,t,null,,5$ Pack,1,0\n"
    "small1,twice,t,null,,5$ Pack,1,0\n"
    "new_group,n1,t,null,,7$ Pack,3,0\n"
    "broken1,b1,t,null,,5$ Pack,1,0,PART,1,nothing\n"
    "broken2,b2,t\n";

class CustomPacksTest : public CatalogueTest {
 protected:
  CustomPacksTest() {
    Catalogue();
    WriteTable("custompack/Parts.txt", "Fist,R_HANDS,grimbolt,SILVER,NONE\nbad,R_HANDS,grimbolt,PAPER,NONE\n");
    WriteTable("custompack/CustomPackMaster.txt", kPacks);
    // Rows 1 and 4 set no conditions and reach the store. Row 2 names an unknown pack, and rows 3
    // and 5 have an entry among the conditions that keeps them out.
    WriteTable("custompack/CustomPacks_v1.txt",
               "1,-,-,-,-,small1\n2,-,-,-,-,nobody\n3,5,-,-,-,small3\n4,-,-,-,-,robots\n5,-,-,-,x,small2\n");
  }
  static std::string Ids(const std::vector<std::shared_ptr<CustomPack>>& packs) {
    std::string ids;
    for (const auto& pack : packs) ids += pack->m_CustomPackId + " ";
    return ids;
  }
  // Refreshes first, since purchases and new robots show in the list only after that.
  static std::string InStore() {
    CustomPackData::Instance().RefreshStoreCustomPacks();
    return Ids(CustomPackData::Instance().CustomPackList());
  }
};

TEST_F(CustomPacksTest, ReadsWhatIsRight) {
  const CustomPackData& packs = CustomPackData::Instance();
  // SMALL1 is a pack of its own here, although the lookup below finds small2 whatever the case and
  // outer spaces.
  EXPECT_EQ(Ids(packs.CustomPackDataList()), "small1 small2 small3 robots SMALL1 new_group ");
  const auto pack = packs.GetCustomPackForProductId("s2_nc_");
  // The first group of three is empty and skipped, which leaves CASH and PART.
  ASSERT_EQ(pack->ItemList.size(), 2u) << "items may be left out";
  // The fields of the part's row follow without its id. The pack says fist and the table Fist.
  EXPECT_EQ(pack->ItemList[1].ItemInfo, (std::vector<std::string>{"R_HANDS", "grimbolt", "SILVER", "NONE"}));
  BaseScreen::SelectDefaultLangauge();
  EXPECT_EQ(pack->DiscntText(), "10% OFF");
  EXPECT_EQ(packs.GetCustomPackIndexForPackId(" Small2 "), 1);
  EXPECT_EQ(packs.GetCustomPackIndexForProductId("none"), -1);
}

TEST_F(CustomPacksTest, PutsNewPacksInThePlaceOfBoughtOnes) {
  EXPECT_EQ(InStore(), "small1 robots ");
  const CustomPackData& packs = CustomPackData::Instance();
  packs.GetCustomPackForPackId("small3")->SetPurchased(true);
  // The product s3 lacks the _nc_ that those of small1 and small2 have, so the mark doesn't stay.
  EXPECT_FALSE(packs.GetCustomPackForPackId("small3")->IsPurchased()) << "it can be bought again";
  packs.GetCustomPackForPackId("small1")->SetPurchased(true);
  EXPECT_EQ(InStore(), "small1 robots ") << "the system is off";
  EXPECT_EQ(packs.GetPriceGroupPackFromStore(PriceGroup::Doller5_Pack), "");

  UpperGame::GetExperimentVariable = [](const std::string& name) {
    return std::string(name == "SmartPriceGrpSystem" ? "True" : "");
  };
  ReplaceSaveByItsCopy();
  // Read without InStore(), because replacing the save has to refresh the list by itself. The new
  // pack takes the place of small1, ahead of robots.
  EXPECT_EQ(Ids(CustomPackData::Instance().CustomPackList()), "small2 robots ") << "the best of its price";
  EXPECT_EQ(packs.GetPriceGroupPackFromStore(PriceGroup::Doller5_Pack), "s2_nc_");
  COwnedRobotsInfo::Instance().AddRobotInOwnedList("hexley", eLeague::BRONZE);
  EXPECT_EQ(InStore(), "small2 robots ");
  // The pack holds kordath in GOLD, but owning it in BRONZE is enough: robots count, not leagues.
  COwnedRobotsInfo::Instance().AddRobotInOwnedList("kordath", eLeague::BRONZE);
  EXPECT_EQ(InStore(), "small2 ") << "he has all its robots";
}

class PackPicturesTest : public PluginsAndServices {};

TEST_F(PackPicturesTest, ComeFromTheMaker) {
  ContentPack pack;
  pack.Write("HalvaneGamesData/game_variable_api_files/cdn_files_android/custompack/CustomPackMaster.txt",
             "a,a,t,menuprefabs/cards/career,none_such,5$ Pack,1,0\n");
  const CustomPackData& packs = CustomPackData::Instance();
  const auto a = packs.GetCustomPackForPackId("a");
  ASSERT_TRUE(a);
  // Taken before the download, to tell the built-in picture from the one that replaces it.
  const int ownWidth = a->GetCardImage()->Width();
  packs.DownloadImages();
  RunFramesUntil([&] { return a->m_StoreCardImg.IsDownloaded(); });
  EXPECT_NE(a->GetCardImage()->Width(), ownWidth);
  EXPECT_FALSE(a->GetPopupImage());
}

}  // namespace
