#pragma once
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/content/asset.h"

/// One element of a scene, layout or template file, before objects are made of it.
struct SceneElement {
  struct Attribute {
    std::string name, value;
  };

  std::string name;
  std::vector<Attribute> attributes;  // the text between the tags is the attribute "text"
  std::vector<SceneElement> children;
  std::shared_ptr<const std::string> file;
  int line = 0;

  /// Nothing when there is no such attribute.
  const std::string* Find(std::string_view attribute) const;
  void Set(std::string_view attribute, std::string value);
  /// Takes the attribute off the element.
  std::optional<std::string> Take(std::string_view attribute);
  /// "scenes/hello.xml:12", for log lines.
  std::string Place() const;

  /// This element as a pattern, with the arguments of the element that uses it: {size} in any value becomes the
  /// argument "size". A value that is only an argument which was not given goes, so that the field keeps its default.
  /// Arguments that no value asks for become attributes of the result, and children of the user its last children.
  SceneElement With(const SceneElement& user) const;
};

/// An XML file as it was read. A broken one is logged with file, line and reason, and holds what stood before the
/// fault.
class SceneFile : public Asset {
 public:
  SceneElement root;
};
/// Nothing when there is not even one element.
std::shared_ptr<SceneFile> ReadSceneFile(const AssetFile& file);

/// Translators see each element before objects are made of it and may change it in any way: short names for widgets,
/// skins, patterns of their own. The children come afterwards, so a translator may change those too.
using ElementTranslator = std::function<void(SceneElement&)>;
void AddElementTranslator(ElementTranslator translator);
void TranslateElement(SceneElement& element);
