#pragma once
#include <optional>
#include <string>

#include "game/backend/framework/fn_exception.h"
#include "game/backend/framework/hub_event.h"
#include "game/backend/framework/reply.h"
#include "game/backend/shared_user.h"

namespace Fenwright {

class FNProfileScores;

namespace Events {
struct Scores {
  static inline HubEvent<SharedUser, FNProfileScores> OnProfileScoresUpdated{"OnProfileScoresUpdated"};
  static inline HubEvent<FNException> OnProfileScoreUpdateFailed{"OnProfileScoreUpdateFailed"};
  static inline HubEvent<SharedUser, FNProfileScores> OnProfileScoresRetrieved{"OnProfileScoresRetrieved"};
  static inline HubEvent<FNException> OnProfileScoresRetrievalFailed{"OnProfileScoresRetrievalFailed"};
};
}  // namespace Events

/// The numbers that the backend keeps of a player, like his level and wins: by them it finds opponents and fills
/// boards.
class FNProfileScores {
 public:
  explicit FNProfileScores(FNUser& parent) : parent(parent) {}
  FNProfileScores(const FNProfileScores&) = delete;  // it would outlive its parent

  OrderedMap<double> scores;
  FNUser& parent;

  /// Replaces the whole table by that of a reply.
  void set(const Reply& value);
  /// Sends changes: "40" sets a score, "+1" and "-2.5" raise and lower it.
  void UpdateScores(const OrderedMap<std::string>& changes, const std::string& TAG);

 private:
  void Apply(const OrderedMap<std::string>& changes);
};

}  // namespace Fenwright
