/*
 * Plays clips frame by frame: the running players move their states' time and their fades on and
 * are posed by the mixer, and only after that are the events called that came due. A state holds a
 * clip under a name. Starting one gives it the weight of its rivals, those of the same layer and
 * blend, at once or through a `Fade`. Where a state begins again while its old pose must fade out,
 * an echo, a second state of the same clip, carries that pose.
 */
#include "engine/animation/clip_player.h"

#include "engine/core/clock.h"
#include "engine/core/log.h"
#include "engine/core/world.h"

namespace {

const auto s_class = RegisterComponent<ClipPlayer>();

std::vector<ClipPlayer*> s_players;  // in the order in which they were made

/// These take their shares of a pose from one another.
bool AreRivals(const ClipState& a, const ClipState& b) { return &a != &b && a.layer == b.layer && a.blend == b.blend; }

const struct FrameStep {
  FrameStep() { AddFrameStep(FrameStage::Animation, 0, &ClipPlayer::AdvanceAll); }
} s_step;

}  // namespace

ClipPlayer::ClipPlayer() { s_players.push_back(this); }
ClipPlayer::~ClipPlayer() { std::erase(s_players, this); }

void ClipPlayer::AdvanceAll() {
  std::vector<Ref<ClipPlayer>> called;
  for (ClipPlayer* player : s_players) {
    if (!player->IsRunning()) continue;
    player->Advance(Time::Frame());
    if (!player->m_dueEvents.empty()) called.emplace_back(player);
  }
  // An event may do anything: start other clips, end robots.
  for (const auto& player : called) {
    if (player) player->CallEvents();
  }
}

void ClipPlayer::CallEvents() {
  const Ref<Object> target = object;
  // The due events are moved out first and only locals are used, so an event may destroy this
  // player or its object without breaking the loop.
  for (const ClipEvent& event : std::exchange(m_dueEvents, {})) {
    if (!target) return;
    Guarded(event.operation, [&] { target->Call(event.operation, event.argument); });
  }
}

void ClipPlayer::Describe(Members& m) {
  m("clips", m_authored)("default", m_authoredDefault)("automatic", playsAutomatically);
}

void ClipPlayer::Created() {
  for (const auto& holder : m_authored) {
    if (!holder) continue;
    for (const auto& clip : holder->clips) {
      AddClip(clip);
      // If several clips have this name, the last one counts; `AddClip` has then replaced the
      // others too.
      if (clip->name == m_authoredDefault) m_default = clip;
    }
  }
}

void ClipPlayer::Start() {
  if (playsAutomatically && m_default && !IsPlaying()) Play();
}

// ---- Clips ----

ClipState* ClipPlayer::AddClip(std::shared_ptr<Clip> clip, std::string_view name) {
  if (!clip) return nullptr;
  if (name.empty()) name = clip->name;
  if (ClipState* known = State(name)) {
    if (known->GetClip() == clip) return known;
    RemoveClip(name);
  }
  return m_states.emplace_back(std::make_unique<ClipState>(std::string(name), std::move(clip))).get();
}

void ClipPlayer::RemoveClip(std::string_view name) {
  // Echoes share the name and go too. A fade to a removed state is dropped at the next `Advance`.
  std::erase_if(m_states, [name](const auto& state) { return state->name == name; });
}

bool ClipPlayer::RenameClip(std::string_view name, std::string_view newName) {
  if (!State(name) || State(newName)) return false;
  for (const auto& state : m_states) {
    if (state->name == name) state->name = newName;
  }
  return true;
}

ClipState* ClipPlayer::State(std::string_view name) const {
  for (const auto& state : m_states) {
    if (state->name == name && !state->m_isEcho) return state.get();
  }
  return nullptr;
}

std::vector<ClipState*> ClipPlayer::States() const {
  std::vector<ClipState*> all;
  for (const auto& state : m_states) all.push_back(state.get());
  return all;
}

void ClipPlayer::SetDefaultClip(std::shared_ptr<Clip> clip) {
  AddClip(clip);
  m_default = std::move(clip);
}

// ---- Playing ----

ClipState* ClipPlayer::Play() {
  for (const auto& state : m_states) {
    // Compared by clip, as the default may be held under another name than its own.
    if (m_default && state->GetClip() == m_default) return Play(state->name);
  }
  return nullptr;
}

ClipState* ClipPlayer::Play(std::string_view name) { return CrossFade(name, 0); }

ClipState* ClipPlayer::CrossFade(std::string_view name, float seconds) {
  ClipState* state = State(name);
  if (!state) return nullptr;
  if (!state->IsPlaying()) {
    // A clip that has ended may still hold its last frame; the echo fades that out while the state
    // starts from 0.
    if (seconds > 0) LeaveEcho(*state);
    Begin(*state);
  }
  return FadeTo(*state, seconds);
}

ClipState* ClipPlayer::CrossFadeAfresh(std::string_view name, float seconds) {
  ClipState* state = State(name);
  if (!state) return nullptr;
  if (seconds > 0) LeaveEcho(*state);
  Begin(*state);
  return FadeTo(*state, seconds);
}

void ClipPlayer::Begin(ClipState& state) {
  state.m_frame = 0;
  state.m_step = 0;
  state.m_begins = true;
  state.m_binding.stands = false;  // the model may have other nodes by now
  state.enabled = true;
}

