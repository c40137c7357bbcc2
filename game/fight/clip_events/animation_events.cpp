/*
 * Hangs events from tables on the clips of a robot and serves the components that carry them out.
 * `Created` finds the bones and adds those components; later the two set-up methods read the
 * tables and give the events of each state to `Bind`. While a clip plays, its events call
 * operations of the components, which come back here for bones, effects and sounds. What they must
 * undo they leave in `m_ends`, which `EndClip` runs.
 */
#include "game/fight/clip_events/animation_events.h"

#include "engine/animation/clip_player.h"
#include "engine/core/log.h"
#include "game/effects/blows/effects_pool.h"
#include "game/fight/clip_events/cue_events.h"
#include "game/fight/clip_events/event_rows.h"
#include "game/fight/clip_events/impact_events.h"
#include "game/fight/clip_events/rip_off_events.h"
#include "game/fight/clip_events/show_events.h"
#include "game/fight/clip_events/slow_motion_events.h"
#include "game/fight/clip_events/weapon_events.h"
#include "game/fight/fight_states.h"
#include "game/fight/special_camera.h"
#include "game/robots/model/robot_bones.h"
#include "game/robots/model/robot_config.h"
#include "game/robots/model/root_motion_computer.h"
#include "game/sound/sound_manager.h"
#include "game/state/globals.h"
#include "game/state/labels/globals_text.h"

using enum CharacterState;

namespace {

const auto s_class = RegisterComponent<AnimationEvents>().Operation(
    "InitSparkingEffectPartsOfReactant", &AnimationEvents::InitSparkingEffectPartsOfReactant);

// By SparkingPartReactant.
constexpr const char* kBones[] = {"",       "Head",   "Neck",   "Spine2", "L Calf",
                                  "R Calf", "L Hand", "R Hand", "L Toe0", "R Toe0"};

}  // namespace

void AnimationEvents::Created() {
  // `Robot` dereferences the controller, so that must be on the object before this component.
  Robot().animevent = this;
  InitSparkingEffectPartsOfReactant();
  object->GetOrAdd<ImpactEvents>();
  object->GetOrAdd<SlowMotionEvents>();
  object->GetOrAdd<RipOffEvents>();
  object->GetOrAdd<CueEvents>();
  object->GetOrAdd<WeaponEvents>();
  object->GetOrAdd<ShowEvents>();
}

// ---- Events of clips ----

/// Each line is for the state of its number. Its name only tells which heavy moves some robots have as clips of their
/// own; the events of these stand in another table.
void AnimationEvents::CreateAnimationEventCommonMoves() {
  const std::vector<EventRow> rows = ReadEventRows("data/anim_events/animevents");
  const std::vector<EventRow> heavyRows = ReadEventRows("data/anim_events/unique_heavy_moves_animevents");
  // The place of a row in the table is the number of its state, so a row put in between shifts all
  // that follow. Rows before `Stance` are not used, and a short table leaves the later states
  // alone.
  for (size_t i = static_cast<size_t>(Stance); i < rows.size() && i <= static_cast<size_t>(Knockdown); ++i) {
    const std::vector<ClipEvent>* events = &rows[i].events;
    const std::string move = Globals::ToLower(rows[i].name);
    if (RobotConfig::IsUniqueHeavyMove(move)) {
      const std::string owner = Robot().robotConfiguration->OwnerOfHeavyMove(move);
      // Tundrel shares the rows of pellor: its heavy move "x" is looked up as "pellor_x". If there
      // is no such row, the events of the common table stay.
      const std::string name = (owner == "tundrel" ? "pellor" : owner) + "_" + move;
      if (const auto own = std::ranges::find(heavyRows, name, &EventRow::name); own != heavyRows.end()) {
        events = &own->events;
      }
    }
    Bind(static_cast<CharacterState>(i), *events);
  }
}

