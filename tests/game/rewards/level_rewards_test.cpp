#include "engine/storage/preferences.h"
#include "game/menu/popup_manager.h"
#include "game/state/globals.h"
#include "tests/game/career/career_screens.h"
#include "tests/game/life.h"

namespace {

/// What the boxes of these levels have in coins.
int CoinsOf(int firstLevel, int lastLevel) {
  int coins = 0;
  for (int level = firstLevel; level <= lastLevel; ++level) {
    for (const RewardItem& item : UserLevel::Instance().GetRewardBoxForLevel(level)->m_rewardItems) {
      if (item.m_type == eRewardType::Currency && item.m_name == "coin") coins += item.m_quantity;
    }
  }
  return coins;
}

void Rise(const std::function<void()>& awardXp) {
  const int level = UserLevel::Instance().CurrentLevel();
  while (UserLevel::Instance().CurrentLevel() == level) awardXp();
}
void AwardXp() { UserLevel::Instance().UpdateXP(UserLevel::eXPCategory::TIER_UNLOCK); }

using LevelRewards = CareerScreens;

TEST_F(LevelRewards, ArePaidOnceThoughTheQueueOfPopupsIsFull) {
  Open(ScreenNames::TITLE);
  PopupManager& queue = PopupManager::Instance();
  queue.EmptyPopups();
  for (int index = 0; index < 5; ++index) {
    queue.ActivatePopUp(Menu().GetPopupObject(ePopupType::LEVEL_UP_REWARD)->Get<PopUpBase>(), ePopupType::GENERIC,
                        index, 0);
  }
  const int before = Coins();
  for (int levels = 0; levels < 2; ++levels) Rise([] { Menu().UpdateXp(UserLevel::eXPCategory::TIER_UNLOCK); });
  EXPECT_EQ(Coins(), before + CoinsOf(2, 3));
  Menu().HideALLScreen();
  Menu().ShowLevelUpPopup();
  EXPECT_EQ(Coins(), before + CoinsOf(2, 3)) << "the popup only shows them";
}

TEST(LevelRewardsInTheSave, ComeWithTheLevel) {
  Live([] {
    CRobotsInfo::Instance().LoadNow();
    Rise(AwardXp);
    Preferences::Shared().Save();
    Rise(AwardXp);  // not written yet
    Kill();
  });
  const int level = UserLevel::Instance().CurrentLevel();
  EXPECT_GE(level, 2);
  EXPECT_EQ(UserData::Instance().m_objBalance.Coins() - Globals::gUSER_COIN, CoinsOf(2, level));
}

TEST(LevelRewardsInTheSave, BringRobotsThatEarlierLevelsDidNotHaveYet) {
  CRobotsInfo::Instance().LoadNow();
  CustomPlayerPref::SetInt("USER_LEVEL", 9, true);
  UserLevel::Instance().Init();
  Rise(AwardXp);
  EXPECT_TRUE(COwnedRobotsInfo::Instance().IsRobotOwned("hestor")) << "of level 7";
  EXPECT_FALSE(COwnedRobotsInfo::Instance().IsRobotOwned("quillon")) << "of level 11";
}

}  // namespace
