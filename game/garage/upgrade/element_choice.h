#pragma once
#include "engine/core/event.h"
#include "engine/ui/controls/button.h"
#include "game/garage/upgrade/upgrade_item.h"

/// A built robot's first part is about to become elemental: the player chooses the element of the whole robot. It
/// slides in from the right.
class ElementChoice final : public Component {
 public:
  Event<eElement> chosen;

  /// Without an element so far, only choosing one closes it.
  void Open(const UpgradeItem& item, eElement current);
  void Close();
  bool IsOpen() const { return m_isOpen; }

  void Created() override;

 private:
  void Slide(float from, float to);

  Child<Button> m_btnClose{this, "m_btnClose"};
  bool m_isOpen = false;
};
