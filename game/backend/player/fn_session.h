#pragma once
#include <string>

#include "game/backend/shared_user.h"

namespace Fenwright {

/// A match that a player has open at the backend.
struct FNSession {
  std::string sess_id;
  std::weak_ptr<FNUser> owner;
};

}  // namespace Fenwright
