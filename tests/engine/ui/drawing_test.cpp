#include <gtest/gtest.h>

#include "engine/app/window.h"
#include "engine/core/world.h"
#include "engine/render/camera.h"
#include "engine/render/screen.h"
#include "engine/render/world_quads.h"
#include "engine/scene/object_builder.h"
#include "engine/ui/widget.h"

namespace {

void Show(std::string_view layout) {
  auto objects = BuildObjects({ReadSceneFile({"test.xml", std::string(layout)})->root});
  Object* root = objects.front().get();
  root->EnterScene(std::move(objects.front()));
}

TEST(WidgetDrawing, LiesAmongTheCamerasInOrderOfDepth) {
  Window::Open(true);
  Show(R"(<screen Canvas.depth="-10"><box at="fill fill" fill="ff0000"/></screen>)");
  auto* camera = Object::Make("camera")->Add<Camera>();
  camera->isPlain = camera->isOrthographic = true;
  camera->background = Camera::Background::Earlier;
  camera->object->SetPosition({0, 0, -10});
  auto* thing = Object::Make("thing")->Add<SpriteRenderer>();  // 7.2 units of 720 pixels are 10 high: the middle half
  thing->size = {5, 5};
  thing->color = {0, 1, 0, 1};
  Show(R"(<screen Canvas=""><box at="center middle" w="100" h="100" fill="0000ff" alpha="0.5"/></screen>)");
  Window::LookAtNextFrame();
  World::Get().RunFrame(1.0 / 30);
  const auto picture = Screen::TakePicture();
  EXPECT_EQ(picture->At(20, 20).Text(), "#ff0000") << "the canvas behind the camera";
  EXPECT_EQ(picture->At(640, 480).Text(), "#00ff00") << "what the camera sees";
  const Color both = picture->At(640, 360);
  EXPECT_NEAR(both.g, 0.5, 0.02);
  EXPECT_NEAR(both.b, 0.5, 0.02) << "the canvas in front, half transparent";
}

TEST(WidgetDrawing, TakesAPictureOfOneWidget) {
  Window::Open(true);
  Show(R"(<screen Canvas=""><box at="fill fill" fill="ff0000"/>
            <box name="card" at="left top 1300 40" w="200" h="100" flow="free" fill="0000ff">
              <box at="right bottom" w="50" h="50" fill="00ff00"/></box></screen>)");
  const auto picture = FindObject("card")->Get<Widget>()->TakePicture(400, 200);
  EXPECT_EQ(picture->At(2, 2).Text(), "#0000ff") << "beside the screen, and twice as large";
  EXPECT_EQ(picture->At(2, 197).Text(), "#0000ff");
  EXPECT_EQ(picture->At(302, 97).Text(), "#00ff00");
  EXPECT_EQ(picture->At(298, 102).Text(), "#0000ff");
}

}  // namespace
