/*
 * Draws a panel with a button and a toggle, taps it at chosen points and reads its counters, then
 * checks the panel's pixels on the screen. The panel's rectangles count from the top left, but
 * screen points, pictures and TapScreen count from below, so Tap and the checks turn y over.
 */
#include "engine/render/debug_gui.h"

#include <gtest/gtest.h>

#include "engine/app/window.h"
#include "engine/core/object.h"
#include "engine/core/world.h"
#include "engine/render/picture.h"
#include "engine/render/screen.h"
#include "tests/engine/input/tap_screen.h"

namespace {

class TapPanel : public Component, public DebugScreen {
 public:
  int presses = 0;
  bool isOn = false;
  void DrawDebug() override {
    DebugGui::Box({0, 0, 310, 210});
    DebugGui::Box({5, 5, 300, 200}, "Panel");
    if (DebugGui::Button({10, 30, 100, 60}, "Press")) ++presses;
    DebugGui::BeginGroup({200, 100, 100, 100});
    isOn = DebugGui::Toggle({10, 10, 80, 20}, isOn, "On");
    if (isOn) throw std::runtime_error("on purpose");  // leaves the group open
    DebugGui::EndGroup();
  }
};
const RegisterComponent<TapPanel> s_panel;

// Takes pixels from the top left and hands on fractions from the lower left: on a screen 720 high,
// y = 50 becomes 1 - 50 / 720 = 0.93.
void Tap(float x, float y) {
  TapScreen({x / static_cast<float>(Screen::Width()), 1 - y / static_cast<float>(Screen::Height())});
}

TEST(DebugGui, AnswersTapsAndSurvivesErrors) {
  auto* panel = Object::Make("panel")->Add<TapPanel>();
  World::Get().RunFrame(1.0 / 30);
  Tap(50, 50);
  EXPECT_EQ(panel->presses, 1);
  Tap(150, 50);
  EXPECT_EQ(panel->presses, 1);
  EXPECT_TRUE(DebugGui::IsAt({50, Screen::Height() - 50}));
  EXPECT_FALSE(DebugGui::IsAt({50, 50})) << "points of the screen count from below";
  // The toggle's corner is the group's plus its own, (210, 110), so this point hits it. From here
  // each draw throws with the group open; if its offset stayed, the button would move to (210,
  // 130) and the last tap would miss.
  Tap(215, 115);
  EXPECT_TRUE(panel->isOn);
  Tap(50, 50);
  EXPECT_EQ(panel->presses, 2) << "goes on after an error";
}

TEST(DebugGui, IsDrawnAboveThePicture) {
  Window::Open(true);
  Object::Make("panel")->Add<TapPanel>();
  Window::LookAtNextFrame();
  World::Get().RunFrame(1.0 / 30);
  const auto picture = Screen::TakePicture();
  EXPECT_NEAR(picture->At(20, picture->Height() - 40).b, 0.32f, 0.05f) << "the button's steel";
  EXPECT_EQ(picture->At(600, 100), (Color{0, 0, 0, 1}));
}

}  // namespace
