// Videos that pay: who gets the reward, and what the game does around them.
#include "device/ad_service.h"
#include "game/plugins/ads/qv_ad_mediation_manager.h"
#include "game/plugins/qv_country_util.h"
#include "game/rewards/videos/qv_ad_support_manager.h"
#include "game/sound/music_controller.h"
#include "game/state/globals_player.h"
#include "game/utils/qv_player_pref.h"
#include "tests/game/career/career_screens.h"

namespace {

using namespace QVAdSupportManager;
using AdService::Viewings;

class Videos : public CareerScreens {
 protected:
  Videos() {
    QVPlayerPref::SetString(QVCountryUtil::PREF_KEY_COUNTRY_CODE, "US");
    QVPlayerPref::SetString(QVCountryUtil::PREF_KEY_COUNTRY_NAME, "UNITED STATES");
    Viewings().AnswerByHand();
    Open(ScreenNames::TITLE);
    QVAdMediationManager::Initialize(16);
    Frame(5);
  }
  static void Watch(const char* placement, bool isToTheEnd) {
    ShowVideoRewardAd(placement);
    Frame(3);
    Viewings().AnswerNext(isToTheEnd);
    Frame(3);
  }
};

TEST_F(Videos, PayOnlyWhenTheyWereWatched) {
  const int cash = UserData::Instance().m_objBalance.Cash();
  MusicController& music = *FindComponent<MusicController>();
  music.Play(eMusicType::THEME_MUSIC);
  ShowVideoRewardAd(PLACEMENT_FREE_GOLD_VIDEO);
  EXPECT_FALSE(music.IsPlaying(eMusicType::THEME_MUSIC));
  Frame(3);
  Viewings().AnswerNext(false);
  Frame(3);
  EXPECT_TRUE(music.IsPlaying(eMusicType::THEME_MUSIC));
  EXPECT_EQ(UserData::Instance().m_objBalance.Cash(), cash);
  Watch(PLACEMENT_FREE_GOLD_VIDEO, true);
  EXPECT_EQ(UserData::Instance().m_objBalance.Cash(), cash + 1);
  EXPECT_EQ(Globals::GetCurrentAdTime(), 0);
}

}  // namespace
