#include "game/gallery/test_arena_controller.h"

#include "engine/ui/controls/button.h"
#include "engine/ui/label.h"
#include "game/gallery/test_arena.h"
#include "game/state/labels/globals_text.h"
#include "game/state/scene_change.h"
#include "game/utils/qv_progress_bar_circle.h"

namespace {

const RegisterComponent<TestArenaController> s_class;

struct Choice {
  const char* name;
  bool isNew = false;           // says so above its name
  const char* scene = nullptr;  // of an arena
};
constexpr Choice kRobots[] = {{"grimbolt"},       {"marrowick"},      {"dunmere"},           {"skelder"},
                              {"vantor"},         {"selkhorn"},       {"quillon"},           {"harrowgate"},
                              {"pellor"},         {"hexley"},         {"ravelin"},           {"hestor", true},
                              {"kordath"},        {"razuvad", true},  {"pyrrhon", true},     {"vexmoor", true},
                              {"velkanor", true}, {"zaroriz", true},  {"daraz", true},       {"zozav", true},
                              {"zerog", true},    {"anubis", true},   {"pulsewright", true}, {"highvoltage", true},
                              {"vesuvius", true}, {"chiller", true},  {"gemstone", true},    {"ironchord", true},
                              {"morvath", true},  {"grenholm", true}, {"tundrel"},           {"brackmoor"},
                              {"quantum", true},  {"ormund", true}};
constexpr Choice kArenas[] = {{"Hangar Nine", true, "airplane_hanger"},       {"Gull Haven", false, "gullhaven"},
                              {"Panorama Center", false, "panaromic_center"}, {"Port Ellery", false, "port_ellery"},
                              {"Slag Hall", true, "abandon_factory"},         {"Line Six", true, "utility_tunnel"},
                              {"Coil Yard", true, "power_station"},           {"Skyline", true, "roof_top"},
                              {"Deck Twelve", true, "cruise_deck"},           {"Green Cage", true, "arena_jungle"}};

/// One further or back; the ends are ends.
int Step(int index, const Control& button, int count) {
  const bool isNext = button.object->Name().starts_with("next");
  return std::clamp(index + (isNext ? 1 : -1), 0, count - 1);
}

}  // namespace

void TestArenaController::Start() {
  QVProgressBar_Circle::HideProgressBar();
  const auto bind = [this](const char* name, auto operation) {
    if (Object* button = object->FindDescendant(name)) button->Need<Button>().clicked.Add(this, operation);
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
  const Choice &robot = kRobots[m_objRoboIndex], &arena = kArenas[m_objArenaIndex];
  m_objRobotName->SetText(Globals::ToUpper(robot.name));
  m_objNew_robot_title->SetText(robot.isNew ? "(New Robot)" : " ");
  m_objArenaName->SetText(Globals::ToUpper(arena.name));
  m_objNew_Arena_title->SetText(arena.isNew ? "(New Level)" : " ");
}

void TestArenaController::GotoArenaScene(Control&) {
  TestArena::TestArenaRobotName = kRobots[m_objRoboIndex].name;
  ChangeScene(eLoadingType::NONE, std::string(kArenas[m_objArenaIndex].scene) + " 1");
}
