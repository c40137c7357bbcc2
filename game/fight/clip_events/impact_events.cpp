/*
 * Makes one operation out of each line of `kImpacts`: an effect in the air, on a bone or near the
 * floor, and perhaps a sound. `Register` ties the name of each event to its own `Show`, `Created`
 * prepares the pool for the effects, and the content check asks for the same templates. All three
 * walk the table, so a new line there is enough for a new event.
 */
#include "game/fight/clip_events/impact_events.h"

#include "engine/content/content_check.h"
#include "engine/scene/template.h"
#include "game/effects/blows/effects_pool.h"
#include "game/fight/clip_events/animation_events.h"
#include "game/state/globals.h"

namespace {

using enum SoundEffect;

// In the air, an effect stays at the point that `SparkPoint` gives, in front of the bone. On a
// bone, it moves along. On the floor, it takes x and z from the bone, but its height from
// `kDustHeight`.
enum Place { InAir, OnBone, OnFloor };

/// How an event looks and sounds.
struct Impact {
  // The word that clip tables use. It must differ from line to line, whereas effects may be
  // shared, as "BlockSpark" and "BlockSpark1" do.
  const char* event;
  // Without the folder, which `PathOf` adds.
  const char* effect;
  Place place;
  SoundEffect sound = NoSound;
  const char* flipped = nullptr;  // for the opponent's robot, which stands the other way round
};

constexpr Impact kImpacts[] = {
    // ---- Blows that land ----
    {"TinyAttack", "tiny_attack", InAir, Tiny_Attack},
    {"SmallAttack", "small_attack", InAir, Small_Attack},
    {"MediumAttack", "medium_attack", InAir, Medium_Attack},
    {"HeavyAttack", "heavy_attack", InAir, Heavy_Attack},
    {"HeavyAttack1", "heavy_attack1", InAir, Heavy_Attack},
    {"SuperHeavyAttack", "super_heavy_attack", InAir, Super_Heavy_Attack},
    {"ExtremeAttack", "extreme_attack", InAir, Extreme_Attack},
    {"SliceAttack", "super_heavy_attack", InAir, Slice_Attack},
    {"PhantomVFX", "phantom_sp3", InAir},
    // ---- Blows on a guard ----
    {"BlockSpark", "block_spark_2", OnBone, Block, "block_spark_2_flip"},
    {"BlockSpark1", "block_spark_2", OnBone, Block, "block_spark_2_flip"},
    {"BlockSpark2", "block_spark_3", OnBone, Block, "block_spark_3_flip"},
    {"BlockSpark3", "block_spark_4", OnBone, Block, "block_spark_4_flip"},
    // ---- Damaged and moving parts ----
    {"SmallParticleDamage", "sp_move_2", OnBone},
    {"MediumParticleDamage", "sp_move_3", OnBone},
    {"TrailEffect1", "trail_effect1", OnBone},
    {"TrailEffect2", "trail_effect2", OnBone},
    {"TrailEffect3", "trail_effect3", OnBone},
    {"TrailEffect4", "trail_effect4", OnBone},
    {"TrailEffect5", "trail_effect5", OnBone},
    {"TrailEffect6", "trail_effect6", OnBone},
    {"TrailEffect4_miss", "trail_effect4_miss", OnBone},
    {"ForwardDash", "sp_move_2_start", OnBone},
    {"BackwardDash", "sp_move_3_start", OnBone},
    // ---- Falls ----
    {"FallImpactDust", "fall_impact_dust", OnFloor, Fall_Impact_Dirt_Surface},
    {"FallImpact", "fall_impact", OnFloor, Fall_Impact_Metal},
};

constexpr float kDustHeight = 0.25f;  // metres above the floor

std::string PathOf(const char* effect) { return std::string("effects/impacts/") + effect; }

}  // namespace

void ImpactEvents::Created() {
  m_events = object->Get<AnimationEvents>();
  // `m_events` is set before this, because weak devices still play the sounds.
  if (Globals::gIsLDBuild) return;
  // No blow may wait until its sparks are loaded.
  EffectsPool& pool = EffectsPool::Instance();
  for (const Impact& impact : kImpacts) {
    pool.SetupPool({PathOf(impact.effect)});
    if (impact.flipped) pool.SetupPool({PathOf(impact.flipped)});
  }
}

// An operation gets only the text of its event, not the event's name. The row is therefore part of
// the function itself: "TinyAttack" calls `Show<0>`.
template <size_t Row>
void ImpactEvents::Show(const std::string& part) {
  const Impact& impact = kImpacts[Row];
  Object* bone = m_events->FindPart(part);
  // Without the bone there is no effect, but the sound below is played all the same.
  if (bone && impact.place == InAir) m_events->Spawn(PathOf(impact.effect), m_events->SparkPoint(bone->Position()));
  if (bone && impact.place == OnFloor) {
    const glm::vec3 place = bone->Position();
    Object* dust = m_events->Spawn(PathOf(impact.effect), {place.x, kDustHeight, place.z});
    // `Spawn` has turned the dust like the robot. This quaternion, with w = 1, takes the turn
    // back, so that dust looks the same whichever way the robot faces.
    if (dust) dust->SetRotation({1, 0, 0, 0});
  }
  if (impact.place == OnBone) {
    // On the opponent's robot "BlockSpark" shows "block_spark_2_flip". "TrailEffect1" has no
    // flipped effect and looks alike on both. `SpawnOn` copes with a missing bone.
    m_events->SpawnOn(bone, PathOf(impact.flipped && !m_events->IsPlayer() ? impact.flipped : impact.effect));
  }
  if (impact.sound != NoSound) m_events->PlaySound(impact.sound);
}

void ImpactEvents::BlueSparkEffect(const std::string& part) {
  const CharacterState blow = m_events->Opponent().GetState();
  // The robot must be in the very state that answers the opponent's present one. Once either has
  // moved on, there is neither spark nor sound.
  if (m_events->Robot().GetState() != FightStates::GetReactionState(blow)) return;
  const Object* bone = m_events->FindPart(part);
  if (bone) m_events->Spawn(PathOf("heavy_attack1"), m_events->SparkPoint(bone->Position()));
  m_events->PlaySound(Heavy_Attack);
}

namespace {

/// Events call operations by name, so each line of the table is one.
template <size_t... Rows>
bool Register(std::index_sequence<Rows...>) {
  RegisterComponent<ImpactEvents> known;
  // Not in the table, because it depends on the states of both robots. The line below then adds
  // one operation for each row.
  known.Operation("BlueSparkEffect", &ImpactEvents::BlueSparkEffect);
  (known.Operation(kImpacts[Rows].event, &ImpactEvents::Show<Rows>), ...);
  return true;
}
// The sequence is as long as the table, so the number of rows stands nowhere else.
const bool s_class = Register(std::make_index_sequence<std::size(kImpacts)>());

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const Impact& impact : kImpacts) {
    check.WantsAsset<Template>(PathOf(impact.effect));
    if (impact.flipped) check.WantsAsset<Template>(PathOf(impact.flipped));
  }
});

}  // namespace
