// How the career's map shows what a won fight has opened: the next fight or tier.
#include "engine/ui/controls/taps.h"
#include "engine/ui/widget_tweens.h"
#include "game/career/career_notes.h"
#include "game/career/screens/career_screen_ugui.h"
#include "game/career/tournament.h"
#include "game/menu/game_controller.h"
#include "game/menu/main_controller.h"
#include "game/menu/screen_calls.h"
#include "game/state/fight_analysis_data.h"

static constexpr float kTierLock = 0.5f;  // seconds

void CareerScreen_UGUI::ShowProgress() {
  const bool comesFromResult = ScreenCalls::Menu().PreviousScreenName() == ScreenNames::REWARD &&
                               !GameController::Instance().BackFromDiffController;
  const bool isTierNew = std::exchange(CareerNotes::isFromTierReward, false);
  if (!comesFromResult && !isTierNew) return;
  const FightAnalysisData& fight = FightAnalysisData::Instance();
  const bool isWon = fight.m_ePlayerWon == ePlayerType::USER_ROBOT;
  const bool isBossBeaten =
      isWon && fight.m_eFightModePlayed == eGameModes::TOURNAMENT && fight.m_bIsCurrentTierTournamentLastFight;
  // The game has ended since that fight: there is nothing to go on from.
  if (isTierNew && !isBossBeaten) return NewestTier().tab->SetOn(true);
  if (!isWon) return;
  // The record counts fights from 1.
  if (fight.m_eFightModePlayed == eGameModes::TOURNAMENT) {
    // Nothing opens after the last boss of all.
    if (Tournament::Instance().IsAllTournamentFightComplete()) return;
    StartRoutine(GoOnInTournament(fight.m_iTournamentFightNo - 1, fight.m_bIsCurrentTierTournamentLastFight));
  } else if (fight.m_eFightModePlayed == eGameModes::LADDER) {
    StartRoutine(GoOnInLadder(fight.m_iCurrentLadderFightNo - 1));
  }
}

Routine CareerScreen_UGUI::GoOnInLadder(int wonFight) {
  if (!m_ladder.At(wonFight)) co_return;
  const TapBlock untouchable(this);
  co_await m_ladder.GoOn(wonFight, false);
}

Routine CareerScreen_UGUI::GoOnInTournament(int wonFight, bool opensTier) {
  if (!m_tournament.At(wonFight)) co_return;
  const TapBlock untouchable(this);
  if (opensTier) NewestTier().SetLocked(true);
  co_await m_tournament.GoOn(wonFight, true);
  if (opensTier) co_await OpenNewestTier();
}

const CareerScreen_UGUI::Tier& CareerScreen_UGUI::NewestTier() const {
  return m_tiers[static_cast<size_t>(Tournament::Instance().CurrentProgressedTier())];
}

Routine CareerScreen_UGUI::OpenNewestTier() {
  const Ref<Object> lock = NewestTier().lock->object;
  Tweens::Fade(lock, 0, {kTierLock});
  co_await RealSeconds(kTierLock);
  NewestTier().SetLocked(false);
  Tweens::Fade(lock, 1, {0});
  NewestTier().tab->SetOn(true);  // brings its fights to the map
  m_tournament.fightButton->object->SetActive(false);
  m_tournament.At(0)->EnableAnimState(Ugui_CareerFightContainer::eAnimState::Locked, false);
  co_await m_tournament.UnlockNode(0, false);
}
