#include "game/pvp/league_terms.h"

#include "engine/core/log.h"
#include "game/online/qv_league.h"
#include "game/pvp/league_rewards.h"
#include "game/state/labels/globals_text.h"
#include "game/state/labels/player_text.h"
#include "game/state/table_lines.h"

namespace {

/// The settings of one league, each of which it must have.
class Settings {
 public:
  explicit Settings(const LeagueTerms::CustomConfigs& list) : m_list(list) {}

  std::string Text(std::string_view key) const {
    if (auto text = LeagueTerms::GetCustomConfig(m_list, key)) return *text;
    throw std::runtime_error(fmt::format("\"{}\" is missing", key));
  }
  /// 0 with a line in the log when it is missing.
  int Int(std::string_view key) const { return Globals::ConvertToInt(OrEmpty(key)); }
  float Float(std::string_view key) const { return Globals::ConvertToFloat(OrEmpty(key)); }

  LeaguePrice Price(std::string_view key) const {
    LeaguePrice price;
    Try(key, [&] { price = LeaguePrice::Read(Text(key)); });
    return price;
  }
  /// "10;15;20;30|12;18;24;36": a row for each fight, by difficulty.
  LeagueTerms::Steel ReadSteel(std::string_view key, size_t fights) const {
    LeagueTerms::Steel steel;
    Try(key, [&] {
      const std::vector<std::string> rows = Globals::Split(Text(key), '|');
      if (rows.size() < fights) throw std::runtime_error("it has too few fights");
      for (size_t fight = 0; fight < fights; ++fight) {
        const TableLine row(rows[fight], 0, ';');
        for (size_t i = 0; auto& amount : steel.emplace_back()) amount = row.Int(i++);
      }
    });
    return steel;
  }

 private:
  std::string OrEmpty(std::string_view key) const { return LeagueTerms::GetCustomConfig(m_list, key).value_or(""); }
  static void Try(std::string_view key, const std::function<void()>& read) {
    try {
      read();
    } catch (const std::exception& error) {
      throw std::runtime_error(fmt::format("{}: {}", key, error.what()));
    }
  }

  const LeagueTerms::CustomConfigs& m_list;
};

ePVPMode ReadMode(const Settings& settings) {
  const auto mode = static_cast<ePVPMode>(settings.Int("PvPMode"));
  if (NameOf(mode).empty()) throw std::runtime_error("PvPMode must be 1, 2 or 3 fights");
  return mode;
}

}  // namespace

std::string LeagueTerms::GetNameKey(std::string_view name) {
  std::string key = "league_name_" + Globals::ToLower(Trimmed(name));
  std::ranges::replace(key, ' ', '_');
  return key;
}

std::string LeagueTerms::GetLeagueName(const QV_Async::QV_League& league) {
  const std::string text = PlayerText::Text(GetNameKey(league.name));
  return text.empty() || text == "NULL" ? league.name : text;
}

std::optional<std::string> LeagueTerms::GetCustomConfig(const CustomConfigs& list, std::string_view key) {
  return list.empty() ? std::nullopt : list.front()->Text(key);
}

float LeagueTerms::MultiplierOf(int winStreak, float step, float cap) {
  const float multiplier = step * static_cast<float>(winStreak) + 1;
  return multiplier < 1 ? 1 : std::min(multiplier, cap);  // a cap below 1 holds
}

std::optional<LeagueTerms> LeagueTerms::Read(const QV_Async::QV_League& league) {
  try {
    const Settings settings(league.customConfigs);
    LeagueTerms terms;
    terms.mode = ReadMode(settings);
    terms.scorePointsMultiplier = settings.Float("ScoreMultiplier");
    terms.multiplierCap = settings.Float("MultiplierCap");
    terms.baseScore = settings.Int("BaseScore");
    terms.perfectionPoints = settings.Int("PerfectionPoints");
    terms.energyConsumption = settings.Int("EnergyCore");
    terms.findOppCost = settings.Price("FindOppCost");
    terms.findNewOppCost = settings.Price("FindNewOppCost");
    const auto fights = static_cast<size_t>(terms.mode);
    terms.fightWinSteel = settings.ReadSteel("FightWinSteel", fights);
    terms.fightLoseSteel = settings.ReadSteel("FightLoseSteel", fights);
    terms.milestoneRewards = LeagueRewards::ParseMileStoenRewards(league.customConfigs);
    if (terms.milestoneRewards.empty()) throw std::runtime_error("it has no milestones");
    for (const auto& steps : {terms.milestoneRewards, LeagueRewards::GetDailyRewads(league)}) {
      for (const Milestone& step : steps) {
        if (!step.rewardBox.m_rewardItems.empty()) continue;
        throw std::runtime_error(fmt::format("it has no reward for {} points", step.points));
      }
    }
    return terms;
  } catch (const std::exception& error) {
    LogError("The league \"{}\" ({}) can't be entered: {}", league.name, league.id, error.what());
    return {};
  }
}
