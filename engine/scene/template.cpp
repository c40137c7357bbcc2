#include "engine/scene/template.h"

#include "engine/core/object.h"
#include "engine/scene/object_builder.h"

namespace {

// Loaders may run on a worker thread, and objects are made on the main thread alone.
const RegisterAsset<Template> s_templates({".xml"}, [](const AssetFile& file) {
  const auto read = ReadSceneFile(file);
  return read ? std::make_shared<Template>(std::move(read->root)) : nullptr;
});

}  // namespace

Template::Template(SceneElement root) : m_element(std::make_unique<SceneElement>(std::move(root))) {}
Template::~Template() = default;

const Object& Template::Root() {
  if (m_element) {
    std::vector<SceneElement> elements;
    elements.push_back(std::exchange(m_element, nullptr)->With({}));  // {arguments} are only given by other files
    auto objects = BuildObjects(std::move(elements));
    m_root = objects.empty() ? Object::MakeDetached(name) : std::move(objects.front());
  }
  return *m_root;
}

Object* MakeFromTemplate(std::string_view path, Object* parent) {
  const auto found = LoadAsset<Template>(path);
  return found ? Object::Copy(found->Root(), parent) : nullptr;
}
