#include "game/home/completion.h"

#include "game/career/ladder.h"
#include "game/career/tournament.h"
#include "game/home/upper_home.h"

namespace {

constexpr float kCareerFights = 145;

int FightsWonOnLadder(int tier) {
  return Ladder::IsLadderCompleted(tier) ? LadderHandler::Instance().Of(tier).GetMaxLadderFights()
                                         : Ladder::GetLadderFightNoFinished(tier);
}

}  // namespace

float Completion::GetCareerCompletionPercentage() {
  const Tournament& tournament = Tournament::Instance();
  const int current = tournament.CurrentProgressedTier();
  int fights = 1;
  for (int tier = 0; tier < Tournament::GetTierCount(); ++tier) {
    fights += FightsWonOnLadder(tier);
    if (tier == current) fights += tournament.PlayerProgressionFightIndex();
    if (tier < current) fights += tournament.GetTotalFights(tier);
  }
  return static_cast<float>(fights) * 100 / kCareerFights;
}

float Completion::GetChCompletionPercentage() { return UpperHome::GetShareOfChallenges() * 100; }

float Completion::GetTagCompletionPercentage() {
  UpperHome::LadderProgress all;
  for (const UpperHome::LadderProgress& ladder : UpperHome::GetTeamLadders()) {
    all.won += ladder.won;
    all.fights += ladder.fights;
  }
  return all.fights > 0 ? static_cast<float>(all.won) * 100 / static_cast<float>(all.fights) : 0;
}
