#include "game/career/mode_progress.h"

#include "game/career/ladder.h"
#include "game/career/tournament.h"

static ModeProgress InTournament(int tier) {
  const Tournament& tournament = Tournament::Instance();
  const int all = tournament.GetTotalFights(tier);
  const int progressed = tournament.CurrentProgressedTier();
  if (tournament.IsAllTournamentFightComplete() || tier < progressed) return {all, all};
  return {tier == progressed ? tournament.PlayerProgressionFightIndex() : 0, all};
}

static ModeProgress OnLadder(int tier) {
  const int all = LadderHandler::Instance().Of(tier).GetMaxLadderFights();
  return {Ladder::IsLadderCompleted(tier) ? all : Ladder::GetLadderFightNoFinished(tier), all};
}

ModeProgress ModeProgress::Of(eGameModes mode, int tier) {
  if (mode == eGameModes::TOURNAMENT) return InTournament(tier);
  if (mode == eGameModes::LADDER) return OnLadder(tier);
  return {};
}
