// How a challenge's fight is judged, and that it pays once.
#include "game/challenges/challenge_result.h"

#include "game/arena/fight_mode.h"
#include "game/career/career_result.h"
#include "game/challenges/ch_dynamic_aps_pref.h"
#include "game/challenges/ch_objectives.h"
#include "game/challenges/ch_prefs.h"
#include "game/challenges/ch_rewards.h"
#include "game/challenges/challenge_fight.h"
#include "game/menu/upper_menu.h"
#include "game/robots/owned_parts_info.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals.h"
#include "game/state/purse/gacha_inventory_data.h"
#include "game/state/table_lines.h"
#include "game/state/upper_game.h"
#include "tests/game/challenges/challenge_test.h"

namespace {

using enum Ch_FtRw_Const;

class ChallengeResultTest : public ChallengeTest {
 protected:
  static ChallengeResult& Result() { return ChallengeResult::Instance(); }
  static int Coins() { return UserData::Instance().m_objBalance.Coins(); }
  static int Xp() { return UserLevel::Instance().CurrentXp(); }

  /// Up to the way out of the arena.
  static void Fight(int number, bool isWon, float seconds = 10, int blocks = 0) {
    Select(number);
    FightAnalysisData& fight = FightAnalysisData::Instance();
    fight.ResetAnalysisData();
    fight.m_eFightModePlayed = eGameModes::CHALLENGE;
    fight.m_ePlayerWon = isWon ? ePlayerType::USER_ROBOT : ePlayerType::OPPONENT_ROBOT;
    fight.m_iFightTime = seconds;
    fight.m_objUserRobotAnalysisData.m_iTotalBlocked = blocks;
    FightMode::Current().Settle();
  }
  /// The game ends, and starts again with what is saved.
  static void Restart() {
    CustomPlayerPref::OnSaveReplaced();
    UpperMenu::OnStarted();
  }
};

TEST_F(ChallengeResultTest, PaysStepByStepAndOnce) {
  Fight(0, true, 30);
  EXPECT_EQ(Result().PayCoins(), 250);
  EXPECT_EQ(Result().PayCoins(), 0);
  EXPECT_EQ(Result().NextReward(), 0);
  Result().GiveReward(0);
  EXPECT_EQ(Result().NextReward(), 1);
  EXPECT_EQ(CustomPlayerPref::GetString("CH1"), "4,0");
  Restart();  // in the middle of it
  EXPECT_EQ(CustomPlayerPref::GetString("CH1"), "6,0");
  EXPECT_EQ(Coins(), 277);
  EXPECT_EQ(Xp(), 150);
  Restart();
  EXPECT_EQ(Coins(), 277);
  EXPECT_EQ(Result().NextReward(), -1);

  Fight(0, true, 30, 3);  // again: a fifth, and the objective that was left
  Result().Finish();
  EXPECT_EQ(Coins(), 327);
  EXPECT_EQ(UserData::Instance().m_objBalance.Fire(), 2);
  EXPECT_EQ(CustomPlayerPref::GetString("CH1"), "7,0");
  EXPECT_EQ(ChDynamicAPSPref::GetChallengeOppRetryCount("CH1", 0), 0);
}

TEST_F(ChallengeResultTest, ADefeatPaysWhatNeedsNoVictory) {
  Fight(0, false, 20, 2);
  EXPECT_EQ(Result().PayCoins(), 0);
  Result().Finish();
  EXPECT_EQ(Coins(), 20);
  EXPECT_EQ(CustomPlayerPref::GetString("CH1"), "2,0");
  EXPECT_EQ(Xp(), 150);
  Fight(0, false);
  Result().Finish();
  EXPECT_EQ(Xp(), 200);
  EXPECT_EQ(ChDynamicAPSPref::GetChallengeOppRetryCount("CH1", 0), 2);
}

TEST_F(ChallengeResultTest, TheLastObjectiveBringsTheGrandReward) {
  Globals::bIsRobotDuplicated = false;
  CustomPlayerPref::SetString("CH1", "7,5", true);
  Fight(1, false, 25);
  Restart();  // before the player sees anything
  EXPECT_EQ(CustomPlayerPref::GetString("CH1"), "7,7");
  EXPECT_TRUE(COwnedRobotsInfo::Instance().IsRobotOwned("hexley"));
  const int coins = Coins();
  Fight(1, true, 25, 5);
  EXPECT_FALSE(Result().GiveGrandReward());
  Result().Finish();
  EXPECT_EQ(Coins(), coins + 50);
  EXPECT_FALSE(Globals::bIsRobotDuplicated);
}

TEST_F(ChallengeResultTest, WhoBreaksARuleHasLost) {
  WriteTable("challenges/CH1.txt", "F1,F_RW:250,AI_R:R01,F_C0:5,F_V0:60,F_C1:7,R_C0:22,R_R0:C-7");
  Fight(0, true, 60);
  EXPECT_FALSE(Result().LostCause());
  Result().Finish();
  EXPECT_EQ(Coins(), 257);
  Fight(0, true, 61);
  ASSERT_TRUE(Result().LostCause());
  EXPECT_EQ(Result().LostCause()->m_Val, "60");
  EXPECT_EQ(FightAnalysisData::Instance().m_ePlayerWon, ePlayerType::OPPONENT_ROBOT);
  Result().Finish();
  EXPECT_EQ(Coins(), 257);
}

TEST_F(ChallengeResultTest, TheCareerPaysItsOwnFightsOnly) {
  Fight(0, true);
  EXPECT_FALSE(CareerResult::Instance().IsNew());
  EXPECT_FALSE(CareerResult::Instance().PayPrize());
}

TEST_F(ChallengeTest, TheArenaLearnsWhatIsDifferentAboutAFight) {
  WriteTable("challenges/CH1.txt", "F1,AI_R:R01,E_C:2,F_C0:3,F_V0:1.2");
  TakeRobot("hexley");
  Select(0);
  const FightMode& mode = FightMode::Of(eGameModes::CHALLENGE);
  EXPECT_EQ(mode.RequiredEnergy(), 2);
  const FightChanges changes = mode.Changes();
  ASSERT_EQ(changes.modifiers.size(), 1);
  EXPECT_EQ(changes.modifiers[0], std::pair(Ch_FtMod_Const::FM_OPPO_DMG_INCR, 1.2f));

  Globals::InstiatePrefight3dRobots = true;
  Globals::aiRipOffLevel = eRipOffLevel::VeryHigh;  // of another fight
  ASSERT_TRUE(ChallengeFight::InitFightInfo());
  EXPECT_EQ(Globals::opponentRobot->RobotName(), "vantor");
  EXPECT_EQ(Globals::aiRipOffLevel, eRipOffLevel::High);
  const std::string strength = Globals::opponentRobot->MyAPS().ToString();
  UserData::Instance().m_objSelectedRobot->SetMyAPS({5000, 500, 50});
  ASSERT_TRUE(ChallengeFight::InitFightInfo());
  EXPECT_EQ(Globals::opponentRobot->MyAPS().ToString(), strength) << "he stays as he was drawn";
}

TEST(ChallengeObjectives, AreJudgedByTheRecordOfTheFight) {
  FightAnalysisData won;
  won.m_ePlayerWon = ePlayerType::USER_ROBOT;
  won.m_iFightTime = 45;
  RobotFightAnalysis& player = won.m_objUserRobotAnalysisData;
  player.m_iMaxHealth = 1000;
  player.m_iHealthRemaining = 500;
  player.m_iTotalBlocked = 4;
  player.m_iTotalHitsBlocked = 6;
  player.m_iMissedHPCount = 1;
  player.m_iSuccessfulSPPerformed = 2;
  player.SPDataList[1] = {.m_iSPPerformed = 2, .m_iSPMissed = 1, .m_iOppoHPWhenSPPerformed = 299};
  player.m_LastAction = CharacterState::SpecialMove2;
  won.m_objOpponentRobotAnalysisData.m_iSpecialMovesMissed = 3;
  won.m_objOpponentRobotAnalysisData.m_iSpecialMovesBlocked = 1;
  FightAnalysisData lost = won;
  lost.m_ePlayerWon = ePlayerType::OPPONENT_ROBOT;

  const struct {
    Ch_FtRw_Const objective;
    const char* value;
    bool whenWon, whenLost;
  } kCases[] = {
      {RW_WIN_FIGHT, "", true, false},
      {RW_DEFEAT_OPPO_IN_TIME, "45", true, false},
      {RW_DEFEAT_OPPO_IN_TIME, "44", false, false},
      {RW_DEFEAT_OPPO_IN_TIME, "soon", false, false},
      {RW_DEFEAT_OPPO_X_HP_REMAIN, "50", true, false},
      {RW_DEFEAT_OPPO_X_HP_REMAIN, "51", false, false},
      {RW_SURVIVE, "45", true, true},
      {RW_TAKE_NO_DAMAGE, "", false, false},
      {RW_USE_SP_X_OPPO_HP_Y, "2-30", true, true},
      {RW_USE_SP_X_OPPO_HP_Y, "2-29", false, false},
      {RW_USE_SP_X_OPPO_HP_Y, "1-30", false, false},  // it was never used
      {RW_USE_SP_X_Y_TIMES, "2-2", true, true},
      {RW_USE_SP_X_Y_TIMES, "2-3", false, false},
      {RW_USE_SP_X_Y_TIMES, "4-0", false, false},
      {RW_USE_SP_X_MISS_Y_TIMES, "2-1", true, true},
      {RW_USE_SP_X_TO_FINISH, "2", true, false},
      {RW_USE_SP_X_TO_FINISH, "1", false, false},
      {RW_NO_SPECIAL_USED, "", false, false},
      {RW_BLOCK_X_TIMES, "4", true, true},
      {RW_BLOCK_X_SUCCESSFULLY_TIMES, "7", false, false},
      {RW_DODGE_OPPO_SP_X_TIMES, "2", true, true},
      {RW_DODGE_OPPO_SP_X_TIMES, "3", false, false},
      {RW_HATK_MAX_X_TIMES, "0", true, true},
      {RW_HATK_MIN_X_TIMES, "1", false, false},
      {RW_MISS_HATK_X_TIMES, "1", true, true},
      {RW_LATK_TO_FINISH, "", false, false},
  };
  for (const auto& expected : kCases) {
    const auto isMet = [&](const FightAnalysisData& fight) {
      return ChObjectives::DoesPlayerFulfillRewardCond(expected.objective, expected.value, fight);
    };
    EXPECT_EQ(isMet(won), expected.whenWon) << NameOf(expected.objective) << " " << expected.value;
    EXPECT_EQ(isMet(lost), expected.whenLost) << NameOf(expected.objective) << " " << expected.value;
  }
}

TEST_F(ChallengeTest, AGrandRewardHasAPictureAndAText) {
  UpperGame::GetValueText = [](const std::string& key) {
    return std::string(key == "head_btn_text" ? "Head" : "Token");
  };
  const struct {
    const char *code, *picture, *text;
  } kCases[] = {
      {"G-10", "menuprefabs/gacha_system/images/gold", "x\u00a010"},
      {"ICE-60", "byor/modules_thumbnails/ice", "x\u00a060"},
      {"R-vantor", "byor/legend_thumbnails/vantor", "VANTOR"},
      {"P-HEAD-vantor-0", "byor/thumbnails/0_vantor_head", "HEAD VANTOR <sprite="},
      {"T-vantor-HEAD-1", "menuprefabs/gacha_system/images/transform_token_head", "Head\nToken"},
      {"P-HEAD-vantor-0|P-TORSO-hexley-4-2", "byor/grand_reward_thumbnail/box_3", "HEAD VANTOR <sprite="},
  };
  for (const auto& expected : kCases) {
    const ChChallenge challenge("table", TableLine(fmt::format("CH1,C_BT:3,GR:{}", expected.code)));
    const ChRewards::Look look = ChRewards::GrandReward(challenge);
    EXPECT_EQ(look.picture, expected.picture);
    EXPECT_EQ(look.text.substr(0, std::string_view(expected.text).size()), expected.text);
    EXPECT_EQ(std::ranges::count(look.text, '\n'),
              std::ranges::count(std::string_view(expected.code), '|') + (expected.code[0] == 'T'));
  }
}

TEST_F(ChallengeTest, RewardsAreWhatTheirCodesSay) {
  ChRewards::Give("P-HEAD-vantor-4-3|P-TORSO-vantor-1");
  const COwnedPartsInfo& parts = COwnedPartsInfo::Instance();
  EXPECT_TRUE(parts.IsPartOwned("vantor", eBodyPartType::HEAD, eLeague::ELEMENTAL, eElement::ICE));
  EXPECT_TRUE(parts.IsPartOwned("vantor", eBodyPartType::TORSO, eLeague::SILVER, eElement::NONE));
  ChRewards::Give("T-vantor-HEAD-2");
  ChRewards::Give("T-vantor-HEAD-1");
  const auto tokens = GachaInventoryData::Instance().GetGachaCardInfo(eCardType::TransformToken, "vantor", "head");
  ASSERT_TRUE(tokens);
  EXPECT_EQ(tokens->qty, 3);
  EXPECT_EQ(Errors(), "");
  ChRewards::Give("SHOES-2");
  EXPECT_NE(Errors(), "");
}

}  // namespace
