/*
 * Makes trees of objects with components from scene elements, in two rounds. MakeTree makes each
 * object with its place, components and children, and keeps the rest of its element in m_made;
 * SetFields then has the components describe their fields to a FieldSetter, which fills them from
 * that rest. The order matters, since a field may refer to an object that comes later. What is
 * used is taken off the element, so whatever remains at the end is unknown and gets logged.
 */
#include "engine/scene/object_builder.h"

#include <fmt/format.h>

#include "engine/core/layers.h"
#include "engine/core/log.h"
#include "engine/core/object.h"
#include "engine/core/text.h"

namespace {

// Counts nested includes; one more is taken for a file that includes itself.
constexpr int kDeepestInclude = 20;

template <class... Args>
void Complain(const SceneElement& element, fmt::format_string<Args...> format, Args&&... args) {
  LogError("{}: {}", element.Place(), fmt::format(format, std::forward<Args>(args)...));
}

/// Finds objects of the file by paths of names.
class Names {
 public:
  void Add(Object* object) { m_objects[object->Name()].push_back(object); }

  // The first step of the path may match anywhere; the others lead down from there. The match
  // nearest to `from` wins: for a lamp in room A, a door in A costs 1 step, one in room B beside
  // it 2. With equal steps the one added first stays, and parents are added before their children.
  Object* Find(std::string_view path, const Object* from) const {
    const std::string_view first = path.substr(0, path.find('/'));
    const auto known = m_objects.find(first);
    if (known == m_objects.end()) return nullptr;
    Object* nearest = nullptr;
    int nearestSteps = 0;
    for (Object* candidate : known->second) {
      Object* found = first == path ? candidate : candidate->FindChild(path.substr(first.size() + 1));
      if (!found) continue;
      int steps = 0;  // upwards, until both are in the same tree
      for (const Object* node = from; node && !candidate->IsBelow(node); node = node->Parent()) ++steps;
      if (!nearest || steps < nearestSteps) {
        nearest = found;
        nearestSteps = steps;
      }
    }
    return nearest;
  }

 private:
  std::map<std::string, std::vector<Object*>, std::less<>> m_objects;
};

void ComplainAboutRest(const SceneElement& element) {
  for (const auto& attribute : element.attributes)
    Complain(element, "{} has no field {}", element.name, attribute.name);
  for (const SceneElement& child : element.children) {
    Complain(child, "there is no component {}, and {} has no such field", child.name, element.name);
  }
}

/// Gives one component, or a record in it, the values that an element has for it, and takes these off the element.
class FieldSetter : public Members {
 public:
  FieldSetter(SceneElement& element, const Names& names, const Object* object, std::string_view className = {})
      : m_element(element), m_names(names), m_object(object), m_className(className) {}

  bool IsWriting() const override { return true; }

  // Runs once for each field that Describe names. The attribute comes first; child elements then
  // replace what it set, and several of the same name fill a list in their order.
  void Member(std::string_view name, const MemberType& type, void* value) override {
    for (auto attribute = m_element.attributes.begin(); attribute != m_element.attributes.end(); ++attribute) {
      if (!IsMeant(attribute->name, name)) continue;
      const std::string text = std::move(attribute->value);
      m_element.attributes.erase(attribute);
      SetValue(name, type, value, text);
      // The erase has made the iterator invalid, so the loop has to end here.
      break;
    }
    bool isFirst = true;
    std::erase_if(m_element.children, [&](SceneElement& child) {
      if (child.name != name) return false;
      // Only the first child drops the defaults; the next ones add to what it began.
      if (std::exchange(isFirst, false)) type.Clear(value);
      SetStructure(type, value, child);
      return true;
    });
  }

 private:
  bool IsMeant(std::string_view attribute, std::string_view field) const {
    if (attribute == field) return true;
    // The exact length keeps class and field from overlapping: SpriteRenderer.color has 14 + 1 + 5
    // = 20 letters.
    return attribute.size() == m_className.size() + 1 + field.size() && attribute.starts_with(m_className) &&
           attribute[m_className.size()] == '.' && attribute.ends_with(field);
  }

