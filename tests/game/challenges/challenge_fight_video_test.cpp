// The video that helps before a fight of a challenge which was lost twice.
#include "game/career/upper_offers.h"
#include "game/challenges/ch_static_data.h"
#include "game/challenges/ch_tutorial.h"
#include "game/challenges/fight_attempts.h"
#include "game/gallery/gallery_result.h"
#include "game/rewards/videos/ad_monetization_reward_popup.h"
#include "game/rewards/videos/watch_video_popup.h"
#include "game/state/globals.h"
#include "game/state/purse/gacha_inventory_data.h"
#include "game/state/upper_game.h"
#include "tests/game/rewards/videos.h"

namespace {

using namespace ScreenNames;

std::vector<std::string> s_events;

class VideoBeforeChallenge : public Videos {
 protected:
  VideoBeforeChallenge() {
    ChTutorial::IsPrefightOver = true;
    UpperGame::SendEvent = [](const std::string& event, const std::string& details, const std::string& currency,
                              const std::string& amount, const std::string& balance) {
      if (event != "Ad_Rewards_Popup") return;
      s_events.push_back(fmt::format("{}|{},{},{}", details, currency, amount, balance));
    };
  }
  static void OpenThirdFight(const char* challenge) {
    ChStaticData::m_CHCatSelected = 0;
    ChStaticData::m_CHSelectedChKey = challenge;
    ChStaticData::m_CHFtSelected = 2;
    Globals::InstiatePrefight3dRobots = true;
    Open(CH_FIGHTS_SCREEN);
  }
  static bool HasButton() { return Find("m_objPlayVideoBtn")->IsActive(); }
  static int EnergyCards() {
    const auto card = GachaInventoryData::Instance().GetGachaCardInfo(eCardType::EnergyCore);
    return card ? card->qty : 0;
  }
};

TEST_F(VideoBeforeChallenge, HasAButtonUntilItHasPaid) {
  const char* const challenge = "RC1_CH2";
  for (int tries = 0; tries < 2; ++tries) {
    OpenThirdFight(challenge);
    EXPECT_FALSE(HasButton()) << tries;
    GalleryResult::EndFight(false);
    LoadMenu();
  }
  const int cards = EnergyCards(), energy = Energy();
  for (const bool isToTheEnd : {false, true}) {
    OpenThirdFight(challenge);
    ASSERT_TRUE(HasButton());
    Tap("m_objPlayVideoBtn");
    EXPECT_FALSE(HasButton());
    TapIn<WatchVideoPopup>("watch_video_btn");
    UpperOffers::m_currAdmoneInfo.reset();  // it ends while the video runs
    EndVideo(isToTheEnd);
    EXPECT_EQ(EnergyCards(), cards + isToTheEnd);
    EXPECT_EQ(Menu().Screen<AdMonetizationRewardPopup>()->object->IsActive(), isToTheEnd);
  }
  TapIn<AdMonetizationRewardPopup>("continue_btn");
  EXPECT_EQ(Energy(), energy) << "the player stays";
  OpenThirdFight(challenge);
  EXPECT_FALSE(HasButton());
  const std::string start = "CH2.F3;AD_BUTTON;;;", screen = ";;challenge_fights_screen;";
  EXPECT_EQ(s_events, (std::vector{start + ";;" + screen + "Watch_Video;|,,", start + ";;" + screen + "Watch_Video;|,,",
                                   start + "ENERGYCORE;ENERGYCORE;1" + screen + "Claim;Source|,,",
                                   start + ";;" + screen + "Skip;|,,"}));
}

TEST_F(VideoBeforeChallenge, MayComeInPlaceOfTheFight) {
  const char* const challenge = "RC1_CH1";
  for (const bool isWatched : {false, true}) {
    OpenThirdFight(challenge);
    while (!FightAttempts::IsDue(*FightAttempts::FindRule())) FightAttempts::Count();
    const int energy = Energy();
    EXPECT_FALSE(HasButton());
    Tap("m_objFightButton");
    EXPECT_EQ(Energy(), energy);
    if (isWatched) {
      TapIn<WatchVideoPopup>("watch_video_btn");
      EndVideo(true);
      EXPECT_EQ(UserData::Instance().CurrentTappableBuff(), eTappableBuff::FULL_HEALTH);
      TapIn<AdMonetizationRewardPopup>("continue_btn");
    } else {
      TapIn<WatchVideoPopup>("no_thanks_btn");
    }
    EXPECT_EQ(Energy(), energy - 1);
  }
}

}  // namespace
