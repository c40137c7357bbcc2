#pragma once
#include <any>
#include <optional>
#include <string>
#include <vector>

#include "game/state/game_enums.h"

/// The way back through screens that live in several scenes. A screen that sends the player to the garage pushes where
/// he came from, and the garage pops it when he leaves.
namespace Globals {

struct ScreenBackInfo {
  std::string m_CurrentScreen;    ///< that pushed this
  std::string m_PreviousScreen;   ///< to go back to
  std::any m_object;              ///< whatever the pushing screen wants back
  std::string m_NextSceneToLoad;  ///< when the way back leaves the scene
  eController m_CurContoller = eController::MENU_CONTROLLER;
  eController m_PrevContoller = eController::MENU_CONTROLLER;
};
inline std::vector<ScreenBackInfo> m_ScreenBackInfo;

void PushScreen(std::string curScreen, std::string prevScreen, std::any obj, std::string nextSceneToLoad,
                eController curContoller, eController prevContoller);
bool IsPushPopScreenListEmpty();
/// The last one pushed, which stays.
std::optional<ScreenBackInfo> GetScreenBackInfo();
std::optional<ScreenBackInfo> PopScreen();
/// Also of the screen to which the garage leads back within the menu.
void ForgetWaysBack();

/// What a controller opens when it or its scene becomes active.
namespace LastScreenInfo {
inline std::optional<std::string> m_CurrentScreen;
inline std::string m_ScreenNameNavigateFrom;
inline int m_iIndex = 0;
inline int m_iSubIndex = 0;
inline eController m_Contoller = eController::MENU_CONTROLLER;
}  // namespace LastScreenInfo

/// The player went from the inventory or the inbox to the store: when he comes back, that screen still leads to where
/// it led before. The next screen that opens, whichever it is, clears the flag.
inline bool isFromInappOrProfile = false;

/// The registered controller, which for some is the menu's.
eGameControllers GetGameControllers(eController oldcontroller);

}  // namespace Globals
