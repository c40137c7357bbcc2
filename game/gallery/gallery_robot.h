#pragma once
#include "engine/animation/clip.h"
#include "engine/core/object.h"
#include "engine/scene/template.h"

/// A robot on show in the gallery scene: a copy of its model that plays one clip, or stands still in a moment of it.
class GalleryRobot final : public Component {
 public:
  std::shared_ptr<Template> model;
  std::shared_ptr<ClipHolder> clips;
  float time = 0;  // seconds into the clip at the start
  bool standsStill = false;

  void Describe(Members& m) override;
  void Created() override;
};
