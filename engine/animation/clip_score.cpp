/*
 * Turns the text of a .clip asset into a sampled Clip. The constructor reads line by line into
 * sparse keys, kept per pose channel and per node path, with all times in frames. Perform then
 * evaluates these lines at each whole frame, lets the pose book's figure turn poses into bone
 * tracks, and adds the single nodes and events. Lines act on what was read before them, so their
 * order in the text matters: the length comes before keys later than frame 0, and the book before
 * pose keys.
 */
#include "engine/animation/clip_score.h"

#include "engine/content/content_check.h"
#include "engine/content/content_files.h"
#include "engine/core/angles.h"

namespace {

std::shared_ptr<ClipHolder> LoadClip(const AssetFile& file) {
  // "robot@leftpunch" is the clip "leftpunch" for robots.
  const std::string name = std::filesystem::path(file.path).stem().string();
  auto holder = std::make_shared<ClipHolder>();
  // Without an '@', find gives npos, and npos + 1 wraps to 0, so the whole stem is the name.
  holder->clips.push_back(ClipScore(file).Perform(name.substr(name.find('@') + 1)));
  return holder;
}
const RegisterAsset<ClipHolder> s_clips({".clip"}, &LoadClip);

/// Broken lines are logged, and so heard by the check.
const ContentQuestions s_clipFiles([](ContentCheck& check) {
  for (const std::string& path : ContentFiles::ListAll()) {
    const auto holder = path.ends_with(".clip") ? LoadAsset<ClipHolder>(path) : nullptr;
    if (!holder) continue;
    for (const std::shared_ptr<Clip>& clip : holder->clips) {
      for (const ClipEvent& event : clip->Events()) {
        if (!IsOperation(event.operation)) check.Complain("nothing has an operation " + event.operation, {path, 1});
      }
    }
  }
});

KeyEase TakeEase(Words& words) {
  constexpr std::pair<std::string_view, KeyEase> kNames[] = {{"smooth", KeyEase::Smooth}, {"in", KeyEase::In},
                                                             {"out", KeyEase::Out},       {"over", KeyEase::Over},
                                                             {"lin", KeyEase::Linear},    {"flow", KeyEase::Flow}};
  for (const auto& [name, ease] : kNames) {
    if (words.Take(name)) return ease;
  }
  return KeyEase::Smooth;
}

/// 0 to 1 for 0 to 1, by way of the ease.
float Eased(KeyEase ease, float t) {
  switch (ease) {
    case KeyEase::Smooth:
      return t * t * (3 - 2 * t);
    case KeyEase::In:
      return std::pow(t, 2.2f);
    case KeyEase::Out:
      return 1 - std::pow(1 - t, 2.2f);
    case KeyEase::Over: {
      constexpr float kTooFar = 0.8f;  // about 3 % of the way
      // Runs from -1 to 0. At t = 0 this gives 1 - 1.8 + 0.8 = 0, and at t = 1 it gives 1; between
      // them the value passes 1 at t = 5/9 and comes back.
      const float left = t - 1;
      return 1 + (kTooFar + 1) * left * left * left + kTooFar * left * left;
    }
    case KeyEase::Linear:
    case KeyEase::Flow:
      break;
  }
  return t;
}

/// What exchanging left and right does to the numbers of a channel. Those of limbs count outwards on both sides.
glm::vec3 MirrorOf(PoseChannel channel) {
  // From FistL on, all channels are pairs of limbs. TakeOver swaps their sides, and as they count
  // outwards their numbers stay as they are. Of the rest, places flip x, while angles keep x and
  // flip y and z.
  if (channel >= PoseChannel::FistL) return {1, 1, 1};
  const bool isPlace = channel == PoseChannel::Travel || channel == PoseChannel::Pelvis;
  return isPlace ? glm::vec3(-1, 1, 1) : glm::vec3(1, -1, -1);
}

/// Names of channels up to the next number; "fist" is both fists.
void ForChannels(Words& words, const std::function<void(size_t)>& change) {
  while (!words.IsEmpty() && !words.IsNumber()) {
    const std::string name = words.Next("a channel");
    // Tries the name as a pair first. The right side must directly follow the left one in
    // PoseChannel, since it is reached by adding 1.
    if (const auto both = PoseChannelOf(name + "L")) {
      change(static_cast<size_t>(*both));
      change(static_cast<size_t>(*both) + 1);
    } else if (const auto channel = PoseChannelOf(name)) {
      change(static_cast<size_t>(*channel));
    } else {
      throw std::runtime_error(fmt::format("\"{}\" is no channel of a pose", name));
    }
  }
}

}  // namespace

