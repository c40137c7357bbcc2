#include "engine/animation/skeleton.h"

#include "engine/content/text_lines.h"
#include "engine/core/object.h"

namespace {

std::string OnSide(std::string name, char side) {
  std::replace(name.begin(), name.end(), '%', side);
  return name;
}

/// One number with its letter, ".56k", becomes one axis of the bone's place.
void ReadNumber(std::string word, Skeleton::Bone& bone, int axis, float sign) {
  const char letter = word.back();
  if (letter == 'k' || letter == 'h') word.pop_back();
  const float number = static_cast<float>(Words(word).Number("the place")) * sign;
  bone.position[axis] = number;
  if (letter == 'k') bone.perBulk[axis] = number;
  if (letter == 'h') bone.perHeight[axis] = number;
}

/// "NAME : PARENT X Y Z". Names hold blanks, but no word of a name begins like a number.
void AddBone(Skeleton& skeleton, std::string_view text, char side) {
  Skeleton::Bone bone;
  std::string parent;
  std::string* name = &bone.name;
  int axis = 0;
  for (Words words(text); !words.IsEmpty();) {
    const std::string word = words.Next("a word");
    if (word == ":") {
      name = &parent;
    } else if (std::string_view("0123456789.-").find(word[0]) != std::string_view::npos) {
      if (axis == 3) throw std::runtime_error("a place has three numbers");
      ReadNumber(word, bone, axis, axis == 0 && side == 'L' ? -1.0f : 1.0f);
      ++axis;
    } else {
      *name += (name->empty() ? "" : " ") + OnSide(word, side);
    }
  }
  if (axis != 3) throw std::runtime_error("a place has three numbers");
  if (skeleton.Find(bone.name) >= 0) throw std::runtime_error(fmt::format("\"{}\" is there already", bone.name));
  if (!parent.empty()) {
    bone.parent = skeleton.Find(parent);
    if (bone.parent < 0) throw std::runtime_error(fmt::format("there is no \"{}\" above it", parent));
  }
  skeleton.bones.push_back(std::move(bone));
}

std::shared_ptr<Skeleton> LoadSkeleton(const AssetFile& file) {
  auto skeleton = std::make_shared<Skeleton>();
  std::vector<std::string> mirrored;
  bool inMirror = false;
  ReadLines(file, [&](const std::string& line) {
    Words words(line);
    if (words.Take("mirror")) {
      inMirror = true;
    } else if (words.Take("end")) {
      inMirror = false;
      for (char side : {'L', 'R'}) {
        for (const std::string& bone : mirrored) AddBone(*skeleton, bone, side);
      }
      mirrored.clear();
    } else if (!words.Take("bone")) {
      throw std::runtime_error(fmt::format("\"{}\" is not bone, mirror or end", line));
    } else if (inMirror) {
      mirrored.push_back(words.Rest());
    } else {
      AddBone(*skeleton, words.Rest(), 0);
    }
  });
  if (inMirror) throw std::runtime_error("a mirror has no end");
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
