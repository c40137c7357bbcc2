#pragma once
#include <memory>
#include <string>
#include <string_view>

#include "engine/core/routine.h"

/// A scene that is being loaded. It can be awaited; a held one creates nothing until it is released.
class SceneLoad : public Wait {
 public:
  bool IsDone() const { return m_done; }
  /// Everything is read, and the scene only waits for its release or the end of the frame.
  bool IsReady() const { return m_ready; }
  void Release() { m_held = false; }
  bool IsOver() override { return m_done; }

 private:
  friend class SceneLoader;
  std::string m_name;
  bool m_additive = false;
  bool m_held = false;
  bool m_ready = false;
  bool m_done = false;
};

/// Scenes are files below content/scenes. Loading returns at once: the old scene lives until the end of the frame, then
/// everything but the persistent objects ends and the new scene is created.
namespace Scenes {

std::shared_ptr<SceneLoad> Load(std::string_view name, bool held = false);
/// Beside the scenes that are there.
std::shared_ptr<SceneLoad> LoadAdditive(std::string_view name, bool held = false);
bool Exists(std::string_view name);
/// The scene that was loaded last, not the additive ones.
const std::string& CurrentName();

}  // namespace Scenes
