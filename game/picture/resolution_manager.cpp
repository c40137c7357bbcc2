/*
 * Works out how many pixels to render and sets the screen to that. Shares chosen for trials come
 * first; without them the top tier gets the full window and the others a fixed share of each side.
 * The tier comes from Globals, so it must be chosen before.
 */
#include "game/picture/resolution_manager.h"

#include "engine/app/window.h"
#include "engine/render/screen.h"
#include "game/picture/quality_level.h"
#include "game/state/game_debug.h"
#include "game/state/globals.h"

namespace {

constexpr float kWeak = 0.7f;  // of the width, and of the height
std::optional<glm::vec2> s_chosen;

}  // namespace

glm::ivec2 ResolutionManager::LowResolution(const glm::ivec2& screen) {
  if (s_chosen) return glm::vec2(screen) * *s_chosen;
  const bool isStrong =
      Globals::m_iQualityLevel >= static_cast<int>(QualityLevel::EQuality::EHighLOD_HighPP_HIGH_SCALE);
  // 1920 x 1080 becomes 1344 x 756, or 49 percent of the pixels.
  return isStrong ? screen : glm::ivec2(glm::vec2(screen) * kWeak);
}

void ResolutionManager::SetScaleFactor(float x, float y) {
  for (const auto& [name, factor] : {std::pair("X", x), {"Y", y}}) {
    if (factor > 0 && factor < 1) continue;
    // The first bad factor ends the call and leaves the earlier choice as it was; 0 and 1
    // themselves are refused.
    return QV::Debug::Debug::LogFormat("#### Resolution {0} scale factor must be between 0 and 1", name);
  }
  s_chosen = {x, y};
}

void ResolutionManager::SetLowResolution() {
  const glm::ivec2 size = LowResolution(Window::Size());
  Screen::SetSize(size.x, size.y);
}

void ResolutionManager::SetHighResolution() { Screen::SetSize(Window::Size().x, Window::Size().y); }
