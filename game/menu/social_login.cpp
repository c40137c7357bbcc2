#include "game/menu/social_login.h"

#include "engine/content/content_check.h"
#include "engine/render/picture.h"
#include "engine/storage/preferences.h"
#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/menu/popup_host.h"
#include "game/menu/screen_calls.h"
#include "game/online/my_face_book.h"
#include "game/state/globals_prices.h"
#include "game/state/globals_saved.h"
#include "game/state/purse/user_data.h"

namespace {

constexpr const char* kPosted = "facebook_result_share_response";
constexpr const char* kNotPosted = "facebook_share_failed_text";

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* text : {kPosted, kNotPosted}) check.Wants("text", text);
});

}  // namespace

int GiveSocialLoginReward(const std::string& screen, const std::string& firstTime) {
  constexpr const char* kEvent = "FB_Connect_Success";
  auto& analytics = TolmarMobileAnalyticsManager::getInstance();
  if (Globals::FacebookRewardGiven) {
    analytics.SendEvent(kEvent, screen);
    return 0;
  }
  const int cash = Globals::FacebookRewardCash();
  PlayerGameCurrency& purse = UserData::Instance().m_objBalance;
  {
    const Preferences::Hold together(Preferences::Shared());
    purse.AddCash(cash);
    Globals::FacebookRewardGiven = 1;
  }
  PopupHost::UpdateUserData();
  analytics.SendEvent(kEvent, (firstTime.empty() ? screen : firstTime) + ";;;;;;;;;;Source", "3", std::to_string(cash),
                      std::to_string(purse.Cash()));
  return cash;
}

void LogInForFriends(const std::string& screen, std::function<void(bool hasSucceeded)> callback,
                     const std::string& firstTime) {
  MyFaceBook& network = MyFaceBook::Instance();
  // Who taps twice waits for the login of the first tap, and what he wants happens once. After a start without
  // connection the network doesn't know yet that the player is here.
  const bool isThere = MyFaceBook::IsInitialized() && MyFaceBook::IsSessionValid() && !network.IsProfileAwaited();
  if (isThere) return callback(true);
  network.Login([screen, firstTime, callback = std::move(callback)](bool hasSucceeded) {
    if (hasSucceeded) GiveSocialLoginReward(screen, firstTime);
    callback(hasSucceeded);
  });
}

void PostForFriends(const std::shared_ptr<Picture>& picture, const std::string& screen,
                    std::function<void()> onPosted) {
  if (!picture) return ScreenCalls::Tell("", kNotPosted);
  MyFaceBook::FacebookImagePosting(picture->ToPng(), [screen, onPosted](const std::string& error) {
    if (!error.empty()) return ScreenCalls::Tell("", kNotPosted);
    TolmarMobileAnalyticsManager::getInstance().SendEvent("FB_Share", screen);
    if (onPosted) onPosted();
    ScreenCalls::Tell("", kPosted);
  });
}
