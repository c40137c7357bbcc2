#include "game/menu/widgets/spark_burst.h"

#include <glm/trigonometric.hpp>

#include "engine/content/content_check.h"
#include "engine/core/clock.h"
#include "engine/ui/painter.h"
#include "engine/ui/widget_shape.h"

namespace {

const RegisterComponent<SparkBurst> s_class;

constexpr float kSeconds = 0.9f;
constexpr int kSparks = 26, kTail = 12;
constexpr const char* kGlow = "effects/textures/glow";
const ContentQuestions s_questions([](ContentCheck& check) { check.WantsAsset<Picture>(kGlow); });
const Color kFlash{1, 0.85f, 0.5f, 1}, kSpark{1, 0.75f, 0.38f, 1};

void DrawRing(Painter& painter, glm::vec2 middle, float radius, float alpha) {
  WidgetShape ring;
  ring.round = true;
  ring.edge = Paint({kSpark.r, kSpark.g, kSpark.b, alpha});
  ring.border = 1 + 5 * alpha;
  painter.Draw(ring, {middle.x - radius, middle.y - radius, 2 * radius, 2 * radius});
}

}  // namespace

void SparkBurst::Describe(Members& m) { m("flight", m_reach); }

void SparkBurst::Created() { m_glow = LoadAsset<Picture>(kGlow); }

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
  const auto drawGlow = [&](glm::vec2 place, float radius, const Color& color, float alpha) {
    painter.Draw(m_glow, {.fill = Color()}, {place - radius, glm::vec2(2 * radius)},
                 {color.r, color.g, color.b, alpha});
  };
  drawGlow(middle, m_reach * (1 + 0.4f * share), kFlash, left * left);
  DrawRing(painter, middle, m_reach * flown(share), 0.8f * left * left);
  for (int i = 0; i < kSparks; ++i) {
    const float angle = 2 * glm::pi<float>() * (static_cast<float>(i) + 0.35f * static_cast<float>(i % 3)) / kSparks;
    const float far = m_reach * (0.6f + 0.2f * static_cast<float>(i * 7 % 6));
    for (int behind = 0; behind < kTail; ++behind) {
      const float then = share - 0.009f * static_cast<float>(behind);
      if (then < 0) break;
      const glm::vec2 way = glm::vec2(glm::cos(angle), glm::sin(angle)) * far * flown(then);
      const glm::vec2 fall(0, 50 * then * then);
      drawGlow(middle + way + fall, 9 - 0.6f * static_cast<float>(behind), kSpark, left);
    }
  }
}
