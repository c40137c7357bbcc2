// What the hub of the earlier menu has beside that of today.
#include "engine/net/network.h"
#include "engine/ui/controls/scroll_list.h"
#include "game/career/tournament.h"
#include "game/career/upper_career.h"
#include "game/challenges/challenges_info.h"
#include "game/menu/earlier_menu.h"
#include "game/state/globals.h"
#include "tests/game/career/career_screens.h"

namespace {

using namespace ScreenNames;

class EarlierHub : public CareerScreens {
 protected:
  EarlierHub() { EarlierMenu::isOn = true; }
  static bool IsShown(const char* name) { return Find(name)->IsActive(); }
};

TEST_F(EarlierHub, TellsWhatTheCareerPays) {
  Tournament::Instance().EnterTier(2);
  Globals::IsTagModeUnlocked = 3;
  Open(MODE_SELECTION_SCREEN);
  EXPECT_FALSE(IsShown("CareerRewardPoup"));
  Tap("rewards_button");
  Frame(10);
  auto& tiers = Find("scroll")->Need<ScrollList>();
  for (int tier = 0; tier < 5; ++tier) EXPECT_EQ(tiers.ItemAt(tier)->Need("bg").LocalScale().x > 1, tier == 2) << tier;
  Menu().HandleBackKey();
  EXPECT_FALSE(IsShown("CareerRewardPoup"));
  EXPECT_EQ(Menu().CurrentScreenName(), MODE_SELECTION_SCREEN);
  Menu().HandleBackKey();
  EXPECT_EQ(Menu().CurrentScreenName(), TITLE);

  Globals::SHOW_CAREER_REWARDS = false;
  Open(MODE_SELECTION_SCREEN);
  EXPECT_FALSE(IsShown("rewards_button"));
}

TEST_F(EarlierHub, KeepsTheRewardsClosedWhileTheTutorialLeadsIntoTheCareer) {
  Globals::BYORTutorialModeActive = true;
  for (const auto& [state, isOpen] : {std::pair(eTutorialStates::MODESEL_TOURNAMENT_INTRO, false),
                                      {eTutorialStates::MODESEL_TOURNAMENTINTRO_COMPLETE, true}}) {
    Globals::CurrTutorialState = state;
    Open(MODE_SELECTION_SCREEN);
    EXPECT_EQ(Find("rewards_button")->Need<Control>().IsInteractable(), isOpen);
  }
}

TEST_F(EarlierHub, AnnouncesTeamsAndLeaguesTogetherAfterTheEvents) {
  UpperCareer::GetLiveEvents = [] { return std::vector<UpperCareer::LiveEvent>{{nullptr, true, false}}; };
  Tournament::Instance().EnterTier(1);
  EXPECT_EQ(ToldByHub(), (std::vector{eModeUnlockType::LIVEEVENT_UNLOCK, eModeUnlockType::TAG_PVP_UNLOCK}));
  EXPECT_EQ(Globals::IsTagModeUnlocked, 3);
  Open(MODE_SELECTION_SCREEN);
  EXPECT_FALSE(IsShown("m_btnTagLock"));
}

TEST_F(EarlierHub, TellsOfTheLeaguesLaterWhenThePlayerWasOffline) {
  UpperCareer::GetLiveEvents = [] { return std::vector<UpperCareer::LiveEvent>(); };
  Tournament::Instance().EnterTier(1);
  SetNetworkReachability(Reachability::None);
  EXPECT_EQ(ToldByHub(), std::vector{eModeUnlockType::TAG_UNLOCK});
  SetNetworkReachability(Reachability::LocalNetwork);
  EXPECT_EQ(ToldByHub(), std::vector{eModeUnlockType::PVP_UNLOCK});
}

TEST_F(EarlierHub, MarksTheChallengesWhileATimedZoneIsOpen) {
  Open(MODE_SELECTION_SCREEN);
  EXPECT_FALSE(IsShown("new_tag"));
  ChCategory& zone = ChallengesInfo::Instance().GetChCategories()[2];
  for (const auto& [start, end, isOpen] : {std::tuple("12/25/2019 10:00:00", "12/25/2099 10:00:00", true),
                                           {"12/25/2098 10:00:00", "12/25/2099 10:00:00", false},
                                           {"12/25/2019 10:00:00", "12/26/2019 10:00:00", false}}) {
    zone.m_StartTime = start;
    zone.m_EndTime = end;
    Frame();
    EXPECT_EQ(IsShown("new_tag"), isOpen) << start;
  }
}

}  // namespace
