#include "game/fight/controls/round_control.h"

void RoundControl::Locate() {
  const auto length = [this](const glm::vec2& side) {
    return glm::distance(widget.ToScreen(side / 2.0f), widget.ToScreen(-side / 2.0f));
  };
  const glm::vec2 size = widget.Size();
  Location = widget.ToScreen({0, 0});
  pixRadius = (length({size.x, 0}) + length({0, size.y})) / 4;
  TouchRadius = pixRadius * TouchRadiusScale;
}
