#pragma once
#include "engine/core/object.h"

class Control;

/// Lets the player choose the language: fills the list on its object with a button for each line of
/// content/data/language_items.txt. All screens change at once, and the save keeps it.
class LanguageList final : public Component {
 public:
  void Created() override;
  void Enabled() override;

 private:
  void Choose(Control& button);
  void Highlight();
};