  void SetValue(std::string_view name, const MemberType& type, void* value, std::string_view text) {
    const bool isList = type.kind == MemberType::Kind::List;
    if ((isList ? *type.Item() : type).kind != MemberType::Kind::Reference) {
      if (!SetFromText(type, value, text)) Complain(m_element, "\"{}\" does not fit {}.{}", text, m_element.name, name);
      return;
    }
    if (isList) type.Clear(value);
    for (size_t start = 0; start < text.size();) {
      // Only lists are split: "Door, Room/Lamp" gives two paths there, while a single reference
      // takes the whole text as one.
      const size_t end = isList ? std::min(text.find(',', start), text.size()) : text.size();
      const std::string_view path = Trimmed(text.substr(start, end - start));
      // An item is appended before its path is looked up, so one that isn't found still keeps its
      // place in the list.
      if (!SetReference(isList ? *type.Item() : type, isList ? type.Append(value, {}) : value, path)) {
        Complain(m_element, "{}.{}: the file has no object \"{}\", or it lacks the component", m_element.name, name,
                 path);
      }
      start = end + 1;
    }
  }

  // The type decides what it can hold: the object itself, or else the first of its components that
  // fits.
  bool SetReference(const MemberType& type, void* value, std::string_view path) {
    Object* target = m_names.Find(path, m_object);
    if (!target) return false;
    if (type.SetReference(value, target)) return true;
    for (Component* component : target->Components()) {
      if (type.SetReference(value, component)) return true;
    }
    return false;
  }

  void SetStructure(const MemberType& type, void* value, SceneElement& element) {
    FieldSetter setter(element, m_names, m_object);
    switch (type.kind) {
      case MemberType::Kind::List:
        // Goes on with the new item; the innermost call does the complaining, so nothing is logged
        // twice.
        return SetStructure(*type.Item(), type.Append(value, {}), element);
      case MemberType::Kind::Optional:
        return SetStructure(*type.Item(), type.Append(value, {}), element);
      case MemberType::Kind::Map: {
        // Taken off before the item is filled, or it would be reported as an unknown field.
        const std::string key = element.Take("key").value_or("");
        if (void* item = type.Append(value, key)) return SetStructure(*type.Item(), item, element);
        return Complain(element, "{} can't have the key \"{}\"", element.name, key);
      }
      case MemberType::Kind::Record:
        type.Describe(value, setter);
        break;
      default:
        // A plain value stands in the attribute `text` of its element.
        setter.SetValue("text", type, value, element.Take("text").value_or(""));
    }
    ComplainAboutRest(element);
  }

  SceneElement& m_element;
  const Names& m_names;
  const Object* m_object;
  std::string_view m_className;
};

class Builder {
 public:
  /// Nothing when the element stands for a file that is missing.
  std::unique_ptr<Object> MakeTree(SceneElement element, int layer, int includes = 0) {
    // A loop, since the root of a file may be an Include itself. The count is handed down each
    // branch on its own, so siblings don't use up each other's depth.
    while (element.name == "Include") {
      // Taken off first, so that it doesn't pass for a field of the included root.
      const std::string from = element.Take("from").value_or("");
      const auto file = LoadAsset<SceneFile>(from);
      if (!file || ++includes > kDeepestInclude) {
        Complain(element, "{}: {}", from, file ? "it includes itself" : "there is no such file");
        return nullptr;
      }
      element = file->root.With(element);
      // An Object needs no component of its own name; for Scene, AddComponents would look for one.
      if (element.name == "Scene") element.name = "Object";
      TranslateElement(element);
    }
    auto made = Object::MakeDetached(element.Take("name").value_or(element.name));
    Object* object = made.get();
    object->SetLayer(layer);
    SetPlace(*object, element);
    AddComponents(*object, element);
    m_names.Add(object);

    std::vector<SceneElement> fields;
    for (SceneElement& child : element.children) {
      TranslateElement(child);
      // A child in lower case is a field unless a component has that name; any other is an object
      // of its own. The cast is needed because islower is undefined for negative characters.
      if (std::islower(static_cast<unsigned char>(child.name[0])) && !FindComponentClass(child.name)) {
        fields.push_back(std::move(child));
      } else if (auto childObject = MakeTree(std::move(child), object->Layer(), includes)) {
        childObject.release()->SetParent(object, false);
      }
    }
    element.children = std::move(fields);
    // Children are filed before their parent. These are plain pointers, so the trees have to live
    // until SetFields is done.
    m_made.emplace_back(object, std::move(element));
    return made;
  }

