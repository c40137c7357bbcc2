#include "engine/render/debug_lines.h"

#include "engine/core/clock.h"
#include "engine/core/world.h"
#include "engine/render/camera.h"
#include "engine/render/drawing.h"
#include "engine/render/screen.h"
#include "engine/render/world_quads.h"

namespace {

struct Line {
  glm::vec3 from, to;
  Color color;
  double until;
};
std::vector<Line> s_lines;

void DrawLines() {
  Camera* camera = Camera::Main();
  if (!camera && !Camera::All().empty()) camera = Camera::All().front();
  if (s_lines.empty() || !camera || !camera->IsRunning() || !Screen::IsDrawn()) return;
  static QuadList quads;
  static const auto material = Material::Make("debug_line");
  quads.Clear();
  const float pixel = 2 * std::tan(glm::radians(camera->fieldOfView / 2)) / static_cast<float>(camera->PixelHeight());
  const glm::vec3 eye = camera->object->Position();
  for (const Line& line : s_lines) {
    const float width = pixel * 2 * glm::distance((line.from + line.to) * 0.5f, eye);
    quads.AddLine(*camera, line.from, line.to, width, line.color, line.color);
  }
  ShaderValues::Global().SetMatrix("uClipFromWorld", camera->ProjectionMatrix() * camera->ViewMatrix());
  Drawing::SetTarget(nullptr);
  Drawing::Draw(quads.Fill(), *material);
}

// After the tone step, so that the colours are the ones that were asked for. Each line is drawn once at least.
const bool s_step = [] {
  AddFrameStep(FrameStage::Draw, DrawOrder::kDebug - 1, [] {
    DrawLines();
    std::erase_if(s_lines, [](const Line& line) { return line.until <= Time::Game(); });
  });
  return true;
}();

}  // namespace

void DrawDebugLine(const glm::vec3& from, const glm::vec3& to, const Color& color, float seconds) {
  s_lines.push_back({from, to, color, Time::Game() + seconds});
}
