#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/core/date_time.h"
#include "game/backend/framework/reply.h"
#include "game/backend/shared_user.h"

namespace Fenwright {

enum class ActivityScope;

namespace Groups {

/// What clans and factions have in common.
struct FNUserGroup {
  virtual ~FNUserGroup() = default;

  std::string id;  ///< 32 hexadecimal digits
  std::string name;
  std::string description;
  std::string image_url;
  std::string membership;  ///< who may join, in the backend's words
  JsonValue::Map attributes;
  std::string join_credits, join_taxes, activity_credits, activity_taxes;
  std::string resources;
  OrderedMap<double> scores;

  /// Takes over what a reply tells. Throws BadReply, and then nothing has changed.
  virtual void update(const Reply& data) = 0;

 protected:
  void Take(const Reply& data);
  /// For a group of which no more than the id is known. Throws std::invalid_argument.
  static std::string IdIn(const std::string& text, const char* kind);
};

/// Somebody invites a player into a group.
struct FNGroupInvite {
  std::string id;
  DateTime sent_time, expiry_time;     ///< universal time; the first of all dates when not given
  std::shared_ptr<FNUserGroup> group;  ///< none for a team
};

}  // namespace Groups
}  // namespace Fenwright
