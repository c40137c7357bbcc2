#include "game/state/screen_return.h"

void Globals::PushScreen(std::string curScreen, std::string prevScreen, std::any obj, std::string nextSceneToLoad,
                         eController curContoller, eController prevContoller) {
  LastScreenInfo::m_ScreenNameNavigateFrom.clear();  // an older way, which would go before this one
  m_ScreenBackInfo.push_back({std::move(curScreen), std::move(prevScreen), std::move(obj), std::move(nextSceneToLoad),
                              curContoller, prevContoller});
}

bool Globals::IsPushPopScreenListEmpty() { return m_ScreenBackInfo.empty(); }

std::optional<Globals::ScreenBackInfo> Globals::GetScreenBackInfo() {
  if (m_ScreenBackInfo.empty()) return std::nullopt;
  return m_ScreenBackInfo.back();
}

std::optional<Globals::ScreenBackInfo> Globals::PopScreen() {
  std::optional<ScreenBackInfo> last = GetScreenBackInfo();
  if (last) m_ScreenBackInfo.pop_back();
  return last;
}

void Globals::ForgetWaysBack() {
  m_ScreenBackInfo.clear();
  LastScreenInfo::m_ScreenNameNavigateFrom.clear();
}

eGameControllers Globals::GetGameControllers(eController oldcontroller) {
  switch (oldcontroller) {
    case eController::INAPP_CONTROLLER:
      return eGameControllers::InAppController;
    case eController::PROFILE_CONTROLLER:
      return eGameControllers::ProfileScreenController;
    case eController::TAG_CONTROLLER:
      return eGameControllers::TagController;
    case eController::LIVE_ENVENT_CONTROLLER:
      return eGameControllers::LiveEventsController;
    case eController::PVP_CONTROLLER:
      return eGameControllers::PVPController;
    default:
      return eGameControllers::MainController;
  }
}
