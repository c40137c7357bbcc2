#pragma once
#include <functional>

#include "engine/ui/controls/control.h"

class Label;

/// A line of text that the player types: a name, a message, a code. It shows it in the label on its object or below it;
/// while it is empty and unused, that label shows what the layout or the game wrote there, as a hint.
class TextField final : public Control {
 public:
  /// Return was pressed, or the player left the field after a change.
  ControlEvent committed;
  /// Return was pressed. Comes after `committed`.
  ControlEvent accepted;
  ControlEvent focused;
  /// Gets the text after each edit and gives back what may stand there.
  std::function<std::string(std::string)> validate;

  const std::string& Value() const { return m_value; }
  /// Calls no handler.
  void SetValue(std::string text);
  /// In letters; 0: any length.
  void SetLimit(int letters) { m_limit = letters; }
  bool HasFocus() const;
  void Focus();
  void LeaveFocus();

  void Tap() override { Focus(); }
  void Describe(Members& m) override;
  void Created() override;
  void Update() override;
  void Disabled() override;

 private:
  void Edit(const std::string& typed);
  std::string Allowed(std::string text) const;
  void Show();

  std::string m_value;
  std::string m_hint;  // what the label shows when the field is empty
  bool m_showsHint = true;
  int m_limit = 0;
  bool m_isEdited = false;
  Ref<Label> m_label;
};
