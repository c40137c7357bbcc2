#include "game/challenges/daily_challenge_so.h"

#include "engine/content/content_check.h"
#include "game/challenges/ch_objectives.h"
#include "game/challenges/challenges_info.h"
#include "game/rewards/reward_lines.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/labels/player_text.h"
#include "game/state/table_lines.h"
#include "game/state/utility_tables.h"

namespace {

/// "1-6-2021", the first of June: days begin at half past six in the evening.
DateTime ReadStart(const TableLine& line) {
  const TableLine date(line.Text(1), line.Number(), '-');
  const DateTime start(date.Int(2), date.Int(1), date.Int(0), 18, 30);
  if (start.Day() != date.Int(0) || start.Month() != date.Int(1)) throw std::runtime_error("there is no such day");
  return start;
}

/// "1" is the first.
size_t ReadPlace(const TableLine& line, size_t column, size_t most) {
  const int number = line.Int(column);
  if (number < 1 || number > static_cast<int>(most)) throw std::runtime_error(fmt::format("it counts to {}", most));
  return static_cast<size_t>(number - 1);
}

const ContentQuestions s_questions([](ContentCheck& check) {
  const DailyChallengeSO rules(Utility::GetFileData(DailyChallengeSO::kTable).value_or(""));
  const ContentCheck::Place place(DailyChallengeSO::kTable, 0);
  if (!rules.IsComplete()) check.Complain("something is missing, so there would be no daily challenge", place);
  for (const auto& objective : rules.m_listObjectives) {
    check.Wants("text", "DC_" + NameOf(objective.m_ChallengeCnd), place);
    ChObjectives::DoesPlayerFulfillRewardCond(objective.m_ChallengeCnd, objective.m_CndParam, {});  // complains of it
  }
  for (size_t i = 0; i < rules.m_listScore.size(); ++i) {
    check.Wants("text", "DC_" + NameOf(static_cast<eScoringCnd>(i)) + "_TEXT", place);
  }
  for (const DailyChallengeSO::RewardSet& set : rules.m_listRewardSets) {
    for (const DailyChallengeSO::RewardList& rewards : set) {
      if (rewards.empty()) check.Complain("a milestone has no reward", place);
      for (const RewardItem& reward : rewards) CheckReward(check, reward, place);
    }
  }
});

}  // namespace

std::string DailyChallengeSO::ObjectiveInfo::GetText() const {
  return PlayerText::InCapitals(ChallengesInfo::FormatStringWithData("DC_" + NameOf(m_ChallengeCnd), m_CndParam));
}

DailyChallengeSO::DailyChallengeSO(std::string_view table) {
  ReadTable(kTable, table, [this](const TableLine& line) {
    const std::string& kind = line.Text(0);
    if (kind == "START") {
      m_StartDate = ReadStart(line);
    } else if (kind == "OBJECTIVE") {
      m_listObjectives.push_back({line.Enum<Ch_FtRw_Const>(1), line.Has(2) ? line.Text(2) : ""});
    } else if (kind == "MILESTONE") {
      const int points = line.Int(1);
      if (!m_listMilestone.empty() && points <= m_listMilestone.back()) throw std::runtime_error("it must be higher");
      m_listMilestone.push_back(points);
    } else if (kind == "POINTS") {
      m_listScore.at(static_cast<size_t>(line.Enum<eScoringCnd>(1))) = line.Int(2);
    } else if (kind == "REWARDS") {
      const size_t set = ReadPlace(line, 1, m_listRewardSets.size() + 1), milestone = ReadPlace(line, 2, kMilestones);
      RewardList rewards = ReadRewards(line, 3, kTable);
      if (set == m_listRewardSets.size()) m_listRewardSets.emplace_back();
      m_listRewardSets[set][milestone] = std::move(rewards);
    } else {
      throw std::runtime_error("no line begins like that");
    }
  });
}

bool DailyChallengeSO::IsComplete() const {
  return m_StartDate > DateTime() && !m_listObjectives.empty() && m_listMilestone.size() == kMilestones &&
         !m_listRewardSets.empty();
}
