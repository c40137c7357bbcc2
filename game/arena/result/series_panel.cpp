#include "game/arena/result/series_panel.h"

#include "engine/content/content_check.h"
#include "engine/ui/label.h"
#include "game/arena/result/series_robot_card.h"
#include "game/robots/built_robots.h"
#include "game/robots/robot_info.h"
#include "game/state/labels/globals_symbols.h"
#include "game/state/labels/player_text.h"

namespace {

const RegisterComponent<SeriesPanel> s_class;

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* text : {"total_rating_text", "points_text", "steel_txt"}) check.Wants("text", text);
});

int RankOf(const std::shared_ptr<RobotInfo>& robot) { return robot ? robot->MyAPS().Rank() : 0; }
std::string ShownRank(int rank) { return Globals::RANK_SYMBOL + std::to_string(rank); }

}  // namespace

void SeriesPanel::ShowPvPFightResult(const FightSeries& series) {
  object->SetActive(true);
  const std::string fitting = fmt::format("section_{}", series.fights.size());
  for (const char* section : {"section_2", "section_3"}) object->Need(section).SetActive(section == fitting);
  const Object& section = object->Need(fitting);
  int opponentsRank = 0;
  for (size_t i = 0; i < series.fights.size(); ++i) {
    ShowFight(section, series, i);
    opponentsRank += RankOf(series.fights[i].opponent);
  }
  const auto won = std::ranges::count(series.m_listResult, true);
  const auto lost = std::ssize(series.m_listResult) - won;
  const auto write = [&section](const char* label, const std::string& text) {
    section.Need<Label>(label).SetText(text);
  };
  write("player_name", PlayerText::InCapitals(series.playerName));
  write("player_won_count", std::to_string(won));
  write("opp_won_count", std::to_string(lost));
  write("player_total_rank", ShownRank(series.playerTotalRank));
  write("opp_total_rank", ShownRank(opponentsRank));
}

void SeriesPanel::ShowFight(const Object& section, const FightSeries& series, size_t number) {
  const FightSeries::Fight& fight = series.fights[number];
  auto& own = section.Need<SeriesRobotCard>(fmt::format("player_robot_{}", number));
  auto& other = section.Need<SeriesRobotCard>(fmt::format("opp_robot_{}", number));
  const Object& info = section.Need(fmt::format("info_{}", number));
  own.Show(fight.own, ePlayerType::USER_ROBOT, Globals::GivenNameOf(*fight.own));
  other.Show(fight.opponent, ePlayerType::OPPONENT_ROBOT, fight.opponentName);
  SeriesRobotCard::CompareElements(own, other);

  std::optional<bool> isWon;
  if (number < series.m_listResult.size()) isWon = series.m_listResult[number];
  own.ShowResult(isWon);
  other.ShowResult(isWon ? std::optional(!*isWon) : std::nullopt);
  info.Need("selection").SetActive(!isWon && number == series.m_currFightNo);
  ShowWorth(info, fight, isWon.value_or(true));  // as long as a victory is possible
}

void SeriesPanel::ShowWorth(const Object& info, const FightSeries::Fight& fight, bool isWon) {
  const auto write = [&info](const char* label, const char* what, int amount) {
    info.Need<Label>(label).SetText(fmt::format("{} : {}", GetValueText(what), amount));
  };
  write("points_val", "points_text", isWon ? fight.points : 0);
  write("steel_val", "steel_txt", isWon ? fight.steelWhenWon : fight.steelWhenLost);
}
