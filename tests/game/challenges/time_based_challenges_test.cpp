// When timed challenges open, and who gets which.
#include "game/challenges/time_based_challenges.h"

#include "engine/app/device_clock.h"
#include "game/challenges/ch_tutorial.h"
#include "game/home/upper_home.h"
#include "game/menu/upper_menu.h"
#include "game/menu/widgets/challenge_timer.h"
#include "game/state/save/save_keys.h"
#include "tests/game/challenges/challenge_test.h"

namespace {

using Times = TimeBasedChallenges;

class TimedChallenges : public ChallengeTest {
 protected:
  static std::string At(DateTime now) {
    DeviceClock::Set(now);
    return UpperHome::ProcessTimeBasedChallenges();
  }
  static std::string TimesOf(int slot) {
    const Times& times = Times::Instance();
    return times.GetChallengeStartTime(slot)->Text("ddd d.M. H:mm") + " to " +
           times.GetChallengeEndTime(slot)->Text("ddd d.M. H:mm");
  }
};

TEST_F(TimedChallenges, AreFixedWhenThePlayerHasComeToAFight) {
  DeviceClock::Set({2026, 12, 23, 15});  // a Wednesday
  UpperMenu::OnStarted();
  EXPECT_FALSE(Times::Instance().GetChallengeStartTime(0));
  ChTutorial::IsPrefightOver = true;
  UpperMenu::OnStarted();
  DeviceClock::Set({2026, 12, 24, 15});
  UpperMenu::OnStarted();  // once
  EXPECT_EQ(TimesOf(0), "Sat 26.12. 7:00 to Sun 27.12. 7:00");
  EXPECT_EQ(TimesOf(1), "Sat 2.1. 7:00 to Mon 4.1. 7:00");
  EXPECT_EQ(TimesOf(4), "Sat 23.1. 7:00 to Mon 25.1. 7:00");
}

TEST_F(TimedChallenges, ComeAlsoAfterAWrongClock) {
  ChTutorial::IsPrefightOver = true;
  for (const int year : {2090, 2001}) {
    DeviceClock::Set({year, 12, 23, 15});
    UpperMenu::OnStarted();
    At({year, 12, 26, 8});
    At({2026, 12, 23, 15});
    UpperMenu::OnStarted();
    EXPECT_EQ(TimesOf(0), "Sat 26.12. 7:00 to Sun 27.12. 7:00") << year;
    EXPECT_NE(At({2026, 12, 26, 8}), "") << year;
  }
}

TEST_F(TimedChallenges, KeepABreakBeforeTheWeekends) {
  Times times(
      "StartChallengesAfterXDays,1\nStartTime24Hrs,25\nDayOfWeekend,saturday\nIntervalBetweenXDaysAndWeekend,soon\n"
      "RC1_TIME_PU_D3\nRC1_TIME_NPU_D3\nRC1_TIME_NPU_W1");
  EXPECT_EQ(std::ranges::count(Errors(), '\n'), 3) << "these keep their values";
  DeviceClock::Set({2026, 12, 22, 15});
  times.SetTimeBasedChallenges();
  EXPECT_EQ(TimesOf(0), "Wed 23.12. 7:00 to Thu 24.12. 7:00");
  EXPECT_EQ(TimesOf(1), "Sat 2.1. 7:00 to Mon 4.1. 7:00");
  const auto at = [&times](DateTime now) {
    DeviceClock::Set(now);
    return times.ProcessTimeBasedChallenges();
  };
  EXPECT_EQ(at({2026, 12, 23, 8}), "RC1_TIME_NPU_D3");
  EXPECT_EQ(at({2026, 12, 24, 8}), "");
  EXPECT_EQ(at({2027, 1, 2, 8}), "RC1_TIME_NPU_W1");
  EXPECT_EQ(at({2027, 1, 9, 8}), "") << "nobody has written one for that weekend";
  EXPECT_EQ(times.GetChallengeIndex("RC1_TIME_PU_W1"), -1);
}

TEST_F(TimedChallenges, OpenOneAfterTheOther) {
  EXPECT_EQ(At({2026, 12, 23, 15}), "");
  Times& times = Times::Instance();
  times.SetTimeBasedChallenges();
  EXPECT_EQ(At({2026, 12, 26, 7}), "") << "it opens right after that";
  EXPECT_FALSE(UpperHome::IsChallengeToBeAnnounced("RC1_TIME_NPU_D3"));
  EXPECT_EQ(At({2026, 12, 26, 7, 0, 1}), "RC1_TIME_NPU_D3");
  EXPECT_TRUE(UpperHome::IsChallengeToBeAnnounced("RC1_TIME_NPU_D3"));
  EXPECT_FALSE(times.IsTimeUp("RC1_TIME_NPU_D3"));
  EXPECT_EQ(DateTime(ChallengeTimer::GetChallengeEndTimeTicks(0)), DateTime(2026, 12, 27, 7));

  CustomPlayerPref::SetInt(PlayerPrefData::key_TotalSumSpent, 5, true);
  EXPECT_EQ(At({2026, 12, 26, 8}), "RC1_TIME_NPU_D3") << "he keeps what he has";
  EXPECT_EQ(At({2026, 12, 27, 7}), "");
  EXPECT_TRUE(times.IsTimeUp("RC1_TIME_NPU_D3"));
  EXPECT_FALSE(times.IsChallengeExpired(0));
  EXPECT_EQ(At({2027, 1, 2, 8}), "");  // the first one must be over before the weekends are looked at
  EXPECT_EQ(At({2027, 1, 2, 8}), "RC1_TIME_PU_W1");
  EXPECT_EQ(times.GetChallengeIndex("RC1_TIME_PU_W1"), 1);

  DeviceClock::SetByPlayer({2027, 1, 1});
  EXPECT_EQ(UpperHome::ProcessTimeBasedChallenges(), "");
  EXPECT_EQ(At({2027, 1, 2, 9}), "") << "it is lost";
  EXPECT_EQ(At({2027, 1, 9, 9}), "RC1_TIME_PU_W2");
  EXPECT_EQ(times.GetChallengeIndex("CH1"), -1);
  EXPECT_FALSE(times.IsTimeUp("CH1"));
}

}  // namespace
