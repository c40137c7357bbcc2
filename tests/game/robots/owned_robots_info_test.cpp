#include "game/robots/owned_robots_info.h"

#include "engine/app/device_clock.h"
#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/state/globals.h"
#include "game/state/globals_player.h"
#include "game/state/globals_saved.h"
#include "game/state/purse/user_data.h"
#include "game/state/save/custom_player_pref.h"
#include "tests/game/robots/catalogue.h"

namespace {

class OwnedRobotsTest : public CatalogueTest {
 protected:
  OwnedRobotsTest() { Catalogue(); }
  static COwnedRobotsInfo& Owned() { return COwnedRobotsInfo::Instance(); }
  static std::string Saved() { return CustomPlayerPref::GetString("OwnedRobotsData"); }
  static void Read(const std::string& data) {
    CustomPlayerPref::SetString("OwnedRobotsData", data, true);
    COwnedRobotsInfo::ReInit();
  }
  static std::string Ticks(double secondsFromNow) {
    return std::to_string(Globals::GetDateTime().AddSeconds(secondsFromNow).Ticks());
  }
  static void Wait(double seconds) { DeviceClock::Set(Globals::GetDateTime().AddSeconds(seconds)); }
  static int Modules() {
    int modules = 0;
    for (int element = 0; element < 4; ++element) {
      modules += UserData::Instance().m_objBalance.GetElementalCurrency(static_cast<eElement>(element));
    }
    return modules;
  }
};

TEST_F(OwnedRobotsTest, ReadsWhatWasSavedAndDeliversWhatIsDue) {
  const std::string running = Ticks(3600);
  Read("hexley,3," + Ticks(-1) + ",2|||VANTOR,7," + Ticks(-1) + ",0|||kordath,1," + running + ",1|||dunmere,2,0,1");
  EXPECT_EQ(Saved(), "hexley,4,0,2|||vantor,7,0,0|||kordath,1," + running + ",1|||dunmere,2,0,1");
  const auto hexley = Owned().GetOwnedRobotInfo("Hexley");
  EXPECT_EQ(hexley->GetUpgradeCount(), 4 * 6 + 2 * 42);
  EXPECT_EQ(hexley->m_objCurrAPS.Rank(), 96);
  EXPECT_EQ(Owned().GetOwnedRobotInfo("kordath")->m_eStatus, eDeliveryStatus::PENDING);
  EXPECT_TRUE(Owned().IsStageRobotOwned("hexley", eLeague::SILVER));
  EXPECT_FALSE(Owned().IsStageRobotOwned("vantor", eLeague::SILVER));

  Globals::CurrTutorialState = eTutorialStates::UPGRADE_SKIP_WAIT_TIME;
  const std::string waiting = "hexley,3," + Ticks(-1) + ",0";
  Read(waiting);
  EXPECT_EQ(Saved(), waiting) << "the tutorial is about this delivery";
}

TEST_F(OwnedRobotsTest, LosesNothingThatItCannotRead) {
  Read("hexley,3,0,0|||hexley,1,0,1|||nobody,5,0,2|||vantor,x,0,1|||hexley,7,0,0|||vantor,1,0,0");
  EXPECT_EQ(Saved(), "hexley,1,0,1|||vantor,1,0,0|||nobody,5,0,2|||vantor,x,0,1");
  EXPECT_FALSE(Owned().IsRobotOwned("nobody"));
  Owned().AddRobotInOwnedList("Dunmere", eLeague::GOLD);
  EXPECT_EQ(Saved(), "hexley,1,0,1|||vantor,1,0,0|||dunmere,0,0,2|||nobody,5,0,2|||vantor,x,0,1");
}

TEST_F(OwnedRobotsTest, UpgradesAtOnceOrLater) {
  Owned().AddRobotInOwnedList("hexley", eLeague::BRONZE);
  Owned().UpgradeRobot("hexley", 0);
  Owned().UpgradeRobot("hexley", 60);
  const auto robot = Owned().GetOwnedRobotInfo("hexley");
  EXPECT_EQ(robot->m_iUpgradeStage, 1);
  Wait(59);
  EXPECT_FALSE(Owned().CheckForExpiedUpgradeTimers());
  Wait(2);
  EXPECT_TRUE(Owned().CheckForExpiedUpgradeTimers());
  EXPECT_EQ(robot->m_iUpgradeStage, 2);
  EXPECT_EQ(robot->m_objCurrAPS.Rank(), 42);
  Owned().FullUpgradeRobot("hexley");
  Owned().UpgradeRobot("hexley", 60);
  EXPECT_EQ(Saved(), "hexley,7,0,0") << "there is no eighth stage";
  Owned().UpgradeRobotToStage("hexley", 6);
  Owned().UpgradeRobot("hexley", 60);
  Owned().TransformRobot("hexley");  // offers don't wait for a stage on its way
  Owned().UpgradeRobotToStage("hexley", 5, eLeague::BRONZE);
  EXPECT_EQ(Saved(), "hexley,0,0,1") << "never into a lower league";
}

TEST_F(OwnedRobotsTest, PaysForRobotsThatComeTwice) {
  using Type = eRobotPurchaseType;
  const int bronze = 16, silver = 25;  // modules of a whole league
  struct {
    const char* owned;
    eLeague received;
    Type type;
    int modules, coins;
    const char* after;
    bool isDuplicate = true;
  } const cases[] = {
      {"hexley,0,0,0", eLeague::BRONZE, Type::NONE, 1, 0, "hexley,0,0,0"},
      {"hexley,3,0,0", eLeague::BRONZE, Type::NONE, 1 + 1 + 2, 0, "hexley,3,0,0"},
      {"hexley,2,0,1", eLeague::BRONZE, Type::NONE, bronze, 0, "hexley,2,0,1"},
      {"hexley,2,0,1", eLeague::SILVER, Type::NONE, bronze + 4, 0, "hexley,2,0,1"},
      {"hexley,2,0,1", eLeague::GOLD, Type::NONE, bronze + silver, 0, "hexley,0,0,2"},
      {"hexley,7,0,4", eLeague::ELEMENTAL, Type::NONE, 2 * (bronze + silver + 42 + 57 + 80), 0, "hexley,7,0,4"},
      {"hexley,2,0,1", eLeague::NONE, Type::NONE, 0, 0, "hexley,2,0,1"},
      {"hexley,2,0,1", eLeague::BRONZE, Type::IAP, 0, 12000, "hexley,2,0,1"},
      {"hexley,2,0,1", eLeague::GOLD, Type::IAP, 0, 0, "hexley,0,0,2"},
      {"kordath,0,0,0", eLeague::BRONZE, Type::IAP, bronze, 0, "kordath,0,0,0"},
      {"hexley,2,0,1", eLeague::GOLD, Type::GOLD, 0, 0, "hexley,0,0,2", false},
  };
  for (const auto& test : cases) {
    Read(test.owned);
    const std::string name = std::string(test.owned).substr(0, std::string(test.owned).find(','));
    const int modules = Modules(), coins = UserData::Instance().m_objBalance.Coins();
    Owned().UpgradeRobotDuplicationToStage(name, test.received, test.type);
    const std::string what = fmt::format("{} and {}, {}", test.owned, NameOf(test.received), NameOf(test.type));
    EXPECT_EQ(Modules() - modules, test.modules) << what;
    EXPECT_EQ(UserData::Instance().m_objBalance.Coins() - coins, test.coins) << what;
    EXPECT_EQ(Saved(), test.after) << what;
    EXPECT_EQ(Globals::bIsRobotDuplicated, test.isDuplicate) << what;
    EXPECT_EQ(Globals::objDuplicateRoboInfo->m_iElementQuantity, test.modules) << what;
  }
}

TEST_F(OwnedRobotsTest, ADuplicateKeepsTheUpgradeThatHasJustEnded) {
  Owned().AddRobotInOwnedList("hexley", eLeague::BRONZE);
  Owned().UpgradeRobot("hexley", 60);
  Wait(61);
  Owned().UpgradeRobotDuplicationToStage("hexley", eLeague::BRONZE, eRobotPurchaseType::GOLD);
  EXPECT_EQ(Saved(), "hexley,1,0,0");
}

}  // namespace
