#pragma once
#include <string>
#include <string_view>
#include <utility>
#include <vector>

class Object;

/// Named sets of attributes ("primary", "small", "off") from content/ui/skins.xml. They add up: a later one wins.
namespace Skins {

/// Sets the attributes of all named skins on the object's components: `Skins::Apply(*button, "pay")`.
void Apply(Object& object, std::string_view names);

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
