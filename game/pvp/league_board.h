#pragma once
#include <memory>
#include <string>
#include <vector>

#include "game/pvp/league_view.h"

namespace QV_Async {
class QV_GameScore;
}

/// The rows of a running league's ranking that its popup shows: the best players and, unless the player is one of them,
/// those around him who share his reward. Among these, places count from the first who gets it.
struct LeagueBoard {
  struct Row {
    std::shared_ptr<QV_Async::QV_GameScore> score;
    int64_t place = 0;
    bool isOwn = false;
  };

  explicit LeagueBoard(const LeagueView& view);

  std::vector<Row> best, neighbours;
  std::string heading;       ///< of the player's reward; empty when his place brings none
  int64_t placesBefore = 0;  ///< those whose reward is a better one, if he is among neighbours
};
