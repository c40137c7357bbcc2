/*
 * Writes saves as earlier releases left them, runs the conversion and checks what the save and its
 * readers hold afterwards. Save() puts raw keys in place, UpdateSaveToThisVersion() picks its
 * course by the stored version and the state of the tutorial, and the results are read back as
 * texts or through the classes that own the data. Later tests cover two neighbouring repairs:
 * parts that lost their robot's name and parts filed under another tier. Entries that are not
 * understood are expected to stay as they are.
 */
#include "game/robots/save_conversion.h"

#include "game/robots/custom_robot_handler.h"
#include "game/robots/owned_parts.h"
#include "game/robots/owned_robots_info.h"
#include "game/state/labels/utility_text.h"
#include "game/state/save/custom_player_pref.h"
#include "game/utils/device_info_android.h"
#include "game/utils/qv_android_native_manager.h"
#include "tests/game/robots/catalogue.h"

namespace {

using namespace CustomPlayerPref;

class OldSaveTest : public CatalogueTest {
 protected:
  OldSaveTest() {  // which know the running version
    QVAndroidNativeManager::Initilize();
    DeviceInfoAndroid::Initialize();
  }
  // Sets the raw keys directly, past the classes that own them, so a test must call it before
  // those classes read the save.
  static void Save(const std::map<std::string, std::string>& texts, const std::map<std::string, int>& numbers) {
    for (const auto& [key, text] : texts) SetString(key, text, true);
    for (const auto& [key, number] : numbers) SetInt(key, number, true);
  }
};

TEST_F(OldSaveTest, KeepsRobotsPartsAndWhatIsUnknown) {
  Save({{"WhatsNewVersion", "1.0.20"},
        {"OwnedRobot1", "Vantor"},
        {"OwnedRobot2", "tundrel"},
        {"Key_Tier1_Owned_Parts_Data", "HX,0,0,3,2,1|||QQ,1,0,1,0,1|||HX,1,0,1,1,0|||"},
        {"Key_Tier2_Owned_Parts_Data", "HX,0,1,1,0,1|||"},
        {"CUSTOM_ROBOT_2", "2,0,1,1,1|||Mira|||HX,,,DU,,|||,,,,,,,,,,"},
        {"SelectedRobotName", "custom_robot_1_2"},
        {"Temp_Parts_Data", ",hexley,,,,,"}},
       {{"OwnedRobotsListCount", 2},
        {"Vantor_PurchasedMainFrame", 3},
        {"Vantor_PurchasedPowerCore", 3},
        {"Vantor_PurchasedMotherBoard", 3},
        {"Vantor_PurchasedHydraulics", 3},
        {"Vantor_PurchasedCoolent", 2},
        {"custom_robot_1_2_PurchasedMainFrame", 5},
        {"TournamentTier", 2},
        {"USER_CASH", 40},
        {"New_Tutorial_State", -1}});
  UpdateSaveToThisVersion();

  const auto vantor = COwnedRobotsInfo::Instance().GetOwnedRobotInfo("vantor");
  EXPECT_EQ(vantor->m_iUpgradeStage, 3);
  EXPECT_EQ(vantor->m_eCurrLeague, eLeague::PLATINUM);
  // The second robot has no purchases on record and starts at the bottom.
  EXPECT_NE(GetString("OwnedRobotsData").find("tundrel,0,0,1"), std::string::npos);
  // The heads of both tiers are merged: 3 from the first and 1 from the second make 4, so the
  // lists behind the count hold four values, one per copy.
  EXPECT_EQ(GetString("Owned_Parts_Data"),
            "hexley-head,4,2|-1|-1|-1,1|0|0|0,0|0|0|0,0|0|0|1,-1|-1|-1|-1|||hexley-torso,1,2,1,0,0,-1");
  const auto built = CustomRobotHandler::Instance().GetCustomRobotInfo(2);
  EXPECT_EQ(built->m_custom_robot_part_index, (std::array{0, 0, -1, -1, -1, -1}));
  EXPECT_EQ(GetInt("USER_CASH"), 50);
  // No robot goes by QQ, so its entry stays under the old key while the hexley entries around it
  // are gone.
  EXPECT_EQ(GetString("Key_Tier1_Owned_Parts_Data"), "QQ,1,0,1,0,1|||");
  for (const char* key : {"OwnedRobot1", "OwnedRobotsListCount", "Vantor_PurchasedCoolent",
                          "Key_Tier2_Owned_Parts_Data", "custom_robot_1_2_PurchasedMainFrame"}) {
    EXPECT_FALSE(HasKey(key)) << key;
  }
  const int changes = ChangeCount();
  // Running again must not write anything. A second conversion would work on data that is already
  // in the new form.
  UpdateSaveToThisVersion();
  EXPECT_EQ(ChangeCount(), changes) << "it is done once";
}

TEST_F(OldSaveTest, StartsAnUnfinishedTutorialAgain) {
  // A tutorial state of 3 instead of -1 makes the difference to the test above: the robots, parts
  // and coins are thrown away instead of converted.
  Save({{"WhatsNewVersion", "1.0.98"},
        {"Key_Tier1_Owned_Parts_Data", "HX,0,0,3,2,1|||"},
        {"CUSTOM_ROBOT_0", "0,0,1,1,1|||Mira|||HX,,,,,|||,,,,,,,,,,"}},
       {{"New_Tutorial_State", 3}, {"TournamentTier", 1}, {"USER_CASH", 40}, {"USER_COIN", 900}});
  UpdateSaveToThisVersion();
  // The cash does not keep its 40 but is set to a new amount, while the coins lose their key
  // altogether.
  EXPECT_EQ(GetInt("USER_CASH"), 7);
  for (const char* key : {"USER_COIN", "CUSTOM_ROBOT_0", "New_Tutorial_State", "Owned_Parts_Data"}) {
    EXPECT_FALSE(HasKey(key)) << key;
  }
}

TEST_F(OldSaveTest, OthersOnlyGetTheNewVersion) {
  // Conversion stops short of 1.0.99. The parts of a version must be compared as numbers, since as
  // text 1.0.262 would sort before 1.0.98 and be converted.
  for (const char* version : {"", "null", "1.0.99", "1.0.262"}) {
    Save({{"WhatsNewVersion", version}}, {{"USER_CASH", 40}});
    UpdateSaveToThisVersion();
    EXPECT_EQ(GetInt("USER_CASH"), 40) << version;
    EXPECT_EQ(GetString("WhatsNewVersion"), Utility::GetAPKVersion()) << version;
  }
}

TEST_F(OldSaveTest, GivesNamelessPartsTheirRobotBack) {
  Catalogue();
  SetString("Owned_Parts_Data", "-head,2,-1|-1,3|0,0|0,3|0,-1|-1|||hexley-head,1,-1,2,0,0,-1", true);
  CheckAndUpdateVantorprimeKeys();
  // The nameless head goes to vantorprime with its numbers unchanged, and its entry now stands
  // behind hexley's.
  EXPECT_EQ(GetString("Owned_Parts_Data"), "hexley-head,1,-1,2,0,0,-1|||vantorprime-head,2,-1|-1,3|0,0|0,3|0,-1|-1");
}

TEST_F(OldSaveTest, CountsPartsByTier) {
  Catalogue();
  constexpr auto kHead = eBodyPartType::HEAD;
  Save({{"Key_Tier1_Owned_Parts_Data", "HX,0,2,2,1,1|||QQ,HEAD,0,1,0,1|||HX,wing,0,1,0,1|||HX,0,0,1,0,1"}}, {});
  // The first call of Instance() reads and sorts the saved parts, so the keys may be checked only
  // after it.
  OwnedParts& parts = OwnedParts::Instance();
  // A part given by name is rewritten as its number, HEAD as 0, even for the unknown QQ. A wing is
  // no part, and its entry is kept word for word.
  EXPECT_EQ(GetString("Key_Tier1_Owned_Parts_Data"), "QQ,0,0,1,0,1|||HX,wing,0,1,0,1|||") << "no part gets lost";
  EXPECT_EQ(GetString("Key_Tier3_Owned_Parts_Data"), "HX,0,2,2,1,1|||") << "each tier has its own";
  parts.AddPartInOwnedList("Vantor", kHead, eTier::UW2, 1);
  parts.EquipPart("Vantor", kHead, eTier::UW2);
  EXPECT_TRUE(parts.IsPartAvailable("vantor", kHead, eTier::UW2));
  // The only copy is in use now, so the part is still available but no longer counts as owned.
  EXPECT_FALSE(parts.IsAllreadyOwned("Vantor", kHead, eTier::UW2));
  parts.EquipPart("vantor", kHead, eTier::UW2);
  parts.EquipPart("vantor", kHead, eTier::UW2);
  // Further equipping takes the remaining count below zero, to -1. The spelling of the robot's
  // name differs between these calls and still finds the same entry.
  EXPECT_EQ(parts.GetOwnedPart("VANTOR", kHead, eTier::UW2)->m_iRemCnt, -1);

  DeleteKey("Key_Tier3_Owned_Parts_Data");
  // The parts are held in memory, so deleting the key is not enough. This call makes them follow
  // the save again.
  OnSaveReplaced();
  EXPECT_FALSE(parts.IsAllreadyOwned("hexley", kHead, eTier::HLX1));
}

}  // namespace
