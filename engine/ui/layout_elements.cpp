// Turns the short elements of layout files into objects with components: <row>, <button skin="small pay">, and all that
// content/ui defines. Scenes and templates may use them anywhere.
#include "engine/core/log.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "engine/ui/skins.h"
#include "engine/ui/step_bar.h"

namespace {

constexpr int kDeepestTemplate = 20;

/// Which class of the kit knows a field, so that an element gets it only when it needs it.
class FieldOwners : public Members {
 public:
  FieldOwners() {
    const auto object = Object::MakeDetached("fields");
    for (Component* part : std::initializer_list<Component*>{object->Add<Panel>(), object->Add<Image>(),
                                                             object->Add<Label>(), object->Add<StepBar>()}) {
      m_class = part->ClassName();
      part->Describe(*this);
    }
  }
  bool IsWriting() const override { return false; }
  void Member(std::string_view name, const MemberType&, void*) override {
    m_owners.try_emplace(std::string(name), m_class);
  }
  const std::string* Find(const std::string& field) const {
    const auto found = m_owners.find(field);
    return found == m_owners.end() ? nullptr : &found->second;
  }

 private:
  std::string m_class;
  std::unordered_map<std::string, std::string> m_owners;
};

void SetMissing(SceneElement& element, const Skins::Attributes& attributes) {
  for (const auto& attribute : attributes) {
    if (!element.Find(attribute.name)) element.attributes.push_back(attribute);
  }
}

void Replace(SceneElement& element, std::string_view word, const std::string& by) {
  for (auto& attribute : element.attributes) {
    for (size_t i = 0; (i = attribute.value.find(word, i)) != std::string::npos; i += by.size()) {
      attribute.value.replace(i, word.size(), by);
    }
  }
  for (SceneElement& child : element.children) Replace(child, word, by);
}

std::vector<std::string> ItemsOf(const SceneElement& each) {
  const std::string* of = each.Find("of");
  std::vector<std::string> items;
  std::istringstream list(of ? *of : "");
  for (std::string item; std::getline(list, item, '|');) items.push_back(item);
  int count = 0;
  if (items.size() != 1 || !SetFromText(TypeOf<int>(), &count, items[0]) || count < 1) return items;
  items.clear();
  for (int number = 1; number <= std::min(count, 1000); ++number) items.push_back(std::to_string(number));
  return items;
}

/// <each of="Store|Owned|Sets"><tab>$item</tab></each> stands for three tabs.
void ExpandEach(SceneElement& parent) {
  std::vector<SceneElement> children;
  for (SceneElement& child : parent.children) {
    if (child.name != "each") {
      children.push_back(std::move(child));
      continue;
    }
    for (const std::string& item : ItemsOf(child)) {
      for (SceneElement made : child.children) {
        Replace(made, "$item", item);
        children.push_back(std::move(made));
      }
    }
  }
  parent.children = std::move(children);
}

void Translate(SceneElement& element) {
  if (element.name.empty() || element.name == "each") return;
  const std::string written = element.name;
  std::string skins;  // the user's come after those of the pattern
  int depth = 0;
  while (const SceneElement* pattern = Skins::FindTemplate(element.name)) {
    if (++depth > kDeepestTemplate) {
      LogError("{}: the template {} contains itself", element.Place(), written);
      break;
    }
    skins = element.Take("skin").value_or("") + " " + skins;
    SceneElement made = pattern->With(element);
    made.file = element.file;
    made.line = element.line;
    element = std::move(made);
  }
  const auto* own = Skins::FindElement(element.name);
  skins = element.Take("skin").value_or("") + " " + skins;
  const bool hasSkins = skins.find_first_not_of(' ') != skins.npos;
  if (!own && !hasSkins) return;
  if (hasSkins) {
    for (const auto& attribute : Skins::Find(skins, element.Place())) {
      if (!element.Find(attribute.name)) element.attributes.push_back(attribute);
    }
  }
  if (own) {
    SetMissing(element, *own);
    if (!element.Find("name")) element.Set("name", written);
    element.name = element.Take("is").value_or("Widget");
  }
  static const FieldOwners owners;
  std::set<std::string> needed;
  for (const auto& attribute : element.attributes) {
    const std::string* owner = owners.Find(attribute.name);
    if (owner && *owner != element.name) needed.insert(*owner);
  }
  // The order in which they are drawn.
  for (const char* part : {"Panel", "Image", "StepBar", "Label"}) {
    if (needed.contains(part)) element.Set(part, "");
  }
  ExpandEach(element);
}

const bool s_translates = (AddElementTranslator(&Translate), true);

}  // namespace
