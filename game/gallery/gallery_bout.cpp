#include "game/gallery/gallery_bout.h"

#include "engine/animation/clip_player.h"
#include "engine/physics/rigid_body.h"
#include "game/fight/clip_events/torn_part.h"
#include "game/robots/model/robot_clips.h"

namespace {

const RegisterComponent<GalleryBout> s_class;

constexpr double kSparksLast = 2;  // seconds

void AddCommonClip(ClipPlayer& player, const std::string& folder, const std::string& name) {
  RobotClips::Add(player, "robots/animation/" + folder + "/robot@", name);
}

}  // namespace

void GalleryBout::Blow::Describe(Members& m) { m("clip", clip)("lands", lands)("fist", fist)("sparks", sparks); }
void GalleryBout::Describe(Members& m) {
  m("first", first)("second", second)("blows", blows)("pause", pause)("count", count);
}

ClipPlayer* GalleryBout::Fighter(Object* stand) { return stand ? stand->GetBelow<ClipPlayer>() : nullptr; }

void GalleryBout::Start() {
  for (Object* stand : {first.Get(), second.Get()}) {
    ClipPlayer* fighter = Fighter(stand);
    if (!fighter) return;
    AddCommonClip(*fighter, "basic", "stance");
    for (const Blow& blow : blows) {
      AddCommonClip(*fighter, "action", blow.clip);
      AddCommonClip(*fighter, "reaction", blow.clip + "reaction");
    }
    fighter->Play("stance");
  }
  if (!blows.empty()) StartRoutine(Box());
}

Routine GalleryBout::Box() {
  for (size_t round = 0; round < static_cast<size_t>(count); ++round) {
    co_await Seconds(pause);
    const Blow& blow = blows[round % blows.size()];
    Object* attacker = round % 2 ? second : first;
    Ref<ClipPlayer> fists = Fighter(attacker), face = Fighter(round % 2 ? first : second);
    if (!fists || !face) co_return;
    fists->CrossFade(blow.clip, 0.08f);
    const Ref<ClipState> swing = fists->State(blow.clip);
    if (!swing) continue;
    co_await Until(
        [swing, &blow] { return !swing || swing->Time() * Clip::kFrameRate >= static_cast<float>(blow.lands); });
    face->CrossFade(blow.clip + "reaction", 0.03f);
    const Object* fist = fists->object->FindDescendant(blow.fist);
    if (blow.sparks && fist) {
      const glm::vec3 ahead = fists->object->Forward() * 0.16f;
      Object::Copy(blow.sparks->Root(), fist->Position() + ahead, fists->object->Rotation())->Destroy(kSparksLast);
    }
    if (round + 1 == static_cast<size_t>(count)) TearArmOff(*face->object);
    co_await Until([fists, face] { return !fists || !face || (!fists->IsPlaying() && !face->IsPlaying()); });
    if (fists) fists->CrossFade("stance", 0.2f);
    if (face) face->CrossFade("stance", 0.2f);
  }
}

void GalleryBout::TearArmOff(const Object& robot) {
  constexpr const char* kArm[] = {"L Clavicle", "L UpperArm", "L Forearm", "L Hand"};
  RigidBody* arm = TearOff(robot, kArm);
  if (!arm) return;
  arm->AddImpulse((robot.Forward() * -1.5f + robot.Right() * -2.0f + glm::vec3(0, 2, 0)) * arm->mass);
  arm->angularVelocity = robot.Forward() * 5.0f;
}
