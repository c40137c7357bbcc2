// How the result of a fight comes onto its screen: who has won, what both have done, the rewards one by one, and the
// sum.
#include "engine/ui/controls/taps.h"
#include "engine/ui/widget_tweens.h"
#include "game/career/career_result.h"
#include "game/career/screens/career_reward_screen_ugui.h"
#include "game/career/upper_offers.h"
#include "game/menu/main_controller.h"
#include "game/menu/popup_type.h"
#include "game/menu/screen_calls.h"
#include "game/menu/upper_menu.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals_saved.h"
#include "game/state/purse/user_data.h"

namespace {

// Seconds.
constexpr float kStep = 0.25f, kTick = 0.2f;
constexpr float kFaint = 0.5f;

void Punch(Object* object) { Tweens::PunchScale(object, glm::vec3(0.05f), kStep); }

}  // namespace

Routine CareerRewardScreen_UGUI::Animate() {
  for (const Ref<Object> row : {m_transRewardDoubler.Get(), m_transTotalReward.Get()}) Tweens::Fade(row, 0, {0});
  co_await m_report->Reveal();
  // The buttons come last, so that nobody leaves what he hasn't seen.
  const TapBlock canvas(this, Kit::Canvas), sprites(this, Kit::Sprites);
  co_await RevealRewards();
  In<&CareerRewardScreen_UGUI::UpdateUserdataWithDelay>(kStep);
  if (Globals::BYORTutorialModeActive) {
    In<&CareerRewardScreen_UGUI::ShowTutorial>(0.1);
  } else {
    SetupLBRB();
    ShowWhatElse();
  }
}

Routine CareerRewardScreen_UGUI::RevealRewards() {
  for (const Ref<Object> row : {m_transRewardDoubler.Get(), m_transTotalReward.Get()}) Tweens::Fade(row, kFaint, {0});
  for (size_t i = 0; i < m_report->Tiles().size(); ++i) {
    if (IsRewardWon(i)) co_await m_report->RevealReward(i);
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
