#include "game/gallery/test_arena.h"

#include <regex>

#include "engine/content/content_files.h"
#include "engine/core/log.h"
#include "engine/scene/scenes.h"
#include "engine/ui/controls/button.h"
#include "game/effects/showroom/dealer_camera_controller.h"
#include "game/robots/model/custom_robot.h"
#include "game/state/scene_change.h"
#include "game/utils/qv_progress_bar_circle.h"

namespace {

const RegisterComponent<TestArena> s_class;

/// Any arena can be looked at, so nobody writes these scenes.
std::optional<std::string> MakeScene(const std::string& path) {
  static const std::regex kPath(R"(scenes/([a-z_]+) 1\.xml)");
  std::smatch match;
  if (!std::regex_match(path, match, kPath) || !ContentFiles::Find("arenas/" + match[1].str(), {".xml"})) return {};
  return fmt::format(R"(<Scene><Include from="arenas/{}"/><Include from="arenas/test_stand"/></Scene>)",
                     match[1].str());
}

const bool s_maker = [] {
  ContentFiles::AddMaker(&MakeScene);
  return true;
}();

}  // namespace

void TestArena::Start() {
  QVProgressBar_Circle::HideProgressBar();
  if (Object* back = object->FindDescendant("back")) back->Need<Button>().clicked.Add(&TestArena::BackToMenu);
  const std::string arena = Scenes::CurrentName().substr(0, Scenes::CurrentName().find(' '));
  Object* robot = CustomRobot(TestArenaRobotName, arena).GetRobotTransform();
  if (!robot) return LogError("{} has no model, so the arena stays empty", TestArenaRobotName);
  robot->SetParent(FindObject("robopos"), false);
  auto* camera = FindComponent<DealerCameraController>();
  if (camera) camera->InitCameraController(robot->ChildAt(0)->Position(), -1.5f, -2, 1.5f, 2, 0);
}

void TestArena::BackToMenu(Control&) { ChangeScene(eLoadingType::NONE, "test_arena"); }
