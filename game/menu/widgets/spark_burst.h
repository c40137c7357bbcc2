#pragma once
#include "engine/render/picture.h"
#include "engine/ui/widget_part.h"

/// A flash with sparks over the widget on its object, for good moments: a fight opens, a reward is won.
class SparkBurst final : public WidgetPart {
 public:
  void Play() { m_time = 0; }

  void Describe(Members& m) override;
  void Created() override;
  void Update() override;
  void Draw(Painter& painter) override;

 private:
  float m_reach = 90;  // points that the sparks fly
  float m_time = -1;   // seconds since the beginning; below 0: nothing is seen
  std::shared_ptr<Picture> m_glow;
};
