#include "game/gallery/gallery_robot.h"

#include "engine/animation/clip_player.h"

namespace {

const RegisterComponent<GalleryRobot> s_class;

}  // namespace

void GalleryRobot::Describe(Members& m) { m("model", model)("clips", clips)("time", time)("standsStill", standsStill); }

void GalleryRobot::Created() {
  if (!model) return;
  Object* robot = Object::Copy(model->Root(), object);
  robot->SetName(model->name);
  if (!clips || clips->clips.empty()) return;
  auto* player = robot->Add<ClipPlayer>();
  ClipState* state = player->AddClip(clips->clips.front());
  state->wrap = ClipWrap::Loop;
  player->Play(state->name);
  state->SetTime(time);
  if (standsStill) state->speed = 0;
}
