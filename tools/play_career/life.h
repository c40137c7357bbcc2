#pragma once
#include <array>
#include <cstdint>
#include <filesystem>

class Hand;

/// What one tier of the career, or the week after it, took and brought.
struct Chapter {
  double days = 0;
  double hours = 0;  ///< at the game
  int fights = 0;
  /// To win each fight of the tournament, from the win before it.
  std::array<int, 5> ways{};
  int mostAlike = 0;  ///< how often the opponent was fought who was fought most often
  int coinsIn = 0;
  int coinsOut = 0;
  // As it ends.
  int coins = 0;
  int cash = 0;
  int rank = 0;
  int level = 0;
  int upgradesLeft = 0;    ///< of his best robot, in percent of all that there are
  int challengesLeft = 0;  ///< fights that he hasn't won yet
};

struct Career {
  static constexpr size_t kTiers = 5;
  /// He didn't get to the end of those that have no fights.
  std::array<Chapter, kTiers + 1> chapters;  ///< the last one is the week after the last boss
  int firstFights = 0;                       ///< in the first two hours
  int firstWait = 0;                         ///< minutes of them without energy
};

/// A player's whole career with the game's own prizes, boxes, levels, upgrades, energy and login rewards. Only who wins
/// a fight is drawn, by what the hand can. It needs a process for itself, since the game has one player at a time.
Career LiveCareer(const Hand& hand, const std::filesystem::path& dataFolder, uint64_t seed);
