#include "game/robots/owned_parts_info.h"

#include "game/robots/built_robots.h"
#include "game/robots/custom_robot_handler.h"
#include "game/state/globals_player.h"
#include "game/state/purse/owned_anims.h"
#include "tests/game/robots/catalogue.h"

namespace {

constexpr auto kHead = eBodyPartType::HEAD;

class OwnedPartsTest : public CatalogueTest {
 protected:
  OwnedPartsTest() { Catalogue(); }
  static COwnedPartsInfo& Owned() { return COwnedPartsInfo::Instance(); }
  static std::string Saved() { return CustomPlayerPref::GetString("Owned_Parts_Data"); }
  static void Read(const std::string& data) {
    CustomPlayerPref::SetString("Owned_Parts_Data", data, true);
    COwnedPartsInfo::ReInit();
  }
};

TEST_F(OwnedPartsTest, ReadsOldAndNewRecordsAndLosesNone) {
  const int64_t past = Globals::GetDateTime().AddSeconds(-1).Ticks();
  Read(
      fmt::format("hexley-head,3,-1|0|-1,3|0|7,{}|0|0,1|4|0|||vantor-r_hands,2,-1|1,0|0,0|0,4|2,-1|3|||"
                  "hexley-tail,1,0,0,0,0|||hexley-torso,2,0|0,0,0|0,0|0|||vantor-r_hands,1,-1,0,0,0",
                  past));
  EXPECT_EQ(Saved(),
            "hexley-head,3,-1|0|-1,4|0|7,0|0|0,1|4|0,-1|0|-1|||vantor-r_hands,2,-1|1,0|0,0|0,4|2,0|-1|||"
            "hexley-tail,1,0,0,0,0|||hexley-torso,2,0|0,0,0|0,0|0|||vantor-r_hands,1,-1,0,0,0");
  EXPECT_EQ(Owned().GetPartAPS("Hexley", kHead, 0).Rank(), 11) << "16 percent of 55 + 4 x 3";
}

TEST_F(OwnedPartsTest, FindsFreeCopies) {
  int badges = 0;
  COwnedPartsInfo::OnOwnedBadgeDue.Add([&] { ++badges; });
  for (int copy = 0; copy < 3; ++copy) {
    EXPECT_EQ(Owned().AddPartInOwnedList("Hexley", kHead, eLeague::BRONZE, eElement::NONE), copy);
  }
  EXPECT_EQ(badges, 3);
  EXPECT_EQ(Owned().AddPartInOwnedList("hexley", kHead, eLeague::ELEMENTAL, eElement::NONE), 3);
  EXPECT_TRUE(Owned().IsPartOwned("hexley", kHead, eLeague::ELEMENTAL, eElement::FIRE));
  EXPECT_EQ(Saved(), "") << "whoever adds parts saves them";
  Owned().EquipPart("hexley", kHead, 0, 2);
  EXPECT_EQ(Owned().GetPartIndex("hexley", kHead, eLeague::BRONZE, eElement::NONE), 1);
  Owned().EquipPart("hexley", kHead, 1, 1);
  Owned().EquipPart("hexley", kHead, 2, 1);
  EXPECT_FALSE(Owned().IsPartOwned("hexley", kHead, eLeague::BRONZE, eElement::NONE));
  EXPECT_TRUE(Owned().IsPartUnlocked("hexley", kHead, eLeague::BRONZE, eElement::NONE));
  EXPECT_FALSE(Owned().GetPartInfo("vantor", kHead));
  EXPECT_THROW(Owned().GetCurrentLeague("hexley", kHead, 4), std::out_of_range);
}

TEST_F(OwnedPartsTest, ChangesLeaguesAndElements) {
  Owned().AddPartInOwnedList("hexley", kHead, eLeague::PLATINUM, eElement::NONE);
  Owned().FullUpgradePart("hexley", kHead, 0);
  Owned().TransformPart("hexley", kHead, 0, eElement::ICE);
  EXPECT_EQ(Saved(), "hexley-head,1,-1,0,0,4,3");
  Owned().UpgradePart("hexley", kHead, 0, 0);
  Owned().ChangeElement("hexley", kHead, 0, eElement::NONE);
  Owned().ChangeElement("hexley", kHead, 0, eElement::ELECTRIC);
  EXPECT_EQ(Saved(), "hexley-head,1,-1,1,0,4,2");
  Owned().TransformPart("hexley", kHead, 0, eElement::ICE);
  EXPECT_EQ(Saved(), "hexley-head,1,-1,0,0,4,3") << "there is no higher league";
  Owned().AddPartInOwnedList("hexley", kHead, eLeague::SILVER, eElement::NONE);
  Owned().ConvertAndUpgrade("hexley", kHead, 1, eLeague::ELEMENTAL, eElement::DARKMATTER);
  EXPECT_EQ(Owned().GetPartAPS("hexley", kHead, 1).Rank(), Owned().GetPartAPS("hexley", kHead, 0).Rank());
}

TEST_F(OwnedPartsTest, BuiltRobotsLastAndKeepWhatTheCatalogueHasForgotten) {
  std::array<eElement, 6> elements;
  elements.fill(eElement::NONE);
  elements[0] = eElement::ICE;
  std::array<eLeague, 6> leagues = {eLeague::ELEMENTAL};
  std::array<std::string, 6> parts;
  parts.fill("hexley");
  for (size_t part = 0; part < 6; ++part) {
    Owned().AddPartInOwnedList("hexley", static_cast<eBodyPartType>(part), leagues[part], elements[part]);
  }
  EXPECT_FALSE(Globals::AllBYORSlotsUsed());
  Globals::CreateNewByorRobot(0, parts, leagues, elements, {}, "Iron ||| Lady");
  EXPECT_EQ(Globals::GetNoOfCustomRobotsOwnedCountForStats(), 1);
  EXPECT_EQ(Globals::NoOfCustomRobotsOwned(eTier::UW1), 1);
  EXPECT_EQ(CustomRobotHandler::Instance().GiveBYOREmptySlot(), 1);
  EXPECT_TRUE(CustomRobotHandler::Instance().IsElementRobotOwned());
  EXPECT_EQ(Saved().substr(0, 22), "hexley-head,1,0,0,0,4,");

  const auto robot = CustomRobotHandler::Instance().GetCustomRobotInfo(0);
  ASSERT_TRUE(robot);
  EXPECT_EQ(robot->CustomRobotName(), "custom_robot_1_0");
  EXPECT_EQ(robot->m_custom_robot_HPS.Rank(), 56) << "16 percent of 152 and the rest of 38";
  EXPECT_EQ(robot->IsAnyPartElement(), eElement::ICE);
  EXPECT_EQ(robot->GetConversionCost(), 10);
  EXPECT_EQ(robot->GetUpgradeCount(), 28);
  const auto& moves = robot->m_custom_robot_anim_info;
  EXPECT_EQ(moves[5], "ruvuzod");
  EXPECT_TRUE(moves[1] == moves[2] && moves[1] == moves[3]);
  EXPECT_EQ(OwnedAnims::Instance().GetOwnedAnim(moves[0], eCustomRobotAnimTypes::INTRO)->m_iRemCnt, 0) << "it is worn";

  // A part and a move of robots that this catalogue does not have.
  const std::string data = "9,0,0,0,0|||Old|||HX,QQ,,,,|||RU,QQ,,,,,,,,,";
  CustomPlayerPref::SetString("CUSTOM_ROBOT_9", data, true);
  const auto old = CustomRobotHandler::Instance().GetCustomRobotInfo(9);
  ASSERT_TRUE(old);
  EXPECT_EQ(old->GetTotalPartCount(), 1);
  EXPECT_EQ(Globals::GetNoOfCustomRobotsOwnedCountForStats(), 2) << "the last slot counts, too";
  CustomRobotHandler::Instance().SaveCustomRobot(old);
  EXPECT_NE(CustomPlayerPref::GetString("CUSTOM_ROBOT_9").find("HX,QQ,,,,|||RU,QQ,,,,,,,,,|||-1,-1"),
            std::string::npos);
  CustomPlayerPref::SetString("CUSTOM_ROBOT_2", "?", true);
  EXPECT_FALSE(CustomRobotHandler::Instance().GetCustomRobotInfo(2));
}

}  // namespace