// ---- Keys ----

void KeyLine::Add(double frame, const glm::vec3& value, KeyEase ease) {
  // Finds the first key not before the frame, so that inserting there keeps the keys sorted. At
  // relies on that order, and on no two keys sharing a frame: otherwise it could divide by a span
  // of 0.
  const auto next = std::find_if(m_keys.begin(), m_keys.end(), [frame](const Key& key) { return key.frame >= frame; });
  if (next != m_keys.end() && next->frame == frame) {
    *next = {frame, value, ease};
  } else {
    m_keys.insert(next, {frame, value, ease});
  }
}

// Scales the times and the values of all keys. The factor for time must be above 0, or the keys
// would lose their order.
void KeyLine::Change(double slower, const glm::vec3& factors) {
  for (Key& key : m_keys) {
    key.frame *= slower;
    key.value *= factors;
  }
}

// Before the first key and after the last one the nearest value holds, even in a loop; a line
// without keys gives 0. Between two keys, the ease of the later one decides.
glm::vec3 KeyLine::At(double frame, double loop) const {
  if (m_keys.empty()) return glm::vec3(0);
  const auto next = std::find_if(m_keys.begin(), m_keys.end(), [frame](const Key& key) { return key.frame >= frame; });
  if (next == m_keys.begin()) return next->value;
  if (next == m_keys.end()) return m_keys.back().value;
  const Key& from = *std::prev(next);
  const double span = next->frame - from.frame;
  const auto t = static_cast<float>((frame - from.frame) / span);
  if (next->ease != KeyEase::Flow) return glm::mix(from.value, next->value, Eased(next->ease, t));
  const auto index = static_cast<size_t>(next - m_keys.begin());
  // Speeds are per frame, but the curve below runs over t from 0 to 1, so they are multiplied by
  // the span. Halfway, at t = 0.5, the weights are 0.5 for both values, 0.125 for leave and -0.125
  // for arrive.
  const glm::vec3 leave = SpeedAt(index - 1, loop) * static_cast<float>(span);
  const glm::vec3 arrive = SpeedAt(index, loop) * static_cast<float>(span);
  const float t2 = t * t;
  const float t3 = t2 * t;
  return from.value * (2 * t3 - 3 * t2 + 1) + leave * (t3 - 2 * t2 + t) + next->value * (3 * t2 - 2 * t3) +
         arrive * (t3 - t2);
}

/// How fast a flowing way runs through a key: as its neighbours lie.
glm::vec3 KeyLine::SpeedAt(size_t key, double loop) const {
  const size_t last = m_keys.size() - 1;
  // The way flows across the seam only with keys exactly at 0 and at the loop's length. Otherwise
  // the outer keys have speed 0, and the way comes to rest there.
  const bool wraps = loop > 0 && last > 0 && m_keys[0].frame == 0 && m_keys[last].frame == loop;
  if ((key == 0 || key == last) && !wraps) return glm::vec3(0);
  // What a loop gains from round to round goes on.
  const glm::vec3 gain = m_keys[last].value - m_keys[0].value;
  // The neighbours beyond the seam are borrowed from the other end, moved by one round. With keys
  // at 0, 10 and 30 in a loop of 30, key 0 gets neighbours at -20 and 10, and the last key gets 10
  // and 40. Both speeds are the gain / 30, so the seam shows no jolt.
  const Key before = key > 0 ? m_keys[key - 1] : Key{m_keys[last - 1].frame - loop, m_keys[last - 1].value - gain, {}};
  const Key after = key < last ? m_keys[key + 1] : Key{m_keys[1].frame + loop, m_keys[1].value + gain, {}};
  return (after.value - before.value) / static_cast<float>(after.frame - before.frame);
}

// ---- Reading ----

ClipScore::ClipScore(const AssetFile& file, int depth) {
  ReadLines(file, [&](const std::string& line) {
    Words words(line);
    ReadLine(words, depth);
  });
  if (m_length <= 0) throw std::runtime_error("the clip has no length");
}

