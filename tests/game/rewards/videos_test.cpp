// Videos that pay: who gets the reward, and what the game does around them.
#include "tests/game/rewards/videos.h"

#include "game/arena/fight_modifiers.h"
#include "game/career/chosen_fight.h"
#include "game/career/tournament.h"
#include "game/plugins/game_balancing/game_balancing_plugin.h"
#include "game/plugins/game_balancing/game_variable_api.h"
#include "game/rewards/videos/ad_monetization_handler.h"
#include "game/rewards/videos/ad_monetization_reward_popup.h"
#include "game/rewards/videos/free_reward_ad_handler.h"
#include "game/rewards/videos/qv_ad_support_manager.h"
#include "game/rewards/videos/watch_video_popup.h"
#include "game/sound/music_controller.h"
#include "game/state/globals_player.h"
#include "game/state/save/save_keys.h"

namespace {

using namespace QVAdSupportManager;

TEST_F(Videos, PayOnlyWhenTheyWereWatched) {
  const int cash = UserData::Instance().m_objBalance.Cash();
  MusicController& music = *FindComponent<MusicController>();
  music.Play(eMusicType::THEME_MUSIC);
  ShowVideoRewardAd(PLACEMENT_FREE_GOLD_VIDEO);
  EXPECT_FALSE(music.IsPlaying(eMusicType::THEME_MUSIC));
  EndVideo(false);
  EXPECT_TRUE(music.IsPlaying(eMusicType::THEME_MUSIC));
  EXPECT_EQ(UserData::Instance().m_objBalance.Cash(), cash);
  ShowVideoRewardAd(PLACEMENT_FREE_GOLD_VIDEO);
  EndVideo(true);
  EXPECT_EQ(UserData::Instance().m_objBalance.Cash(), cash + 1);
  EXPECT_EQ(Globals::GetCurrentAdTime(), 0);
}

TEST_F(Videos, FollowATableThatWasJustDownloaded) {
  EXPECT_TRUE(IsVideoAvailable(PLACEMENT_FREE_PAINT));
  constexpr const char* kTable = AdMediationManager::FILE_NAME_AD_MEDIATION_CONFIG;
  const auto file = std::make_shared<CDNFileInfo>(JsonValue::Parse(fmt::format(R"({{"name": "{}"}})", kTable)));
  const auto schema = std::make_shared<JsonSchema>();
  schema->SetFiles({file});
  GameVariableAPI::jsonSchema = schema;
  Util::WriteFile_Bytes(file->GenerateLocalPath(), R"({"enabledAdSdk": []})");
  GameBalancingPlugin::OnFileDownloadComplete(kTable);
  EXPECT_FALSE(IsVideoAvailable(PLACEMENT_FREE_PAINT));
}

/// Nobody could tell yet in which country the player is.
class VideosAfterFirstStartOffline : public Videos {
 protected:
  VideosAfterFirstStartOffline() : Videos("") {}
  ~VideosAfterFirstStartOffline() override { SetNetworkReachability(Reachability::LocalNetwork); }
};

TEST_F(VideosAfterFirstStartOffline, ComeWithTheNetwork) {
  EXPECT_FALSE(IsVideoAvailable(PLACEMENT_FREE_PAINT));
  SetNetworkReachability(Reachability::LocalNetwork);
  QVPlayerPref::SetString(QVCountryUtil::PREF_KEY_COUNTRY_CODE, "US");
  IsVideoAvailable(PLACEMENT_FREE_PAINT);
  Frame(5);
  EXPECT_TRUE(IsVideoAvailable(PLACEMENT_FREE_PAINT));
}

TEST_F(Videos, TheOldWayToThemSaysThatThereIsNone) {
  auto* first = Object::Make("handler")->Add<FreeRewardAdHandler>();
  auto* second = Object::Make("another")->Add<FreeRewardAdHandler>();
  Frame(40);
  EXPECT_EQ(FreeRewardAdHandler::GetInstance(), first);
  EXPECT_EQ(fmt::format("{}", fmt::join(first->ServerAdSeq(), " ")), "applovin adcolony larkspan");
  EXPECT_EQ(first->MaxVideoAds(), 4);
  EXPECT_TRUE(second->ServerAdSeq().empty());
  first->OnAdFailure("unknown", "realgold");
  EXPECT_FALSE(PopupMessageScreen::m_bIsPopUpActive());
  first->OnAdFailure("larkspan", "realgold");
  EXPECT_TRUE(PopupMessageScreen::m_bIsPopUpActive());
}

// ---- Before and after fights ----

TEST(VideoRules, GoByModeTryAndMoneySpent) {
  const std::string rule = ",1,2,1,BOOST,fullhealth,1, yes ,0_500,NA\n";
  const std::string rules =
      "# mode, ...\nTOURNAMENT,PREFIGHT,1,2,1,NONSENSE,x,1,YES,0_500,NA\nTOURNAMENT,PREFIGHT,1\n" +
      ("TOURNAMENT,PREFIGHT" + rule) + "CHALLENGE,PREFIGHT,1,2,1,SHARDS,x,4,YES,7,NA\n" + ("CHALLENGE,PREFIGHT" + rule);
  const AdMonetizationHandler handler(rules, rules);
  const struct {
    eGameModes mode;
    int region;
    std::optional<int> attempts;
    int spent;
    const char* reward;
  } cases[] = {
      {eGameModes::TOURNAMENT, 0, 0, 0, "BOOST"}, {eGameModes::TOURNAMENT, 0, 0, 500, "BOOST"},
      {eGameModes::TOURNAMENT, 0, 0, 501, ""},    {eGameModes::TOURNAMENT, 0, 1, 0, ""},
      {eGameModes::TOURNAMENT, 1, 0, 0, ""},      {eGameModes::TOURNAMENT, 0, {}, 501, "BOOST"},
      {eGameModes::CHALLENGE, 0, 1, 0, ""},       {eGameModes::CHALLENGE, 1, 1, 0, "SHARDS"},
      {eGameModes::CHALLENGE, 1, 1, 7, "BOOST"},  // the line without an interval is none for payers
  };
  for (const auto& [mode, region, attempts, spent, reward] : cases) {
    CustomPlayerPref::SetInt(PlayerPrefData::key_TotalSumSpent, spent, true);
    const auto found = handler.IsAdAvailable(
        {.mode = mode, .region = region, .fightNo = 2, .zone = eZoneId::PREFIGHT, .attempts = attempts});
    EXPECT_EQ(found && found->bIsActive ? NameOf(found->eRewardType) : "", reward)
        << NameOf(mode) << region << " " << spent;
  }
}

class VideoBeforeFight : public Videos {
 protected:
  /// Fight 2 of the first tier, lost twice.
  VideoBeforeFight() {
    Tournament::Instance().WinTournamentFight(0, 0);
    ChosenFight::SetSelectedMode(eGameModes::TOURNAMENT);
    EXPECT_TRUE(ChosenFight::Prepare());
    CustomPlayerPref::SetString(PlayerPrefData::Key_Consecutive_loss_in_TOU, "2", true);
    Open(ScreenNames::BYOR_PREFIGHT_SCREEN);
    Tap("m_objFightButton");
  }

  const int energy = Energy();
};

TEST_F(VideoBeforeFight, PaysAndLeadsIntoTheRing) {
  TapIn<WatchVideoPopup>("watch_video_btn");
  EndVideo(true);
  const Object& reward = *Menu().Screen<AdMonetizationRewardPopup>()->object;
  ASSERT_TRUE(reward.IsActive());
  EXPECT_EQ(reward.Need<Label>("reward_quantity").Text(), "+ 10%");
  EXPECT_EQ(reward.Need<Label>("continue_txt").Text(), "Fight");
  EXPECT_EQ(Energy(), energy);
  TapIn<AdMonetizationRewardPopup>("continue_btn");
  EXPECT_EQ(Energy(), energy - 1);
  EXPECT_FLOAT_EQ(FightModifiers::m_fDamageFactor, 0.1f);
}

TEST_F(VideoBeforeFight, LeadsIntoTheRingWhenItIsDeclined) {
  TapIn<WatchVideoPopup>("no_thanks_btn");
  EXPECT_EQ(Energy(), energy - 1);
  EXPECT_FALSE(UpperOffers::m_currAdmoneInfo);
}

}  // namespace
