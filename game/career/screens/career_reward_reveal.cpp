// How the result of a fight comes onto its screen: who has won, what both have done, the rewards one by one, and the
// sum.
#include "engine/ui/controls/taps.h"
#include "engine/ui/widget_tweens.h"
#include "game/career/career_result.h"
#include "game/career/screens/career_reward_screen_ugui.h"
#include "game/career/upper_offers.h"
#include "game/menu/main_controller.h"
#include "game/menu/screen_calls.h"
#include "game/menu/upper_menu.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals_saved.h"
#include "game/state/purse/user_data.h"

namespace {

// Seconds.
constexpr float kStep = 0.25f, kFade = 0.1f, kRest = 0.5f, kTick = 0.2f;
constexpr float kFaint = 0.5f;
constexpr float kBelow = 800;  // points, out of sight

void Punch(Object* object) { Tweens::PunchScale(object, glm::vec3(0.05f), kStep); }

}  // namespace

Routine CareerRewardScreen_UGUI::Animate() {
  // The buttons come last, so that nobody leaves what he hasn't seen.
  const TapBlock canvas(this, Kit::Canvas), sprites(this, Kit::Sprites);
  ShowMatchResult();
  matchresult_section->SetActive(false);
  m_Statssection->SetActive(false);
  for (Object* place : ft_rew_pos->Children()) place->SetActive(false);
  for (const Ref<Object> row : {m_transRewardDoubler.Get(), m_transTotalReward.Get(), reward_heading.Get()}) {
    Tweens::Fade(row, 0, {0});
  }
  co_await RealSeconds(kRest);
  matchresult_section->SetActive(true);
  Punch(matchresult_section);
  co_await RealSeconds(2 * kStep);
  co_await RevealStatistics();
  co_await RealSeconds(kRest);
  co_await RevealRewards();
  In<&CareerRewardScreen_UGUI::UpdateUserdataWithDelay>(kStep);
  if (Globals::BYORTutorialModeActive) {
    In<&CareerRewardScreen_UGUI::ShowTutorial>(0.1);
  } else {
    SetupLBRB();
    ShowWhatElse();
  }
}

Routine CareerRewardScreen_UGUI::RevealStatistics() {
  Object* const rows[] = {m_transSuccessSection, m_transHitSection, m_transComboSection};
  for (Object* row : rows) Tweens::Fade(row, 0, {0});
  m_objTimeValueText->object->SetActive(false);
  m_Statssection->SetActive(true);
  Tweens::Move(m_Statssection, {0, -kBelow, 0}, {.seconds = 0, .isByAmount = true});
  Tweens::Move(m_Statssection, {0, kBelow, 0}, {.seconds = kStep, .isByAmount = true});
  co_await RealSeconds(kStep);
  m_objTimeValueText->object->SetActive(true);
  co_await RealSeconds(kFade);
  for (Object* row : rows) {
    Tweens::Fade(row, 1, {kFade});
    co_await RealSeconds(kFade);
  }
  Tweens::Fade(reward_heading, 1, {kFade});
  co_await RealSeconds(kFade);
}

Routine CareerRewardScreen_UGUI::RevealRewards() {
  for (Object* place : ft_rew_pos->Children()) {
    place->SetActive(true);
    ScreenCalls::Play(SoundEffect::BYOR_Fight_Reward_Appear);
    co_await RealSeconds(kFade);
  }
  for (const Ref<Object> row : {m_transRewardDoubler.Get(), m_transTotalReward.Get()}) Tweens::Fade(row, kFaint, {0});
  co_await RealSeconds(kTick);
  for (size_t i = 0; i < _ChFightRewards.size(); ++i) {
    if (IsRewardWon(i)) {
      _ChFightRewards[i]->PlayVFX();
      co_await RealSeconds(kTick);
    }
    _ChFightRewards[i]->UpdateTick(IsRewardWon(i));
    co_await RealSeconds(kTick);
  }
  DisplayRewardDoubler();
  if (is2xdoublerPurchasedBeforeResult) {
    Tweens::Fade(m_transRewardDoubler, 1, {0});
    Punch(reward_doubler_amt->object);
    co_await RealSeconds(0.3);
  }
  DisplayTotalReward(true);
  Tweens::Fade(m_transTotalReward, 1, {0});
  Punch(m_transTotalReward);
}

/// An offer of the store, or else the box that came with the win.
void CareerRewardScreen_UGUI::ShowWhatElse() {
  using enum ePlacement;
  const eGameModes mode = FightAnalysisData::Instance().m_eFightModePlayed;
  const RewardBox& box = CareerResult::Instance().ClaimedBox();
  if ((mode == eGameModes::TOURNAMENT && UpperOffers::IsOfferAvailable(CHAMPIONSHIP_RESULT, {})) ||
      (mode == eGameModes::LADDER && UpperOffers::IsOfferAvailable(TIMEATTACK_RESULT, {}))) {
    ScreenCalls::Menu().ShowCustomPopUp(ePopupType::CONTEXTUAL_OFFER_POPUP);
  } else if (!box.m_boxID.empty()) {
    UpperMenu::ShowRewardBox(box, "reward_box");
  }
}
