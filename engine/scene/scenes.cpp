/*
 * Queues scene loads and carries them out in a frame step. Load and LoadAdditive only add a
 * request, which the caller and SceneLoader share; CreateDue later takes those that are released
 * and read, creates them in the order of their requests and marks them done. A request that is
 * still held or unread stays for a later frame.
 */
#include "engine/scene/scenes.h"

#include "engine/content/content_files.h"
#include "engine/core/log.h"
#include "engine/core/object.h"
#include "engine/core/world.h"
#include "engine/scene/object_builder.h"

/// Keeps the loads that are under way and creates their scenes at the end of a frame.
class SceneLoader {
 public:
  static SceneLoader& Get() {
    static SceneLoader loader;
    return loader;
  }

  std::shared_ptr<SceneLoad> Add(std::string_view name, bool isAdditive, bool isHeld) {
    auto load = std::make_shared<SceneLoad>();
    load->m_name = name;
    load->m_isAdditive = isAdditive;
    load->m_isHeld = isHeld;
    if (isHeld) {
      // The closure keeps the file's handle for as long as the load lives.
      load->m_isRead = [file = LoadAssetLater<SceneFile>(PathOf(name))] { return file.IsDone(); };
    } else {
      load->m_isRead = [] { return true; };  // read when it is created, at the end of this frame
    }
    m_loads.push_back(load);
    return load;
  }

  void CreateDue() {
    std::vector<std::shared_ptr<SceneLoad>> due;
    std::erase_if(m_loads, [&](const std::shared_ptr<SceneLoad>& load) {
      if (load->m_isHeld || !load->IsReady()) return false;
      if (!load->m_isAdditive) {
        // Requests A, additive B, C, additive D, all due, leave C and D; A and B count as done
        // without being created.
        for (auto& replaced : std::exchange(due, {})) replaced->m_isDone = true;
      }
      due.push_back(load);
      return true;
    });
    for (auto& load : due) {
      Create(*load);
      // Set also when the file was missing, or whoever awaits the load would wait for ever.
      load->m_isDone = true;
    }
  }

  static std::string PathOf(std::string_view name) { return "scenes/" + std::string(name); }

  std::string currentName;

 private:
  void Create(const SceneLoad& load) {
    const auto file = LoadAsset<SceneFile>(PathOf(load.m_name));
    // Checked before the old scene ends, so a wrong name leaves it standing.
    if (!file) {
      LogError("there is no scene {}", load.m_name);
      return;
    }
    if (load.m_isAdditive) {
      Object::EnterScene(BuildObjects(file->root.children));
      return;
    }
    const SceneAssets assetsOfLast;
    World::Get().EndScene(World::kCurrent);
    // Set before the objects enter, so code that runs then reads the new name.
    currentName = file->name;
    Object::EnterScene(BuildObjects(file->root.children));
  }

  std::vector<std::shared_ptr<SceneLoad>> m_loads;
};

namespace {

const bool s_isHooked = [] {
  AddFrameStep(FrameStage::SceneChange, 0, [] { SceneLoader::Get().CreateDue(); });
  return true;
}();

}  // namespace

std::shared_ptr<SceneLoad> Scenes::Load(std::string_view name, bool held) {
  return SceneLoader::Get().Add(name, false, held);
}
std::shared_ptr<SceneLoad> Scenes::LoadAdditive(std::string_view name, bool held) {
  return SceneLoader::Get().Add(name, true, held);
}
bool Scenes::Exists(std::string_view name) {
  return ContentFiles::Find(SceneLoader::PathOf(name), {".xml"}).has_value();
}
const std::string& Scenes::CurrentName() { return SceneLoader::Get().currentName; }
