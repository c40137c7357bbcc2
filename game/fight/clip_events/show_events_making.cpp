// How what the robots' shows bring is made, moved and taken away.
#include <charconv>

#include "engine/animation/clip_player.h"
#include "engine/core/log.h"
#include "engine/effects/particle_system.h"
#include "engine/effects/trail.h"
#include "engine/physics/rigid_body.h"
#include "engine/scene/template.h"
#include "game/assets/asset_bundles.h"
#include "game/fight/clip_events/animation_events.h"
#include "game/fight/clip_events/held_prop.h"
#include "game/fight/clip_events/show_events.h"
#include "game/robots/model/robot_clips.h"
#include "game/robots/model/robot_config.h"
#include "game/sound/sound_manager.h"
#include "game/state/globals.h"
#include "game/state/labels/globals_text.h"

namespace {

const glm::quat kUpright{1, 0, 0, 0};

/// A number above zero in that field of an event's text; a bad or missing one is logged.
std::optional<float> NumberIn(const std::vector<std::string>& fields, size_t index) {
  const std::string text = index < fields.size() ? fields[index] : "";
  float number = 0;
  const auto [end, fault] = std::from_chars(text.data(), text.data() + text.size(), number);
  if (fault == std::errc() && end == text.data() + text.size() && number > 0) return number;
  LogError("An event in data/anim_events has \"{}\" where a number belongs", text);
  return std::nullopt;
}

}  // namespace

void ShowEvents::Created() { m_events = object->Get<AnimationEvents>(); }

// ---- What stands at its place ----

Object* ShowEvents::At(Place place) const {
  for (Object* thing : m_places[place].things) {
    if (thing) return thing;
  }
  return nullptr;
}

void ShowEvents::Keep(Place place, Object* thing) {
  if (place != Nowhere) m_places[place].things.emplace_back(thing);
  m_events->WhenClipEnds([thing = Ref(thing)] {
    if (thing) thing->Destroy();
  });
}

void ShowEvents::Clear(Place place) {
  const Kept kept = std::exchange(m_places[place], {});
  if (kept.swapped) kept.swapped->SetActive(!kept.swapped->IsSelfActive());
  for (Object* thing : kept.things) {
    if (thing) thing->Destroy();
  }
  SoundManager* sounds = SoundManager::Find();
  if (sounds && kept.loop != SoundEffect::NoSound) sounds->Stop(kept.loop);
}

// ---- A line of the table ----

Object* ShowEvents::Bring(const Item& item, const std::string& text) {
  const Details& more = item.more;
  if (item.placement == Nothing || (more.again == Once && At(more.place))) return nullptr;
  if (more.again == Add) {
    m_places[more.place] = {};
  } else {
    Clear(more.place);
  }
  if (item.placement == Remove) return nullptr;
  for (const SoundEffect sound : {more.sound, more.secondSound}) {
    if (sound != SoundEffect::NoSound) m_events->PlaySound(sound);
  }
  if (more.isLoop) m_places[more.place].loop = more.sound;
  const bool isOnWeakDevices = (item.placement == Prop) != more.isOtherwise;
  Object* thing = nullptr;
  if ((!Globals::gIsLDBuild || isOnWeakDevices) && (more.beside == Nowhere || At(more.beside))) {
    thing = item.placement < AtRobot ? MakeAtBody(item, text) : MakeAtRobot(item);
  }
  Object* part = thing && more.swaps ? object->FindDescendant(more.swaps) : nullptr;
  if (part) part->SetActive(!part->IsSelfActive());
  m_places[more.place].swapped = part;
  if (part || more.isLoop) m_events->WhenClipEnds([this, place = more.place] { Clear(place); });
  if (more.then) (this->*more.then)(thing, text);
  return thing;
}

Object* ShowEvents::MakeAtBody(const Item& item, const std::string& text) {
  const Details& more = item.more;
  const std::vector<std::string> fields = Globals::Split(text, '~');
  const std::vector<std::string> parts = more.parts ? Globals::Split(more.parts, '~') : std::vector{fields.front()};
  const size_t timeField = more.parts ? 0 : 1;
  std::optional<float> seconds;
  if (more.timing == Timed || (more.timing == MayBeTimed && fields.size() > timeField)) {
    seconds = NumberIn(fields, timeField);
    if (!seconds) return nullptr;
  }
  Object* thing = nullptr;
  for (const std::string& part : parts) {
    Object* bone = m_events->FindPart(part);
    if (!bone) continue;
    const glm::vec3 place = item.placement == Spark ? m_events->SparkPoint(bone->Position()) : bone->Position();
    const glm::quat turn = item.placement == Body ? kUpright : object->Rotation();
    thing = Make(item.Path(), place + object->Rotation() * more.offset, turn);
    if (!thing) continue;
    if (item.placement == OnBone) {
      thing->SetParent(bone);
      Keep(more.place, thing);
    }
    if (seconds) thing->Destroy(*seconds);
  }
  return thing;
}

Object* ShowEvents::MakeAtRobot(const Item& item) {
  const glm::vec3 place = object->Position() + object->Rotation() * item.more.offset;
  Object* thing = Make(item.Path(), place, object->Rotation());
  if (thing && item.placement == Prop) {
    Keep(item.more.place, thing);
    Move(*thing, item);
    if (Globals::gIsLDBuild) {  // the sand that a prop scatters is an effect too
      for (ParticleSystem* dust : thing->GetAllBelow<ParticleSystem>()) dust->SetEnabled(false);
    }
  }
  return thing;
}

