#pragma once
#include <memory>
#include <string>
#include <vector>

class RobotInfo;

/// A match between two players whose robots meet one after the other, in the same arena. Its mode keeps it from fight
/// to fight, and answers it as `FightMode::Series`. Main thread only.
struct FightSeries {
  struct Fight {
    std::shared_ptr<RobotInfo> own, opponent;
    std::string opponentName;  ///< of the player whose robot it is
    int points = 0;            ///< for a victory
    int steelWhenWon = 0, steelWhenLost = 0;
  };
  std::vector<Fight> fights;
  std::string playerName;
  int playerTotalRank = 0;

  size_t m_currFightNo = 0;        ///< the next one
  std::vector<bool> m_listResult;  ///< whether the player has won, for each fight that is over

  bool IsOver() const { return m_currFightNo >= fights.size(); }
  /// The current fight has ended.
  void AddResult(bool isWon);
  /// The player loses this fight and all that are left.
  void GiveUp();
  /// Fills the records of the next fight, for the arena to load again.
  void PrepareNext() const;
};
