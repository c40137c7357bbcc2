#include "game/home/old_user_modules.h"

#include "engine/storage/preferences.h"
#include "game/career/ladder.h"
#include "game/career/tournament.h"
#include "game/home/upper_home.h"
#include "game/menu/upper_menu.h"
#include "game/state/globals_saved.h"
#include "game/state/purse/user_data.h"
#include "game/state/table_lines.h"
#include "game/state/utility_tables.h"

namespace {

constexpr const char* kTable = "reward_data/mod_rewards.txt";

/// Nothing was done of what isn't there.
float Share(int done, int all) { return all > 0 ? static_cast<float>(done) / static_cast<float>(all) : 0; }

float ShareOfTournament(int tier) {
  const Tournament& tournament = Tournament::Instance();
  if (tournament.IsAllTournamentFightComplete() || tier < tournament.CurrentProgressedTier()) return 1;
  if (tier > tournament.CurrentProgressedTier()) return 0;
  return Share(tournament.m_iSelectedTournamentFight, tournament.GetTotalFights(tier));
}

float ShareOfLadder(int tier) {
  if (Ladder::IsLadderCompleted(tier)) return 1;
  return Share(Ladder::GetLadderFightNoFinished(tier), LadderHandler::Instance().Of(tier).GetMaxLadderFights());
}

}  // namespace

OldUserModules::Progress OldUserModules::OfPlayer() {
  Progress progress;
  for (size_t i = 0; i < progress.tournament.size(); ++i) {
    progress.tournament[i] = ShareOfTournament(static_cast<int>(i));
    progress.ladder[i] = ShareOfLadder(static_cast<int>(i));
  }
  const auto ladders = UpperHome::GetTeamLadders();
  for (size_t i = 0; i < progress.tag.size(); ++i) progress.tag[i] = Share(ladders[i].won, ladders[i].fights);
  progress.challenges = UpperHome::GetShareOfChallenges();
  return progress;
}

int OldUserModules::CountFor(const Progress& progress, const std::string& table) {
  float sum = 0;
  const auto add = [&](const TableLine& line, std::span<const float> shares) {
    for (size_t i = 0; i < shares.size() && i + 1 < line.Count(); ++i) {
      sum += shares[i] * static_cast<float>(line.Int(i + 1));
    }
  };
  // The lines are known by their places, from 1.
  ReadTable(kTable, table, [&](const TableLine& line) {
    if (line.Number() == 2) add(line, progress.tournament);
    if (line.Number() == 5) add(line, progress.ladder);
    if (line.Number() == 8) add(line, progress.tag);
    if (line.Number() == 11) add(line, {&progress.challenges, 1});
  });
  return static_cast<int>(sum);
}

void OldUserModules::OldUserModuleReward() {
  const int count = CountFor(OfPlayer(), Utility::GetFileData(kTable).value_or(""));
  RewardBox box;
  const Preferences::Hold together(Preferences::Shared());
  for (const eElement element : {eElement::FIRE, eElement::DARKMATTER, eElement::ELECTRIC, eElement::ICE}) {
    UserData::Instance().m_objBalance.AddElementalCurrency(element, count);
    box.m_rewardItems.push_back({eRewardType::Modules, NameOf(element), count});
  }
  Globals::RewardOldUserModules = 2;
  if (count > 0) UpperMenu::ShowRewardBox(box, "old_user_module_reward");
}
