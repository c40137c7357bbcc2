#pragma once
#include <functional>
#include <memory>
#include <string_view>

#include "engine/scene/scene_file.h"

class Object;

/// Objects that are copied into scenes again and again: popups, list entries, sparks. A template file has one object at
/// its top; its form is that of scene files, see object_builder.h.
class Template : public Asset {
 public:
  explicit Template(SceneElement root);
  /// For other kinds of files: `make` builds the object, on the main thread when it is first needed.
  explicit Template(std::function<std::unique_ptr<Object>()> make);
  ~Template() override;
  /// What `Object::Copy` copies. It lives outside of all scenes. Main thread only.
  const Object& Root();

 private:
  std::function<std::unique_ptr<Object>()> m_make;  // until the object is made
  std::unique_ptr<Object> m_root;
};

/// A copy of the template at that path, or nothing when there is none.
Object* MakeFromTemplate(std::string_view path, Object* parent = nullptr);
