#include "game/gallery/series_show.h"

#include "game/arena/result/series_panel.h"
#include "game/robots/robot_info.h"

static const RegisterComponent<SeriesShow> s_class;

void SeriesShow::Start() {
  FightSeries series{.playerName = "Player One", .playerTotalRank = 148};
  const auto add = [&series](const char* own, const char* opponent, int points) {
    series.fights.push_back({std::make_shared<RobotInfo>(own), std::make_shared<RobotInfo>(opponent), "Rival", points,
                             points / 5, points / 10});
  };
  add("vantor", "kordath", 100);
  add("hexley", "daraz", 150);
  add("quillon", "hestor", 200);
  series.fights[1].own->m_objModValues.emplace(eMods::FINAL_BREATH, ePotency::POTENCY_1);
  series.m_currFightNo = 1;
  series.m_listResult = {true};
  Ref(FindComponent<SeriesPanel>())->ShowPvPFightResult(series);
}
