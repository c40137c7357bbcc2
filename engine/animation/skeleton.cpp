#include "engine/animation/skeleton.h"

#include "engine/core/log.h"
#include "engine/core/object.h"

namespace {

/// Reads one number with its letter, ".56k", into one axis of the bone.
bool ReadNumber(std::istringstream& words, Skeleton::Bone& bone, int axis, float sign) {
  std::string word;
  if (!(words >> word)) return false;
  char* end = nullptr;
  const float number = std::strtof(word.c_str(), &end) * sign;
  if (end == word.c_str()) return false;
  bone.position[axis] = number;
  if (*end == 'k') bone.perBulk[axis] = number;
  if (*end == 'h') bone.perHeight[axis] = number;
  return *end == '\0' || ((*end == 'k' || *end == 'h') && end[1] == '\0');
}

std::string Trimmed(std::string_view text) {
  const size_t first = text.find_first_not_of(" \t");
  if (first == std::string_view::npos) return {};
  return std::string(text.substr(first, text.find_last_not_of(" \t") - first + 1));
}

std::string OnSide(std::string name, char side) {
  std::replace(name.begin(), name.end(), '%', side);
  return name;
}

/// The text between the name and the place starts at the first number. Names may hold digits ("Toe0", "Spine1"), but no
/// word of a name begins with one.
size_t StartOfNumbers(std::string_view text) {
  for (size_t i = 1; i < text.size(); ++i) {
    const bool startsWord = text[i - 1] == ' ' || text[i - 1] == '\t';
    if (startsWord && std::string_view("0123456789.-+").find(text[i]) != std::string_view::npos) return i;
  }
  return text.size();
}

/// What follows the word "bone". False: the line does not parse, or names a parent that is not there.
bool AddBone(Skeleton& skeleton, std::string_view text, char side) {
  const size_t numbers = StartOfNumbers(text);
  const std::string_view names = text.substr(0, numbers);
  const size_t colon = names.find(':');
  Skeleton::Bone bone;
  bone.name = OnSide(Trimmed(names.substr(0, colon)), side);
  if (colon != std::string_view::npos) {
    bone.parent = skeleton.Find(OnSide(Trimmed(names.substr(colon + 1)), side));
    if (bone.parent < 0) return false;
  }
  std::istringstream words{std::string(text.substr(numbers))};
  for (int axis = 0; axis < 3; ++axis) {
    if (!ReadNumber(words, bone, axis, axis == 0 && side == 'L' ? -1.0f : 1.0f)) return false;
  }
  if (bone.name.empty() || skeleton.Find(bone.name) >= 0) return false;
  skeleton.bones.push_back(std::move(bone));
  return true;
}

std::shared_ptr<Skeleton> LoadSkeleton(const AssetFile& file) {
  auto skeleton = std::make_shared<Skeleton>();
  std::istringstream text(file.Text());
  std::vector<std::pair<int, std::string>> mirrored;  // line numbers with their bones
  bool inMirror = false;
  int number = 0;
  const auto add = [&](int line, const std::string& bone, char side) {
    if (!AddBone(*skeleton, bone, side)) LogError("{}, line {}: this bone is left out: {}", file.path, line, bone);
  };
  for (std::string line; std::getline(text, line);) {
    ++number;
    line = Trimmed(line);
    if (line.empty() || line[0] == '#') continue;
    if (line == "mirror") {
      inMirror = true;
    } else if (line == "end" && inMirror) {
      for (char side : {'L', 'R'}) {
        for (const auto& [at, bone] : mirrored) add(at, bone, side);
      }
      mirrored.clear();
      inMirror = false;
    } else if (!line.starts_with("bone ")) {
      LogError("{}, line {}: expected bone, mirror or end, not \"{}\"", file.path, number, line);
    } else if (inMirror) {
      mirrored.emplace_back(number, line.substr(5));
    } else {
      add(number, line.substr(5), 0);
    }
  }
  return skeleton;
}

const RegisterAsset<Skeleton> s_skeletons({".skeleton"}, &LoadSkeleton);

}  // namespace

int Skeleton::Find(std::string_view name) const {
  for (size_t i = 0; i < bones.size(); ++i) {
    if (bones[i].name == name) return static_cast<int>(i);
  }
  return -1;
}

std::string Skeleton::PathOf(int bone) const {
  std::string path;
  for (; bone >= 0; bone = bones[static_cast<size_t>(bone)].parent) {
    path = bones[static_cast<size_t>(bone)].name + (path.empty() ? "" : "/") + path;
  }
  return path;
}

void Skeleton::MakeBones(Object& root, const Build& build) const {
  std::vector<Object*> made;
  for (const Bone& bone : bones) {
    Object* parent = bone.parent < 0 ? &root : made[static_cast<size_t>(bone.parent)];
    auto object = Object::MakeDetached(bone.name);
    object->SetLocalPosition(bone.Position(build));
    made.push_back(object.get());
    object.release()->SetParent(parent, false);
  }
}
