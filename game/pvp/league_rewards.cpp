#include "game/pvp/league_rewards.h"

#include "engine/content/content_check.h"
#include "engine/storage/preferences.h"
#include "game/career/smart_reward_system.h"
#include "game/menu/base_screen.h"
#include "game/online/qv_league.h"
#include "game/pvp/league_calendar.h"
#include "game/pvp/pvp_data.h"
#include "game/rewards/inbox/inbox_message.h"
#include "game/rewards/reward_lines.h"
#include "game/state/labels/globals_text.h"
#include "game/state/save/custom_player_pref.h"

namespace {

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* text : {"daily_reward_title", "daily_reward_disc_text", "rank_text", "top_text", "per_range_text"}) {
    check.Wants("text", text);
  }
});

constexpr const char* kPaidRewards = "PvP_PaidRewards";  // in the save, their ids with "," between them

/// A list of points, "100|300", with the reward that each has under a key of its own.
std::vector<Milestone> ReadSteps(const LeagueTerms::CustomConfigs& list, std::string_view pointsKey,
                                 const std::function<std::string(size_t number)>& rewardKey) {
  std::vector<Milestone> steps;
  const std::string points = LeagueTerms::GetCustomConfig(list, pointsKey).value_or("");
  if (Trimmed(points).empty()) return steps;
  for (const std::string& step : Globals::Split(points, '|')) {
    const std::string reward = LeagueTerms::GetCustomConfig(list, rewardKey(steps.size() + 1)).value_or("");
    steps.push_back({Globals::ConvertToInt(step), LeagueRewards::GetRewardBox(reward)});
    steps.back().rewardBox.m_boxID = step;
  }
  return steps;
}

/// Percent of all players, without the first bound and with the second.
using Band = std::pair<int, int>;

/// "per10" and "10per" are the best tenth, "10-50" those from there to the middle. Nothing for what is no band.
std::optional<Band> ReadBand(const std::string& id) {
  if (const size_t per = id.find("per"); per != id.npos)
    return Band(0, Globals::ConvertToInt(std::string(id).erase(per, 3)));
  const std::vector<std::string> ends = Globals::Split(id, '-');
  if (ends.size() < 2) return {};
  return Band(Globals::ConvertToInt(ends[0]), Globals::ConvertToInt(ends[1]));
}

bool IsInBand(const std::string& id, double percent) {
  const auto band = ReadBand(id);
  return band && percent > band->first && percent <= band->second;
}

constexpr std::string_view kSinglePlace = "Rank";
bool IsOfSinglePlace(const RewardBox& box) { return box.m_boxID.starts_with(kSinglePlace); }

}  // namespace

RewardBox LeagueRewards::GetRewardBox(const std::string& text) {
  return {.m_boxID = "", .m_boxType = "", .m_rewardItems = ReadRewardText(text)};
}

// ---- Milestones ----

std::vector<Milestone> LeagueRewards::ParseMileStoenRewards(const LeagueTerms::CustomConfigs& list) {
  return ReadSteps(list, "MilestonePoints", [](size_t number) { return fmt::format("Milestone{}Rewards", number); });
}

const Milestone* LeagueRewards::FindNext(const std::vector<Milestone>& milestones, int score) {
  const auto next = std::ranges::find_if(milestones, [=](const Milestone& each) { return each.points > score; });
  return next == milestones.end() ? nullptr : &*next;
}

int LeagueRewards::GetCompleatedMileStoneNumber(const QV_League& league, int score) {
  const std::vector<Milestone> milestones = ParseMileStoenRewards(league.customConfigs);
  const Milestone* next = FindNext(milestones, score);
  return next ? static_cast<int>(next - milestones.data()) : -1;
}

bool LeagueRewards::IsEligibleForRankedRwd(const QV_League& league, int score) {
  const int wanted =
      Globals::ConvertToInt(LeagueTerms::GetCustomConfig(league.customConfigs, "RewardEligibility").value_or(""));
  const int reached = GetCompleatedMileStoneNumber(league, score);
  return reached == -1 || reached >= wanted;
}

// ---- Days ----

std::vector<Milestone> LeagueRewards::GetDailyRewads(const QV_League& league) {
  return ReadSteps(league.customConfigs, "DPRrange", [](size_t number) { return fmt::format("DPRreward{}", number); });
}

const Milestone* LeagueRewards::FindReached(const std::vector<Milestone>& rewards, int score) {
  const Milestone* next = FindNext(rewards, score);
  const Milestone* end = next ? next : rewards.data() + rewards.size();
  return end == rewards.data() ? nullptr : end - 1;
}

int LeagueRewards::PushDailyRewardToInbox(const QV_League& league, int score, int day) {
  const std::vector<Milestone> rewards = GetDailyRewads(league);
  const Milestone* reached = FindReached(rewards, score);
  if (!reached) return -1;
  PushToInboxOnce(fmt::format("{}_{}", league.id, day), "Daily Reward", BaseScreen::GetValueText("daily_reward_title"),
                  BaseScreen::GetValueText("daily_reward_disc_text", LeagueTerms::GetLeagueName(league)),
                  reached->rewardBox.m_rewardItems);
  return static_cast<int>(reached - rewards.data());
}

bool LeagueRewards::PayForDaysBefore(const QV_League& league, int day) {
  PvPLeague* record = PvPData::Instance().LeagueData.Find(league.id);
  if (!record) return false;
  bool hasPaid = false;
  for (auto& [played, score] : record->DailyScore) {
    const int reward = played < day && score >= 0 ? PushDailyRewardToInbox(league, score, played) : -1;
    if (reward < 0) continue;
    score = -1 - reward;
    hasPaid = true;
  }
  return hasPaid;
}

