#include "game/backend/goals/achievements.h"

#include "game/backend/fn_manager.h"
#include "game/backend/framework/base_request.h"
#include "game/backend/player/fn_user.h"

namespace Fenwright {

using Hub = Events::Achievements;

namespace Achievements {

namespace {

std::vector<Goal> ReadGoals(const Reply& list) {
  std::vector<Goal> goals;
  for (const Reply& goal : list.List()) goals.push_back(Goal::Create(goal));
  return goals;
}

AchievementInfo ReadInfo(const Reply& data) {
  return {.id = data["id"].TextOrNull(),
          .name = data["name"].TextOrNull(),
          .description = data["descr"].TextOrNull(),
          .incremental = data["incremental"].Bool(),
          .repeatable = data["repeatable"].Bool(),
          .total_goals = static_cast<int32_t>(data["total_goals"].Int())};
}

UserAchievement ReadOfUser(const SharedUser& owner, const Reply& data) {
  UserAchievement read{ReadInfo(data)};
  read.owner = owner;
  read.completion_percentage = static_cast<float>(data["completion"].Number());
  if (const Reply next = data["next_goal"]; !next.IsNull()) read.next_goal = Goal::Create(next);
  read.completed_goals = ReadGoals(data["completed_goals"]);
  return read;
}

}  // namespace

Goal Goal::Create(const Reply& goal_data) {
  const Reply reward = goal_data["reward"], requirement = goal_data["requirements"];
  return {.description = goal_data["description"].TextOrNull(),
          .reward = {reward.IsNull() ? JsonValue() : reward.Map()},
          .requirement = {.op = requirement["operator"].TextOrNull(),
                          .field = requirement["field"].TextOrNull(),
                          .value = requirement["value"].TextOrNull()}};
}

}  // namespace Achievements

void FNManager::FetchAllAchievements(const std::string& TAG) {
  BaseRequest("achievements", {}, TAG)
      .Execute(Hub::OnAllAchievementsRetrieved, Hub::OnAllAchievementsFailed, [](const Reply& reply) {
        Hub::All all;
        for (const Reply& data : reply["achievements"].List()) {
          all.push_back({Achievements::ReadInfo(data), Achievements::ReadGoals(data["goals"])});
        }
        return all;
      });
}

void FNManager::FetchUserAchievements(const SharedUser& user, const std::string& TAG) {
  BaseRequest("achievements/user/{0}/{1}", {user->mode, user->id}, TAG)
      .Execute(Hub::OnUserAchievementsRetrieved, Hub::OnUserAchievementsFailed, [user](const Reply& reply) {
        Hub::OfUser all;
        for (const Reply& data : reply["achievements"].List()) all.push_back(Achievements::ReadOfUser(user, data));
        return all;
      });
}

void FNUser::FetchAchievements(const std::string& TAG) { FNManager::FetchUserAchievements(shared_from_this(), TAG); }

}  // namespace Fenwright
