#pragma once
#include "engine/core/component.h"
#include "engine/core/routine.h"
#include "engine/ui/label.h"

/// Starts the plugin layer and shows what the game gets from it, then once more after a moment in the background. The
/// scene is `./run --scene plugins`.
class PluginsShow final : public Component {
 public:
  void Start() override;

 private:
  Routine Show();
  void AddFacts(const std::string& title);

  Child<Label> m_facts{this, "facts"};
  std::string m_text;
};
