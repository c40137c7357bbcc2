#pragma once
#include <optional>
#include <vector>

#include "game/backend/framework/fn_exception.h"
#include "game/backend/framework/hub_event.h"
#include "game/backend/framework/reply.h"
#include "game/backend/shared_user.h"

/// The achievements that the backend keeps. The game has a book of its own beside them.
namespace Fenwright::Achievements {

struct Reward {
  JsonValue data;  ///< a map, or null
};

/// What a goal asks for: that the field compares so with the value.
struct GoalRequirement {
  std::string op;
  std::string field;
  std::string value;
};

struct Goal {
  std::string description;
  Reward reward;
  GoalRequirement requirement;

  /// Throws BadReply.
  static Goal Create(const Reply& goal_data);
};

struct AchievementInfo {
  std::string id;
  std::string name;
  std::string description;
  bool incremental = false;
  bool repeatable = false;
  int32_t total_goals = 0;
};

struct Achievement : AchievementInfo {
  std::vector<Goal> goals;
};

/// How far one player has come with an achievement.
struct UserAchievement : AchievementInfo {
  SharedUser owner;
  float completion_percentage = 0;
  std::vector<Goal> completed_goals;
  std::optional<Goal> next_goal;
};

}  // namespace Fenwright::Achievements

namespace Fenwright::Events {
struct Achievements {
  using All = std::vector<Fenwright::Achievements::Achievement>;
  using OfUser = std::vector<Fenwright::Achievements::UserAchievement>;
  static inline HubEvent<All> OnAllAchievementsRetrieved{"OnAllAchievementsRetrieved", HubLog::WhileLoggerIsOn};
  static inline HubEvent<FNException> OnAllAchievementsFailed{"OnAllAchievementsFailed", HubLog::WhileLoggerIsOn};
  static inline HubEvent<OfUser> OnUserAchievementsRetrieved{"OnUserAchievementsRetrieved", HubLog::WhileLoggerIsOn};
  static inline HubEvent<FNException> OnUserAchievementsFailed{"OnUserAchievementsFailed", HubLog::WhileLoggerIsOn};
};
}  // namespace Fenwright::Events
