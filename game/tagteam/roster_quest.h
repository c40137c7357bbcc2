#pragma once
#include <optional>
#include <string>

/// A robot that the player can win in a challenge, and has not won yet.
struct RosterQuestData {
  std::string robotName;
  std::string challengeNameKey;
};

/// Shows a player with few robots the way to more of them, on the roster screen of the teams. Main thread only.
namespace RosterQuest {

/// Nothing when he has won the robots of all these challenges.
std::optional<RosterQuestData> GetQuestChallenge();

}  // namespace RosterQuest
