// From the fight button to the arena: offers that help the player's team, and the video with a reward.
#include "engine/core/random.h"
#include "game/career/upper_offers.h"
#include "game/career/video_reward.h"
#include "game/menu/screen_calls.h"
#include "game/rewards/videos/qv_ad_support_manager.h"
#include "game/state/globals.h"
#include "game/state/globals_saved.h"
#include "game/state/purse/user_data.h"
#include "game/tagteam/screens/tag_prefight_screen.h"
#include "game/tagteam/screens/tag_ui_controller.h"
#include "game/tagteam/tag_equalizing.h"
#include "game/tagteam/tag_events.h"
#include "game/tagteam/tag_fight.h"
#include "game/tagteam/tag_progression_controller.h"

using enum ePopupType;
using UpperOffers::m_currAdmoneInfo;

namespace {

TagProgressionController& Teams() { return TagProgressionController::Instance(); }

/// Three against three.
bool AreTeamsFull() {
  constexpr size_t kFull = TagProgressionController::MAX_TEAM_SIZE;
  return Teams().m_lstRosterRobots.size() >= kFull && Teams().CurrentFight().m_lstOppRobots.size() >= kFull;
}

bool CanShowEquilizePopup() {
  return std::ssize(Teams().m_lstRosterRobots) >= Teams().m_iEqualizeUnlockRobotCnt && AreTeamsFull() &&
         TagEqualizing::WeakerRobots() > 0;
}

bool CanShowEquipBoostPopup() {
  return AreTeamsFull() && UserData::Instance().m_BoostSystem.GetPlayerBoostCount() <= 1 &&
         Random::Range(0, 100) <= Teams().CurrentFight().boostPopupProbability;
}

}  // namespace

void TagPrefightScreen::CallbackFightBtnClicked() {
  ScreenCalls::PlayTap();
  Teams().TakeUpgrades();  // else he would be sold strength that he has
  TagUIController& mode = TagUIController::Find();
  if (CanShowEquilizePopup()) return mode.ShowCustomPopUp(TAG_EQUALIZE_POPUP);
  if (CanShowEquipBoostPopup()) return mode.ShowCustomPopUp(TAG_EQUIP_BOOST_POPUP);
  if (!Globals::BYORTutorialModeActive && IsAdmonetizationEnabled(eButtonMode::FIGHT_BUTTON)) {
    return mode.ShowCustomPopUp(ADMONETIZATION_WATCH_VIDEO_POPUP);
  }
  LoadTagMode();
}

void TagPrefightScreen::LoadTagMode() {
  if (m_untouchable[0].IsHeld()) return;
  m_untouchable = {TapBlock(this, Kit::Canvas), TapBlock(this, Kit::Sprites)};
  m_currAdmoneInfo.reset();
  TagFight::Begin();
}

// ---- The video ----

void TagPrefightScreen::EnableDisableFreeVideoBtn() {
  const eTagLadderType ladder = Teams().SelectedLadderType();
  if (std::exchange(Teams().m_eAttemptedLadder, ladder) != ladder) Teams().m_dictAttemptData.clear();
  m_objPlayVideoBtn->object->SetActive(IsAdmonetizationEnabled(eButtonMode::AD_BUTTON));
}

bool TagPrefightScreen::IsAdmonetizationEnabled(eButtonMode button) {
  if (Globals::eSelTagDifficulty != eTagReplaybilityDifficulty::NONE) return false;
  const int fight = Teams().CurrentFight().m_iFightNo;
  const int attempt = Teams().m_dictAttemptData.try_emplace(fight, 1).first->second;
  if (!QVAdSupportManager::IsVideoAvailable(QVAdSupportManager::PLACEMENT_TAG_AD_PREFIGHT)) return false;
  const auto rule = UpperOffers::IsAdAvailable({.mode = eGameModes::TAG_MODE,
                                                .region = static_cast<int>(Teams().m_eAttemptedLadder),
                                                .fightNo = fight,
                                                .zone = eZoneId::PREFIGHT,
                                                .attempts = attempt,
                                                .button = button});
  if (!rule || !rule->bIsActive) return false;
  m_currAdmoneInfo = rule;
  return true;
}

void TagPrefightScreen::CallbackVideoPlayBtnClicked() {
  if (!ScreenCalls::CheckOnline()) return;
  ScreenCalls::PlayTap();
  m_objPlayVideoBtn->object->SetActive(false);
  if (IsAdmonetizationEnabled(eButtonMode::AD_BUTTON)) {
    TagUIController::Find().ShowCustomPopUp(ADMONETIZATION_WATCH_VIDEO_POPUP);
  }
}

void TagPrefightScreen::SendVideoAnswer(std::string answer) {
  if (m_currAdmoneInfo) TagEvents::SendVideoAnswer(*m_currAdmoneInfo, answer);
}

void TagPrefightScreen::AddFreeBuffReward() {
  if (!m_currAdmoneInfo) return;
  const AdMonetizationInfo rule = *m_currAdmoneInfo;
  TagUIController::Find().ShowCustomPopUp(ADMONETIZATION_REWARD_POPUP);  // it leads into the fight
  TagEvents::SendVideoReward(rule, VideoReward::GrantBeforeFight(rule));
  UserData::Instance().CheckPlayerBoostSlotForTag();
  m_currAdmoneInfo.reset();
  ShowPurchases();
}
