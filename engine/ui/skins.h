#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/scene_file.h"

class Object;

/// Named sets of attributes ("primary", "small", "off") from the files of content/ui; content/ui/skins.xml explains
/// them. They add up: a later one wins. Colours, icons and the elements of layout files stand there too.
namespace Skins {

using Attributes = std::vector<SceneElement::Attribute>;

/// What the named skins say together, the later ones last. Unknown names are logged, with the place that names them.
Attributes Find(std::string_view names, std::string_view place = "code");
/// Sets these attributes on the object's components: `Skins::Apply(*button, "pay")`.
void Apply(Object& object, std::string_view names);
/// Reads the files again, for those who work on them; objects that are there keep their looks.
void Reload();

// ---- For layout files ----
/// A pattern of that name, or none.
const SceneElement* FindTemplate(std::string_view name);
/// The skin that makes an element of that name, or none.
const Attributes* FindElement(std::string_view name);
/// Reads the files if that has not happened yet.
void Load();

}  // namespace Skins

/// A skin that an object wears for a while: pressed, selected, disabled. Taking it off brings back what was there,
/// except for what code changed meanwhile.
class WornSkin {
 public:
  /// Takes off the one before. Empty names wear nothing.
  void Wear(Object& object, std::string_view names);
  const std::string& Names() const { return m_names; }

 private:
  struct Change {
    std::string attribute, before, worn;
  };
  std::string m_names;
  std::vector<Change> m_changes;
};
