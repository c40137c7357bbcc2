#include "engine/app/input_events.h"
#include "engine/render/camera.h"
#include "game/menu/camera_rotation_controller.h"
#include "tests/game/home/home_test.h"

namespace {

using Kind = InputEvent::Kind;

class CameraRotation : public HomeTest {
 protected:
  void SetUp() override {
    HomeTest::SetUp();
    m_camera = Object::Make("Turned Camera");
    m_camera->SetPosition({0, 3, -5});
    m_camera->Add<Camera>();
    m_rotation = m_camera->Add<CameraRotationController>();
    m_rotation->InitCameraController(kCenter, -9, -9, 9, 9, 0);
    Frame();
  }
  void Swipe(glm::vec2 way, int frames) {
    QueueInputEvent({Kind::TouchBegan, 0, {0.5f, 0.5f}});
    Frame();
    for (int i = 1; i <= frames; ++i) {
      QueueInputEvent(
          {Kind::TouchMoved, 0, glm::vec2(0.5f) + way * (static_cast<float>(i) / static_cast<float>(frames))});
      Frame();
    }
    QueueInputEvent({Kind::TouchEnded, 0, glm::vec2(0.5f) + way});
    Frame();
  }
  /// Degrees that the camera goes round in a second.
  float Speed() {
    const auto direction = [&] { return glm::normalize(glm::vec3(m_camera->Position().x, 0, m_camera->Position().z)); };
    const glm::vec3 before = direction();
    Frame(3);
    return glm::degrees(std::acos(std::min(glm::dot(before, direction()), 1.0f))) * 10;
  }

  static constexpr glm::vec3 kCenter{0, 1, 0};
  Object* m_camera = nullptr;
  CameraRotationController* m_rotation = nullptr;
};

TEST_F(CameraRotation, RunsOutToASlowDrift) {
  EXPECT_NEAR(Speed(), 5, 0.5f);
  Swipe({0.4f, 0}, 6);
  EXPECT_NEAR(Speed(), 58, 3) << "no faster than 60";
  Seconds(8);
  EXPECT_NEAR(Speed(), 5, 0.5f);
  EXPECT_EQ(m_rotation->Menu3DCamState(), eMenu3DCameraState::FREE_ROTATION);
  EXPECT_NEAR(glm::distance(m_camera->Position(), kCenter), std::sqrt(29.0f), 0.01f);
  m_rotation->StopCameraRotation();
  EXPECT_NEAR(Speed(), 0, 0.2f);
}

TEST_F(CameraRotation, TiltsWithinItsLimits) {
  Swipe({0, -0.4f}, 6);
  Seconds(6);
  const float height = m_camera->Position().y;
  Seconds(1);
  EXPECT_NEAR(m_camera->Position().y, height, 0.01f) << "it has come to its end";
}

TEST_F(CameraRotation, GoesToTheSideOfAPoint) {
  m_rotation->SnapCameraController({7, 9, 1e-7f});
  const float away = std::sqrt(29.0f) * std::cos(std::atan2(2.0f, std::sqrt(29.0f)));
  EXPECT_LT(glm::distance(m_camera->Position(), {away, 3, 0}), 0.01f);
  EXPECT_GT(glm::dot(m_camera->Forward(), glm::normalize(kCenter - m_camera->Position())), 0.999f);
}

}  // namespace
