#include "game/arena/result/series_panel.h"

#include "engine/content/content_check.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/tint.h"
#include "game/arena/hud/hud_screen.h"
#include "game/fight/rps_system.h"
#include "game/robots/robot_info.h"
#include "game/state/labels/globals_symbols.h"
#include "game/state/labels/globals_text.h"
#include "game/state/utility_pictures.h"

namespace {

const RegisterComponent<SeriesPanel> s_class;

constexpr Color kWon{0.0588f, 0.6118f, 0.1373f, 1}, kLost{0.8157f, 0.0235f, 0.0745f, 1};
constexpr Color kAdvantage{0.027f, 0.78f, 0.098f, 1}, kDisadvantage{1, 0, 0, 1};

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* text : {"total_rating_text", "points_text", "steel_txt"}) check.Wants("text", text);
});

int RankOf(const std::shared_ptr<RobotInfo>& robot) { return robot ? robot->MyAPS().Rank() : 0; }
std::string ShownRank(int rank) { return Globals::RANK_SYMBOL + std::to_string(rank); }

/// `help`: by how many percent the elements make its blows stronger; 0: there is nothing to tell.
void ShowRobot(const Object& card, const RobotInfo* robot, ePlayerType side, float help) {
  auto& portrait = card.Need<Image>("part_img");
  portrait.object->SetActive(robot != nullptr);
  card.Need("arrow_bg").SetActive(robot && help != 0);
  const auto& mod = robot ? robot->m_objModValues : std::nullopt;
  card.Need("mod").SetActive(mod.has_value());
  if (!robot) return;
  portrait.SetPicture(HUDScreen::PortraitOf(*robot, side));
  card.Need<Label>("rank").SetText(ShownRank(robot->MyAPS().Rank()));
  const bool isBuilt = robot->m_bIsCustomRobot && robot->CustomRobotData;
  card.Need<Label>("league_icon")
      .SetText(isBuilt ? Globals::GetElementSymbol(robot->CustomRobotData->IsAnyPartElement()) : "");
  SetTint(card.Need("arrow_bg"), help > 0 ? kAdvantage : kDisadvantage);
  card.Need("arrow_bg").SetLocalAngles({0, 0, help > 0 ? 0 : 180});
  if (mod) card.Need<Image>("mod_icon").SetPicture(Utility::GetModIcon(mod->m_eMod, mod->m_ePotency));
}

void ShowResult(const Object& card, std::optional<bool> isWon) {
  Object& ground = card.Need("result_bg");
  ground.SetActive(isWon.has_value());
  if (isWon) SetTint(ground, *isWon ? kWon : kLost);
}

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
  write("player_name", Globals::ToUpper(series.playerName));
  write("player_won_count", std::to_string(won));
  write("opp_won_count", std::to_string(lost));
  write("player_total_rank", ShownRank(series.playerTotalRank));
  write("opp_total_rank", ShownRank(opponentsRank));
}

void SeriesPanel::ShowFight(const Object& section, const FightSeries& series, size_t number) {
  const FightSeries::Fight& fight = series.fights[number];
  const Object& own = section.Need(fmt::format("player_robot_{}", number));
  const Object& other = section.Need(fmt::format("opp_robot_{}", number));
  const Object& info = section.Need(fmt::format("info_{}", number));
  std::array<float, 2> help{};
  if (fight.own && fight.opponent) help = RPSsystem::Instance().GetRPSDamagePercent(*fight.own, *fight.opponent);
  if (help[0] == 0 || help[1] == 0) help = {};
  ShowRobot(own, fight.own.get(), ePlayerType::USER_ROBOT, help[0]);
  ShowRobot(other, fight.opponent.get(), ePlayerType::OPPONENT_ROBOT, help[1]);
  other.Need<Label>("opponent_name").SetText(Globals::ToUpper(fight.opponentName));

  std::optional<bool> isWon;
  if (number < series.m_listResult.size()) isWon = series.m_listResult[number];
  ShowResult(own, isWon);
  ShowResult(other, isWon ? std::optional(!*isWon) : std::nullopt);
  info.Need("selection").SetActive(!isWon && number == series.m_currFightNo);
  // What a victory would bring, as long as it is possible.
  const bool counts = isWon.value_or(true);
  const auto write = [&info](const char* label, const char* what, int amount) {
    info.Need<Label>(label).SetText(fmt::format("{} : {}", GetValueText(what), amount));
  };
  write("points_val", "points_text", counts ? fight.points : 0);
  write("steel_val", "steel_txt", counts ? fight.steelWhenWon : fight.steelWhenLost);
}
