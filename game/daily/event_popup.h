#pragma once
#include "game/menu/i_screen.h"
#include "game/menu/pop_up_base.h"

/// The popup of an event that the home screen offers. The queue or the menu opens it there. Others open in front of it:
/// messages, the small store, the popup of a robot that comes twice.
class EventPopup : public PopUpBase, public IScreen {
 public:
  void ShowPopup(ePopupType type, int index, int subIndex) override;
  void HideScreen() override { object->SetActive(false); }

 protected:
  explicit EventPopup(ePopupType type) : m_type(type) {}
  void Close();
  /// Nothing lies over it.
  bool IsInFront() const;

 private:
  const ePopupType m_type;
};
