#pragma once
#include <functional>

#include "engine/core/object.h"
#include "engine/ui/controls/state_button.h"

struct GameUpdateConfigData;

/// Offers another version of the game before the menu opens. A forced update can only be followed or left by the end of
/// the game; any other can be skipped, and the player chooses whether he wants to hear of that version again.
class UpdatePopup final : public Component {
 public:
  void Show(const GameUpdateConfigData& update, std::function<void()> onSkipped);
  bool IsShown() const { return object->IsActive(); }
  void HandleBackKey();

  void Created() override;

 private:
  void Skip();

  Child<Object> m_optional{this, "optional_update"};  // what only one kind of update has
  Child<Object> m_forced{this, "forced_update"};
  Child<StateButton> m_objReminderButton{this, "reminder_button"};
  std::function<void()> m_onSkipped;
};
