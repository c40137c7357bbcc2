#include "game/challenges/challenges_qva.h"

#include "game/arena/fight_mode.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals.h"
#include "game/state/globals_analytics.h"
#include "game/state/upper_game.h"
#include "tests/game/challenges/challenge_test.h"

namespace {

std::vector<std::string> s_events;

class ChallengeEvents : public ChallengeTest {
 protected:
  ChallengeEvents() {
    UpperGame::SendEvent = [](const std::string& event, const std::string& details, const std::string& currency,
                              const std::string& amount, const std::string& balance) {
      s_events.push_back(fmt::format("{}|{}|{},{},{}", event, details, currency, amount, balance));
    };
    TakeRobot("vantor");
  }
  static std::string Sent(std::string_view event, const std::string& action = {}) {
    s_events.clear();
    ChallengesQVA::SendQVA(event, action);
    return fmt::format("{}", fmt::join(s_events, "\n"));
  }
};

TEST_F(ChallengeEvents, HaveElevenParameters) {
  using namespace ChallengesQVA;
  WriteTable("challenges/challenges.txt",
             "CH1,C_C0:1,C_V0:Hexley-HEAD-GOLD,GR:P-HEAD-hexley-0|P-TORSO-hexley-4-3,CAT:RC1\nCH2,GR:C-40,CAT:RC1");
  EXPECT_EQ(Sent(CH_FIGHT_START), "") << "nothing is selected";
  Select(1);
  EXPECT_EQ(Sent(CH_ZONE_SELECTION), "Challenges|RC1;;;;;;;;;;;|,,");
  EXPECT_EQ(Sent(CH_EXLPORE), "Challenges_Explore|RC1;CH1;;;;;;;;;;|,,");
  EXPECT_EQ(Sent(CH_SCREEN_ACTION, "Go"), "Challenges_Action|CH1;Go;vantor;;;;;;;;;|,,");
  EXPECT_EQ(Sent(CH_SCREEN_ACTION_INSTANT, "1-30-400-0"),
            fmt::format("Challenges_Action_Instant|CH1;Part_Buy_Equipped;R1;vantor;{};Hexley;HEAD;;;;Sink;|1,400,0",
                        UserData::Instance().m_objSelectedRobot->MyAPS().Rank()));
  EXPECT_EQ(Sent(CH_FIGHT_RESULT), "") << "there are no fighters";

  Globals::playerRobot = UserData::Instance().m_objSelectedRobot;
  Globals::opponentRobot = std::make_shared<RobotInfo>("hexley");
  Globals::opponentRobot->SetMyAPS({});
  Globals::playerRobot->SetMyAPS({});
  FightAnalysisData& fight = FightAnalysisData::Instance();
  fight.m_eFightModePlayed = eGameModes::CHALLENGE;
  fight.m_iFightTime = 65;
  fight.m_PlayerBuff = eTappableBuff::FULL_HEALTH;
  fight.m_ePlayerWon = ePlayerType::OPPONENT_ROBOT;
  FightMode::Current().NotePause("Quit");
  EXPECT_EQ(s_events.back(), "Challenges_Fight_Pause|CH1_1;vantor;hexley;Quit;;;;;;;;|,,");
  FightMode::Current().NoteRetryAnswer("Rematch:2");
  EXPECT_EQ(s_events.back(),
            "CHALLENGES_Fight_Rematch_Popup|CH1_1;vantor;hexley;FULL_HEALTH;NoBuff;0;0;Rematch;2;;;|,,");
  EXPECT_EQ(Sent(CH_FIGHT_LOST, "Next"),
            "Challenges_Fight_Lost|CH1_1;vantor;hexley;FULL_HEALTH_C;NoBuff;0;0;01:05;Next;;;|,,");
  EXPECT_EQ(Sent(CH_FIGHT_RESULT_REWARD, "2"),
            "Challenges_Fight_Result_Reward|CH1_1;vantor;hexley;FIRE;2;;;Lost;;;Source;|1,250,0");
  EXPECT_EQ(
      Sent(CH_CHALLENGE_STATUS),
      "Challenges_Fight_Result_C_NC|CH1_1;vantor;hexley;RW_WIN_FIGHT_NC;RW_SURVIVE_NC;RW_BLOCK_X_TIMES_NC;;Lost;;;;"
      "|,,");
  EXPECT_EQ(Sent(CH_GRAND_REWARD),
            "Grand_Reward|CH1;vantor;hexley;Parts;hexley.HEAD.BRONZE;;;;;;;|,,\n"
            "Grand_Reward|CH1;vantor;hexley;Parts;hexley.TORSO.ELEMENTAL;;;;;;;|,,");
  ChStaticData::m_CHSelectedChKey = "CH2";
  EXPECT_EQ(Sent(CH_GRAND_REWARD), "Grand_Reward|CH2;vantor;hexley;Coin;;;;;;;Source;|1,40,0");
  EXPECT_EQ(Sent("Something"), "Something|;;;;;;;;;;;|,,");
  Globals::gQVAEnable = false;
  EXPECT_EQ(Sent(CH_ZONE_SELECTION), "");
}

}  // namespace
