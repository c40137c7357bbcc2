#pragma once
#include "game/menu/widgets/mode_timer.h"
#include "game/pvp/pvp_data.h"

/// When a league ends or begins.
class LeagueTimer final : public ModeTimer {
 public:
  void SetLeague(PvPData::League league);

  void LateUpdate() override;

 private:
  PvPData::League m_league;
};
