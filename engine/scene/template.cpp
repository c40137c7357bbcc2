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

Template::Template(SceneElement root)
    : m_make([element = std::move(root)] {
        // {arguments} are only given by other files
        auto objects = BuildObjects({element.With({})});
        return objects.empty() ? nullptr : std::move(objects.front());
      }) {}
Template::Template(std::function<std::unique_ptr<Object>()> make) : m_make(std::move(make)) {}
Template::~Template() = default;

const Object& Template::Root() {
  if (m_make) {
    m_root = std::exchange(m_make, nullptr)();
    if (!m_root) m_root = Object::MakeDetached(name);
  }
  return *m_root;
}

Object* MakeFromTemplate(std::string_view path, Object* parent) {
  const auto found = LoadAsset<Template>(path);
  return found ? Object::Copy(found->Root(), parent) : nullptr;
}