Object* ShowEvents::Make(const std::string& path, const glm::vec3& position, const glm::quat& rotation) {
  const auto found = AssetBundles::LoadResource<Template>(path);
  return found ? Object::Copy(found->Root(), position, rotation) : nullptr;
}

// ---- Props ----

void ShowEvents::PlayProp(const std::string& name) {
  const std::string folder = "robots_ab/" + name.substr(0, name.find('_')) + "/animation/unique/robot@";
  const Item prop{"PlayProp", Prop, folder.c_str(), name.c_str(), {Thrown}};
  if (!Bring(prop, "")) LogError("There is no prop {}", prop.Path());
}

void ShowEvents::Move(Object& prop, const Item& item) {
  const AnimationController& robot = m_events->Robot();
  ClipState* robots = object->Need<ClipPlayer>().State(robot.Move(robot.GetState()).animName);
  auto* player = prop.GetOrAdd<ClipPlayer>();
  const std::string name = std::string(item.name) + "_org";
  ClipState* clip = RobotClips::Add(*player, item.folder, name);
  if (!clip || !robots) return;
  player->Play(name);
  std::erase_if(m_props, [](const InStep& former) { return !former.player; });
  m_props.push_back({player, clip, robots});
  LateUpdate();
}

/// The robot's clip may run faster than others, and what it holds must not lag behind its hands.
void ShowEvents::LateUpdate() {
  for (const InStep& prop : m_props) {
    if (!prop.player || !prop.robots || !prop.robots->enabled) continue;
    prop.clip->SetTime(prop.robots->Time());
    prop.player->Sample();
    for (HeldProp* held : prop.player->object->GetAllBelow<HeldProp>()) {
      held->Follow(*object, prop.robots->Time() * Clip::kFrameRate);
    }
  }
}

void ShowEvents::EnableTrails(const std::string& prop, bool areOn) {
  const Object* thing = prop == "Hammer" ? At(Hammer) : prop == "Boulder" ? At(Rock) : nullptr;
  if (!thing) return;
  for (Trail* trail : thing->GetAllBelow<Trail>()) trail->SetEnabled(areOn);
}

// ---- What no line of the table can say ----

Object* ShowEvents::OwnGuitar() const {
  const Object* chest = m_events->GetTransformForSparkEffect(SparkingPartReactant::MiddleBody);
  return chest ? chest->FindDescendant("Guitar_Ctrl") : nullptr;
}

void ShowEvents::HideGuitar() {
  if (Object* guitar = OwnGuitar()) guitar->SetActive(false);
  m_events->WhenClipEnds([this] { ShowGuiter(); });
}

void ShowEvents::ShowGuiter() {
  if (Object* guitar = OwnGuitar()) guitar->SetActive(true);
}

void ShowEvents::RocketTargetPos(const std::string& part) {
  if (const Object* bone = m_events->FindPart(Globals::Split(part, '~').front())) m_rocketTarget = bone->Position();
}

void ShowEvents::ShootRocket(const std::string& text) {
  const std::vector<std::string> fields = Globals::Split(text, '~');
  const auto seconds = NumberIn(fields, 1), speed = NumberIn(fields, 2);
  if (Globals::gIsLDBuild || !seconds || !speed || !m_events->FindPart(fields.size() > 3 ? fields[3] : "")) return;
  const Object* arm = m_events->Robot().robotConfiguration->L_Arm;
  const Object* barrel = arm ? arm->FindDescendant("Weapon") : nullptr;
  if (!barrel) return;
  Object* launcher = Make("effects/impacts/rocket_launcher", barrel->Position(), kUpright);
  Object* rocket = launcher ? launcher->ChildAt(0) : nullptr;
  if (!rocket) return;
  if (const auto* other = m_events->Opponent().object->Get<ShowEvents>()) launcher->LookAt(other->m_rocketTarget);
  auto* body = rocket->GetOrAdd<RigidBody>();
  body->useGravity = false;
  body->velocity = rocket->Forward() * *speed;
  launcher->Destroy(*seconds);
}

void ShowEvents::HideShadow(Object*, const std::string&) { object->Call("HideBlobShadow"); }

void ShowEvents::RaiseAtVictory(Object* hit, const std::string&) {
  const bool isWinner = m_events->Robot().GetState() == CharacterState::Win;
  if (hit && isWinner) hit->SetPosition(hit->Position() + glm::vec3(0, 0.15f, 0));
}

void ShowEvents::StrikeFromAbove(Object* lightning, const std::string&) {
  if (!lightning) return;
  const glm::vec3 head = lightning->Position();
  lightning->SetPosition({head.x, object->Position().y + 4, head.z});
  lightning->SetAngles({90, 0, 0});
}

/// With anything behind the part's name it moves along.
void ShowEvents::HangOnBone(Object* dust, const std::string& text) {
  const std::vector<std::string> fields = Globals::Split(text, '~');
  if (!dust || fields.size() < 2) return;
  Object* bone = m_events->FindPart(fields.front());
  dust->SetParent(bone);
  dust->SetLocalPosition({0, 0, 0});
  Keep(Nowhere, dust);
}

/// Half the hall sees it, so it is as large as the picture.
void ShowEvents::StandBeforeCamera(Object* tornado, const std::string&) {
  if (tornado) tornado->SetPosition(m_events->SparkPoint(object->Position()));
}
