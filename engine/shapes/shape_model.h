#pragma once
#include <glm/mat4x4.hpp>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/shapes/solid.h"

/// A model put together from simple solids, as its text file describes it (the format stands in
/// content/robots/kit/README.md). Each mesh hangs on one bone of a skeleton.
struct ShapeModel {
  struct Piece {
    Solid solid;
    glm::mat4 place;  // in the mesh's own space, whose origin is the joint
  };
  struct Mesh {
    std::string name;
    std::string bone;
    std::string group;    // meshes of one group share their material, "hands"
    glm::vec3 offset{0};  // of its joint from the bone's
    std::vector<Piece> pieces;
    float spotRadius = 0;   // of the soft dark spot that a foot leaves on the floor, metres
    float spotHeight = 0;   // of the joint above the sole
    bool isHidden = false;  // not there until somebody activates its object
  };

  std::string name;                                   // of its materials; the file's name if it does not say
  std::string skeleton;                               // its path
  std::map<std::string, std::array<float, 2>> sizes;  // factors of the model's build: left side, right side
  std::map<std::string, std::string> colors;          // "A", "B", "C", "glow" and the metals, as "8c1710"
  std::vector<Mesh> meshes;

  Mesh* Find(std::string_view name);
  /// A factor, or 1.
  float Size(std::string_view name) const;
};

/// Reads a model with all files that it uses. A broken line is logged and skipped.
ShapeModel ReadShapeModel(const std::string& path, const std::string& text);
