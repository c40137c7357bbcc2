#include "engine/shapes/rest_meshes.h"

#include "engine/core/log.h"

namespace {

/// Where a bone stands in the model, and the next bone above it that carries a mesh.
void Hang(MeshAtRest& mesh, const ShapeModel& model, const Skeleton& skeleton, const Skeleton::Build& build, int bone) {
  const auto carried = [&](int wanted) {
    for (size_t i = 0; i < model.meshes.size(); ++i) {
      if (skeleton.Find(model.meshes[i].bone) == wanted) return static_cast<int>(i);
    }
    return -1;
  };
  mesh.origin = glm::vec3(0);
  for (int at = bone; at >= 0; at = skeleton.bones[static_cast<size_t>(at)].parent) {
    mesh.origin += skeleton.bones[static_cast<size_t>(at)].Position(build);
    if (at != bone && mesh.parent < 0) mesh.parent = carried(at);
  }
}

/// No two pieces wear alike, and the same piece always wears the same way.
glm::vec2 TextureShift(size_t mesh, size_t piece) {
  const float number = static_cast<float>(mesh * 37 + piece);
  return {glm::fract(number * 0.618034f), glm::fract(number * 0.754878f)};
}

}  // namespace

std::vector<MeshAtRest> MakeRestMeshes(const ShapeModel& model, const Skeleton& skeleton,
                                       const Skeleton::Build& build) {
  std::vector<MeshAtRest> meshes(model.meshes.size());
  for (size_t i = 0; i < meshes.size(); ++i) {
    const ShapeModel::Mesh& source = model.meshes[i];
    const int bone = skeleton.Find(source.bone);  // things without bones have none
    if (bone < 0 && !source.bone.empty()) {
      LogError("{}: there is no bone \"{}\" for the mesh {}", skeleton.path, source.bone, source.name);
    }
    Hang(meshes[i], model, skeleton, build, bone);
    meshes[i].origin += source.offset;
    for (size_t j = 0; j < source.pieces.size(); ++j) {
      const ShapeModel::Piece& piece = source.pieces[j];
      meshes[i].boxes.push_back(
          {piece.place, piece.solid.HalfSize(), static_cast<uint32_t>(meshes[i].mesh.corners.size())});
      AddSolid(meshes[i].mesh, piece.solid, piece.place, TextureShift(i, j));
    }
  }
  return meshes;
}
