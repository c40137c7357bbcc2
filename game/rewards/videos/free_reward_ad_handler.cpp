#include "game/rewards/videos/free_reward_ad_handler.h"

#include <algorithm>

#include "game/menu/screen_calls.h"
#include "game/plugins/pricing/pricing_plugin.h"
#include "game/rewards/videos/ad_order.h"
#include "game/sound/music_controller.h"
#include "game/utils/util.h"

namespace {

const RegisterComponent<FreeRewardAdHandler> s_class;

constexpr double kLookAgain = 1;  // seconds
constexpr int kUsualMaxVideos = 4;
constexpr const char* kUsualNetworks = "applovin,adcolony,larkspan";
constexpr const char* kCash = "realgold";
constexpr const char* kEnergy = "energycores";

Ref<FreeRewardAdHandler> s_instance;

}  // namespace

FreeRewardAdHandler* FreeRewardAdHandler::GetInstance() { return s_instance; }

void FreeRewardAdHandler::Start() {
  if (s_instance) return;
  object->SetName("FreeRewardAdHandler");
  PopupMessageScreen::Start();
  s_instance = this;
  Initilize();
  object->MakePersistent();
  m_objCurrFreeReward.Reset();
}

void FreeRewardAdHandler::Initilize() {
  const PricingPlugin* prices = PricingPlugin::Instance();
  if (!prices->IsInitialized()) return In<&FreeRewardAdHandler::Initilize>(kLookAgain);
  const auto most = prices->GetItem("max_videoads");
  m_maxVideoAds = most ? Util::ConvertStringToInt(most->discountAmount, kUsualMaxVideos) : kUsualMaxVideos;
  m_serverAdSeq = AdOrder("ad_waterfall", kUsualNetworks);
}

void FreeRewardAdHandler::ShowAd() {
  ScreenCalls::Tell("", "adcolony_no_video", [] {
    const Object* music = FindObject("MusicController");
    if (auto* controller = music ? music->Get<MusicController>() : nullptr) controller->Resume();
  });
}

void FreeRewardAdHandler::OnAdFailure(const std::string& network, const std::string& reward) {
  const bool isKnown = std::ranges::find(m_serverAdSeq, network) != m_serverAdSeq.end();
  if (isKnown && (reward == kCash || reward == kEnergy)) ShowAd();
}
