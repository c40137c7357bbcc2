#pragma once
#include "engine/animation/clip.h"
#include "engine/core/object.h"
#include "engine/core/routine.h"
#include "engine/scene/template.h"

class ClipPlayer;

/// A robot on show in the gallery scene: a copy of its model that plays one clip, or stands still in a moment of it. It
/// can throw a blow now and then, and lose an arm.
class GalleryRobot final : public Component {
 public:
  std::shared_ptr<Template> model;
  std::shared_ptr<ClipHolder> clips;
  float time = 0;  // seconds into the clip at the start
  bool standsStill = false;
  std::shared_ptr<ClipHolder> blow;
  float pause = 4;          // seconds before each blow
  float losesArmAfter = 0;  // seconds; 0: never

  void Describe(Members& m) override;
  void Created() override;
  void Start() override;

 private:
  Routine ThrowBlows();
  void LoseArm();

  Ref<Object> m_robot;
  Ref<ClipPlayer> m_player;
};
