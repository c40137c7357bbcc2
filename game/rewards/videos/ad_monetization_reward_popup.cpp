#include "game/rewards/videos/ad_monetization_reward_popup.h"

#include "engine/content/content_check.h"
#include "game/assets/asset_bundles.h"
#include "game/career/upper_offers.h"
#include "game/menu/popup_host.h"
#include "game/menu/screen_calls.h"
#include "game/rewards/videos/video_offer.h"
#include "game/rewards/videos/way_on.h"

namespace {

const auto s_class = RegisterComponent<AdMonetizationRewardPopup>().Operation(
    "CallbackContinueBtnClicked", &AdMonetizationRewardPopup::CallbackContinueBtnClicked);

constexpr const char* kCash = "byor/reward_thumbnails/premium";

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* text : {"fight_text", "ok_text"}) check.Wants("text", text);
});

}  // namespace

void AdMonetizationRewardPopup::Start() {
  PopupMessageScreen::Start();
  m_btnContinue->clicked.Add([this](Control&) {
    ScreenCalls::PlayTap();
    CallbackContinueBtnClicked();
  });
  object->SetActive(false);
}

void AdMonetizationRewardPopup::ShowScreen(int, int) {
  object->SetActive(true);
  ChangSpriteTextObject();
  UpdateScreen();
}

void AdMonetizationRewardPopup::UpdateScreen() {
  if (!UpperOffers::m_currAdmoneInfo) return;
  using enum eAdMoneRewardType;
  const AdMonetizationInfo& rule = *UpperOffers::m_currAdmoneInfo;
  const VideoOffer reward = VideoOffer::Of(rule);
  // The offer showed both currencies; what he has got is cash.
  const bool isConversion = rule.eRewardType == CONVERSION;
  const auto picture = AssetBundles::LoadResource<Picture>(isConversion ? kCash : reward.picture);
  if (picture) m_btnReward->SetPicture(picture);
  m_txtRewardType->SetText(GetValueText(reward.nameKey));
  m_txtRewardQty->SetText(reward.amount);
  m_txtContinue->SetText(GetValueText(LeadsIntoFight(PopupHost::CurrentScreenName()) ? "fight_text" : "ok_text"));
  m_txtAccessReward->SetActive(rule.eRewardType == ENERGYCORE || rule.eRewardType == BOOST);
}

void AdMonetizationRewardPopup::CallbackContinueBtnClicked() {
  const std::string screen = PopupHost::CurrentScreenName();
  PopupHost::Hide(ePopupType::ADMONETIZATION_REWARD_POPUP);
  GoOnFrom(screen, true);
}
