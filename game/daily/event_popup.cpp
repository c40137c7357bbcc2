#include "game/daily/event_popup.h"

#include "game/menu/main_controller.h"
#include "game/menu/popup_manager.h"
#include "game/menu/screen_calls.h"

void EventPopup::ShowPopup(ePopupType, int index, int subIndex) { ShowScreen(index, subIndex); }

void EventPopup::Close() {
  ScreenCalls::Menu().HideCustomPopUp(m_type);
  PopupManager::Instance().DeactivePopup(m_type, 0);
}

bool EventPopup::IsInFront() const { return ScreenCalls::Menu().CurrentPopUpType() == m_type && !m_bIsPopUpActive(); }
