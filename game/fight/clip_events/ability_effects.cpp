// What robots show when an ability or a mod of theirs takes effect.
#include "engine/content/content_check.h"
#include "engine/scene/template.h"
#include "game/effects/blows/destroy_this_timed.h"
#include "game/fight/clip_events/animation_events.h"
#include "game/state/labels/globals_text.h"

namespace {

using enum SparkingPartReactant;
using enum eRobotAbility;

/// Whose ability is heard. Two strike the robot that shows them.
enum class Heard { Nobody, Own, Others };
// An ability without a row here shows nothing and makes no sound.
struct Look {
  eRobotAbility ability;
  SparkingPartReactant part;
  Heard heard;
};
constexpr Look kLooks[] = {
    {EchoStrike, MiddleBody, Heard::Others}, {AtomicCollapse, MiddleBody, Heard::Nobody},
    {ArmorRip, Root, Heard::Nobody},         {ThrowBack, MiddleBody, Heard::Own},
    {Combust, MiddleBody, Heard::Own},       {RoyalShockWave, MiddleBody, Heard::Others},
    {VenomousClaw, MiddleBody, Heard::Own},
};
constexpr const char* kShockAtFeet = "royalshockwave_small";

// The path comes from the name alone: `ArmorRip` gives "effects/Ability/armorrip_VFX". Who renames
// a mod or an ability must rename its template too.
std::string PathOf(const std::string& name) { return "effects/Ability/" + Globals::ToLower(name) + "_VFX"; }

const ContentQuestions s_questions([](ContentCheck& check) {
  check.WantsAsset<Template>(PathOf(kShockAtFeet));
  for (const Look& look : kLooks) check.WantsAsset<Template>(PathOf(NameOf(look.ability)));
  for (int mod = 0; mod < static_cast<int>(eMods::MAX); ++mod) {
    check.WantsAsset<Template>(PathOf(NameOf(static_cast<eMods>(mod))));
  }
});

Object* Attach(const std::string& effect, Object* bone) { return bone ? MakeFromTemplate(effect, bone) : nullptr; }

// Takes no effect as well, so callers can pass on what `Attach` returns. With 0 seconds the
// template keeps its own time.
void EndAfter(Object* effect, int seconds) {
  auto* timer = effect ? effect->Get<DestroyThisTimed>() : nullptr;
  if (timer && seconds > 0) timer->destroyTime = static_cast<float>(seconds);
}

}  // namespace

void AnimationEvents::SpawnAbiltyVfx(SparkingPartReactant bodyPart, int destroyTime, eMods ability) {
  const std::string path = PathOf(NameOf(ability));
  if (bodyPart == MiddleBody) {
    // For a mod, `MiddleBody` means the object at `Root`, not the spine bone that
    // `GetTransformForSparkEffect` has under that word. Abilities do use the part in their row.
    Object* hips = GetTransformForSparkEffect(Root);
    Object* effect = Attach(path, hips);
    EndAfter(effect, destroyTime);
    // There is an effect only if there were hips, so `hips` needs no test of its own here.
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
  // A mod whose name no sound effect has falls back to `NoSound`.
  if (ability != eMods::NONE) PlaySound(EnumOf(NameOf(ability), SoundEffect::NoSound));
}

Object* AnimationEvents::SpawnAbiltyVfx(eRobotAbility ability, int destroyTime) {
  const Look* look = std::ranges::find(kLooks, ability, &Look::ability);
  if (look == std::end(kLooks)) return nullptr;
  Object* effect = Attach(PathOf(NameOf(ability)), GetTransformForSparkEffect(look->part));
  EndAfter(effect, destroyTime);
  // This ability shows up to three effects, but the caller gets only the one on the body. Those at
  // the feet have to end by their timers.
  if (ability == RoyalShockWave) {
    for (const SparkingPartReactant foot : {LeftFoot, RightFoot}) {
      EndAfter(Attach(PathOf(kShockAtFeet), GetTransformForSparkEffect(foot)), destroyTime);
    }
  }
  if (look->heard != Heard::Nobody) {
    // Says whose sound it is, not who shows the effect. `EchoStrike` is heard for others: shown on
    // the player's robot, `false == true` gives the opponent's sound; shown on the opponent's,
    // `false == false` gives the player's.
    const bool isPlayers = (look->heard == Heard::Own) == IsPlayer();
    PlaySound(isPlayers ? SoundEffect::Player_ability_sfx : SoundEffect::Opponent_ability_sfx);
  }
  return effect;
}