// The first word chooses the kind of line; anything else must be a key that starts with its frame.
// After a "node" line, keys belong to that node until the next one, and no line leads back to pose
// keys.
void ClipScore::ReadLine(Words& words, int depth) {
  if (words.Take("poses")) {
    const std::string path = words.Rest();
    m_book = LoadAsset<PoseBook>(path);
    if (!m_book) throw std::runtime_error(fmt::format("there are no poses {}", path));
  } else if (words.Take("length")) {
    m_length = words.Number("the length in frames");
    m_loops = words.Take("loop");
  } else if (words.Take("like")) {
    TakeOver(words, depth);
  } else if (words.Take("node")) {
    m_node = words.Rest();
    m_hasNode = true;
  } else if (words.Take("without")) {
    // Emptied channels are skipped by PoseAt and so show the usual pose, unless later lines give
    // them new keys.
    ForChannels(words, [&](size_t channel) { m_channels[channel] = {}; });
  } else if (words.Take("lag")) {
    // One line may hold several groups, each a number followed by its channels, as in "lag 2 head
    // 3 fist".
    while (!words.IsEmpty()) {
      const double frames = words.Number("the frames");
      ForChannels(words, [&](size_t channel) { m_lag[channel] = frames; });
    }
  } else if (words.Take("event")) {
    ReadEvent(words);
  } else {
    const double frame = words.Number("a frame");
    if (frame < 0 || frame > m_length) throw std::runtime_error("the frame lies outside of the clip");
    m_hasNode ? ReadNodeKey(frame, words) : ReadPoseKey(frame, words);
  }
}

void ClipScore::ReadPoseKey(double frame, Words& words) {
  if (!m_book) throw std::runtime_error("a line \"poses\" comes first");
  const std::string name = words.Next("a pose");
  if (name == "-") {
    const KeyEase ease = TakeEase(words);
    Pose pose{};
    // A "-" names no pose: only the channels written on this line get a key, and the others run on
    // through this frame.
    for (PoseChannel channel : PoseBook::ReadChanges(words, pose)) {
      m_channels[static_cast<size_t>(channel)].Add(frame, pose[channel], ease);
    }
    return;
  }
  const auto found = m_book->poses.find(name);
  if (found == m_book->poses.end()) throw std::runtime_error(fmt::format("there is no pose \"{}\"", name));
  const KeyEase ease = TakeEase(words);
  Pose pose = found->second;
  const auto changed = PoseBook::ReadChanges(words, pose);
  for (size_t i = 0; i < kPoseChannels; ++i) {
    const auto channel = static_cast<PoseChannel>(i);
    // A pose is taken wherever the robot has gone to.
    if (channel == PoseChannel::Travel && std::find(changed.begin(), changed.end(), channel) == changed.end()) continue;
    m_channels[i].Add(frame, pose[channel], ease);
  }
}

void ClipScore::ReadNodeKey(double frame, Words& words) {
  const KeyEase ease = TakeEase(words);
  NodeLines& lines = m_nodes[m_node];
  while (!words.IsEmpty()) {
    const std::string what = words.Next("position, look, angles or scale");
    KeyLine* line = what == "position" ? &lines.position
                    : what == "look"   ? &lines.look
                    : what == "angles" ? &lines.angles
                    : what == "scale"  ? &lines.scale
                                       : nullptr;
    if (!line) throw std::runtime_error(fmt::format("\"{}\" is neither position, look, angles nor scale", what));
    line->Add(frame, words.Vector(), ease);
  }
}

void ClipScore::ReadEvent(Words& words) {
  ClipEvent event;
  // Stays in frames until Perform divides it by the frame rate. "end" is the length known at this
  // line; a later "length" does not move the event.
  event.time = static_cast<float>(words.Take("end") ? m_length : words.Number("a frame or \"end\""));
  event.operation = words.Next("the operation's name");
  if (!words.IsEmpty()) event.argument = words.Rest();
  m_events.push_back(std::move(event));
}

