#include "game/arena/result/result_route.h"

using enum eGameModes;

bool IsOfCareer(eGameModes mode) { return mode != LIVE_EVENTS && mode != TAG_MODE && mode != PVP; }

ResultRoute RouteAfterFight(eGameModes mode, bool isWon, bool isTierWon) {
  switch (mode) {
    case TOURNAMENT:
    case FREESPARRING:
    case LADDER:
    case CHALLENGE:
      if (!isWon) return ResultRoute::Wait;  // he can try again
      return mode == TOURNAMENT && isTierWon ? ResultRoute::TierVictory : ResultRoute::Rewards;
    case LIVE_EVENTS:
      return ResultRoute::LiveEvent;
    case TAG_MODE:
      return isWon ? ResultRoute::Team : ResultRoute::Wait;  // his next team may come in
    case PVP:
      return ResultRoute::Wait;  // its series goes on
    default:
      return ResultRoute::Rewards;
  }
}

ResultTarget TargetOf(ResultRoute route, eGameModes mode, int tier) {
  if (route == ResultRoute::LiveEvent) {
    return {"EventResultScreen", "Menu3Dscene", eLoadingType::LOADING8, eController::LIVE_ENVENT_CONTROLLER};
  }
  if (route == ResultRoute::Team) {
    return {"TagResultScreen", "Menu3Dscene", eLoadingType::LOADING8, eController::TAG_CONTROLLER};
  }
  return {mode == CHALLENGE ? "challenge_reward_screen" : "rewardscreen_update", "Menu3Dscene",
          tier < 3 ? eLoadingType::LOADING3 : eLoadingType::LOADING10, std::nullopt};
}
