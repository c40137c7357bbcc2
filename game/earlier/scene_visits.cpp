#include "game/earlier/scene_visits.h"

#include "game/career/tournament.h"
#include "game/state/scene_change.h"
#include "game/state/screen_return.h"
#include "game/state/upper_game.h"

namespace {

using namespace Globals::LastScreenInfo;
using enum eController;

constexpr int kExperiencedTier = 3;

/// Where the first of the two leads back while the player is in the second.
eController s_wayBackOfFirst = MENU_CONTROLLER;

const char* SceneOf(eController controller) {
  switch (controller) {
    case INAPP_CONTROLLER:
      return "InappScene";
    case PROFILE_CONTROLLER:
      return "ProfileScene";
    case PVP_CONTROLLER:
      return "PVPScene";
    default:
      return "Menu3Dscene";  // which hands over to the teams and the live events
  }
}

/// Out of the second one.
void Return() { m_Contoller = std::exchange(s_wayBackOfFirst, MENU_CONTROLLER); }

}  // namespace

void SceneVisits::GoOn(eController from, eController to) {
  if (m_Contoller == to) {
    Return();
  } else {
    s_wayBackOfFirst = std::exchange(m_Contoller, from);
  }
  const bool isBeginner = Tournament::Instance().CurrentProgressedTier() < kExperiencedTier;
  const auto loadingType = to == PROFILE_CONTROLLER ? (isBeginner ? eLoadingType::LOADING9 : eLoadingType::LOADING3)
                                                    : (isBeginner ? eLoadingType::LOADING10 : eLoadingType::LOADING1);
  ChangeScene(loadingType, SceneOf(to));
}

void SceneVisits::GoBack(eController from, eLoadingType loadingType) {
  const eController to = m_Contoller == from ? MENU_CONTROLLER : m_Contoller;
  if (to == INAPP_CONTROLLER || to == PROFILE_CONTROLLER) Return();
  UpperGame::UploadProgressionData();
  ChangeScene(loadingType, SceneOf(to));
}
