#pragma once
#include "engine/render/world_quads.h"

/// A band of light behind a moving object: fists in a heavy punch, falling parts.
class Trail final : public Renderer {
 public:
  float seconds = 0.25f;  // how long its end hangs in the air
  float startWidth = 0.2f;
  float endWidth = 0;
  Color startColor;
  Color endColor{1, 1, 1, 0};  // times the start colour
  float step = 0.03f;          // metres between two of its points

  Trail();
  void Clear() { m_points.clear(); }

  void Describe(Members& m) override;
  void Disabled() override { Clear(); }
  void LateUpdate() override;
  Bounds WorldBounds() const override;
  void Collect(const Camera& camera, DrawList& list) override;

 private:
  struct Point {
    glm::vec3 position;
    double time;
  };
  std::deque<Point> m_points;  // the newest first; that one moves along with the object
  QuadList m_quads;
};
