#include <gtest/gtest.h>

#include "device/social_network.h"
#include "engine/app/window.h"
#include "engine/core/world.h"
#include "engine/net/network.h"
#include "engine/render/camera.h"
#include "engine/render/picture.h"
#include "engine/scene/template.h"
#include "engine/ui/label.h"
#include "game/arena/victory/victory_gui_screen.h"
#include "game/online/my_face_book.h"
#include "game/profile/achievement.h"
#include "game/state/globals_prices.h"
#include "game/state/purse/user_data.h"

namespace {

struct VictoryScreenTest : testing::Test {
  VictoryScreenTest() {
    Object::Make("view", Object::Make("victory_spcamera"))->Add<Camera>();
    Frames(2);
    screen->ShowScreen(0, 0);
    Frames(1);
  }
  static void Frames(int count) {
    for (int i = 0; i < count; ++i) World::Get().RunFrame(1.0 / 30);
  }
  Button& Find(const char* name) const { return menu->Need<Button>(name); }
  void Share() const {
    Find("facebook_share_button").Tap();
    Frames(5);
  }
  Object* menu = MakeFromTemplate("controller_prefabs/victory_menu");
  VictoryGUIScreen* screen = menu->GetBelow<VictoryGUIScreen>(true);
};

TEST_F(VictoryScreenTest, PaysForTheFirstLoginOnly) {
  const auto cash = [] { return UserData::Instance().m_objBalance.Cash(); };
  const int before = cash();
  Share();
  EXPECT_EQ(cash(), before + Globals::FacebookRewardCash());
  SocialNetwork::LogOut();
  Share();
  EXPECT_EQ(cash(), before + Globals::FacebookRewardCash());
}

TEST_F(VictoryScreenTest, PaysForALoginAfterThePlayerHasLeft) {
  const int before = UserData::Instance().m_objBalance.Cash();
  Find("facebook_share_button").Tap();
  menu->Destroy();
  Frames(5);
  EXPECT_EQ(UserData::Instance().m_objBalance.Cash(), before + Globals::FacebookRewardCash());
}

TEST_F(VictoryScreenTest, LeadsOnAfterAFailedPost) {
  SocialNetwork::PicturePosts().AnswerWith("no room");
  Share();
  EXPECT_FALSE(Find("next_button").object->IsActive());
  const std::string message = menu->Need<Label>("popup_msg_text").Text();
  EXPECT_EQ(message, BaseScreen::GetValueText("victory_snapshot_failed_txt"));
  Find("ok_button").Tap();
  EXPECT_TRUE(Find("next_button").object->IsActive());
}

TEST_F(VictoryScreenTest, ShowsFriendsAPhotoThatEarnsAnAchievement) {
  Window::Open(true);
  Share();
  EXPECT_TRUE(menu->Need<Label>("popup_msg_text").Text().ends_with("Your friends can see it now."));
  EXPECT_TRUE(Picture::Decode(SocialNetwork::PicturePosts().Requests().back().png));
  EXPECT_TRUE(Achievement::Instance().isAchieved(eAchievement::Achievement46));
}

TEST_F(VictoryScreenTest, MeetsTheNetworkAfterAStartWithoutConnection) {
  SocialNetwork::Logins().Ask({}, {});  // in an earlier run
  Frames(2);
  SetNetworkReachability(Reachability::None);
  const MyFaceBook& network = MyFaceBook::Instance();
  SetNetworkReachability(Reachability::LocalNetwork);
  Share();
  EXPECT_TRUE(MyFaceBook::IsInitialized());
  EXPECT_EQ(network.MySelf().first_name, "Robin");
}

TEST_F(VictoryScreenTest, PostsOnePhotoForTwoTaps) {
  Window::Open(true);
  SocialNetwork::Profiles().AnswerByHand();  // he is logged in, and the network takes its time to say as whom
  Share();
  Share();
  SocialNetwork::Profiles().AnswerWith(SocialNetwork::Player());
  Frames(5);
  EXPECT_EQ(SocialNetwork::PicturePosts().Requests().size(), 1u);
}

}  // namespace
