#pragma once
#include <glm/mat4x4.hpp>
#include <vector>

#include "engine/shapes/shape_mesh.h"

/// A mesh of a model at rest, with what it takes to find out how deep each corner lies between the pieces.
struct MeshAtRest {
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

/// Works out `openSky` of all corners: how much light comes from around. Gaps get dark, which sets pieces apart and
/// grounds the model. A mesh is shaded by itself and its neighbours, so a moving arm leaves no dark spot behind. The
/// results are kept in the user's cache folder, since the work takes seconds in a build with sanitizers.
void BakeOpenSky(std::vector<MeshAtRest>& meshes);
