#include "engine/animation/pose_book.h"

namespace {

int BoneOf(const Skeleton& skeleton, const std::string& name) {
  const int bone = skeleton.Find(name);
  if (bone < 0) throw std::runtime_error(fmt::format("the skeleton has no \"{}\"", name));
  return bone;
}

/// Names with commas between them; % is the side.
std::vector<int> BonesOf(const Skeleton& skeleton, const std::string& names, char side = 0) {
  std::vector<int> bones;
  std::istringstream list(names);
  for (std::string name; std::getline(list, name, ',');) {
    std::replace(name.begin(), name.end(), '%', side);
    bones.push_back(BoneOf(skeleton, Words(name).Rest()));
  }
  return bones;
}

void ReadLimbs(const Skeleton& skeleton, const std::string& names, std::array<Figure::Limb, 2>& limbs,
               const std::array<int Figure::Limb::*, 4>& parts) {
  for (int side : {0, 1}) {
    const std::vector<int> bones = BonesOf(skeleton, names, side == 0 ? 'L' : 'R');
    if (bones.size() != parts.size()) throw std::runtime_error("a limb has four bones");
    for (size_t i = 0; i < parts.size(); ++i) limbs[static_cast<size_t>(side)].*parts[i] = bones[i];
  }
}

std::shared_ptr<PoseBook> LoadPoses(const AssetFile& file) {
  using Limb = Figure::Limb;
  std::string lastPose;
  auto book = std::make_shared<PoseBook>();
  std::shared_ptr<Skeleton> skeleton;
  Figure::Bones bones;
  const std::map<std::string, int*> single{{"hips", &bones.hips},
                                           {"pelvis", &bones.pelvis},
                                           {"chest", &bones.chest},
                                           {"neck", &bones.neck},
                                           {"head", &bones.head}};
  ReadLines(file, [&](const std::string& line) {
    Words words(line);
    const std::string kind = words.Next("a word");
    if (kind == "pose") {
      const std::string name = words.Next("the pose's name");
      Pose pose = Pose::Usual();
      if (words.Take(":")) {
        const std::string base = words.Next("the pose to start from");
        const auto found = book->poses.find(base);
        if (found == book->poses.end()) throw std::runtime_error(fmt::format("there is no pose \"{}\" above", base));
        pose = found->second;
      }
      PoseBook::ReadChanges(words, pose);
      book->poses[name] = pose;
      lastPose = name;
    } else if (!lastPose.empty() && PoseChannelOf(kind)) {
      Words whole(line);
      PoseBook::ReadChanges(whole, book->poses[lastPose]);
    } else if (kind == "skeleton") {
      const std::string path = words.Rest();
      skeleton = LoadAsset<Skeleton>(path);
      if (!skeleton) throw std::runtime_error(fmt::format("there is no skeleton {}", path));
    } else if (!skeleton) {
      throw std::runtime_error("the skeleton comes first");
    } else if (kind == "spine") {
      bones.spine = BonesOf(*skeleton, words.Rest());
    } else if (kind == "arms") {
      ReadLimbs(*skeleton, words.Rest(), bones.arms, {&Limb::collar, &Limb::upper, &Limb::lower, &Limb::end});
    } else if (kind == "legs") {
      ReadLimbs(*skeleton, words.Rest(), bones.legs, {&Limb::upper, &Limb::lower, &Limb::end, &Limb::toe});
    } else if (single.contains(kind)) {
      *single.at(kind) = BoneOf(*skeleton, words.Rest());
    } else {
      throw std::runtime_error(fmt::format("\"{}\" is neither a pose nor a part of the body", kind));
    }
  });
  const bool whole = std::all_of(single.begin(), single.end(), [](const auto& part) { return *part.second >= 0; }) &&
                     bones.arms[1].end >= 0 && bones.legs[1].end >= 0;
  if (!whole) throw std::runtime_error("hips, pelvis, chest, neck, head, arms and legs need their bones");
  book->figure = std::make_unique<Figure>(std::move(skeleton), std::move(bones));
  return book;
}

const RegisterAsset<PoseBook> s_poses({".poses"}, &LoadPoses);

}  // namespace

std::vector<PoseChannel> PoseBook::ReadChanges(Words& words, Pose& pose) {
  std::vector<PoseChannel> changed;
  while (!words.IsEmpty()) {
    const std::string name = words.Next("a channel");
    const auto channel = PoseChannelOf(name);
    if (!channel) throw std::runtime_error(fmt::format("\"{}\" is no channel of a pose", name));
    pose[*channel] = words.Vector();
    changed.push_back(*channel);
  }
  return changed;
}
