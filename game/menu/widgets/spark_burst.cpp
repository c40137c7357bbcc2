#include "game/menu/widgets/spark_burst.h"

#include <glm/trigonometric.hpp>

#include "engine/core/clock.h"
#include "engine/ui/painter.h"
#include "engine/ui/widget_shape.h"

namespace {

const RegisterComponent<SparkBurst> s_class;

constexpr float kSeconds = 0.9f;
constexpr int kSparks = 18, kTail = 5;
const Color kFlash{1, 0.85f, 0.5f, 1}, kSpark{1, 0.75f, 0.38f, 1};

void DrawDisc(Painter& painter, glm::vec2 middle, float radius, Color color, float alpha) {
  WidgetShape disc;
  disc.round = true;
  disc.shade = Shade::Glow;
  color.a = alpha;
  disc.fill = Paint(color, {color.r, color.g, color.b, 0});
  painter.Draw(disc, {middle.x - radius, middle.y - radius, 2 * radius, 2 * radius});
}

void DrawRing(Painter& painter, glm::vec2 middle, float radius, float alpha) {
  WidgetShape ring;
  ring.round = true;
  ring.edge = Paint({kSpark.r, kSpark.g, kSpark.b, alpha});
  ring.border = 1 + 5 * alpha;
  painter.Draw(ring, {middle.x - radius, middle.y - radius, 2 * radius, 2 * radius});
}

}  // namespace

void SparkBurst::Describe(Members& m) { m("flight", m_reach); }

void SparkBurst::Update() {
  if (m_time < 0) return;
  m_time += Time::RealFrame();
  if (m_time > kSeconds) m_time = -1;
}

void SparkBurst::Draw(Painter& painter) {
  if (m_time < 0) return;
  const glm::vec2 middle = painter.Size() / 2.0f;
  const float share = m_time / kSeconds;
  const float left = 1 - share;
  const auto flown = [](float time) { return 1 - (1 - time) * (1 - time) * (1 - time); };
  DrawDisc(painter, middle, m_reach * (0.5f + 0.3f * share), kFlash, 0.9f * left * left * left);
  DrawRing(painter, middle, m_reach * flown(share), 0.8f * left * left);
  for (int i = 0; i < kSparks; ++i) {
    const float angle = 2 * glm::pi<float>() * (static_cast<float>(i) + 0.35f * static_cast<float>(i % 3)) / kSparks;
    const float far = m_reach * (0.75f + 0.25f * static_cast<float>(i * 7 % 5));
    for (int behind = 0; behind < kTail; ++behind) {
      const float then = share - 0.025f * static_cast<float>(behind);
      if (then < 0) break;
      const glm::vec2 way = glm::vec2(glm::cos(angle), glm::sin(angle)) * far * flown(then);
      const glm::vec2 fall(0, 50 * then * then);
      DrawDisc(painter, middle + way + fall, 5 - 0.7f * static_cast<float>(behind), kSpark, left);
    }
  }
}
