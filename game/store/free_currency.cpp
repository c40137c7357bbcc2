#include "game/store/free_currency.h"

#include "device/web_pages.h"
#include "engine/storage/preferences.h"
#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/menu/base_screen.h"
#include "game/menu/i_game_controller.h"
#include "game/menu/popup_host.h"
#include "game/menu/screen_calls.h"
#include "game/reports/payment.h"
#include "game/rewards/videos/qv_ad_support_manager.h"
#include "game/state/globals.h"
#include "game/state/globals_saved.h"
#include "game/state/purse/reward_box.h"
#include "game/state/purse/user_data.h"
#include "game/state/utility_tables.h"
#include "game/store/qv_tapjoy.h"
#include "game/store/store_reports.h"

namespace {

/// A page of the maker that players are paid to see.
struct SocialPage {
  const char* path;
  SavedValue<int>& isVisited;
  // As events call it: "Free_Coins", "Store_Explore_Tap" and "Wallet".
  const char* source;
  const char* tap;
  const char* product;
};
/// Null for what is no page.
const SocialPage* PageOf(eFreeCashCoins source) {
  static const SocialPage s_likes{"/kdmarena/fb_like.php", Globals::FacebookLikeCoinGiven, "Facebook", "FacebookLike",
                                  "Facebook_Like"};
  static const SocialPage s_videos{"/kdmarena/youtube_video.php", Globals::YoutubeLikeCoinGiven, "Youtube", "Youtube",
                                   "Youtube"};
  if (source == eFreeCashCoins::FACEBOOK_LIKE) return &s_likes;
  return source == eFreeCashCoins::YOUTUBE_LIKE ? &s_videos : nullptr;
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

void SendTapInStore(const char* what) {
  TolmarMobileAnalyticsManager::getInstance().SendEvent("Store_Explore_Tap",
                                                        fmt::format("starterpack_selector;{}", what));
}

void Visit(const FreeCurrency::Source& source, const std::string& screenName) {
  const SocialPage* page = PageOf(source.m_eFreeCashCoins);
  if (!page || page->isVisited != 0) return;
  Payment reward;
  {
    const Preferences::Hold together(Preferences::Shared());
    page->isVisited = 1;
    reward = Credit(source.m_eRewardType, source.m_iQuantity);
  }
  const bool isInStore = screenName.empty();
  reward.Send(isInStore ? "Free_Coins" : "Free_Gold",
              fmt::format("{};{};;;;;;;;;Source", isInStore ? "Store" : screenName, page->source));
  if (isInStore) {
    const char* currency = source.m_eRewardType == RewardType::COIN_REWARD ? "coin" : "cash";
    PlayerWalletQVA::SendStoreSourceQVA(PlayerWalletQVA::kStore, page->product,
                                        {eRewardType::Currency, currency, source.m_iQuantity});
    SendTapInStore(page->tap);
  }
  PopupHost::UpdateUserData();
  OpenWebPage(Utility::GetVariableValue("RATE_US_SERVER") + page->path);
}

const bool s_paysForOffers = (
    QVTapjoy::OnRewardRequestCallback = [](const std::string&, int cash) { FreeCurrency::CreditOfferwall(cash); },
    true);

void WatchVideo(const std::string& screenName) {
  using namespace QVAdSupportManager;
  if (!IsVideoAvailable(PLACEMENT_FREE_GOLD_VIDEO)) return ScreenCalls::Tell("", "adcolony_no_video");
  if (!screenName.empty()) SetScreenName(screenName);
  ShowVideoRewardAd(PLACEMENT_FREE_GOLD_VIDEO);
}

}  // namespace

std::string FreeCurrency::WhatToDo(eFreeCashCoins source) {
  const bool isOfferwall = source == eFreeCashCoins::OFFER_WALL;
  return BaseScreen::GetValueText(isOfferwall                               ? "offer_wall_text"
                                  : source == eFreeCashCoins::FACEBOOK_LIKE ? "facebook_like_us"
                                                                            : "watch_video");
}

std::vector<FreeCurrency::Source> FreeCurrency::Sources() {
  std::vector<Source> sources = InAppData::Instance().m_FreeCoinsCashData;
  std::erase_if(sources, [](const Source& source) {
    return source.m_eFreeCashCoins == eFreeCashCoins::FACEBOOK_LIKE ||
           (source.m_eFreeCashCoins == eFreeCashCoins::OFFER_WALL && !Globals::gSupersonicEnable);
  });
  return sources;
}

bool FreeCurrency::IsVisited(eFreeCashCoins source) {
  const SocialPage* page = PageOf(source);
  return page && page->isVisited != 0;
}

void FreeCurrency::Take(const Source& source, const std::string& screenName) {
  if (!ScreenCalls::CheckOnline()) return;
  switch (source.m_eFreeCashCoins) {
    case eFreeCashCoins::FACEBOOK_LIKE:
    case eFreeCashCoins::YOUTUBE_LIKE:
      return Visit(source, screenName);
    case eFreeCashCoins::ADCOLONY_WATCH:
      return WatchVideo(screenName);
    case eFreeCashCoins::OFFER_WALL:
      QVTapjoy::Instance().ShowOfferwall("Free_Gold_Offerwall", [](bool isShown) {
        if (!isShown) ScreenCalls::Tell("", "no_offers_text");
      });
      if (screenName.empty()) SendTapInStore("Tapjoy");
      return;
  }
}

void FreeCurrency::CreditOfferwall(int cash) {
  if (cash <= 0) return;
  const IGameController* host = PopupHost::Find();
  const bool isInStore = host && host->Name() == eGameControllers::InAppController;
  const std::string screen = isInStore ? "InAppScreen" : PopupHost::CurrentScreenName();
  Credit(RewardType::CASH_REWARD, cash).Send("Free_Gold", screen + ";Offers;;;;;;;;;Source");
  PopupHost::UpdateUserData();
}
