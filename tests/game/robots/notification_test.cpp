#include "game/robots/notification.h"

#include "game/robots/owned_robots_info.h"
#include "game/robots/player_robot_info.h"
#include "game/robots/robots_name_info_in_all_tiers.h"
#include "game/state/purse/user_data.h"
#include "game/state/upper_game.h"
#include "tests/game/robots/catalogue.h"

namespace {

class NotificationTest : public CatalogueTest {
 protected:
  NotificationTest() {
    Catalogue();
    // More robots belong to the second tier than wait in its tournament.
    UpperGame::GetOpponentRobot = [](int tier, int fight) {
      static const std::vector<std::vector<std::string>> kRobots = {
          {"dunmere", "hexley", "razuvad", "grimbolt", "vantor"}, {"marrowick", "ravelin", "hestor", "skelder"}};
      const bool isThere = tier < 2 && fight < std::ssize(kRobots[static_cast<size_t>(tier)]);
      return isThere ? kRobots[static_cast<size_t>(tier)][static_cast<size_t>(fight)] : std::string();
    };
    RobotsNameInfoInAllTiers::GetBossName = [](int tier) { return UpperGame::GetOpponentRobot(tier, 4 - tier); };
  }
  static void Own(const std::vector<std::string>& robots) {
    for (const std::string& robot : robots) COwnedRobotsInfo::Instance().AddRobotInOwnedList(robot, eLeague::BRONZE);
  }
  /// All robots that are suggested in many tries.
  static std::set<std::string> Suggested() {
    std::set<std::string> robots;
    for (int i = 0; i < 300; ++i) {
      Suggestions().NotificationOccuranceOfRobot();
      robots.insert(Suggestions().bIsRobotDiscountNotifyEnabled ? Suggestions().RobotToBuy : std::string());
    }
    return robots;
  }
  static Notification& Suggestions() { return Notification::Instance(); }
};

TEST_F(NotificationTest, SuggestsRobotsThatThePlayerLacks) {
  EXPECT_EQ(Suggested(), (std::set<std::string>{"dunmere", "hexley", "razuvad", "grimbolt"})) << "no champion";
  Own({"hexley", "razuvad", "grimbolt"});
  EXPECT_EQ(Suggested(), std::set<std::string>{"dunmere"});
  Own({"dunmere", "marrowick", "hestor", "skelder"});
  EXPECT_EQ(Suggested(), std::set<std::string>{"ravelin"}) << "of the next tier";
  Own({"ravelin"});
  EXPECT_EQ(Suggested(), std::set<std::string>{""});
}

TEST_F(NotificationTest, WarnsOfUnevenStrengths) {
  UserData::Instance().m_objSelectedRobot = std::make_shared<PlayerRobotInfo>("vantor");
  struct Case {
    APS strength;
    int element;  // -1: no warning
  };
  for (const auto& [strength, element] :
       {Case{{10, 5, 5}, 0}, Case{{5, 10, 5}, 1}, Case{{5, 5, 10}, 2}, Case{{1, 1.5f, 2}, 2}, Case{{5, 5, 5}, -1}}) {
    UserData::Instance().m_objSelectedRobot->SetMyAPS(strength);
    Suggestions().UpgradeWarringNotification();
    EXPECT_EQ(Suggestions().IsUpgradeWarningNotificationEnabled, element != -1);
    if (element != -1) EXPECT_EQ(Suggestions().UpgradeWarningElement, element);
  }
}

}  // namespace
