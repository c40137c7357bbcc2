#include "game/store/free_currency.h"

#include "device/web_pages.h"
#include "engine/storage/preferences.h"
#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/career/upper_offers.h"
#include "game/garage/payment.h"
#include "game/menu/game_controller.h"
#include "game/menu/screen_calls.h"
#include "game/state/globals_saved.h"
#include "game/state/purse/reward_box.h"
#include "game/state/purse/user_data.h"
#include "game/state/utility_tables.h"

namespace {

constexpr const char* kVideo = "FREE_GOLD_VIDEO";

/// A page of the maker that players are paid to see.
struct SocialPage {
  const char* path;
  SavedValue<int>& isVisited;
  const char* event;
  const char* product;  ///< as the event "Wallet" calls it
};
const SocialPage& PageOf(eFreeCashCoins page) {
  static const SocialPage s_likes{"/kdmarena/fb_like.php", Globals::FacebookLikeCoinGiven, "Facebook", "Facebook_Like"};
  static const SocialPage s_videos{"/kdmarena/youtube_video.php", Globals::YoutubeLikeCoinGiven, "Youtube", "Youtube"};
  return page == eFreeCashCoins::FACEBOOK_LIKE ? s_likes : s_videos;
}

/// Adds to the purse, and answers what analytics hear of it.
Payment Credit(RewardType currency, int quantity) {
  PlayerGameCurrency& purse = UserData::Instance().m_objBalance;
  if (currency == RewardType::COIN_REWARD) {
    purse.AddCoins(quantity);
    return Payment::Coins(quantity);
  }
  purse.AddCash(quantity);
  return Payment::Cash(quantity);
}

void UpdateTopBar() {
  if (IGameController* active = GameController::Instance().CurrentActiveController()) active->UpdateUserDataOnScreen();
}

}  // namespace

bool FreeCurrency::IsVisited(eFreeCashCoins page) { return PageOf(page).isVisited != 0; }

void FreeCurrency::Visit(const InAppData::FreeCoinsCashData& page) {
  if (IsVisited(page.m_eFreeCashCoins)) return;
  const SocialPage& social = PageOf(page.m_eFreeCashCoins);
  Payment reward;
  {
    const Preferences::Hold together(Preferences::Shared());
    social.isVisited = 1;
    reward = Credit(page.m_eRewardType, page.m_iQuantity);
  }
  reward.Send("Free_Coins", fmt::format("Store;{};;;;;;;;;Source", social.event));
  reward.WalletEvent("STORE")
      .SetParameter(1, social.product)
      .SetParameter(4, NameOf(eRewardType::Currency))
      .SetParameter(5, page.m_eRewardType == RewardType::COIN_REWARD ? "coin" : "cash")
      .SetParameter(15, "Source")
      .SendEvent();
  UpdateTopBar();
  OpenWebPage(Utility::GetVariableValue("RATE_US_SERVER") + social.path);
  TolmarMobileAnalyticsManager::getInstance().SendEvent(
      "Store_Explore_Tap", fmt::format("starterpack_selector;{}", page.m_eFreeCashCoins == eFreeCashCoins::FACEBOOK_LIKE
                                                                       ? "FacebookLike"
                                                                       : "Youtube"));
}

void FreeCurrency::WatchVideo() {
  if (!UpperOffers::IsVideoAvailable(kVideo)) return ScreenCalls::Tell("", "adcolony_no_video");
  UpperOffers::ShowVideoRewardAd(kVideo);
}

void FreeCurrency::CreditOfferwall(int cash) {
  Credit(RewardType::CASH_REWARD, cash).Send("Free_Gold", "InAppScreen;Offers;;;;;;;;;Source");
  UpdateTopBar();
}
