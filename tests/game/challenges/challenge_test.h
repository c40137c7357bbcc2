#pragma once
#include "game/challenges/ch_static_data.h"
#include "game/challenges/challenges_info.h"
#include "game/robots/owned_robots_info.h"
#include "game/robots/player_robot_info.h"
#include "game/state/purse/user_data.h"
#include "tests/game/robots/catalogue.h"

/// One zone with a challenge of two fights; the tests write what else they need before they ask for it.
class ChallengeTest : public CatalogueTest {
 protected:
  ChallengeTest() {
    Catalogue();
    WriteTable("challenges/chCategories.txt", "RC1,CN:rc1_name,ST:NA");
    WriteTable("challenges/challenges.txt", "CH1,C_C0:10,GR:R-hexley,CAT:RC1");
    WriteTable("challenges/CH_Robots.txt", "R01,RN:vantor,RO:3");
    WriteFights(2);
  }
  /// Each pays 250 coins; the objectives are to win, to survive for 20 seconds and to block 3 times.
  void WriteFights(int count) {
    std::string fights;
    for (int i = 0; i < count; ++i) {
      fights += fmt::format(
          "F{},F_RW:250,AI_R:R01,R_C0:22,R_R0:C-7,R_C1:5,R_V1:20,R_R1:C-20,R_C2:7,R_V2:3,R_R2:FIRE-2\n", i + 1);
    }
    WriteTable("challenges/CH1.txt", fights);
  }
  static void Select(int fight) {
    ChStaticData::m_CHCatSelected = 0;
    ChStaticData::m_CHSelectedChKey = "CH1";
    ChStaticData::m_CHFtSelected = fight;
  }
  static void TakeRobot(const std::string& name) {
    COwnedRobotsInfo::Instance().AddRobotInOwnedList(name, eLeague::BRONZE);
    UserData::Instance().SetPlayerRobotName(name);
  }
};
