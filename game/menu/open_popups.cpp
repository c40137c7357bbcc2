#include "game/menu/open_popups.h"

#include "game/menu/popup_type.h"
#include "game/state/globals.h"
#include "game/state/globals_saved.h"

void OpenPopups::Open(ePopupType type) {
  std::erase(m_open, type);
  m_open.push_back(type);
  Globals::SetIsCustomPopUpActive(true);
}

void OpenPopups::Close(ePopupType type) {
  if (std::erase(m_open, type)) Globals::SetIsCustomPopUpActive(Front() != ePopupType::NONE);
}

void OpenPopups::Clear() {
  if (!m_open.empty()) Globals::SetIsCustomPopUpActive(false);
  m_open.clear();
}

void OpenPopups::Update() {
  if (m_open.empty()) return;
  const bool isAnyOpen = Front() != ePopupType::NONE;
  if (isAnyOpen != Globals::isCustomPopUpActive) Globals::SetIsCustomPopUpActive(isAnyOpen);
}

ePopupType OpenPopups::Front() const {
  const auto front = std::find_if(m_open.rbegin(), m_open.rend(), m_isShown);
  return front == m_open.rend() ? ePopupType::NONE : *front;
}