void LeagueRewards::CheckForPreviousDayReward(const QV_League& league, bool upload) {
  const bool hasPaid = PayForDaysBefore(league, LeagueCalendar::GetCurrentDay(league));
  if (hasPaid && upload) PvPData::Instance().UpdatePlayerAttributes();
}

// ---- Places ----

std::optional<std::string> LeagueRewards::GetRewardConfig(const RewardConfigs& list, size_t index,
                                                          std::string_view key) {
  return index < list.size() ? list[index]->Text(key) : std::nullopt;
}

std::vector<RewardBox> LeagueRewards::ParseRankRewards(const RewardConfigs& list) {
  std::vector<RewardBox> boxes;
  const auto add = [&](size_t index, const std::string& key, std::string id) {
    boxes.push_back(GetRewardBox(GetRewardConfig(list, index, key).value_or("")));
    boxes.back().m_boxID = std::move(id);
  };
  const std::string places = GetRewardConfig(list, 0, "Rank").value_or("");
  const size_t count = Trimmed(places).empty() ? 0 : Globals::Split(places, ',').size();
  for (size_t place = 1; place <= count; ++place) {
    add(0, fmt::format("RankRewards{}", place), fmt::format("Rank{}", place));
  }
  for (size_t i = 1; i < list.size(); ++i) {
    add(i, "RankRewards", std::string(Trimmed(GetRewardConfig(list, i, "Rank").value_or(""))));
  }
  return boxes;
}

std::string LeagueRewards::GetRankRewardHeadingText(const RewardBox& box) {
  const std::string& id = box.m_boxID;
  if (IsOfSinglePlace(box)) {
    return fmt::format("{} {}", BaseScreen::GetValueText("rank_text"),
                       Globals::ConvertToInt(id.substr(kSinglePlace.size())));
  }
  const auto band = ReadBand(id);
  if (!band) return id;
  const bool isBest = id.find("per") != id.npos;
  return isBest ? fmt::format("{} {}%", BaseScreen::GetValueText("top_text"), band->second)
                : BaseScreen::GetValueText("per_range_text", band->first, band->second);
}

std::string LeagueRewards::GetRankRewardName(const RewardBox& box) {
  const std::string& id = box.m_boxID;
  if (IsOfSinglePlace(box)) return fmt::format("Rank {}", Globals::ConvertToInt(id.substr(kSinglePlace.size())));
  const auto band = ReadBand(id);
  if (!band) return id;
  return band->first == 0 ? fmt::format("TOP{}", band->second) : fmt::format("{} To {}", band->first, band->second);
}

std::pair<int64_t, int64_t> LeagueRewards::PlacesOf(const RewardBox& box, int64_t players) {
  const auto [first, last] = ReadBand(box.m_boxID).value_or(Band());
  // In single precision, as all players' places are worked out.
  const auto place = [players](int percent) {
    return static_cast<int64_t>(static_cast<float>(percent) * static_cast<float>(players) / 100);
  };
  return {place(first), place(last)};
}

int LeagueRewards::GetMaxTopEntriesInLeaderboard(const std::vector<RewardBox>& rankRewards) {
  return static_cast<int>(std::ranges::count_if(rankRewards, &IsOfSinglePlace));
}

std::optional<RewardBox> LeagueRewards::GetRankRewardBoxItemByRank(int64_t rank, int64_t totalEntries,
                                                                   const QV_League& league) {
  if (rank < 1) return {};
  const std::vector<RewardBox> boxes = ParseRankRewards(league.rewardConfigs);
  const bool isSinglePlace = rank <= GetMaxTopEntriesInLeaderboard(boxes);
  if (!isSinglePlace && totalEntries < 1) return {};
  const double percent = static_cast<double>(rank) * 100 / static_cast<double>(std::max<int64_t>(totalEntries, 1));
  const auto found = std::ranges::find_if(boxes, [&](const RewardBox& box) {
    return isSinglePlace ? box.m_boxID == fmt::format("Rank{}", rank)
                         : !IsOfSinglePlace(box) && IsInBand(box.m_boxID, percent);
  });
  return found == boxes.end() || found->m_rewardItems.empty() ? std::nullopt : std::optional(*found);
}

// ---- The inbox ----

void LeagueRewards::PushToInboxOnce(const std::string& id, const char* source, const std::string& title,
                                    const std::string& text, std::vector<RewardItem> items) {
  constexpr size_t kRemembered = 100;  // all days of some leagues: older ones are never offered again
  const std::string saved = CustomPlayerPref::GetString(kPaidRewards);
  std::vector<std::string> paid = saved.empty() ? std::vector<std::string>() : Globals::Split(saved, ',');
  if (items.empty() || std::ranges::find(paid, id) != paid.end()) return;
  for (RewardItem& item : items) {
    if (item.m_type == eRewardType::Core) {
      item.m_name = Globals::ToLower(Trimmed(SmartRewardSystem::Instance().GetRobotCoreName()));
    }
  }
  Globals::PushRewardToInBox(title, text, items, source);
  paid.push_back(id);
  if (paid.size() > kRemembered) paid.erase(paid.begin());
  CustomPlayerPref::SetString(kPaidRewards, fmt::format("{}", fmt::join(paid, ",")), true);
  Preferences::Shared().Save();
}
