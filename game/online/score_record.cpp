/*
 * Fills the numbers that players and clans share from two sources, the attributes and the scores,
 * and describes them for the game's own texts. The scores come second, so a position found there
 * replaces the one from the attributes. A score that is missing leaves its member alone.
 */
#include "game/online/score_record.h"

#include "game/online/attributes.h"

namespace QV_Async {

void ScoreRecord::ReadScores(const Attributes& attributes, const OrderedMap<double>& scores) {
  attributes.Take("country", country);
  attributes.TakeDegrees("latitude", latitude);
  attributes.TakeDegrees("longitude", longitude);

  // The backend's names differ from the members' in places: `active_wins` goes to `aWins`, while
  // `DescribeScores` uses the member's name.
  const std::pair<const char*, int*> numbers[] = {{"rank", &rank},
                                                  {"level", &level},
                                                  {"wins", &wins},
                                                  {"losses", &losses},
                                                  {"played", &played},
                                                  {"active_wins", &aWins},
                                                  {"active_losses", &aLosses},
                                                  {"passive_wins", &pWins},
                                                  {"passive_losses", &pLosses}};
  for (const auto& [score, member] : numbers) {
    constexpr double kLargest = std::numeric_limits<int>::max();
    // Clamped before the cast, because converting a double beyond the range of int is undefined.
    // 3e9 becomes 2147483647 and -3e9 becomes -2147483647; a fraction is cut off, so 12.9 gives
    // 12.
    if (const double* value = scores.Find(score)) *member = static_cast<int>(std::clamp(*value, -kLargest, kLargest));
  }
  Take(scores, {{"latitude", &latitude},
                {"longitude", &longitude},
                {"xp", &xp},
                {"hp", &hp},
                {"rp", &rp},
                {"x1", &x1},
                {"x2", &x2},
                {"x3", &x3},
                {"x4", &x4},
                {"x5", &x5}});
}

void ScoreRecord::Take(const OrderedMap<double>& scores,
                       std::initializer_list<std::pair<const char*, double*>> amounts) {
  for (const auto& [score, member] : amounts) {
    if (const double* value = scores.Find(score)) *member = *value;
  }
}

void ScoreRecord::DescribeScores(Members& m) {
  m("rank", rank)("level", level)("wins", wins)("losses", losses)("played", played);
  m("aWins", aWins)("aLosses", aLosses)("pWins", pWins)("pLosses", pLosses);
  m("country", country)("latitude", latitude)("longitude", longitude);
  m("xp", xp)("hp", hp)("rp", rp)("x1", x1)("x2", x2)("x3", x3)("x4", x4)("x5", x5);
}

}  // namespace QV_Async
