#include "engine/content/content_check.h"
#include "engine/content/content_files.h"
#include "engine/core/object.h"
#include "engine/scene/object_builder.h"

namespace {

/// Tables may be XML too; what has objects begins with one.
bool HasObjects(const SceneElement& root) {
  SceneElement first;
  first.name = root.name;
  TranslateElement(first);
  return first.name == "Object" || first.name == "Include" || FindComponentClass(first.name);
}

/// Files with {arguments} are only whole where others include them, and are checked there.
bool TakesArguments(const SceneElement& element) {
  for (const auto& attribute : element.attributes) {
    const size_t open = attribute.value.find('{');
    if (open != std::string::npos && std::isalpha(static_cast<unsigned char>(attribute.value[open + 1]))) return true;
  }
  return std::any_of(element.children.begin(), element.children.end(), &TakesArguments);
}

/// All scenes, layouts and templates are built once, so that each name of a component, a field, an object or an asset
/// in them is looked up.
const ContentQuestions s_sceneFiles([](ContentCheck& check) {
  const AssetsOnlyLookedUp onlyLookedUp;
  for (const std::string& path : ContentFiles::ListAll()) {
    if (!path.ends_with(".xml") || path.starts_with("streaming/")) continue;
    const auto file = LoadAsset<SceneFile>(path);
    if (!file) continue;  // logged, and so heard by the check
    if (file->root.name == "Scene") {
      BuildObjects(file->root.children);
    } else if (HasObjects(file->root) && !TakesArguments(file->root)) {
      BuildObjects({file->root});
    }
  }
});

}  // namespace
