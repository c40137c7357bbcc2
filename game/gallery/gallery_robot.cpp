/*
 * Puts a copy of a model under this object and loops one clip on it, with blows and the loss of an
 * arm as extras. Created sets up the copy and leaves m_robot or m_player null when the model or
 * the clip is missing; Start asks for these before it begins an extra.
 */
#include "game/gallery/gallery_robot.h"

#include "engine/animation/clip_player.h"
#include "engine/physics/rigid_body.h"
#include "game/fight/clip_events/torn_part.h"
#include "game/robots/model/robot_bones.h"

namespace {

const RegisterComponent<GalleryRobot> s_class;

constexpr const char* kArm[] = {"R Clavicle", "R UpperArm", "R Forearm", "R Hand"};

}  // namespace

void GalleryRobot::Describe(Members& m) {
  m("model", model)("clips", clips)("time", time)("standsStill", standsStill);
  m("blow", blow)("pause", pause)("losesArmAfter", losesArmAfter);
}

void GalleryRobot::Created() {
  if (!model) return;
  m_robot = Object::Copy(model->Root(), object);
  m_robot->SetName(model->name);
  if (clips) clips = LoadAsset<ClipHolder>(RobotBones::ClipFor(*m_robot, clips->path));
  if (!clips || clips->clips.empty()) return;
  m_player = m_robot->Add<ClipPlayer>();
  ClipState* state = m_player->AddClip(clips->clips.front());
  state->wrap = ClipWrap::Loop;
  m_player->Play(state->name);
  state->SetTime(time);
  // Speed 0 holds the clip at the moment just set: a time of 1.5 shows the pose at 1.5 s.
  if (standsStill) state->speed = 0;
}

void GalleryRobot::Start() {
  if (m_player && blow && !blow->clips.empty()) StartRoutine(ThrowBlows());
  if (m_robot && losesArmAfter > 0) In<&GalleryRobot::LoseArm>(losesArmAfter);
}

Routine GalleryRobot::ThrowBlows() {
  // The first state is the looping clip that Created added, to which the robot returns after each
  // blow.
  const std::string stance = m_player->States().front()->name;
  const std::string strike = m_player->AddClip(blow->clips.front())->name;
  while (true) {
    co_await Seconds(pause);
    m_player->CrossFade(strike, 0.15f);
    // Waits for the strike by its name, since the looping stance has no end to wait for.
    co_await Until([this, strike] { return !m_player->IsPlaying(strike); });
    m_player->CrossFade(stance);
  }
}

void GalleryRobot::LoseArm() {
  RigidBody* arm = TearOff(*m_robot, kArm);
  if (!arm) return;
  // The sparks hang on the torn part, at its origin, and so fly off with it.
  if (Object* sparks = MakeFromTemplate("effects/impacts/ripoff_short_circuit", arm->object)) {
    sparks->SetLocalPosition({0, 0, 0});
  }
  arm->AddImpulse({0, 0, 10});
}
