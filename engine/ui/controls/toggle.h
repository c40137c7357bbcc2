#pragma once
#include "engine/ui/controls/control.h"

/// Who belongs together, so that only one of them is on.
NAMED_ENUM(Grouping, None, Parent, Number, Object)

/// Something that is on or off: a switch, or one of several choices. While it is on it wears the skin "on", and the
/// object named by `mark` is shown.
///
/// In a group the one that goes on turns the others off, also hidden ones; a tap on the one that is on does nothing.
/// Handlers run inside the call that makes the change, first of those that go off, then of the one that goes on. They
/// may change the group, the list and the screen: whose value has changed again by then is not told of the old one.
class Toggle : public Control {
 public:
  Toggle() : Toggle(Grouping::None) {}
  ~Toggle() override;

  bool IsOn() const override { return m_isOn; }
  /// Setting the value it has calls nothing.
  void SetOn(bool isOn) { Set(isOn, false); }
  /// Calls no handler; in the sprite kit those that go off for it still call theirs.
  void SetOnSilently(bool isOn) { Set(isOn, true); }

  void Ungroup() { m_grouping = Grouping::None; }
  /// With all of the same number in any scene.
  void GroupByNumber(int number);
  /// With the children of another object, and all others that name it.
  void GroupWithChildrenOf(Object* parent);

  void Tap() override { SetOn(!m_isOn || m_grouping != Grouping::None); }
  void Describe(Members& m) override;
  void Created() override { Show(); }

 protected:
  explicit Toggle(Grouping grouping);
  std::string OwnSkins() const override { return m_isOn ? m_onSkin : std::string(); }

 private:
  void Set(bool isOn, bool isSilent);
  void Show();
  bool IsGroupedWith(const Toggle& other) const;

  bool m_isOn = false;
  Grouping m_grouping;
  int m_group = 0;
  Ref<Object> m_groupParent;
  std::string m_onSkin = "on";
  Ref<Object> m_mark;
  int m_changes = 0;
};

/// One of several choices, grouped by its parent unless it is told otherwise. A tap never turns it off.
class RadioButton final : public Toggle {
 public:
  RadioButton() : Toggle(Grouping::Parent) {}
  void Tap() override { SetOn(true); }
};
