#include "game/challenges/screens/objective_tiles.h"

#include "engine/ui/label.h"
#include "game/challenges/ch_fight.h"
#include "game/challenges/ch_prefs.h"
#include "game/challenges/ch_static_data.h"
#include "game/challenges/challenge_fight.h"
#include "game/challenges/daily_challenge.h"
#include "game/menu/base_screen.h"
#include "game/state/labels/globals_symbols.h"

/// Who has won the fight before learns what a rematch pays.
static void ShowDailyObjective(Object& daily, const ChFight& fight, const DailyChallengeSO::ObjectiveInfo& objective) {
  const std::string& challenge = ChStaticData::m_CHSelectedChKey;
  const bool isWon = ChPrefs::RewardsWonForFight(challenge, fight.m_index) > 0;
  daily.Need<Label>("m_daily_chalenge_header_text")
      .SetText(BaseScreen::GetValueText(isWon ? "DC_replay_rewards_text" : "DC_home_screen_banner_text"));
  daily.Need<Label>("m_daily_chalenge_cond_text")
      .SetText(isWon ? fmt::format("{} {} {}", BaseScreen::GetValueText("DC_replay_rewards_desc_text"),
                                   Globals::GetTextMeshProFontSymbols(Globals::SILVER_SYMBOL),
                                   ChallengeFight::CoinsFor(challenge, fight))
                     : objective.GetText());
}

void ShowObjectives(const std::vector<Ref<Ugui_ChFightReward>>& tiles, Object& daily) {
  const ChFight* fight = ChStaticData::GetSelectedFt();
  DailyChallenge& today = DailyChallenge::Instance();
  today.CheckAndUpdateTheChallenge();  // a new day may have begun since the player left the zones
  const DailyChallengeSO::ObjectiveInfo* objective = today.Objective();
  const bool isDaily = fight && fight->IsDaily() && objective;
  daily.SetActive(isDaily);
  if (isDaily) ShowDailyObjective(daily, *fight, *objective);
  for (size_t i = 0; i < tiles.size(); ++i) {
    tiles[i]->DisableReward();
    if (!fight || isDaily || i >= fight->m_Rewards.size()) continue;
    const ChFight::RewardData& reward = fight->m_Rewards[i];
    tiles[i]->EnableReward(reward.m_Rw, reward.GetText(), reward.m_Won);
  }
}
