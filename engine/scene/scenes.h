#pragma once
#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "engine/core/routine.h"

/// A scene that is being loaded. It can be awaited; a held one creates nothing until it is released.
class SceneLoad : public Wait {
 public:
  /// The scene stands, or there is none of that name.
  bool IsDone() const { return m_isDone; }
  /// Everything is read, and the scene only waits for its release or the end of the frame.
  bool IsReady() const { return m_isRead(); }
  void Release() { m_isHeld = false; }
  bool IsOver() override { return m_isDone; }

 private:
  friend class SceneLoader;
  std::string m_name;
  std::function<bool()> m_isRead;
  bool m_isAdditive = false;
  bool m_isHeld = false;
  bool m_isDone = false;
};

/// Scenes are files below content/scenes, see engine/scene/object_builder.h. Loading returns at once: the old scene
/// lives until the end of the frame, then everything but the persistent objects ends and the new scene is created. Of
/// several such loads in one frame only the last one counts. A held scene is read by a worker while the old one goes
/// on.
namespace Scenes {

std::shared_ptr<SceneLoad> Load(std::string_view name, bool held = false);
/// Beside the scenes that are there.
std::shared_ptr<SceneLoad> LoadAdditive(std::string_view name, bool held = false);
bool Exists(std::string_view name);
/// The scene that was loaded last, not the additive ones.
const std::string& CurrentName();

}  // namespace Scenes
