// Lives whole careers with the game's own prizes, boxes, upgrades, energy and levels, and prints what they took and
// brought, to tune those tables:
//
//     tools/build Release play_career && build/play_career [--lives N] [--seed N] [HAND]...
//
// Hands are ways to box of play_fights: "beginner" is one who never learns, "quick masher" a weak player,
// "counterpuncher" an average and "mixed play" a strong one. Who wins is drawn from chances.txt beside this file. After
// a change of fights or sheets, measure it again:
//
//     build/play_fights --chances > tools/play_career/chances.txt
//
// The last boss should fall after ten days to four weeks. "for each win" are the fights that it takes from one win in
// the tournament to the next, and the most in any life: an average player should not need more than thirty. "alike" is
// how often he met the same opponent. Something must be left to want a week after the end.
#include <fmt/core.h>

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <functional>
#include <stdexcept>
#include <string>
#include <vector>

#include "engine/core/log.h"
#include "tools/play_career/hand.h"
#include "tools/play_career/life.h"
#include "tools/side_by_side.h"

namespace {

/// The middle one of all lives that came so far.
template <class Value>
int Median(const std::vector<Career>& lives, size_t chapter, const Value& value) {
  std::vector<double> values;
  for (const Career& life : lives) {
    if (life.chapters[chapter].fights) values.push_back(std::invoke(value, life.chapters[chapter]));
  }
  std::ranges::sort(values);
  return values.empty() ? 0 : static_cast<int>(std::lround(values[values.size() / 2]));
}

/// "2 5 4 12 20, 31": fights for each win in the tournament, and the longest way of all lives.
std::string Ways(const std::vector<Career>& lives, size_t chapter) {
  std::string text;
  int longest = 0;
  for (size_t fight = 0; fight < lives.front().chapters[chapter].ways.size(); ++fight) {
    text += fmt::format("{} ", Median(lives, chapter, [fight](const Chapter& each) { return each.ways[fight]; }));
    for (const Career& life : lives) longest = std::max(longest, life.chapters[chapter].ways[fight]);
  }
  text.back() = ',';
  return fmt::format("{} {}", text, longest);
}

void Print(const std::string& hand, const std::vector<Career>& lives) {
  const auto done = std::ranges::count_if(lives, [](const Career& life) { return life.chapters.back().fights > 0; });
  std::vector<double> days;
  for (const Career& life : lives) {
    days.push_back(0);
    for (size_t tier = 0; tier < Career::kTiers; ++tier) days.back() += life.chapters[tier].days;
  }
  std::ranges::sort(days);
  fmt::print(
      "\n{}: {} of {} came to the end, after {:.1f} days; in the first two hours {} fights, and {} minutes "
      "without energy\n",
      hand, done, lives.size(), days[days.size() / 2], lives.front().firstFights, lives.front().firstWait);
  fmt::print("{:10}{:>5}{:>6}{:>7}{:>26}{:>7}{:>10}{:>9}{:>9}{:>6}{:>6}{:>7}{:>14}{:>16}\n", "", "days", "hours",
             "fights", "for each win, most", "alike", "coins in", "out", "purse", "cash", "rank", "level",
             "upgrades left", "challenges left");
  for (size_t i = 0; i < lives.front().chapters.size(); ++i) {
    const auto of = [&](auto value) { return Median(lives, i, value); };
    const bool isTier = i < Career::kTiers;
    fmt::print("{:10}{:>5}{:>6}{:>7}{:>26}{:>7}{:>10}{:>9}{:>9}{:>6}{:>6}{:>7}{:>12} %{:>16}\n",
               isTier ? fmt::format("tier {}", i + 1) : "week after", of(&Chapter::days), of(&Chapter::hours),
               of(&Chapter::fights), isTier ? Ways(lives, i) : "", of(&Chapter::mostAlike), of(&Chapter::coinsIn),
               of(&Chapter::coinsOut), of(&Chapter::coins), of(&Chapter::cash), of(&Chapter::rank), of(&Chapter::level),
               of(&Chapter::upgradesLeft), of(&Chapter::challengesLeft));
  }
  std::fflush(stdout);
}

void Try(const std::string& way, size_t count, uint64_t seed) {
  const Hand hand(way);
  const auto folder = std::filesystem::temp_directory_path() / fmt::format("play_career_{}", getpid());
  const auto lives = SideBySide(count, [&](size_t i) {
    // One after the other, each in a process of its own.
    return SideBySide(1, [&](size_t) { return LiveCareer(hand, folder / std::to_string(i), seed + i); }).front();
  });
  std::filesystem::remove_all(folder);
  Print(way, lives);
}

}  // namespace

int main(int count, char** arguments) try {
  KeepConsoleQuiet();
  size_t lives = 8;
  uint64_t seed = 1;
  std::vector<std::string> hands;
  const std::vector<std::string> words(arguments + 1, arguments + count);
  for (size_t i = 0; i < words.size(); ++i) {
    if (words[i] == "--lives") {
      lives = std::max<size_t>(1, std::stoul(words.at(++i)));
    } else if (words[i] == "--seed") {
      seed = std::stoull(words.at(++i));
    } else {
      hands.push_back(words[i]);
    }
  }
  if (hands.empty()) hands = {"beginner", "quick masher", "counterpuncher", "mixed play"};
  for (const std::string& hand : hands) Try(hand, lives, seed);
} catch (const std::exception& error) {
  fmt::print("{}\nusage: see tools/play_career/main.cpp\n", error.what());
  return 2;
}
