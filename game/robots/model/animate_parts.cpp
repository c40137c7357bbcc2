#include "game/robots/model/animate_parts.h"

#include "engine/animation/clip_player.h"
#include "engine/audio/sound.h"
#include "engine/content/content_check.h"
#include "engine/core/clock.h"
#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/scene/template.h"
#include "game/assets/asset_bundles.h"
#include "game/effects/blows/dynamic_vfx.h"
#include "game/effects/blows/effects_pool.h"
#include "game/robots/model/intro_part_animation_data.h"
#include "game/state/globals.h"
#include "game/state/labels/globals_text.h"

namespace {

const RegisterComponent<AnimateParts> s_class;

constexpr glm::vec3 kOutOfSight(0, 100, 0);
constexpr float kComeFrom = 10;  // metres
constexpr float kScatter = 0.5f;
// Seconds of real time.
constexpr float animationDelay = 0.2f;
constexpr float animationDuration = 0.5f;
/// The intros of these robots hide them for so many seconds longer.
constexpr std::array kLateRobots = {"anubis", "vesuvius", "morvath"};
constexpr double kLate = 1.7;

constexpr const char* kSpark = "effects/impacts/Attach_Spark";

/// What a part sounds like when it snaps on: one of its sounds, by chance.
struct Snap {
  std::vector<std::string_view> parts;
  std::vector<std::string> sounds;
};
const Snap kSnaps[] = {
    {{"UpperSpine", "L_UpperArm", "R_UpperArm", "L_Thigh", "R_Thigh", "Head"}, {"torso", "bang"}},
    {{"L_Clavicle", "R_Clavicle", "L_Hand", "R_Hand", "L_Toe", "R_Toe", "Neck", "Pelvis"}, {"lock"}},
    {{"L_Forearm", "R_Forearm", "L_Foot", "R_Foot", "MidSpine", "LowerSpine"},
     {"attach1", "attach2", "attach3", "attach4"}},
};
std::string PathOf(const std::string& sound) { return "sound/partsSFX/kdm_sfx_suitup_" + sound; }

const ContentQuestions s_questions([](ContentCheck& check) {
  check.WantsAsset<Template>(kSpark);
  for (const Snap& snap : kSnaps) {
    for (const std::string& sound : snap.sounds) check.WantsAsset<Sound>(PathOf(sound));
  }
});

/// Real time, but nothing flies while the fight is paused.
float FlightStep() { return Time::Scale() > 0 ? Time::RealFrame() : 0; }

/// Limbs come from their sides, the head from above, the rest from the front.
glm::vec3 BodyPartDirection(const std::string& part, const Object& robot) {
  if (part.starts_with("L_")) return -robot.Right();
  if (part.starts_with("R_")) return robot.Right();
  return part == "Neck" || part == "Head" ? robot.Up() : robot.Forward();
}

glm::vec3 RandomInSphere() {
  glm::vec3 point;
  do {
    point = {Random::Range(-1.0f, 1.0f), Random::Range(-1.0f, 1.0f), Random::Range(-1.0f, 1.0f)};
  } while (glm::length(point) > 1);
  return point;
}

/// Along an arc around the middle of the ring.
glm::vec3 Arc(const glm::vec3& from, const glm::vec3& to, float part) {
  const float start = glm::length(from), end = glm::length(to);
  const float angle = std::acos(std::clamp(glm::dot(from, to) / (start * end), -1.0f, 1.0f));
  const float sine = std::sin(angle);
  if (!(sine > 0.001f)) return glm::mix(from, to, part);
  const glm::vec3 direction = (std::sin((1 - part) * angle) / start * from + std::sin(part * angle) / end * to) / sine;
  return glm::mix(start, end, part) * direction;
}

/// With the fire or ice of an element, which waits for this.
void Show(Object& part) {
  part.SetActive(true);
  DynamicVFX::StartVFX(&part);
}

/// Fast at first, then slower.
float QuadOut(float part) { return part * (2 - part); }

}  // namespace

// ---- Set-up ----

void AnimateParts::AddPart(Object& skeletonPiece, Object& robotPiece) {
  oldParts.push_back(&skeletonPiece);
  newParts.push_back(&robotPiece);
}

void AnimateParts::MakeFlyingParts() {
  Object* holder = Object::Make("Flying Parts");
  tempParts = {holder};
  for (Object* part : newParts) {
    Object* copy = Object::Copy(*part, part->Position() + kOutOfSight, part->Rotation());
    copy->SetParent(holder);
    tempParts.push_back(copy);
  }
}

// ---- The intro ----

