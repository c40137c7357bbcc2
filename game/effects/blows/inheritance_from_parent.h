#pragma once
#include <string>
#include <vector>

#include "engine/render/color.h"
#include "engine/ui/controls/control.h"

class Button;
class Label;

/// Passes the state of a button or radio button on to the buttons and texts below it, so that a tile of several widgets
/// looks like one. The signs of currencies in the texts keep their own colour.
class InheritanceFromParent final : public Component {
 public:
  void Describe(Members& m) override;
  void Enabled() override { PrevState = ControlState::Over; }
  void Start() override;
  void Update() override;

 private:
  ControlState ReadState() const;
  void ShowOn(Label& label, const Color& color) const;

  Color NORMAL_COLOR{1, 1, 1, 1};
  Color ACTIVE_COLOR{0, 0, 0, 1};
  Color DISABLED_COLOR{0.5f, 0.5f, 0.5f, 1};
  bool SupportLevel2Inheritance = false;  // to the whole tree, not only to the children

  struct ChildButton {
    Ref<Button> button;
    WornSkin look;
  };
  std::vector<ChildButton> uibtns;
  std::vector<Ref<Label>> uilabels;
  Ref<Control> m_parent;
  ControlState PrevState = ControlState::Over;
};
