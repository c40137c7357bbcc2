#include "game/fight/boosts/tappable_buff.h"

#include "engine/core/clock.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/progress_bar.h"
#include "engine/ui/label.h"
#include "game/fight/animation_controller.h"
#include "game/fight/battle_gauge.h"
#include "game/fight/boosts/boost_use.h"
#include "game/fight/boosts/tappable_buff_system.h"
#include "game/fight/boosts/tappable_buffs_data.h"
#include "game/fight/fight_screens.h"
#include "game/fight/robot_health_system.h"
#include "game/robots/model/robot_config.h"
#include "game/sound/sound_manager.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals.h"
#include "game/state/purse/user_data.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/save/save_keys.h"

using enum eTappableBuff;
using enum eBuffTapState;

namespace {

const RegisterComponent<InstantaneousTappableBuff> s_instantaneous;
const RegisterComponent<TimerBasedTappableBuff> s_timerBased;

}  // namespace

void TappableBuff::Fit(eTappableBuff kind, TappableBuffSystem& system, int slot, const std::string& key) {
  m_eTappableBuffID = kind;
  m_objMyTappableBuffSystem = &system;
  m_BoostArrayIndexNo = slot;
  ShowGlow(false);
  if (IsPlayers()) MakeButton(key);
}

AnimationController& TappableBuff::Robot() const { return m_objMyTappableBuffSystem->MyAnimController(); }
bool TappableBuff::IsPlayers() const { return Robot().m_ePlayerType == ePlayerType::USER_ROBOT; }

void TappableBuff::ShowGlow(bool isShown) {
  if (Object* glow = object->FindDescendant("glow_" + NameOf(m_eTappableBuffID))) glow->SetActive(isShown);
}

// ---- The player's button ----

/// It stands in the sign's place until it is tapped.
void TappableBuff::MakeButton(const std::string& key) {
  m_transTappableBuffButton = TappableBuffSystem::MakeButton(m_eTappableBuffID, object->Parent());
  if (!m_transTappableBuffButton) return;
  m_transTappableBuffButton->Need<Button>().clicked.Add(this, &TappableBuff::CallBack_BuffButtonClicked);
  m_transTappableBuffButton->Need<Label>("key").SetText(key);
  object->SetActive(false);
}

void TappableBuff::ActivateMyBuffFromGameController() {
  if (m_transTappableBuffButton) m_transTappableBuffButton->Need<Button>().Tap();
}

/// A beaten robot doesn't rise again, and keeps the boost for the next fight.
void TappableBuff::CallBack_BuffButtonClicked(Control&) {
  if (m_objMyTappableBuffSystem->m_ActiveTappableBuff || Robot().m_objHealthSystem->CurrentHealth() <= 0) return;
  Globals::listUsedBuffs.push_back(m_eTappableBuffID);
  BoostSystem& boosts = UserData::Instance().m_BoostSystem;
  if (boosts.GetPlayerBoost(m_BoostArrayIndexNo) == INVALID) return;
  boosts.SavePlayerBoost(m_BoostArrayIndexNo, INVALID);
  if (CustomPlayerPref::GetInt(PlayerPrefData::Key_ACHIEVEMENT_TINKERER) < 1) {
    CustomPlayerPref::SetInt(PlayerPrefData::Key_ACHIEVEMENT_TINKERER, 1, true);
  }
  Globals::bIsBoostUsed = Globals::IsBuffEquiped = true;
  object->SetActive(true);
  MyBuffButtonTapped();
  m_transTappableBuffButton->SetActive(false);
  ++FightAnalysisData::Instance().m_iTagPlayerBoostUsed;
}

// ---- Its work ----

void TappableBuff::MyBuffButtonTapped() {
  SoundManager::Play(SoundEffect::Buff_Button_Tap);
  const SoundEffect sound = IsPlayers() ? SoundEffect::Player_Buff_sfx : SoundEffect::Opponent_Buff_sfx;
  Tell(FindFightScreens(), &FightScreens::LoadBuffSFX, sound, m_eTappableBuffID);
  SoundManager::Play(sound);
  if (!IsPlayers()) UserData::Instance().m_BoostSystem.UpdateOpponentBoost(m_BoostArrayIndexNo, INVALID);
  if (m_eBuffTapState != BUFF_TAPPABLE) return;
  m_eBuffTapState = BUFF_TAPPED;
  m_objMyTappableBuffSystem->m_ActiveTappableBuff = this;
  Begin(Robot());
  ShowGlow(true);
  Use();
}

void TappableBuff::Finish() {
  m_eBuffTapState = BUFF_DISABLED;
  m_objMyTappableBuffSystem->m_ActiveTappableBuff = nullptr;
  End(Robot());
  object->Parent()->Destroy();
  m_objMyTappableBuffSystem->RearrangeIndicators();
}

void InstantaneousTappableBuff::Use() {
  if (m_eTappableBuffID == FULL_HEALTH) Robot().m_objHealthSystem->ResetHealthHealthBuff();
  if (m_eTappableBuffID == FULL_BATTLEGUAGE) Robot().battleGauge->SetBattleGuage();
  In<&InstantaneousTappableBuff::Finish>(m_fBuffGlowDuration);
}

void TimerBasedTappableBuff::Begin(AnimationController& robot) {
  SetEffect(robot, true);
  robot.robotConfiguration->ApplyTappableBuffColor(m_eTappableBuffID);
}
void TimerBasedTappableBuff::End(AnimationController& robot) { SetEffect(robot, false); }

void TimerBasedTappableBuff::SetEffect(AnimationController& robot, bool isOn) const {
  if (m_eTappableBuffID == DOUBLE_DAMAGE) robot.m_fATTACK_Buff_Multiplier = isOn ? 2 : 1;
  if (m_eTappableBuffID == FULL_DEFENSE) {
    robot.m_objHealthSystem->m_fDEFENSE_Buff_ReductionFactor = isOn ? 0 : 1;
    robot.m_objHealthSystem->m_bIsDEFENSE_Buff_BeingUsed = isOn;
  }
  robot.robotConfiguration->ResetBuffAllBodyDefaultColor();
}

/// One without a line in the table ends in its first frame.
void TimerBasedTappableBuff::Use() {
  m_fActiveTimer = m_fActiveDuration = TappableBuffsData::Instance().DurationOf(m_eTappableBuffID);
}

void TimerBasedTappableBuff::Update() {
  if (m_eBuffTapState != BUFF_TAPPED) return;
  m_fActiveTimer -= Time::Frame();
  if (m_fActiveTimer <= 0) return Finish();
  if (m_fActiveTimer >= m_fActiveDuration - m_fBuffGlowDuration) return;
  ShowGlow(false);
  if (auto* bar = object->GetBelow<ProgressBar>()) bar->SetValue(m_fActiveTimer / m_fActiveDuration);
}
