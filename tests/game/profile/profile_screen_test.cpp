// The profile as players reach it, and the banner that sends them there.
#include "game/profile/screens/profile_screen.h"

#include "device/games_account.h"
#include "device/social_network.h"
#include "engine/app/input_events.h"
#include "engine/app/window.h"
#include "engine/render/picture.h"
#include "engine/ui/controls/toggle.h"
#include "game/menu/popup_type.h"
#include "game/profile/game_center.h"
#include "game/profile/screens/achievement_pop_up.h"
#include "game/profile/statistics.h"
#include "game/profile/stats_data.h"
#include "game/state/clock/custom_real_timer.h"
#include "game/state/purse/user_data.h"
#include "tests/engine/ui/double_tap.h"
#include "tests/game/home/home_test.h"

namespace {

using enum eAchievement;

class Profile : public HomeTest {
 protected:
  void SetUp() override {
    HomeTest::SetUp();
    for (const eAchievement each : Achievement::All()) Achievement::Instance().CollectReward(each);
  }
  static int Coins() { return UserData::Instance().m_objBalance.Coins(); }
  /// Of the top bar's button.
  static std::string Badge() {
    const Object* badge = FindObject("AchBadge_value");
    return badge ? badge->Need<Label>().Text() : "";
  }
  static const Object& Row(int index) { return *FindObject("achlist")->Get<ScrollList>()->ItemAt(index); }
  static std::string NameIn(const Object& row) { return row.Need<Label>("name").Text(); }
  static bool Reacts(const char* button) { return FindObject(button)->Get<Button>()->IsInteractable(); }
};

TEST_F(Profile, PaysRewardsAndLeadsBack) {
  Achievement& book = Achievement::Instance();
  book.UnlockLocalAchievement(Achievement1);
  book.UnlockLocalAchievement(Achievement2);
  Menu().UpdateUserDataOnScreen();
  EXPECT_EQ(Badge(), "2");
  Press("AchievementButton");
  Press("ok_button");
  const int before = Coins();
  EXPECT_EQ(NameIn(Row(0)), "Regular") << "rewards come first";
  const int place = Row(0).SiblingIndex();
  for (int i = 0; i < 2; ++i) Row(0).Need<Button>("collect_reward").Tap();
  EXPECT_EQ(Coins(), before + book.Of(Achievement1).reward + book.Of(Achievement2).reward);
  EXPECT_EQ(Badge(), "");
  EXPECT_EQ(NameIn(Row(0)), "Iron Routine");
  EXPECT_EQ(Row(0).SiblingIndex(), place);
  Row(0).Need<Button>("collect_reward").Tap();
  EXPECT_EQ(Coins(), before + book.Of(Achievement1).reward + book.Of(Achievement2).reward) << "not earned yet";

  EXPECT_FALSE(Reacts("AddCashAndCoinButton"));
  Menu().UpdateUserDataOnScreen();
  EXPECT_FALSE(Reacts("FreeButton")) << "also after the bar was refreshed";
  Press("BackButton");
  EXPECT_FALSE(FindObject("profilescreen"));
  EXPECT_EQ(Menu().CurrentScreenName(), ScreenNames::TITLE);
  for (const char* button : {"AddCashAndCoinButton", "AchievementButton", "FreeButton", "InventoryButton",
                             "CommunicationButton", "BatteryButton", "MoudleButton"}) {
    EXPECT_TRUE(Reacts(button)) << button;
  }
  Press("AchievementButton");
  EXPECT_FALSE(PopupMessageScreen::m_bIsPopUpActive()) << "introduced once";
  const auto pressBackKey = [] {
    for (const auto kind : {InputEvent::Kind::KeyDown, InputEvent::Kind::KeyUp}) {
      QueueInputEvent({.kind = kind, .text = "Escape"});
    }
    Frame(3);
  };
  Menu().ShowCustomPopUp(ePopupType::BATTERY);
  pressBackKey();
  EXPECT_EQ(Menu().CurrentPopUpType(), ePopupType::NONE);
  EXPECT_TRUE(FindObject("profilescreen"));
  pressBackKey();
  EXPECT_FALSE(FindObject("profilescreen"));
  EXPECT_FALSE(PopupMessageScreen::m_bIsPopUpActive()) << "home doesn't hear the same key";
}

TEST_F(Profile, NoticesTenMinutesWithoutABanner) {
  Press("AchievementButton");
  const auto playFor = [](float seconds) {
    CustomPlayerPref::SetFloat("Stats_TotalTimePlayedinSecsReal", seconds, true);
    CustomRealTimer::LoadTimeFromPref();
    Frame(2);
  };
  playFor(590);
  EXPECT_FALSE(Achievement::Instance().isAchieved(Achievement64));
  playFor(25 * 3600 + 3 * 60 + 4);
  EXPECT_TRUE(Achievement::Instance().isAchieved(Achievement64));
  EXPECT_EQ(Badge(), "1");
  EXPECT_FALSE(FindObject("AchievementPopUp"));
  EXPECT_EQ(Statistics::ValueOf(eStatistics::Statistics1), "01:03:04");
}

/// What the banner says, or nothing while none is under way.
std::string Banner() {
  const auto* banner = FindComponent<AchievementPopUp>();
  const bool isSliding = banner && banner->object->Need<PositionTweener>("bg").IsEnabled();
  return isSliding ? banner->object->Need<Label>("discText").Text() : "";
}

TEST_F(Profile, ItsBannersWaitForEachOtherAndGoOnWhenTheyWereHidden) {
  Seconds(4);  // those of the start
  Menu().RunAnimation(Achievement5);
  Menu().RunAnimation(NoOfAchievement);
  Menu().RunAnimation("A gift.");
  const std::string first = Banner();
  EXPECT_EQ(first, BaseScreen::GetValueText("achievements_text_popup"));
  Seconds(1);
  Press("AddCashAndCoinButton");
  Seconds(4);
  EXPECT_EQ(Banner(), "") << "hidden by the store";
  Menu().RunAnimation(Achievement6);
  EXPECT_EQ(Banner(), first);
  Seconds(3);
  EXPECT_EQ(Banner(), "A gift.") << "of achievements there is one at a time";
  Seconds(4);
  EXPECT_EQ(Banner(), "");
  Menu().RunAnimation(NoOfAchievement);
  EXPECT_EQ(Banner(), BaseScreen::GetValueText("newsfeed_popup"));
}

TEST_F(Profile, TellsTheGamesServiceBeforeItsPagesOpen) {
  GameCenter::InitGpgs();
  Frame(5);
  Achievement::Instance().UnlockLocalAchievement(Achievement37);
  Menu().ShowScreen(ScreenNames::GAMECENTER, true);
  Frame(2);
  bool wasKnown = false;
  GamesAccount::Pages().AnswerWith([&wasKnown](GamesAccount::Page) {
    wasKnown = GamesAccount::Achievements().contains("first_bell");
    return GamesAccount::Left();
  });
  Press("gc_achivement_button");
  Frame(3);
  EXPECT_TRUE(wasKnown);
  EXPECT_EQ(Menu().CurrentScreenName(), ScreenNames::TITLE);
}

TEST_F(Profile, ADoubleTapCollectsNoSecondRewardUnread) {
  Achievement& book = Achievement::Instance();
  for (const eAchievement each : {Achievement1, Achievement2}) book.UnlockLocalAchievement(each);
  Press("AchievementButton");
  Press("ok_button");
  Seconds(1);  // the list comes to rest
  const int before = Coins();
  TapTwice("collect_reward");
  EXPECT_EQ(Coins(), before + book.Of(Achievement1).reward);
}

TEST_F(Profile, AnnouncesAndCountsWhatItsOwnRewardsEarn) {
  Seconds(5);  // for banners of the start
  Achievement::Instance().UnlockLocalAchievement(Achievement1);
  StatsData::TotalGrindCurrencyEarnedCoin = 24500;
  Press("AchievementButton");
  Press("ok_button");
  Row(0).Need<Button>("collect_reward").Tap();
  Frame(5);
  EXPECT_TRUE(Achievement::Instance().isAchieved(Achievement26));
  EXPECT_EQ(Banner(), BaseScreen::GetValueText("achievements_text_popup"));
  FindObject("STATISTICS")->Get<RadioButton>()->Tap();
  std::string values;
  for (const Label* value : FindObject("statisticslist")->GetAllBelow<Label>()) {
    if (value->object->Name() == "value_right") values += value->Text() + ", ";
  }
  EXPECT_NE(values.find("25500, "), std::string::npos) << values;

  FindComponent<AchievementPopUp>(true)->object->DestroyNow();
  GameController::Instance().CurrentActiveController()->RunAnimation(Achievement5);
  Frame(2);
  EXPECT_NE(Banner(), "") << "in a scene that has none";
}

TEST_F(Profile, PostsAPictureOfItsStatistics) {
  Window::Open(true);
  Press("AchievementButton");
  Press("ok_button");
  FindObject("STATISTICS")->Get<RadioButton>()->Tap();
  const auto share = [] {
    FindObject("profilescreen")
        ->Need<Button>("shareButton")
        .clicked(FindObject("profilescreen")->Need<Control>("shareButton"));
    Frame(10);
    const std::string answer = FindObject("popup_msg_text")->Get<Label>()->Text();
    PopupMessageScreen::ClosePopUpMessage();
    return answer;
  };
  EXPECT_EQ(share(), BaseScreen::GetValueText("facebook_result_share_response"));
  const auto picture = Picture::Decode(SocialNetwork::PicturePosts().Requests().back().png);
  EXPECT_EQ(std::pair(picture->Width(), picture->Height()), std::pair(600, 418));
  SocialNetwork::PicturePosts().AnswerWith("no room");
  EXPECT_EQ(share(), BaseScreen::GetValueText("facebook_share_failed_text"));
}

}  // namespace
