// The popups of the daily challenge and of timed challenges, in the menu scene as the game loads it.
#include "engine/app/device_clock.h"
#include "engine/ui/canvas.h"
#include "engine/ui/controls/progress_bar.h"
#include "engine/ui/label.h"
#include "engine/ui/widget.h"
#include "game/challenges/ch_static_data.h"
#include "game/challenges/ch_tutorial.h"
#include "game/challenges/daily_challenge.h"
#include "game/home/tool_tip_ugui.h"
#include "game/home/upper_home.h"
#include "game/state/globals.h"
#include "tests/game/career/career_screens.h"

namespace {

using namespace ScreenNames;

class ChallengePopups : public CareerScreens {
 protected:
  ChallengePopups() {
    ChTutorial::Step = ChTutorial::eTUTORIAL_STEPS::eOVER;
    ChTutorial::IsPrefightOver = true;
  }
  static Object& Popup(const char* className) { return *Menu().FindScreen(className)->object; }
  /// Of each milestone: its score, "+" when it is reached or "-" when it is next, and its bar in percent.
  static std::string Milestones() {
    std::string shown;
    for (const Object* row : Popup("DailyChallengeMilestonePopup_UGUI").Need("m_milestone_scrollList").Children()) {
      const bool isReached = row->Need("complete_tick").IsActive(), isNext = row->Need("bg_selection").IsActive();
      EXPECT_EQ(row->Need<Widget>().alpha, isReached ? 0.5f : 1.0f);
      shown += fmt::format("{}{}{:.0f} ", row->Need<Label>("milestone_score_text").Text(),
                           isReached ? "+"
                           : isNext  ? "-"
                                     : ".",
                           row->Need<ProgressBar>("Slider").Value() * 100);
    }
    return shown;
  }
};

TEST_F(ChallengePopups, ShowTheMilestonesOfTheDay) {
  DeviceClock::Set({2021, 6, 2, 18, 29, 50});
  Open(CHALLENGE_MODE_SELECTION);
  DailyChallenge::Instance().UpdateScore(300);
  Tap("m_BtnDailyChallengeMode");
  EXPECT_EQ(Milestones(), "100/100+100 250/250+100 300/500-60 300/800.0 300/1200.0 ");
  EXPECT_GT(ToolTip_UGUI::Instance()->object->Need<Canvas>().order,
            Popup("DailyChallengeMilestonePopup_UGUI").Need<Canvas>().order)
      << "it tells what the rewards are";
  DeviceClock::Set({2021, 6, 2, 18, 30});
  Frame();
  Menu().HandleBackKey();
  EXPECT_FALSE(Popup("DailyChallengeMilestonePopup_UGUI").IsActive());
  EXPECT_EQ(Menu().CurrentScreenName(), CHALLENGE_MODE_SELECTION);
  Tap("m_BtnDailyChallengeMode");
  EXPECT_EQ(Milestones(), "0/100-60 0/250.0 0/500.0 0/800.0 0/1200.0 ") << "a new day";
}

TEST_F(ChallengePopups, TellOfEachMilestoneOnce) {
  DeviceClock::Set({2021, 6, 2, 19});
  Open(CHALLENGE_MODE_SELECTION);
  DailyChallenge::Instance().UpdateScore(90);
  DailyChallenge::Instance().UpdateScore(510);
  Menu().ShowCustomPopUp(ePopupType::DAILY_CHALLENGE_REWRADS_POPUP);
  const Object& popup = Popup("DailyChallenge_RewardsPopUp_UGUI");
  std::string told;
  for (int i = 0; i < 9 && popup.IsActive(); ++i) {
    told += popup.Need("m_scrollList").Need<Label>("name_text").Text() + ", ";
    popup.Need<Control>("m_OkButton").Tap();
    Frame();
  }
  EXPECT_EQ(told, "COINS x\u00a0300, COINS x\u00a0500, DOUBLE DAMAGE x\u00a01, ");
  EXPECT_FALSE(Globals::isCustomPopUpActive);
}

TEST_F(ChallengePopups, SlideTheScoreInAndOut) {
  DeviceClock::Set({2021, 6, 2, 19});
  Open(CHALLENGE_MODE_SELECTION);
  DailyChallenge::Instance().UpdateScore(90);
  Menu().Run_DC_Score_Animation();
  const Object& banner = Popup("DailychallengePopUp").Need("bg");
  const float below = banner.Position().y;
  Frame(45);
  EXPECT_GT(banner.Position().y, below + 5);
  EXPECT_EQ(banner.Need<Label>("discText").Text(), "Daily challenge: 90/100");
  Frame(90);
  EXPECT_LE(banner.Position().y, below);
}

TEST_F(ChallengePopups, AnnounceATimedChallengeOnce) {
  DeviceClock::Set({2026, 12, 23, 15});
  LoadMenu();
  DeviceClock::Set({2026, 12, 26, 8});
  Open(TITLE);
  const Object& popup = Popup("TimeBasedChallengePopup_UGUI");
  for (int i = 0; i < 9 && Globals::isCustomPopUpActive; ++i) {  // offers come first
    Menu().HandleBackKey();
    Frame();
  }
  if (!popup.IsActive()) Open(TITLE);
  ASSERT_TRUE(popup.IsActive());
  Menu().HandleBackKey();
  EXPECT_FALSE(popup.IsActive());
  EXPECT_FALSE(Globals::bIsTimeBasedChallengedPopUpActive);
  Open(TITLE);
  EXPECT_FALSE(popup.IsActive());

  UpperHome::AnnounceChallenge("RC1_TIME_NPU_D3", false);
  popup.Need<Control>("m_ChallengeButton").Tap();
  EXPECT_EQ(Menu().CurrentScreenName(), CHALLENGE_SCREEN);
  EXPECT_EQ(ChStaticData::m_CHSelectedChKey, "RC1_TIME_NPU_D3");

  Open(TITLE);
  UpperHome::AnnounceChallenge("RC1_TIME_NPU_D3", false);
  DeviceClock::Set({2026, 12, 27, 8});
  Frame();
  EXPECT_EQ(popup.Need<Label>("m_HeaderText").Text(), "Time is up");
  popup.Need<Control>("m_ChallengeButton").Tap();
  EXPECT_EQ(Menu().CurrentScreenName(), TITLE);
}

}  // namespace