void AnimateParts::StartAnimation(const std::string& animName) { StartRoutine(CheckAnimation(animName)); }

Routine AnimateParts::CheckAnimation(std::string animName) {
  LoadSounds();
  const auto frames = IntroPartAnimationData::Instance().GetFrameData(animName);
  const float start = static_cast<float>(frames.startFrame) / Clip::kFrameRate;
  const float window = static_cast<float>(frames.endFrame) / Clip::kFrameRate - start;
  for (Object* part : newParts) part->SetActive(false);

  const Ref<ClipPlayer> clips = object->Get<ClipPlayer>();
  co_await Until([=] { return clips->IsPlaying(animName) && clips->State(animName)->Time() >= start; });
  const bool isLate =
      std::ranges::any_of(kLateRobots, [&](const char* robot) { return Globals::Contains(animName, robot); });
  co_await Seconds(isLate ? kLate : 0);

  for (size_t i = 0; i < newParts.size(); ++i) {
    const glm::vec3 way = BodyPartDirection(newParts[i]->Name(), *object) * kComeFrom + RandomInSphere() * kScatter;
    tempParts[i + 1]->SetPosition(newParts[i]->Position() + way);
    tempParts[i + 1]->SetRotation(newParts[i]->Rotation());
  }
  if (window > 0) {
    oldtimeScale = Time::Scale();
    Time::SetScale(window / (animationDelay * static_cast<float>(newParts.size()) + animationDuration));
  }
  std::vector<RoutineHandle> flights;
  for (size_t i = 0; i < newParts.size(); ++i) {
    flights.push_back(
        StartRoutine(AnimatedSwap(tempParts[i + 1], newParts[i], oldParts[i], animationDelay * static_cast<float>(i))));
  }
  for (RoutineHandle& flight : flights) co_await flight;
  AnimationDone();
}

Routine AnimateParts::AnimatedSwap(Ref<Object> flying, Ref<Object> own, Ref<Object> skeletons, float delay) {
  for (; delay >= 0; delay -= FlightStep()) co_await NextFrame();
  const glm::vec3 start = flying->Position();
  const glm::quat turn = flying->Rotation();
  for (float passed = 0; passed <= animationDuration;) {
    passed += FlightStep();
    const float share = std::min(passed / animationDuration, 1.0f);
    flying->SetPosition(Arc(start, own->Position(), QuadOut(share)));
    flying->SetRotation(glm::slerp(turn, own->Rotation(), share));
    co_await NextFrame();
  }
  PlaySoundForPart(*own);
  if (!Globals::gIsLDBuild) EffectsPool::Instance().SpawnObject(kSpark, flying->Position(), flying->Rotation());
  Show(*own);
  flying->SetActive(false);
  skeletons->SetActive(false);
}

void AnimateParts::SkipAnimation() {
  StopRoutines();
  for (Object* part : newParts) Show(*part);
  for (Object* piece : oldParts) piece->DestroyNow();
  if (!tempParts.empty()) tempParts.front()->DestroyNow();
  oldParts.clear();
  newParts.clear();
  tempParts.clear();
  AnimationDone();
  if (introSFXgo) introSFXgo->pitch = 1;  // soon it plays other sounds
  introSFXgo = nullptr;
  m_sounds.clear();
}

void AnimateParts::AnimationDone() {
  if (oldtimeScale) Time::SetScale(*std::exchange(oldtimeScale, std::nullopt));
}

// ---- Sounds ----

void AnimateParts::Update() {
  if (introSFXgo) introSFXgo->pitch = Time::Scale();
}

void AnimateParts::LoadSounds() {
  m_sounds.clear();
  for (const Snap& snap : kSnaps) {
    auto& sounds = m_sounds.emplace_back();
    for (const std::string& sound : snap.sounds) {
      sounds.push_back(AssetBundles::LoadResource<Sound>(PathOf(sound)));
      if (!sounds.back()) LogError("Cannot load audio clip {}", PathOf(sound));
    }
  }
}

void AnimateParts::PlaySoundForPart(const Object& part) {
  for (size_t i = 0; i < m_sounds.size(); ++i) {
    if (std::ranges::find(kSnaps[i].parts, part.Name()) == kSnaps[i].parts.end()) continue;
    const auto& sound = m_sounds[i][static_cast<size_t>(Random::Range(0, static_cast<int>(m_sounds[i].size())))];
    m_playing.MoveToDeactivePool();
    if (sound) m_playing.Play({.soundclip = sound}, Globals::gSFXVol, part.Name(), part.Position(), 0);
  }
}
