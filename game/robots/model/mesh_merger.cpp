/*
 * Copies the vertices of several meshes into one buffer and draws them as one mesh. `CombineMesh`
 * groups a robot's meshes by material and gives each group a merger; `merge` collects the vertices
 * and triangles and disables the sources. `LateUpdate` then moves each mesh's share of the
 * vertices to where its node is in that frame. `meshFilters` and `m_ends` run in parallel, so the
 * list must stay as it is after `merge`.
 */
#include "game/robots/model/mesh_merger.h"

#include "engine/render/mesh_renderer.h"
#include "game/state/game_debug.h"

namespace {

const RegisterComponent<MeshMerger> s_class;

/// Positions have a place, directions only turn: the first numbers of `VertexLayout::Steel`.
struct Corner {
  // Copied byte for byte over the start of each vertex, so the order and size of these fields must
  // match the layout.
  glm::vec3 position, normal, outward;
};

}  // namespace

void MeshMerger::merge() {
  if (meshFilters.empty()) {
    for (MeshRenderer* mesh : object->GetAllBelow<MeshRenderer>()) meshFilters.emplace_back(mesh);
  }
  // The buffers are joined as raw bytes with one stride, so a mesh with another layout can't take
  // part and keeps drawing itself.
  std::erase_if(meshFilters, [](const MeshRenderer* source) {
    return !source || !source->GetMesh() || source->GetMesh()->Layout() != VertexLayout::Steel();
  });
  if (meshFilters.empty()) return;
  if (materials.empty()) materials = meshFilters.front()->SharedMaterials();

  std::vector<uint32_t> triangles;
  for (MeshRenderer* source : meshFilters) {
    const Mesh& mesh = *source->GetMesh();
    // Counts the vertices so far. After a mesh of 100 vertices, corner 5 of the next one becomes
    // 105.
    const auto first = static_cast<uint32_t>(m_vertices.size() / VertexLayout::Steel().BytesPerVertex());
    for (int part = 0; part < mesh.PartCount(); ++part) {
      for (const uint32_t corner : mesh.Triangles(part)) triangles.push_back(first + corner);
    }
    m_vertices.insert(m_vertices.end(), mesh.VertexBytes().begin(), mesh.VertexBytes().end());
    m_ends.push_back(m_vertices.size());
    // Otherwise it would be drawn twice.
    source->SetEnabled(false);
  }
  smr = object->Add<MeshRenderer>();
  smr->SetMesh(Mesh::Make(object->Name()));
  smr->SetSharedMaterials(materials);
  smr->usesLightProbes = true;
  LateUpdate();
  // After `LateUpdate`, which has just given the mesh the vertices that these numbers refer to.
  smr->GetMesh()->SetTriangles(triangles);
}

void MeshMerger::seperate() {
  for (MeshRenderer* source : meshFilters) {
    if (source) source->SetEnabled(true);
  }
  if (smr) smr->SetEnabled(false);
}

void MeshMerger::LateUpdate() {
  if (!smr || !smr->IsEnabled()) return;
  // Starts from the untouched vertices each time; posing the last result again would add up the
  // movements.
  std::vector<std::byte> posed = m_vertices;
  const glm::mat4 fromWorld = glm::inverse(object->WorldMatrix());
  const auto stride = static_cast<size_t>(VertexLayout::Steel().BytesPerVertex());
  size_t at = 0;
  for (size_t i = 0; i < meshFilters.size(); ++i) {
    const Object* node = meshFilters[i] ? meshFilters[i]->object : nullptr;
    const bool isSeen = node && node->IsActive();  // weapons hide, and parts come off
    // The zero matrix puts all corners of a hidden or destroyed piece on one point, so its
    // triangles have no area and vanish while the triangle list stays the same.
    const glm::mat4 place = isSeen ? fromWorld * node->WorldMatrix() : glm::mat4(0);
    // `at` runs on from mesh to mesh. With ends at 4000 and 6000 the first mesh has bytes 0 to
    // 3999 and the second 4000 to 5999.
    for (; at < m_ends[i]; at += stride) {
      Corner corner;
      std::memcpy(&corner, &posed[at], sizeof corner);
      corner = {place * glm::vec4(corner.position, 1), glm::mat3(place) * corner.normal,
                glm::mat3(place) * corner.outward};
      std::memcpy(&posed[at], &corner, sizeof corner);
    }
  }
  smr->GetMesh()->SetVertexBytes(VertexLayout::Steel(), posed);
}

void MeshCombiner::CombineMesh(Object& node) {
  std::map<std::string, std::vector<Ref<MeshRenderer>>> groups;
  const bool alsoHidden = true;
  for (MeshRenderer* mesh : node.GetAllBelow<MeshRenderer>(alsoHidden)) {
    if (mesh->SharedMaterials().size() == 1) groups[mesh->SharedMaterial()->name + "_"].emplace_back(mesh);
  }
  for (const auto& [key, meshes] : groups) {
    // The group's object is named after its material, so a second call doesn't merge the same
    // meshes again.
    if (node.FindChild(key)) {
      QV::Debug::Debug::Log("Can not add mesh merger for material : {0}", key);
      continue;
    }
    auto* merger = Object::Make(key, &node)->Add<MeshMerger>();
    merger->meshFilters = meshes;
    merger->merge();
  }
}

void MeshCombiner::BreakMesh(const Object& node) {
  for (MeshMerger* merger : node.GetAllBelow<MeshMerger>()) merger->seperate();
}
