#include "game/profile/statistics.h"

#include "engine/content/content_check.h"
#include "engine/content/text_file.h"
#include "game/assets/asset_bundles.h"
#include "game/profile/stats_data.h"
#include "game/state/clock/custom_real_timer.h"
#include "game/state/table_lines.h"

using enum eStatistics;

namespace {

constexpr const char* kTable = "data/profile_screen/statistics_data";

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const eStatistics statistic : Statistics::Sequence()) check.Wants("text", NameOf(statistic));
});

/// Whole days are not counted.
std::string PlayTime() {
  const int seconds = static_cast<int>(CustomRealTimer::getCustomRealTime());
  return fmt::format("{:02}:{:02}:{:02}", seconds / 3600 % 24, seconds / 60 % 60, seconds % 60);
}

}  // namespace

std::vector<eStatistics> Statistics::Sequence() {
  std::vector<eStatistics> sequence;
  const auto table = AssetBundles::LoadResource<TextFile>(kTable);
  ReadTable(kTable, table ? table->Text() : "", [&sequence](const TableLine& line) {
    const auto statistic = line.Enum<eStatistics>(0);
    if (statistic == NoOfStatistics) throw std::runtime_error("there is no such statistic");
    sequence.push_back(statistic);
  });
  return sequence;
}

std::string Statistics::ValueOf(eStatistics statistic) {
  using namespace StatsData;
  const int won = TotalNoOfFightsWon;
  switch (statistic) {
    case Statistics1:
      return PlayTime();
    case Statistics4:
      return std::to_string(TotalChampionshipBelts);
    case Statistics5:
      return std::to_string(TotalGrindCurrencyEarnedCash);
    case Statistics6:
      return std::to_string(TotalGrindCurrencyEarnedCoin);
    case Statistics7:
      return fmt::format("{} / {}", won, TotalNoOfFights - won);
    case Statistics8:
    case Statistics9:
      return "000 / 000";
    case Statistics10:
      return std::to_string(TotalRobotBought());
    default:
      return "0";
  }
}
