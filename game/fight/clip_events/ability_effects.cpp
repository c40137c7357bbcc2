// What robots show when an ability or a mod of theirs takes effect.
#include "engine/scene/template.h"
#include "game/effects/destroy_this_timed.h"
#include "game/fight/clip_events/animation_events.h"
#include "game/state/globals_text.h"

namespace {

using enum SparkingPartReactant;

std::string PathOf(const std::string& name) { return "effects/Ability/" + Globals::ToLower(name) + "_VFX"; }

Object* Attach(const std::string& effect, Object* bone) { return bone ? MakeFromTemplate(effect, bone) : nullptr; }

void EndAfter(Object* effect, int seconds) {
  auto* timer = effect ? effect->Get<DestroyThisTimed>() : nullptr;
  if (timer && seconds > 0) timer->destroyTime = static_cast<float>(seconds);
}

}  // namespace

void AnimationEvents::SpawnAbiltyVfx(SparkingPartReactant bodyPart, int destroyTime, eMods ability) {
  const std::string path = PathOf(NameOf(ability));
  if (bodyPart == MiddleBody) {
    Object* hips = GetTransformForSparkEffect(Root);
    Object* effect = Attach(path, hips);
    EndAfter(effect, destroyTime);
    if (effect && ability == eMods::PERFECT_BLOCK) {  // a shield that faces the other robot
      effect->SetPosition(SparkPoint(hips->Position()));
      glm::quat turn = object->Rotation();
      if (!IsPlayer()) turn.z = -turn.z;
      effect->SetRotation(turn);
    }
  } else {
    for (const SparkingPartReactant hand : {RightHand, LeftHand}) {
      EndAfter(Attach(path, GetTransformForSparkEffect(hand)), destroyTime);
    }
  }
  if (ability != eMods::NONE) PlaySound(EnumOf(NameOf(ability), SoundEffect::NoSound));
}

Object* AnimationEvents::SpawnAbiltyVfx(eRobotAbility ability, int destroyTime) {
  enum class Sound { None, Own, Others };  // two abilities strike the robot that shows them: the other one is heard
  struct Look {
    eRobotAbility ability;
    SparkingPartReactant part;
    Sound sound;
  };
  using enum eRobotAbility;
  constexpr Look kLooks[] = {
      {EchoStrike, MiddleBody, Sound::Others}, {AtomicCollapse, MiddleBody, Sound::None},
      {ArmorRip, Root, Sound::None},           {ThrowBack, MiddleBody, Sound::Own},
      {Combust, MiddleBody, Sound::Own},       {RoyalShockWave, MiddleBody, Sound::Others},
      {VenomousClaw, MiddleBody, Sound::Own},
  };
  const Look* look = std::ranges::find(kLooks, ability, &Look::ability);
  if (look == std::end(kLooks)) return nullptr;
  Object* effect = Attach(PathOf(NameOf(ability)), GetTransformForSparkEffect(look->part));
  EndAfter(effect, destroyTime);
  if (ability == RoyalShockWave) {
    for (const SparkingPartReactant foot : {LeftFoot, RightFoot}) {
      EndAfter(Attach(PathOf("royalshockwave_small"), GetTransformForSparkEffect(foot)), destroyTime);
    }
  }
  if (look->sound != Sound::None) {
    const bool isPlayers = (look->sound == Sound::Own) == IsPlayer();
    PlaySound(isPlayers ? SoundEffect::Player_ability_sfx : SoundEffect::Opponent_ability_sfx);
  }
  return effect;
}
