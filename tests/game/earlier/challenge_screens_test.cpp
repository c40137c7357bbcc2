// The challenges in the earlier menu: where its screens differ from those of today.
#include "engine/app/device_clock.h"
#include "engine/ui/controls/progress_bar.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/label.h"
#include "game/challenges/ch_category.h"
#include "game/challenges/ch_static_data.h"
#include "game/challenges/ch_tutorial.h"
#include "game/challenges/challenges_info.h"
#include "game/challenges/daily_challenge.h"
#include "game/challenges/screens/ugui_challenge_container.h"
#include "game/menu/earlier_menu.h"
#include "game/menu/popup_type.h"
#include "game/state/globals_player.h"
#include "tests/game/career/career_screens.h"

namespace {

using namespace ScreenNames;

class EarlierChallenges : public CareerScreens {
 protected:
  EarlierChallenges() {
    EarlierMenu::isOn = true;
    ChTutorial::Step = ChTutorial::eTUTORIAL_STEPS::eOVER;
  }
  static void OpenChallenge(int zone, const char* key) {
    ChStaticData::m_CHCatSelected = zone;
    ChStaticData::m_CHSelectedChKey = key;
    Open(CHALLENGE_SCREEN);
  }
  /// Tabs and challenges, with a star behind those that are chosen: "Bronze* Silver: RC2_CH1* RC2_CH2".
  static std::string List() {
    std::string shown;
    for (const auto* tab : Find("sub_cat")->GetAllBelow<RadioButton>()) {
      shown += fmt::format("{}{} ", tab->Text(), tab->IsOn() ? "*" : "");
    }
    shown.back() = ':';
    for (const auto* item : Find("m_ScrollRect")->GetAllBelow<Ugui_ChallengeContainer>()) {
      shown += fmt::format(" {}{}", item->object->Name(), item->object->Need("chosen").IsActive() ? "*" : "");
    }
    return shown;
  }
  static void TapChallenge(const std::string& key) {
    Find("m_ScrollRect")->Need(key).Need<Control>("btnChallenge").Tap();
    Frame();
  }
};

TEST_F(EarlierChallenges, StandUnderTheTabOfTheirGroup) {
  struct Case {
    int zone;
    const char* challenge;
    const char* tab;  // that is tapped
    const char* list;
  };
  const auto expect = [](std::initializer_list<Case> cases) {
    for (const Case& each : cases) {
      OpenChallenge(each.zone, each.challenge);
      if (each.tab) Tap(each.tab);
      EXPECT_EQ(List(), each.list) << each.challenge;
      EXPECT_NE(List().find(ChStaticData::m_CHSelectedChKey + "*"), std::string::npos);
      EXPECT_EQ(Find("LabelChallengeName")->Need<Label>().Text(), ChStaticData::GetSelectedCh()->GetChName());
    }
  };
  expect({{0, "RC1_CH2", nullptr, "Rookie Yard*: RC1_CH1 RC1_CH2* RC1_CH3 RC1_CH7"},
          {1, "RC1_CH2", nullptr, "Bronze* Silver: RC2_CH1* RC2_CH2"},
          {1, "RC2_CH3", nullptr, "Bronze Silver*: RC2_CH3*"},
          {1, "RC2_CH2", "mode_header_strip_1", "Bronze Silver*: RC2_CH3*"},
          {1, "RC2_CH3", "mode_header_strip_0", "Bronze* Silver: RC2_CH1* RC2_CH2"}});
  ChallengesInfo::Instance().GetChallenge("RC2_CH1")->m_SubCategoryNameKey = "5";
  ChallengesInfo::Instance().GetChallenge("RC2_CH2")->m_SubCategoryNameKey = "";
  expect({{1, "RC2_CH2", nullptr, "Bronze* Silver: RC2_CH1 RC2_CH2*"}});
}

TEST_F(EarlierChallenges, LeadFromTheZoneToAFightAndBack) {
  Open(CHALLENGE_MODE_SELECTION);
  Find("mode_container_1")->Need<Control>("mode_btn").Tap();
  Frame();
  EXPECT_EQ(Menu().CurrentScreenName(), CHALLENGE_SCREEN);
  TapChallenge("RC2_CH2");
  EXPECT_EQ(ChStaticData::m_CHSelectedChKey, "RC2_CH2");
  OpenChallenge(0, "RC1_CH3");
  Tap("m_objHelp");
  EXPECT_EQ(Find("info_txt")->Need<Label>().Text(), ChStaticData::GetSelectedCh()->GetChAboutText());
  Menu().BackButtonPress();
  EXPECT_FALSE(Find("help_info_section")->IsActive());
  EXPECT_EQ(Menu().CurrentScreenName(), CHALLENGE_SCREEN);
  Menu().BackButtonPress();
  Frame();
  EXPECT_EQ(Menu().CurrentScreenName(), CHALLENGE_SELECTION_SCREEN);
  EXPECT_EQ(ChStaticData::m_CHSelectedChKey, "RC1_CH1") << "another zone than last time";
  TapChallenge("RC1_CH2");
  EXPECT_EQ(Menu().CurrentScreenName(), CHALLENGE_SCREEN);
  Tap("m_objGoBtn");
  EXPECT_EQ(Menu().CurrentScreenName(), CH_FIGHTS_SCREEN);
  LoadMenu();  // as after a fight
  Open(CHALLENGE_SELECTION_SCREEN);
  EXPECT_EQ(ChStaticData::m_CHSelectedChKey, "RC1_CH2") << "the same zone as last time";

  ChTutorial::Step = ChTutorial::eTUTORIAL_STEPS::eCONGRATS;
  Open(CHALLENGE_SCREEN);
  Menu().BackButtonPress();
  EXPECT_EQ(Menu().CurrentScreenName(), CHALLENGE_MODE_SELECTION) << "the list says nothing to a new player";
}

TEST_F(EarlierChallenges, TheThirdLookAtOneBringsAnOffer) {
  OpenChallenge(0, "RC1_CH1");
  Globals::m_eUserMarketTier = eMarketTier::TIER_1;  // only there
  for (int looks = 1; looks <= 3; ++looks) {
    EXPECT_EQ(Menu().CurrentPopUpType(), ePopupType::NONE) << looks;
    TapChallenge("RC1_CH2");
  }
  EXPECT_EQ(Menu().CurrentPopUpType(), ePopupType::CONTEXTUAL_OFFER_POPUP);
}

TEST_F(EarlierChallenges, TellWhenTimeIsUp) {
  DeviceClock::Set({2026, 12, 23, 15});
  Open(CHALLENGE_MODE_SELECTION);
  ChCategory& zone = ChallengesInfo::Instance().GetChCategories()[1];
  zone.m_StartTime = "12/23/2026 10:00:00";
  zone.m_EndTime = "12/23/2026 18:00:00";
  DeviceClock::Set({2026, 12, 23, 14, 59, 59});
  Open(CHALLENGE_MODE_SELECTION);
  const auto sign = [] { return Find("mode_container_1")->Need<Label>("zone_time_left").Text(); };
  EXPECT_EQ(sign(), "03H:00M:00S");
  EXPECT_EQ(Find("m_timer_text")->Need<Label>().Text(), "03H:30M:00S");
  DeviceClock::Set({2026, 12, 23, 18});
  Frame();
  EXPECT_EQ(sign(), "Zone closed");
}

TEST_F(EarlierChallenges, FillOneBarOverTheMilestonesOfTheDay) {
  DeviceClock::Set({2021, 6, 2, 15});
  Open(CHALLENGE_MODE_SELECTION);
  DailyChallenge::Instance().UpdateScore(25);
  const auto bar = [] {
    Tap("m_BtnDailyChallengeMode");
    std::string shares;
    const Object& popup = *Menu().FindScreen("DailyChallengeMilestonePopup_UGUI")->object;
    for (const auto* part : popup.Need("progress_section").GetAllBelow<ProgressBar>()) {
      shares += fmt::format("{} ", part->Value());
    }
    Menu().HandleBackKey();
    return shares;
  };
  EXPECT_EQ(bar(), "0.25 0 0 0 0 ");
  DailyChallenge::Instance().UpdateScore(275);
  EXPECT_EQ(bar(), "1 1 0.6 0 0 ");
}

}  // namespace
