#pragma once
#include "engine/animation/skeleton.h"
#include "engine/shapes/shape_model.h"

/// A mesh of a model at rest.
struct MeshAtRest {
  /// A piece, for the shade that it throws on others.
  struct Box {
    glm::mat4 place;  // in the mesh's own space
    glm::vec3 halfSize;
    uint32_t firstCorner;  // the piece's corners go from here to the next box's
  };
  ShapeMesh mesh;
  glm::vec3 origin;  // in the model's space
  int parent = -1;   // index of the mesh that it hangs on
  std::vector<Box> boxes;
};

/// The meshes of a model in its order, placed on the skeleton of its build.
std::vector<MeshAtRest> MakeRestMeshes(const ShapeModel& model, const Skeleton& skeleton, const Skeleton::Build& build);
