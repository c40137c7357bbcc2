#include "game/state/save/up_to_date.h"

#include "game/career/career_result.h"
#include "game/career/tournament.h"
#include "game/challenges/challenges_info.h"
#include "game/challenges/daily_challenge.h"
#include "game/fight/perks/mod_system.h"
#include "game/fight/perks/potions_system.h"
#include "game/profile/achievement.h"
#include "game/robots/owned_parts.h"
#include "game/robots/owned_parts_info.h"
#include "game/robots/owned_robots_info.h"
#include "game/robots/temp_robot_data.h"
#include "game/state/globals.h"
#include "game/state/purse/gacha_inventory_data.h"
#include "game/state/purse/owned_anims.h"
#include "game/state/purse/user_data.h"
#include "game/tagteam/tag_progression_controller.h"
#include "game/utils/json_value.h"
#include "tests/game/robots/catalogue.h"

namespace {

/// All that keep values of the save in memory.
std::string Records() {
  const UserData& player = UserData::Instance();
  return fmt::format(
      "{} coins, {} of 5 energy, level {}, {}, {} robots, {} heads, {} counted, {} for later, {} moves, {} boosts, "
      "tier {}, {} to pay, {}, {}, saved at {}, {} challenge, {} points, fight {} of the teams, {} achievements",
      player.m_objBalance.Coins(), player.m_robotBattery.BatteryLevel(), player.m_objCurrentUserLevel.CurrentLevel(),
      player.PlayerRobotName(), COwnedRobotsInfo::Instance().GetOwnedRobotsList().Size(),
      COwnedPartsInfo::Instance().GetPartsInfoList(eBodyPartType::HEAD).size(),
      OwnedParts::Instance().GetOwnedPartsList(eBodyPartType::HEAD, eTier::UW1).size(),
      TempRobotData::Instance().m_iSlotIndex, OwnedAnims::Instance().GetOwnedAnimsList({}).size(),
      GachaInventoryData::Instance().GetGachaInventoryDataList().size(), Tournament::Instance().CurrentProgressedTier(),
      CareerResult::Instance().IsNew(), NameOf(ModSystem::Instance().m_arrPlayerSelMods[1].m_eMod),
      NameOf(PotionsSystem::Instance().PlayerPotion()), Globals::LastTimeInSeconds,
      ChallengesInfo::Instance().GetChallenge("RC1_CH1")->GetFight(0)->m_Rewards[0].m_Won,
      DailyChallenge::Instance().m_iObjectiveTotalScore, TagProgressionController::Instance().ladderProgress,
      Achievement::Instance().NoOfAchievemntUnlocked());
}

class AnotherSave : public CatalogueTest {};

TEST_F(AnotherSave, IsReadByAllRecordsBeforeTheyWrite) {
  Catalogue();
  TagProgressionController::Instance().ladderProgress = 5;
  EXPECT_EQ(Records(),
            "0 coins, 5 of 5 energy, level 1, , 0 robots, 0 heads, 0 counted, -1 for later, 0 moves, 0 boosts, "
            "tier 0, false to pay, NONE, NONE, saved at 0, false challenge, 0 points, fight 5 of the teams, "
            "0 achievements");
  const std::string today = DailyChallenge::Instance().m_objDayEndTimer.Text("d,M,yyyy");
  ASSERT_TRUE(CustomPlayerPref::LoadPlayerPrefFromDictList(JsonValue::Parse(R"({
      "~I_USER_COIN": "70", "~I_userUSER_DEFAULT_BATTERY": "2", "~S_userLastFillingTick": "999999999999999999",
      "~I_USER_LEVEL": "4", "~S_SelectedRobotName": "hexley", "~S_OwnedRobotsData": "hexley,2,0,1",
      "~S_Owned_Parts_Data": "hexley-head,1,-1,0,0,0,-1", "~S_Key_Tier1_Owned_Parts_Data": "HX,0,0,1,0,1|||",
      "~S_Temp_Parts_Data": "hexley,,,,,,", "~I_Temp_Slot_Index": "3", "~S_Key_Owned_Anims_Data": "0,HEXLEY,1,0,1|||",
      "~S_gacha_inventory_keys_string": "Booster_fullhealth", "~I_Booster_fullhealth": "3", "~I_TournamentTier": "2",
      "~S_CareerFightResult": "TOURNAMENT,0,1,Y,,progress,1", "~S_SelModsData": "NONE|POTENCY_1,PERFECT_BLOCK|POTENCY_2",
      "~S_PlayerActivePotion": "POTION_SP", "~S_PlayerActivePotionTimer": "999999999999999999",
      "~S_Key_LAST_SAVED_TIME": "1700000000", "~I_Achievement33": "1", "~S_RC1_CH1": "4,0,0",
      "~S_DailyObjectiveData": ")" + today + R"(|0|90|0|1|0,0,0,0,0"})")));
  UserData::Instance().m_objBalance.AddCoins(1);
  EXPECT_EQ(Records(),
            "71 coins, 2 of 5 energy, level 4, hexley, 1 robots, 1 heads, 1 counted, 3 for later, 1 moves, 1 boosts, "
            "tier 2, true to pay, PERFECT_BLOCK, POTION_SP, saved at 1700000000, true challenge, 90 points, fight 0 of "
            "the teams, 1 achievements");
}

}  // namespace
