#pragma once
#include <glm/vec3.hpp>

#include "engine/render/color.h"

/// Draws a thin line in the world for so many seconds (0: one frame), in front of everything. For developers.
void DrawDebugLine(const glm::vec3& from, const glm::vec3& to, const Color& color = {}, float seconds = 0);
