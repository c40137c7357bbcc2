// The video that helps before a fight of a challenge, after so many tries: on a button of its own, or in place of the
// fight that the player starts.
#include "game/career/upper_offers.h"
#include "game/career/video_reward.h"
#include "game/challenges/ch_fight.h"
#include "game/challenges/ch_static_data.h"
#include "game/challenges/fight_attempts.h"
#include "game/challenges/screens/challenge_fight_screen_ugui.h"
#include "game/menu/main_controller.h"
#include "game/menu/popup_type.h"
#include "game/menu/screen_calls.h"
#include "game/rewards/videos/qv_ad_support_manager.h"
#include "game/state/globals.h"
#include "game/state/globals_analytics.h"
#include "game/state/globals_saved.h"

using QVAdSupportManager::PLACEMENT_CHALLENGE_AD_PREFIGHT;
using UpperOffers::m_currAdmoneInfo;

namespace {

// ---- What analytics hear ----

/// The last fields tell what the player has got.
void Send(const AdMonetizationInfo& rule, const std::string& answer, const std::array<std::string, 3>& reward = {},
          const RewardDiscription& money = {}, const std::string& source = {}) {
  const ChFight* fight = ChStaticData::GetSelectedFt();
  if (!Globals::gQVAEnable || !fight) return;
  std::string key = fight->m_Key;
  std::ranges::replace(key, '_', '.');
  Globals::SendQVA("Ad_Rewards_Popup", key,
                   {NameOf(rule.eBtnMode), "", "", reward[0], reward[1], reward[2], "",
                    ScreenCalls::Menu().CurrentScreenName(), answer, source},
                   money.qvaId, money.qty, money.balance);
}

void SendClaim(const AdMonetizationInfo& rule, const RewardItem& received) {
  Send(rule, "Claim", {NameOf(rule.eRewardType), rule.sSubType, std::to_string(rule.iQuantity)},
       received.GetRewadDiscription(), "Source");
}

}  // namespace

// ---- The offer ----

void ChallengeFightScreen_UGUI::ShowHideAdMonetization() {
  m_currAdmoneInfo = FightAttempts::FindRule();  // never that of another screen
  m_objPlayVideoBtn->object->SetActive(IsVideoOffered(eButtonMode::AD_BUTTON));
}

bool ChallengeFightScreen_UGUI::IsVideoOffered(eButtonMode button) {
  return m_currAdmoneInfo && m_currAdmoneInfo->eBtnMode == button && Globals::bIsPlayVideoAvaiable &&
         FightAttempts::IsDue(*m_currAdmoneInfo);
}

void ChallengeFightScreen_UGUI::CallbackVideoPlayBtnClicked() {
  if (m_isLeaving) return;
  ScreenCalls::PlayTap();
  ScreenCalls::Menu().ShowCustomPopUp(ePopupType::ADMONETIZATION_WATCH_VIDEO_POPUP);
  m_objPlayVideoBtn->object->SetActive(false);
}

// ---- The video ----

void ChallengeFightScreen_UGUI::ShowVideoAd() {
  if (!m_currAdmoneInfo) return;
  if (!ScreenCalls::CheckOnline()) return;
  Send(*m_currAdmoneInfo, "Watch_Video");
  m_promised = m_currAdmoneInfo;
  VideoReward::Watch(PLACEMENT_CHALLENGE_AD_PREFIGHT);
}

void ChallengeFightScreen_UGUI::AddFreeReward() {
  if (!m_promised) return;
  m_currAdmoneInfo = std::exchange(m_promised, {});  // the popup shows it
  const AdMonetizationInfo rule = *m_currAdmoneInfo;
  ScreenCalls::Menu().ShowCustomPopUp(ePopupType::ADMONETIZATION_REWARD_POPUP);
  FightAttempts::CountVideo();
  SendClaim(rule, VideoReward::GrantBeforeFight(rule));
  ShowPlayerBuffSectionContents();
  ScreenCalls::Menu().UpdateUserDataOnScreen();
}

void ChallengeFightScreen_UGUI::FightFunctionality() {
  if (!m_currAdmoneInfo) return;
  const AdMonetizationInfo rule = *m_currAdmoneInfo;  // the fight ends the offer
  if (rule.eBtnMode == eButtonMode::FIGHT_BUTTON) StartFight();
  Send(rule, "Skip");  // analytics call it so also after the video
}
