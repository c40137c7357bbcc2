#include "game/gallery/test_arena_controller.h"

#include "engine/ui/controls/button.h"
#include "engine/ui/label.h"
#include "game/gallery/test_arena.h"
#include "game/state/globals_text.h"
#include "game/state/scene_change.h"
#include "game/utils/qv_progress_bar_circle.h"

namespace {

const RegisterComponent<TestArenaController> s_class;

constexpr const char* kRobots[] = {"grimbolt",   "marrowick", "dunmere",  "skelder", "vantor", "selkhorn", "quillon",
                                   "harrowgate", "pellor",    "hexley",   "ravelin", "hestor", "kordath",  "razuvad",
                                   "pyrrhon",    "vexmoor",   "velkanor", "zaroriz", "daraz",  "zozav"};

struct Arena {
  const char* scene;
  const char* name;
};
constexpr Arena kArenas[] = {{"airplane_hanger", "Hangar Nine"},      {"gullhaven", "Gull Haven"},
                             {"panaromic_center", "Panorama Center"}, {"port_ellery", "Port Ellery"},
                             {"abandon_factory", "Slag Hall"},        {"utility_tunnel", "Line Six"},
                             {"power_station", "Coil Yard"},          {"roof_top", "Skyline"},
                             {"cruise_deck", "Deck Twelve"},          {"arena_jungle", "Green Cage"}};

/// One further or back; the ends are ends.
int Step(int index, const Control& button, int count) {
  const bool isNext = button.object->Name().starts_with("next");
  return std::clamp(index + (isNext ? 1 : -1), 0, count - 1);
}

}  // namespace

void TestArenaController::Start() {
  QVProgressBar_Circle::HideProgressBar();
  const auto bind = [this](const char* name, auto operation) {
    if (Object* button = object->FindDescendant(name)) button->Get<Button>()->clicked.Add(this, operation);
  };
  bind("nextRobo", &TestArenaController::RobotChangeOccur);
  bind("prevRobo", &TestArenaController::RobotChangeOccur);
  bind("nextArena", &TestArenaController::ArenaChangeOccur);
  bind("prevArena", &TestArenaController::ArenaChangeOccur);
  bind("NextButton", &TestArenaController::GotoArenaScene);
  ShowChoice();
}

void TestArenaController::RobotChangeOccur(Control& button) {
  m_objRoboIndex = Step(m_objRoboIndex, button, static_cast<int>(std::size(kRobots)));
  ShowChoice();
}

void TestArenaController::ArenaChangeOccur(Control& button) {
  m_objArenaIndex = Step(m_objArenaIndex, button, static_cast<int>(std::size(kArenas)));
  ShowChoice();
}

void TestArenaController::ShowChoice() {
  if (m_objRobotName) m_objRobotName->SetText(Globals::ToUpper(kRobots[m_objRoboIndex]));
  if (m_objArenaName) m_objArenaName->SetText(Globals::ToUpper(kArenas[m_objArenaIndex].name));
}

void TestArenaController::GotoArenaScene(Control&) {
  TestArena::TestArenaRobotName = kRobots[m_objRoboIndex];
  ChangeScene(eLoadingType::NONE, std::string(kArenas[m_objArenaIndex].scene) + " 1");
}
