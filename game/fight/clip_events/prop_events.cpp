/*
 * Shows weapons, spikes, burning hands and props for the length of one clip. Each event that
 * brings something into the picture calls `Begin`, which notes the clip of the robot's present
 * state. `Update` watches that clip and clears everything away as soon as it is no longer enabled.
 * The events that hide things are for what should go earlier. Weapons and spikes belong to the
 * robot's model, while fires and the prop are made here and kept in members.
 */
#include "game/fight/clip_events/prop_events.h"

#include "engine/animation/clip_player.h"
#include "engine/content/content_check.h"
#include "engine/core/log.h"
#include "engine/scene/template.h"
#include "game/fight/clip_events/animation_events.h"
#include "game/robots/model/robot_clips.h"
#include "game/robots/model/robot_config.h"
#include "game/state/labels/globals_text.h"

namespace {

const auto s_class = RegisterComponent<PropEvents>()
                         .Operation("ShowWeapon", &PropEvents::ShowWeapon)
                         .Operation("HideWeapon", &PropEvents::HideWeapon)
                         .Operation("ShowSpike", &PropEvents::ShowSpike)
                         .Operation("HideSpike", &PropEvents::HideSpike)
                         .Operation("EnableHandFireEffect", &PropEvents::EnableHandFireEffect)
                         .Operation("DisableHandFireEffect", &PropEvents::DisableHandFireEffect)
                         .Operation("PlayProp", &PropEvents::PlayProp)
                         .Operation("DestroyProp", &PropEvents::DestroyProp);

constexpr const char* kHandFire = "effects/impacts/hand_fire";
const ContentQuestions s_questions([](ContentCheck& check) { check.WantsAsset<Template>(kHandFire); });

// Calls `change` once for each place in a text such as "A~B". An unknown place is logged, and the
// others still count.
template <class Change>
void ForEachPlace(const std::string& parts, Change change) {
  for (const std::string& name : Globals::Split(parts, '~')) {
    if (const auto part = EnumOf<eWeaponBodyPart>(name)) {
      change(*part);
    } else {
      LogError("An event in data/anim_events names \"{}\", where no robot has a weapon", name);
    }
  }
}

}  // namespace

void PropEvents::Created() { m_events = object->Get<AnimationEvents>(); }

// The robot must already be in the state whose clip sent the event, for the clip is looked up by
// that state.
void PropEvents::Begin() {
  const AnimationController& robot = m_events->Robot();
  m_clip = object->Need<ClipPlayer>().State(robot.Move(robot.GetState()).animName);
}

void PropEvents::Update() {
  if (!m_clip || m_clip->enabled) return;
  // Forgotten first, so that the clearing is done once and not in every later frame.
  m_clip = nullptr;
  DisableHandFireEffect();
  DestroyProp();
  RobotConfig& model = *m_events->Robot().robotConfiguration;
  // All of them, since nobody notes which ones the events have shown.
  model.HideAllWeapons();
  model.HideAllSpike();
}

// ---- Weapons ----

void PropEvents::ShowWeapon(const std::string& parts) {
  Begin();
  ForEachPlace(parts, [this](eWeaponBodyPart part) { m_events->Robot().robotConfiguration->ShowWeapons(part); });
}
// Without `Begin`, as hiding leaves nothing to clear away later.
void PropEvents::HideWeapon(const std::string& parts) {
  ForEachPlace(parts, [this](eWeaponBodyPart part) { m_events->Robot().robotConfiguration->HideWeapons(part); });
}
void PropEvents::ShowSpike(const std::string& parts) {
  Begin();
  ForEachPlace(parts, [this](eWeaponBodyPart part) { m_events->Robot().robotConfiguration->ShowSpike(part); });
}
void PropEvents::HideSpike(const std::string& parts) {
  ForEachPlace(parts, [this](eWeaponBodyPart part) { m_events->Robot().robotConfiguration->HideSpike(part); });
}

// ---- Fire ----

void PropEvents::EnableHandFireEffect() {
  Begin();
  // Fires from an earlier event must go first. Their references are overwritten below, and nothing
  // could switch them off afterwards.
  DisableHandFireEffect();
  m_rightFire = m_events->SpawnOn(m_events->GetTransformForSparkEffect(SparkingPartReactant::RightHand), kHandFire);
  m_leftFire = m_events->SpawnOn(m_events->GetTransformForSparkEffect(SparkingPartReactant::LeftHand), kHandFire);
}
void PropEvents::DisableHandFireEffect() {
  for (Ref<Object>* fire : {&m_rightFire, &m_leftFire}) {
    // The fires come from the effects pool, so they are switched off and not destroyed.
    // `DestroyProp` does destroy the prop, which was made from a template for this one use.
    if (*fire) (*fire)->SetActive(false);
    *fire = nullptr;
  }
}

// ---- Props ----

void PropEvents::PlayProp(const std::string& name) {
  Begin();
  DestroyProp();
  // The folder is the name up to its first underscore: "abc_intro" gives
  // "robots_ab/abc/animation/unique/robot@abc_intro". A name without an underscore is its own
  // folder.
  const std::string path = "robots_ab/" + name.substr(0, name.find('_')) + "/animation/unique/robot@";
  m_prop = MakeFromTemplate(path + name);
  if (!m_prop) return LogError("There is no prop {}{}", path, name);
  // Placed only once: the prop is no child of the robot and doesn't move with it by itself.
  m_prop->SetPosition(object->Position());
  m_prop->SetRotation(object->Rotation());
  auto* player = m_prop->GetOrAdd<ClipPlayer>();
  // The event may come in the middle of the robot's clip. If that is 0.2 seconds in, the prop's
  // clip starts at 0.2 as well, so that both keep step.
  if (RobotClips::Add(*player, path, name)) player->Play(name)->SetTime(m_clip ? m_clip->Time() : 0);
}
void PropEvents::DestroyProp() {
  if (m_prop) m_prop->Destroy();
  m_prop = nullptr;
}
