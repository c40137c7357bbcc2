#include "engine/ui/skins.h"

#include "engine/content/content_files.h"
#include "engine/core/log.h"
#include "engine/core/object.h"
#include "engine/ui/icons.h"

namespace {

constexpr std::string_view kFolder = "ui";

struct Kit {
  std::map<std::string, Skins::Attributes, std::less<>> skins;
  std::map<std::string, SceneElement, std::less<>> templates;
  bool isRead = false;
};
Kit& TheKit() {
  static auto* kit = new Kit;
  return *kit;
}

void Merge(Skins::Attributes& into, const Skins::Attributes& from) {
  for (const auto& attribute : from) {
    const auto known = std::ranges::find(into, attribute.name, &SceneElement::Attribute::name);
    known == into.end() ? into.push_back(attribute) : void(known->value = attribute.value);
  }
}

/// "1000 2 3 40" as shares of a hundred.
std::vector<glm::vec2> ReadOutline(std::istringstream& numbers) {
  std::vector<glm::vec2> points;
  for (float x = 0, y = 0; numbers >> x >> y;) points.emplace_back(x / 100, y / 100);
  return points;
}

/// Sets the fields of a record from attributes and tells which ones it has.
class AttributeReader : public Members {
 public:
  explicit AttributeReader(const SceneElement& element) : m_element(element) {}
  bool IsWriting() const override { return true; }
  void Member(std::string_view name, const MemberType& type, void* value) override {
    const std::string* text = m_element.Find(name);
    if (text && !SetFromText(type, value, *text))
      LogError("{}: \"{}\" does not fit {}", m_element.Place(), *text, name);
  }

 private:
  const SceneElement& m_element;
};

Icon::Part ReadIconPart(const SceneElement& element) {
  Icon::Part part;
  AttributeReader reader(element);
  part.shape.Describe(reader);
  glm::vec4 box(0, 0, 100, 100);
  if (const std::string* text = element.Find("box")) SetFromText(TypeOf<glm::vec4>(), &box, *text);
  part.box = box / 100.0f;
  if (const std::string* text = element.Find("points")) {
    std::istringstream outlines(*text);
    for (std::string outline; std::getline(outlines, outline, '/');) {
      std::istringstream numbers(outline);
      part.outlines.push_back(ReadOutline(numbers));
    }
  }
  return part;
}

void ReadIcon(const SceneElement& element) {
  Icon icon;
  int number = -1;
  if (const std::string* text = element.Find("name")) icon.name = *text;
  if (const std::string* text = element.Find("sprite")) SetFromText(TypeOf<int>(), &number, *text);
  if (const std::string* text = element.Find("width")) SetFromText(TypeOf<float>(), &icon.width, *text);
  if (element.children.empty()) icon.parts.push_back(ReadIconPart(element));
  for (const SceneElement& part : element.children) icon.parts.push_back(ReadIconPart(part));
  Icon::Add(std::move(icon), number);
}

void ReadSkin(SceneElement element, Kit& kit) {
  const std::string name = element.Take("name").value_or("");
  Skins::Attributes attributes;
  if (const auto like = element.Take("like")) {
    std::istringstream others(*like);
    for (std::string other; others >> other;) {
      const auto found = kit.skins.find(other);
      if (found == kit.skins.end()) {
        LogError("{}: there is no skin {} before this one", element.Place(), other);
      } else {
        Merge(attributes, found->second);
      }
    }
  }
  Merge(attributes, element.attributes);
  kit.skins[name] = std::move(attributes);
}

void ReadKitFile(const SceneElement& root, Kit& kit) {
  for (const SceneElement& element : root.children) {
    const std::string* name = element.Find("name");
    if (element.name == "color") {
      for (const auto& color : element.attributes) {
        const auto value = ColorOf(color.value);
        value ? NameColor(color.name, *value) : LogError("{}: {} is no colour", element.Place(), color.value);
      }
    } else if (!name) {
      LogError("{}: {} lacks a name", element.Place(), element.name);
    } else if (element.name == "icon") {
      ReadIcon(element);
    } else if (element.name == "skin") {
      ReadSkin(element, kit);
    } else if (element.name == "template" && element.children.size() == 1) {
      kit.templates[*name] = element.children.front();
    } else {
      LogError("{}: expected a color, icon, skin, or a template with one element", element.Place());
    }
  }
}

}  // namespace

