#pragma once
#include "engine/core/component.h"
#include "engine/ui/label.h"

/// Shows and logs what the game knows of its phone, and has the phone show its spinner, a toast and a dialog. The scene
/// is `./run --scene phone`.
class PhoneShow final : public Component {
 public:
  void Start() override;

 private:
  Child<Label> m_facts{this, "facts"};
};
