#pragma once
#include <glm/vec3.hpp>
#include <string>
#include <vector>

#include "engine/content/asset.h"

class Object;

/// The bones that a family of models shares. Models hang their meshes on them, and poses find limbs by their names.
/// A text file, see content/robots/animation/robot.skeleton.
class Skeleton : public Asset {
 public:
  /// How a model differs from the usual build.
  struct Build {
    float bulk = 1;
    float height = 1;
  };
  struct Bone {
    std::string name;
    int parent = -1;        // an earlier bone, or -1
    glm::vec3 position{0};  // of the usual build, as seen from the parent
    glm::vec3 perBulk{0};   // what each whole of additional bulk or height adds
    glm::vec3 perHeight{0};

    glm::vec3 Position(const Build& build) const {
      return position + perBulk * (build.bulk - 1) + perHeight * (build.height - 1);
    }
  };

  std::vector<Bone> bones;  // parents come first

  int Find(std::string_view name) const;
  /// "Robot/Robot Pelvis/Robot Spine", as clips name it.
  std::string PathOf(int bone) const;
  /// Makes the bones as objects below `root`.
  void MakeBones(Object& root, const Build& build) const;
};
