#include "game/rewards/videos/watch_video_popup.h"

#include "engine/content/content_check.h"
#include "game/assets/asset_bundles.h"
#include "game/career/career_fight_events.h"
#include "game/career/reward_stats.h"
#include "game/career/upper_offers.h"
#include "game/menu/popup_host.h"
#include "game/menu/screen_calls.h"
#include "game/menu/screen_names.h"
#include "game/rewards/videos/qv_ad_support_manager.h"
#include "game/rewards/videos/video_offer.h"
#include "game/rewards/videos/way_on.h"
#include "game/state/labels/globals_symbols.h"
#include "game/state/purse/user_data.h"

using UpperOffers::m_currAdmoneInfo;

namespace {

const auto s_class = RegisterComponent<WatchVideoPopup>()
                         .Operation("CallbackNoThanksBtnClicked", &WatchVideoPopup::CallbackNoThanksBtnClicked)
                         .Operation("UpdateUserdataOnPopup", &WatchVideoPopup::UpdateUserdataOnPopup);

constexpr const char* kNoVideo = "adcolony_no_video";
constexpr const char* kTagPrefight = "TagPrefightScreen";

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* text : {"ad_earnrewards_text", "ad_sltogl_text", kNoVideo}) check.Wants("text", text);
});

void Close() { PopupHost::Hide(ePopupType::ADMONETIZATION_WATCH_VIDEO_POPUP); }

void ShowVideo(const char* placement) {
  if (QVAdSupportManager::IsVideoAvailable(placement)) return QVAdSupportManager::ShowVideoRewardAd(placement);
  ScreenCalls::Tell("", kNoVideo);
}

std::string Amount(const char* symbol, int amount) { return fmt::format("{} {}", symbol, amount); }

}  // namespace

void WatchVideoPopup::Start() {
  PopupMessageScreen::Start();
  m_btnWatchVideo->clicked.Add([this](Control&) {
    ScreenCalls::PlayTap();
    CallbackWatchVideoBtnClicked();
  });
  m_btnNoThanks->clicked.Add([this](Control&) {
    ScreenCalls::PlayTap();
    CallbackNoThanksBtnClicked();
  });
  object->SetActive(false);
}

void WatchVideoPopup::ShowScreen(int, int) {
  if (!m_currAdmoneInfo) return Close();
  object->SetActive(true);
  ChangSpriteTextObject();
  UpdateScreen();
}

void WatchVideoPopup::UpdateScreen() {
  if (!m_currAdmoneInfo) return;
  const AdMonetizationInfo& rule = *m_currAdmoneInfo;
  const VideoOffer offer = VideoOffer::Of(rule);
  const bool isConversion = rule.eRewardType == eAdMoneRewardType::CONVERSION;
  if (const auto picture = AssetBundles::LoadResource<Picture>(offer.picture)) m_btnReward->SetPicture(picture);
  m_txtEarnReward->SetText(GetValueText(isConversion ? "ad_sltogl_text" : "ad_earnrewards_text"));
  m_txtRewardType->SetText(isConversion ? "" : GetValueText(offer.nameKey));
  m_txtRewardQty->SetText(isConversion ? "" : offer.amount);
  m_tranConversion->SetActive(isConversion);
  m_txtYouWonAmt->SetText(Amount(Globals::SILVER_SYMBOL, RewardStats::Instance().GrandTotal()));
  m_txtConvertIntoAmt->SetText(Amount(Globals::GOLD_SYMBOL, rule.iQuantity));
  UpdateUserdataOnPopup();
}

void WatchVideoPopup::UpdateUserdataOnPopup() {
  const PlayerGameCurrency& purse = UserData::Instance().m_objBalance;
  m_txtCurrSilverBal->SetText(Amount(Globals::SILVER_SYMBOL, purse.Coins()));
  m_txtCurrGoldBal->SetText(Amount(Globals::GOLD_SYMBOL, purse.Cash()));
}

void WatchVideoPopup::CallbackWatchVideoBtnClicked() {
  const std::string screen = PopupHost::CurrentScreenName();
  Close();
  if (screen == ScreenNames::CH_FIGHTS_SCREEN) {
    ScreenCalls::Call("ChallengeFightScreen_UGUI", "ShowVideoAd");
  } else if (screen == kTagPrefight) {
    ScreenCalls::Call("TagPrefightScreen", "SendVideoAnswer", "Watch_Video");
    ShowVideo(QVAdSupportManager::PLACEMENT_TAG_AD_PREFIGHT);
  } else if (m_currAdmoneInfo && m_currAdmoneInfo->eZoneId != eZoneId::NONE) {
    const eZoneId zone = m_currAdmoneInfo->eZoneId;
    CareerFightEvents::SendVideoOffer(zone);
    ShowVideo(zone == eZoneId::PREFIGHT ? QVAdSupportManager::PLACEMENT_FREE_BOOST
                                        : QVAdSupportManager::PLACEMENT_POSTFIGHT_REWARD);
  }
}

void WatchVideoPopup::CallbackNoThanksBtnClicked() {
  const std::string screen = PopupHost::CurrentScreenName();
  Close();
  if (screen == ScreenNames::BYOR_PREFIGHT_SCREEN) CareerFightEvents::SendVideoDeclined(eZoneId::PREFIGHT);
  if (screen == ScreenNames::REWARD) CareerFightEvents::SendVideoDeclined(eZoneId::POSTFIGHT);
  if (screen == kTagPrefight) ScreenCalls::Call("TagPrefightScreen", "SendVideoAnswer", "Skip");
  GoOnFrom(screen, false);
  m_currAdmoneInfo.reset();
}
