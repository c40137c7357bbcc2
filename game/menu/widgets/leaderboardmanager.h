#pragma once
#include "game/menu/base_screen.h"

/// Which leaderboards of friends are loaded, for the earlier generation of screens. The menu has one.
class Leaderboardmanager final : public BaseScreen {
 public:
  using Flags = std::shared_ptr<std::vector<bool>>;
  /// The caller's own: what he changes later holds here too.
  void SetFlags(Flags flags) { m_bIsFBLeaderboardLoaded = std::move(flags); }
  Flags m_bIsFBLeaderboardLoaded;

  void Start() override {}
};