void AnimationEvents::CreateAnimationEventsUniqueMoves() {
  const std::vector<EventRow> rows = ReadEventRows("data/anim_events/unique_animevents");
  for (int i = static_cast<int>(Intro); i <= static_cast<int>(RipOffReaction); ++i) {
    const auto state = static_cast<CharacterState>(i);
    std::vector<ClipEvent> events;
    for (const EventRow& row : rows) {
      // Here the name of the clip counts, not the place of the row. Several rows for one clip add
      // up in the order of the table.
      if (row.name == Robot().Move(state).animName) events.insert(events.end(), row.events.begin(), row.events.end());
    }
    Bind(state, events);
  }
}

void AnimationEvents::Bind(CharacterState state, const std::vector<ClipEvent>& events) const {
  const ClipState* clip = object->Need<ClipPlayer>().State(Robot().Move(state).animName);
  // Without new events the clip keeps those that it has.
  if (!clip || events.empty()) return;
  clip->GetClip()->SetEvents(events);
  object->Need<ShowEvents>().Prepare(events);
}

void AnimationEvents::EndClip() {
  // The list is emptied before the first call. A function that calls `WhenClipEnds` itself thus
  // adds to the list for the next clip, not to the one that is being walked, and each runs once.
  for (const auto& end : std::exchange(m_ends, {})) end();
}

// ---- The robot and its surroundings ----

void AnimationEvents::InitSparkingEffectPartsOfReactant() {
  // The parts count from 1, so place 0 stays empty: `LeftHand` is 6 and finds "L Hand". `Root` is
  // 10, behind the last name, and is no bone by name but the first child.
  for (size_t i = 1; i < std::size(kBones); ++i) m_parts[i] = RobotBones::Find(*object, kBones[i]);
  m_parts[static_cast<size_t>(SparkingPartReactant::Root)] = object->ChildAt(0);
}

Object* AnimationEvents::GetTransformForSparkEffect(SparkingPartReactant part) const {
  // This has to come before a caller reads the position of the bone, or effects would appear where
  // the robot stood before the step.
  if (auto* steps = object->Get<RootMotionComputer>()) steps->StandOverRoot();
  const auto index = static_cast<size_t>(part);
  return index < m_parts.size() ? m_parts[index].Get() : nullptr;
}

Object* AnimationEvents::FindPart(const std::string& name) const {
  const EnumNames& parts = NamesOf(SparkingPartReactant());
  for (const auto& [part, number] : parts.All()) {
    // "LeftHand" and "6" mean the same part.
    if (name == part || name == std::to_string(number)) {
      return GetTransformForSparkEffect(static_cast<SparkingPartReactant>(number));
    }
  }
  LogError("An event in data/anim_events names \"{}\", which is no part of a robot", name);
  return nullptr;
}

glm::vec3 AnimationEvents::SparkPoint(const glm::vec3& place) const {
  const Object* camera = nullptr;
  // The opponent's special camera goes first, the robot's own counts only if that one isn't
  // filming, and then comes the camera of the game. With no camera at all the place stays as it
  // is.
  for (const AnimationController* robot : {&Opponent(), &Robot()}) {
    const SpecialCamera* special = robot->m_objSpecialCamera;
    if (!camera && special) camera = special->Filming();
  }
  if (!camera) camera = FindObject("Game Camera");
  // With the camera at x = 10 and the place at x = 0, the sparks appear at x = 2.
  return camera ? glm::mix(camera->Position(), place, 0.8f) : place;
}

// ---- Effects ----

Object* AnimationEvents::Spawn(const std::string& effect, const glm::vec3& place) const {
  // Callers must expect null, which is the usual answer on weak devices.
  return Globals::gIsLDBuild ? nullptr : EffectsPool::Instance().SpawnObject(effect, place, object->Rotation());
}

Object* AnimationEvents::SpawnOn(Object* bone, const std::string& effect) const {
  Object* copy = bone ? Spawn(effect, bone->Position()) : nullptr;
  if (copy) copy->SetParent(bone);
  return copy;
}

void AnimationEvents::PlaySound(SoundEffect sound) const {
  if (SoundManager* sounds = SoundManager::Find()) sounds->PlaySoundAtPoint(sound, object->Position());
}
