#include "engine/ui/controls/toggle.h"

#include "engine/ui/canvas.h"

static const RegisterComponent<Toggle> s_toggle;
static const RegisterComponent<RadioButton> s_radioButton;

namespace {

/// All there are, also in templates and on hidden screens.
std::vector<Toggle*>& All() {
  static auto* all = new std::vector<Toggle*>;
  return *all;
}

bool IsLeaving(const Object* object) {
  for (; object; object = object->Parent()) {
    if (object->IsBeingDestroyed()) return true;
  }
  return false;
}

bool IsInScene(const Object* object) {
  while (object->Parent()) object = object->Parent();
  return std::ranges::count(RootObjects(), object) > 0;
}

}  // namespace

Toggle::Toggle(Grouping grouping) : m_grouping(grouping) { All().push_back(this); }
Toggle::~Toggle() { std::erase(All(), this); }

void Toggle::Describe(Members& m) {
  Control::Describe(m);
  m("on", m_isOn)("group", m_grouping)("groupnumber", m_group)("groupparent", m_groupParent);
  m("onskin", m_onSkin)("mark", m_mark);
}

void Toggle::GroupByNumber(int number) {
  m_grouping = Grouping::Number;
  m_group = number;
}
void Toggle::GroupWithChildrenOf(Object* parent) {
  m_grouping = Grouping::Object;
  m_groupParent = parent;
}

bool Toggle::IsGroupedWith(const Toggle& other) const {
  if (m_grouping == Grouping::None || other.m_grouping == Grouping::None || IsLeaving(other.object)) return false;
  if (m_grouping == Grouping::Number || other.m_grouping == Grouping::Number) {
    return m_grouping == other.m_grouping && m_group == other.m_group && IsInScene(other.object);
  }
  const auto parentOf = [](const Toggle& toggle) {
    return toggle.m_grouping == Grouping::Object ? toggle.m_groupParent.Get() : toggle.object->Parent();
  };
  return parentOf(*this) && parentOf(*this) == parentOf(other);
}

void Toggle::Show() {
  ShowState();
  if (m_mark) m_mark->SetActive(m_isOn);
}

void Toggle::Set(bool isOn, bool isSilent) {
  if (m_isOn == isOn) return;
  m_isOn = isOn;
  const int change = ++m_changes;
  Show();
  if (isOn) {
    std::vector<Ref<Toggle>> others;
    for (Toggle* other : All()) {
      if (other != this && other->m_isOn && other->GetHandle().IsAlive() && IsGroupedWith(*other))
        others.emplace_back(other);
    }
    for (const Ref<Toggle>& other : others) {
      if (!other || !other->m_isOn) continue;
      other->m_isOn = false;
      ++other->m_changes;
      other->Show();
      const Canvas* canvas = other->widget.GetCanvas();
      if (!isSilent || !canvas || canvas->kit == Kit::Sprites) other->changed(*other);
      if (m_changes != change || !GetHandle().IsAlive()) return;  // a handler chose another one, or ended the list
    }
  }
  if (!isSilent) changed(*this);
}
