// How the career's map shows what a won fight has opened: a tick, the way on, and the next fight or tier.
#include "engine/ui/controls/taps.h"
#include "engine/ui/widget_tweens.h"
#include "game/career/career_screen.h"
#include "game/career/screens/career_screen_ugui.h"
#include "game/career/tournament.h"
#include "game/menu/game_controller.h"
#include "game/menu/main_controller.h"
#include "game/menu/screen_calls.h"
#include "game/state/fight_analysis_data.h"

namespace {

// Seconds.
constexpr float kTick = 0.3f, kTickWithRest = 0.6f, kWay = 0.3f, kLock = 0.3f, kHand = 0.35f, kSparks = 1;
constexpr float kTierLock = 0.5f;

/// Comes from that size, out of nothing.
void Appear(Object* object, float size, float seconds, const Easing& growth, const Easing& fade) {
  object->SetActive(true);
  object->SetLocalScale(glm::vec3(size));
  Tweens::Fade(object, 0, {0});
  Tweens::Scale(object, {1, 1, 1}, {.seconds = seconds, .ease = growth});
  Tweens::Fade(object, 1, {.seconds = seconds, .ease = fade});
}

}  // namespace

void CareerScreen_UGUI::ShowProgress() {
  const bool comesFromResult = ScreenCalls::Menu().PreviousScreenName() == ScreenNames::REWARD &&
                               !GameController::Instance().BackFromDiffController;
  const bool isDue = comesFromResult || CareerScreen::isFromTierReward;
  CareerScreen::isFromTierReward = false;
  const FightAnalysisData& fight = FightAnalysisData::Instance();
  if (!isDue || fight.m_ePlayerWon != ePlayerType::USER_ROBOT) return;
  if (fight.m_eFightModePlayed == eGameModes::TOURNAMENT) {
    // Nothing opens after the last boss of all.
    if (Tournament::Instance().IsAllTournamentFightComplete()) return;
    StartRoutine(Animate(&m_tournament, fight.m_iTournamentFightNo, fight.m_bIsCurrentTierTournamentLastFight));
  } else if (fight.m_eFightModePlayed == eGameModes::LADDER) {
    StartRoutine(Animate(&m_ladder, fight.m_iCurrentLadderFightNo, fight.m_bIsCurrentTierLadderLastFight));
  }
}

/// Fight numbers count from 1, so that of the won fight is the next one's index.
Routine CareerScreen_UGUI::Animate(const Way* way, int wonFight, bool isLast) {
  const Ref<Ugui_CareerFightContainer> won = way->At(wonFight - 1), next = isLast ? nullptr : way->At(wonFight);
  if (!won) co_return;
  const TapBlock untouchable(this, Kit::Canvas);
  const bool isTournament = way == &m_tournament;
  const bool leadsToBoss = isTournament && next && next.Get() == way->nodes.back().Get();
  way->fightButton->object->SetActive(false);
  won->EnableAnimState(Ugui_CareerFightContainer::eAnimState::Active, false);
  if (next) next->EnableAnimState(Ugui_CareerFightContainer::eAnimState::Locked, leadsToBoss);
  if (isLast && isTournament) NewestTier().lock->object->SetActive(true);

  Appear(won->imgCompleted_icon, 5, kTick, won->compicon_Scale_AC, won->compicon_Fade_AC);
  co_await RealSeconds(kTickWithRest);
  if (next) {
    Tweens::Fill(won->imgProgressFilled, 1, {kWay});
    co_await RealSeconds(kWay);
    co_await UnlockNode(way, next, leadsToBoss);
  } else {
    won->togEndborder->SetOn(true);
    if (isTournament) co_await OpenNewestTier();
  }
}

Routine CareerScreen_UGUI::UnlockNode(const Way* way, Ref<Ugui_CareerFightContainer> node, bool isBossNode) {
  const Ref<Object> lock = isBossNode ? node->goBossLocked : node->goLocked;
  Tweens::Scale(lock, {1.1f, 1.1f}, {.seconds = kLock, .ease = node->Locked_Scale_AC});
  co_await RealSeconds(kLock);
  if (isBossNode) {
    node->goLocked->SetActive(false);
    lock->SetActive(false);
  } else {
    Appear(node->imgActivehand, 0.9f, kHand, node->HandIcon_Scale_AC, node->HandIcon_Fade_AC);
    co_await RealSeconds(kHand);
  }
  node->VFXObject->Play();
  co_await RealSeconds(kSparks);
  node->Show(Ugui_CareerFightContainer::State::Current, isBossNode);
  way->fightButton->object->SetActive(true);
}

const CareerScreen_UGUI::Tier& CareerScreen_UGUI::NewestTier() const {
  return m_tiers[static_cast<size_t>(Tournament::Instance().CurrentProgressedTier())];
}

Routine CareerScreen_UGUI::OpenNewestTier() {
  const Ref<Object> lock = NewestTier().lock->object;
  Tweens::Fade(lock, 0, {kTierLock});
  co_await RealSeconds(kTierLock);
  lock->SetActive(false);
  Tweens::Fade(lock, 1, {0});
  NewestTier().tab->SetOn(true);  // brings its fights to the map
  m_tournament.fightButton->object->SetActive(false);
  const Ref<Ugui_CareerFightContainer> first = m_tournament.At(0);
  first->EnableAnimState(Ugui_CareerFightContainer::eAnimState::Locked, false);
  co_await UnlockNode(&m_tournament, first, false);
}