  /// After all objects stand, since fields refer to them.
  void SetFields() {
    for (auto& [object, element] : m_made) {
      auto components = object->Components();
      // The one that the element is called after goes first; it may have added others to its object.
      std::stable_partition(components.begin(), components.end(),
                            [&](const Component* component) { return component->ClassName() == element.name; });
      // Each component takes off what it uses, so a field name without a class goes to the first
      // one that has such a field.
      for (Component* component : components) {
        if (element.attributes.empty() && element.children.empty()) break;
        FieldSetter setter(element, m_names, object, component->ClassName());
        component->Describe(setter);
      }
      ComplainAboutRest(element);
    }
  }

 private:
  static Component* GetOrAdd(Object& object, std::string_view name) {
    for (Component* component : object.Components()) {
      if (component->ClassName() == name) return component;
    }
    const ComponentClass* found = FindComponentClass(name);
    return found ? object.Add(*found) : nullptr;
  }

  static void AddComponents(Object& object, SceneElement& element) {
    if (element.name != "Object" && !GetOrAdd(object, element.name)) {
      Complain(element, "there is no component {}", element.name);
    }
    std::erase_if(element.attributes, [&](const SceneElement::Attribute& attribute) {
      const std::string_view name = attribute.name;
      const size_t dot = name.find('.');
      if (dot == name.npos && attribute.value.empty()) return GetOrAdd(object, name) != nullptr;  // Class=""
      // LineRenderer.startWidth adds a LineRenderer if there is none, but the attribute stays for
      // SetFields; after a dot only `enabled` is dealt with here.
      Component* component = dot == name.npos ? nullptr : GetOrAdd(object, name.substr(0, dot));
      // Without a dot, npos + 1 is 0, so the whole name is compared.
      if (name.substr(dot + 1) != "enabled") return false;
      if (dot == name.npos && element.name != "Object") component = GetOrAdd(object, element.name);
      bool isEnabled = true;
      if (!component || !SetFromText(TypeOf<bool>(), &isEnabled, attribute.value)) return false;
      component->SetEnabled(isEnabled);
      return true;
    });
  }

  // These names belong to the object, and are taken before components see them: a component's
  // field called the same needs its class in front.
  static void SetPlace(Object& object, SceneElement& element) {
    // The type of `value` decides how the text is read. Text that doesn't fit is taken off as
    // well, and the object keeps what it had.
    const auto take = [&](const char* name, auto value, auto set) {
      const auto text = element.Take(name);
      if (!text) return;
      if (SetFromText(TypeOf<decltype(value)>(), &value, *text)) {
        set(value);
      } else {
        Complain(element, "\"{}\" does not fit {}", *text, name);
      }
    };
    take("position", glm::vec3(), [&](const glm::vec3& position) { object.SetLocalPosition(position); });
    take("rotation", glm::vec3(), [&](const glm::vec3& angles) { object.SetLocalAngles(angles); });
    take("scale", glm::vec3(), [&](const glm::vec3& scale) { object.SetLocalScale(scale); });
    take("active", true, [&](bool active) { object.SetActive(active); });
    take("layer", std::string(), [&](const std::string& layer) { object.SetLayer(Layers::Of(layer)); });
    take("tag", std::string(), [&](const std::string& tag) { object.SetTag(tag); });
  }

  Names m_names;
  std::vector<std::pair<Object*, SceneElement>> m_made;
};

}  // namespace

std::vector<std::unique_ptr<Object>> BuildObjects(std::vector<SceneElement> elements) {
  Builder builder;
  std::vector<std::unique_ptr<Object>> objects;
  for (SceneElement& element : elements) {
    TranslateElement(element);
    if (auto object = builder.MakeTree(std::move(element), 0)) objects.push_back(std::move(object));
  }
  // Waits for the last tree, so that fields can refer from one tree to another.
  builder.SetFields();
  return objects;
}