/// Another state goes on with the pose that this one gives, so that it can begin again without a jump.
void ClipPlayer::LeaveEcho(ClipState& state) {
  if (!state.enabled || state.weight <= 0) return;
  ClipState* echo = nullptr;
  for (const auto& other : m_states) {
    // A spent echo is used again, or each restart would add one more state.
    if (other->m_isEcho && !other->enabled && other->GetClip() == state.GetClip()) echo = other.get();
  }
  if (!echo) echo = m_states.emplace_back(std::make_unique<ClipState>(state.name, state.GetClip())).get();
  echo->TakeOver(state);
  // The echo stands in for the state now. Weight 0 lets it fade in from nothing and keeps `FadeTo`
  // from taking it for one that is on its way.
  state.weight = 0;
}

ClipState* ClipPlayer::FadeTo(ClipState& state, float seconds) {
  for (const Fade& fade : m_fades) {
    if (fade.to == &state && seconds > 0 && state.weight > 0) return &state;  // on its way already
  }
  // Two fades among rivals would both scale the same weights, so the new one replaces the old and
  // goes on from the weights reached.
  std::erase_if(m_fades, [&](const Fade& fade) { return !fade.to || fade.to == &state || AreRivals(*fade.to, state); });
  bool alone = true;
  for (const auto& other : m_states) {
    if (!AreRivals(*other, state) || !other->enabled) continue;
    // Only rivals with weight leave something to fade from. If there are none, or `seconds` is 0,
    // the state takes over at once; so a `Fade` has more than 0 seconds, and `AdvanceFade` can
    // divide by them.
    if (seconds > 0 && other->weight > 0) {
      alone = false;
    } else {
      other->enabled = false;
      other->weight = 0;
    }
  }
  if (alone) {
    state.weight = 1;
  } else {
    m_fades.push_back({&state, state.weight, state.weight, seconds});
  }
  return &state;
}

void ClipPlayer::Stop() {
  m_fades.clear();
  for (const auto& state : m_states) {
    state->enabled = false;
    state->weight = 0;
  }
}

void ClipPlayer::Stop(std::string_view name) {
  std::erase_if(m_fades, [&](const Fade& fade) { return !fade.to || fade.to->name == name; });
  for (const auto& state : m_states) {
    if (state->name != name) continue;
    state->enabled = false;
    state->weight = 0;
  }
}

bool ClipPlayer::IsPlaying() const {
  return std::any_of(m_states.begin(), m_states.end(), [](const auto& state) { return state->IsPlaying(); });
}

bool ClipPlayer::IsPlaying(std::string_view name) const {
  return std::any_of(m_states.begin(), m_states.end(),
                     [&](const auto& state) { return state->name == name && state->IsPlaying(); });
}

// ---- The frame ----

void ClipPlayer::Advance(float seconds) {
  std::vector<ClipEvent> unheard;
  for (const auto& state : m_states) {
    if (!state->enabled) continue;
    // What fades out was broken off: its later events don't happen.
    state->Advance(seconds, FadesOut(*state) ? unheard : m_dueEvents);
  }
  // Fades move after the states, so events are sorted by the fades as they stood before this step.
  for (Fade& fade : m_fades) AdvanceFade(fade, seconds);
  std::erase_if(m_fades, [](const Fade& fade) { return !fade.to || fade.passed >= fade.seconds; });
  Sample();
}

bool ClipPlayer::FadesOut(const ClipState& state) const {
  return std::any_of(m_fades.begin(), m_fades.end(),
                     [&](const Fade& fade) { return fade.to && AreRivals(*fade.to, state); });
}

void ClipPlayer::AdvanceFade(Fade& fade, float seconds) {
  if (!fade.to) return;
  fade.passed += seconds;
  const float weight = glm::mix(fade.weightAtStart, 1.0f, std::min(1.0f, fade.passed / fade.seconds));
  // Scales the rivals down as the fade gains. Take 0.3 seconds from weight 0 against a rival of 1:
  // after 0.1 the weights are 1/3 and 2/3; after 0.2 `left` is (1/3) / (2/3) = 0.5, which gives
  // 2/3 and 1/3. The sum stays 1, and at the end `left` is 0.
  const float left = fade.weight < 1 ? (1 - weight) / (1 - fade.weight) : 0;
  fade.weight = fade.to->weight = weight;
  for (const auto& state : m_states) {
    if (!AreRivals(*state, *fade.to)) continue;
    state->weight *= left;
    if (state->weight <= 0) state->enabled = false;
  }
}

void ClipPlayer::Sample() { m_mixer.Apply(m_states); }

bool ClipPlayer::ShowPose(std::string_view name, float seconds) {
  ClipState* state = State(name);
  // Half a second is frame 15. The state's own time and weight are neither used nor changed, so
  // the next `Sample` with an active state poses the object by the states again.
  if (state) m_mixer.Apply(*state, static_cast<double>(seconds) * Clip::kFrameRate);
  return state != nullptr;
}

bool ClipPlayer::ShowPoseOf(const Object& node, std::string_view name, float seconds) {
  ClipState* state = State(name);
  if (state) m_mixer.Apply(*state, static_cast<double>(seconds) * Clip::kFrameRate, node);
  return state != nullptr;
}
