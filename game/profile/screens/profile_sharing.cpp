// The profile's share button. The pages don't show it; whoever does gives players a picture of their statistics to
// post.
#include "engine/content/content_check.h"
#include "engine/render/picture.h"
#include "engine/scene/template.h"
#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/menu/menu_layouts.h"
#include "game/menu/screen_calls.h"
#include "game/menu/social_login.h"
#include "game/profile/screens/profile_screen.h"

namespace {

constexpr const char* kNameForAnalytics = "Statistics";
constexpr const char* kCard = "menuprefabs/profile_screen/statistics/sharecard";
constexpr int kWidth = 600, kHeight = 418;

const ContentQuestions s_questions([](ContentCheck& check) { check.WantsAsset<Template>(kCard); });

}  // namespace

void ProfileScreen::OnTapShareButton() {
  ScreenCalls::PlayTap();
  if (!ScreenCalls::CheckOnline()) return;
  const auto share = [self = Ref(this)](bool hasSucceeded) {
    if (hasSucceeded && self) self->ShareProfileFeeds();
  };
  LogInForFriends(kNameForAnalytics, share, "FB_Connect_Success");
}

void ProfileScreen::ShareProfileFeeds() {
  if (m_CurrentProfileScreen != eProfileScreens::STATISTICS) {
    const int earned = Achievement::Instance().NoOfAchievemntUnlocked();
    return TolmarMobileAnalyticsManager::getInstance().SendEvent("Achievements_Share", std::to_string(earned));
  }
  PostForFriends(TakeScreenShot(), kNameForAnalytics);
}

std::shared_ptr<Picture> ProfileScreen::TakeScreenShot() {
  Object* card = CreateFromResource(kCard, object);
  if (!card) return nullptr;
  ChangSpriteTextObject(card);
  AddStatistics(&card->Need("rows"));
  auto picture = card->Need<Widget>().TakePicture(kWidth, kHeight);
  card->DestroyNow();
  return picture;
}
