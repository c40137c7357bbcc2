#include "device/java/player_class.h"

#include "device/java_class.h"

static const bool s_hasActivity = [] {
  const auto activity = std::make_shared<const JavaInstance>(JavaInstance{"com.halvanegames.player.GameActivity"});
  JavaClass(PlayerClass::kName).Field(PlayerClass::kCurrentActivity) = activity;
  return true;
}();
