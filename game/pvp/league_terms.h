#pragma once
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "game/online/league_configs.h"
#include "game/pvp/league_price.h"
#include "game/pvp/pvp_fight_data.h"
#include "game/state/purse/reward_box.h"

namespace QV_Async {
class QV_League;
}

/// So many points, of the league or of a day, pay a box.
struct Milestone {
  int points = 0;
  RewardBox rewardBox;
};

/// What a league's own settings say of its fights: prices, scores and steel. The backend sends them with the league.
struct LeagueTerms {
  using CustomConfigs = std::vector<std::shared_ptr<QV_Async::QV_CustomConfig>>;
  /// A setting as text; nothing when the league doesn't have it.
  static std::optional<std::string> GetCustomConfig(const CustomConfigs& list, std::string_view key);
  /// Its name in the player's language. Names that the game doesn't know are shown as the backend sends them.
  static std::string GetLeagueName(const QV_Async::QV_League& league);
  /// The key of that text: "league_name_midweek_duel".
  static std::string GetNameKey(std::string_view name);
  /// By which a series' score is raised after so many won ones: a step for each, up to the cap.
  static float MultiplierOf(int winStreak, float step, float cap);
  /// Nothing, with the reason in the log, for a league that lacks what its fights need: it can't be entered.
  static std::optional<LeagueTerms> Read(const QV_Async::QV_League& league);

  ePVPMode mode = ePVPMode::ONE_VS_ONE;

  // A series' score is raised by the step for each series won before, up to the cap.
  float scorePointsMultiplier = 0;
  float multiplierCap = 0;
  int baseScore = 0;          ///< of a fight between equals
  int perfectionPoints = 0;   ///< on top, for a series without a defeat
  int energyConsumption = 0;  ///< of a series

  LeaguePrice findOppCost;
  LeaguePrice findNewOppCost;  ///< for others than those that were found

  // Steel by the fight of the series, and by the ePvPDifficulty of its opponents.
  using Steel = std::vector<std::array<int, 4>>;
  Steel fightWinSteel, fightLoseSteel;

  std::vector<Milestone> milestoneRewards;
};
