#include "game/daily/event_popup.h"

#include "game/menu/main_controller.h"
#include "game/menu/popup_manager.h"
#include "game/menu/screen_calls.h"
#include "game/state/globals_saved.h"

void EventPopup::TakePlace() const {
  ScreenCalls::Menu().currentPopUpType = m_type;
  Globals::SetIsCustomPopUpActive(true);
}

void EventPopup::ShowPopup(ePopupType, int index, int subIndex) {
  TakePlace();
  ShowScreen(index, subIndex);
}

void EventPopup::Close() {
  ScreenCalls::Menu().HideCustomPopUp(m_type);
  PopupManager::Instance().DeactivePopup(m_type, 0);
}

void EventPopup::LateUpdate() {
  if (ScreenCalls::Menu().currentPopUpType == ePopupType::NONE) TakePlace();
}

bool EventPopup::IsInFront() const {
  return ScreenCalls::Menu().currentPopUpType == m_type && !m_bIsPopUpActive();
}