// Replaces this whole score by the other one, including its book, length and open node, so
// whatever stood above this line is lost and later lines build on the result. The depth grows with
// each clip read this way, which ends a ring.
void ClipScore::TakeOver(Words& words, int depth) {
  const std::string asked = words.Next("the other clip's path");
  const auto path = ContentFiles::Find(asked, {".clip"});
  const auto bytes = path ? ContentFiles::Read(*path) : std::nullopt;
  if (!bytes) throw std::runtime_error(fmt::format("there is no clip {}", asked));
  if (depth > 8) throw std::runtime_error("clips are like each other in a ring");
  const bool mirrored = words.Take("mirrored");
  const double speed = words.IsEmpty() ? 100 : words.Percent("the speed");
  if (speed <= 0) throw std::runtime_error("the speed must be above 0 %");
  *this = ClipScore({*path, *bytes}, depth + 1);

  // The length must be whole frames, so the factor for all times comes from the rounded length and
  // not from the speed. 25 frames at 200 % give 12.5, rounded to 13, and a factor of 0.52.
  const double length = std::max(1.0, std::round(m_length * 100 / speed));
  const double slower = length / m_length;
  m_length = length;
  // Events are put on whole frames as well: with a factor of 0.52, one at frame 10 moves to 5.2
  // and then to 5.
  for (ClipEvent& event : m_events) event.time = static_cast<float>(std::round(event.time * slower));
  for (auto& [node, lines] : m_nodes) {
    for (KeyLine* line : {&lines.position, &lines.look}) {
      line->Change(slower, mirrored ? glm::vec3(-1, 1, 1) : glm::vec3(1));
    }
    lines.angles.Change(slower, mirrored ? glm::vec3(1, -1, -1) : glm::vec3(1));
    lines.scale.Change(slower, glm::vec3(1));
  }
  for (size_t i = 0; i < kPoseChannels; ++i) {
    m_lag[i] *= slower;
    m_channels[i].Change(slower, mirrored ? MirrorOf(static_cast<PoseChannel>(i)) : glm::vec3(1));
  }
  // Steps over pairs, left at the even distance from FistL and right after it. The lag changes
  // sides together with its keys.
  for (size_t left = static_cast<size_t>(PoseChannel::FistL); mirrored && left < kPoseChannels; left += 2) {
    std::swap(m_channels[left], m_channels[left + 1]);
    std::swap(m_lag[left], m_lag[left + 1]);
  }
}

// ---- Performing ----

Pose ClipScore::PoseAt(int frame) const {
  Pose pose = Pose::Usual();
  for (size_t i = 0; i < kPoseChannels; ++i) {
    if (m_channels[i].IsEmpty()) continue;
    // A loop wraps a late channel into the round before. Otherwise the lag shrinks over the last
    // three lags: with a lag of 2 and a length of 30, frame 27 has (30 - 27) / 6 = 0.5 of it left
    // and shows 26, while frame 30 shows 30.
    double at = frame;
    if (m_loops) {
      at -= m_lag[i];
      if (at < 0) at += m_length;
    } else if (m_lag[i] > 0) {
      // The late ones catch up, so that all of the body arrives at the end.
      at -= m_lag[i] * std::clamp((m_length - at) / (3 * m_lag[i]), 0.0, 1.0);
    }
    pose.data()[i] = m_channels[i].At(at, m_loops ? m_length : 0);
  }
  return pose;
}

std::shared_ptr<Clip> ClipScore::Perform(std::string name) const {
  auto clip = std::make_shared<Clip>();
  clip->name = std::move(name);
  clip->frames = static_cast<int>(std::lround(m_length));
  clip->loops = m_loops;
  // Must run before the single nodes are added: the figure appends its bones to the clip and then
  // fills clip.nodes by bone index, which fits only if they come first.
  if (m_book) {
    std::vector<Pose> poses;
    // Both ends are sampled, so a clip of 30 frames has 31 poses.
    for (int frame = 0; frame <= clip->frames; ++frame) poses.push_back(PoseAt(frame));
    m_book->figure->Perform(*clip, poses);
  }
  for (const auto& [path, lines] : m_nodes) {
    Clip::Node& node = clip->nodes.emplace_back();
    node.path = path;
    for (int frame = 0; frame <= clip->frames; ++frame) {
      const auto at = [&](const KeyLine& line) { return line.At(frame, m_loops ? m_length : 0); };
      if (!lines.position.IsEmpty()) node.positions.push_back(at(lines.position));
      if (!lines.look.IsEmpty()) {
        // Lines without keys give 0: without a position the node looks from the origin, and
        // without angles it just faces the point.
        const glm::quat facing = LookRotation(at(lines.look) - at(lines.position));
        node.rotations.push_back(facing * FromAngles(at(lines.angles)));
      } else if (!lines.angles.IsEmpty()) {
        node.rotations.push_back(FromAngles(at(lines.angles)));
      }
      if (!lines.scale.IsEmpty()) node.scales.push_back(at(lines.scale));
    }
  }
  // Copied on purpose, as the score is const and keeps its times in frames.
  for (ClipEvent event : m_events) {
    event.time /= Clip::kFrameRate;
    clip->AddEvent(std::move(event), true);
  }
  return clip;
}