void Skins::Load() {
  Kit& kit = TheKit();
  if (std::exchange(kit.isRead, true)) return;
  // The skins of all menus come first, since others build on them.
  std::vector<std::string> files = ContentFiles::List(kFolder);
  std::ranges::stable_partition(files, [](const std::string& file) { return file.ends_with("/skins.xml"); });
  for (const std::string& file : files) {
    if (const auto read = LoadAsset<SceneFile>(file)) ReadKitFile(read->root, kit);
  }
}

void Skins::Reload() {
  TheKit() = {};
  Load();
}

const SceneElement* Skins::FindTemplate(std::string_view name) {
  Load();
  const auto found = TheKit().templates.find(name);
  return found == TheKit().templates.end() ? nullptr : &found->second;
}

const Skins::Attributes* Skins::FindElement(std::string_view name) {
  Load();
  const auto found = TheKit().skins.find(name);
  if (found == TheKit().skins.end()) return nullptr;
  const bool isElement = std::ranges::count(found->second, "is", &SceneElement::Attribute::name) > 0;
  return isElement ? &found->second : nullptr;
}

Skins::Attributes Skins::Find(std::string_view names, std::string_view place) {
  Load();
  Attributes all;
  std::istringstream words{std::string(names)};
  for (std::string name; words >> name;) {
    const auto found = TheKit().skins.find(name);
    if (found == TheKit().skins.end()) {
      LogError("{}: there is no skin {} in content/{}", place, name, kFolder);
    } else {
      Merge(all, found->second);
    }
  }
  std::erase_if(all, [](const SceneElement::Attribute& attribute) { return attribute.name == "is"; });
  return all;
}

namespace {

/// Finds one described member of an object's components by its name and hands it over.
class MemberFinder : public Members {
 public:
  MemberFinder(std::string_view name, std::function<void(const MemberType&, void*)> use)
      : m_name(name), m_use(std::move(use)) {}
  bool IsWriting() const override { return true; }
  void Member(std::string_view name, const MemberType& type, void* value) override {
    if (name != m_name || isFound) return;
    isFound = true;
    m_use(type, value);
  }
  bool isFound = false;

 private:
  std::string_view m_name;
  std::function<void(const MemberType&, void*)> m_use;
};

bool UseMember(const Object& object, std::string_view name, const std::function<void(const MemberType&, void*)>& use) {
  MemberFinder finder(name, use);
  for (Component* component : object.Components()) {
    component->Describe(finder);
    if (finder.isFound) return true;
  }
  return false;
}

}  // namespace

void Skins::Apply(Object& object, std::string_view names) {
  for (const auto& attribute : Find(names)) {
    UseMember(object, attribute.name,
              [&](const MemberType& type, void* value) { SetFromText(type, value, attribute.value); });
  }
}

void WornSkin::Wear(Object& object, std::string_view names) {
  if (names == m_names) return;
  for (const Change& change : std::exchange(m_changes, {})) {
    UseMember(object, change.attribute, [&](const MemberType& type, void* value) {
      if (ToText(type, value) == change.worn) SetFromText(type, value, change.before);
    });
  }
  m_names = names;
  if (names.empty()) return;
  for (const auto& attribute : Skins::Find(names)) {
    UseMember(object, attribute.name, [&](const MemberType& type, void* value) {
      Change change{attribute.name, ToText(type, value), {}};
      if (!SetFromText(type, value, attribute.value)) return;
      change.worn = ToText(type, value);
      m_changes.push_back(std::move(change));
    });
  }
}
