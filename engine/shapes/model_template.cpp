// Models of simple solids as templates: LoadAsset<Template>("robots_ab/vantor/fbx/vantor"). The object has the bones of
// its skeleton below it, and on them objects with the meshes. Meshes of one group share a material, "vantor_hands_mat";
// all that glows is a mesh's second part with the material "vantor_glow_mat".
#include "engine/core/layers.h"
#include "engine/core/object.h"
#include "engine/render/ground_spot.h"
#include "engine/render/material.h"
#include "engine/render/mesh_renderer.h"
#include "engine/scene/template.h"
#include "engine/shapes/open_sky.h"
#include "engine/shapes/rest_meshes.h"

namespace {

/// All that can be made on a worker thread.
struct Parts {
  std::shared_ptr<Skeleton> skeleton;
  Skeleton::Build build;
  struct Part {
    std::string name, bone;
    std::shared_ptr<Mesh> mesh;
    // In the order of the mesh's parts: the group's material, then the glow if there is one.
    Renderer::MaterialList materials;
    float spotRadius, spotHeight;
    bool isHidden;
    glm::vec3 offset;
  };
  std::vector<Part> parts;
};

// Hands all corners over once and sorts the triangles into two index lists over them, the body as
// part 0 and the glow as part 1. `hasGlow` tells the caller whether a second material is needed.
std::shared_ptr<Mesh> MakeMesh(const ShapeMesh& source, const std::string& name, bool& hasGlow) {
  std::vector<uint32_t> body, glow;
  for (size_t i = 0; i + 2 < source.triangles.size(); i += 3) {
    // The first corner decides for the whole triangle.
    const bool glows = source.corners[source.triangles[i]].material == static_cast<float>(ShapeMaterial::Glow);
    auto& part = glows ? glow : body;
    part.insert(part.end(), &source.triangles[i], &source.triangles[i] + 3);
  }
  auto mesh = Mesh::Make(name);
  // The corners are read as plain floats, so a corner must stay 14 floats without gaps, in the
  // order of this layout.
  mesh->SetVertices(VertexLayout::Steel(),
                    {reinterpret_cast<const float*>(source.corners.data()), source.corners.size() * 14});
  // Set even when empty, so that the glow stays part 1 on a mesh that glows all over.
  mesh->SetTriangles(body, 0);
  hasGlow = !glow.empty();
  if (hasGlow) mesh->SetTriangles(glow, 1);
  return mesh;
}

/// The model's materials, made when the first mesh needs them.
class Paints {
 public:
  // Keeps a reference to the model, which must outlive this.
  Paints(std::string modelName, const ShapeModel& model) : m_modelName(std::move(modelName)), m_model(model) {}

  std::shared_ptr<Material> Of(const std::string& group) {
    // Adds an empty entry for a new group; later meshes of the group get the same material.
    auto& material = m_materials[group];
    if (!material) {
      const bool glows = group == "glow";
      material = Material::Make(glows ? "robot_glow" : "robot_surface");
      material->name = m_modelName + "_" + group + "_mat";
      if (glows) {
        SetColor(*material, "_Color", "glow");
      } else {
        SetColor(*material, "_FirstPaint", "A");
        SetColor(*material, "_SecondPaint", "B");
        SetColor(*material, "_ThirdPaint", "C");
        SetColor(*material, "_DarkMetal", "dark");
        SetColor(*material, "_Steel", "steel");
        SetColor(*material, "_Chrome", "chrome");
      }
    }
    return material;
  }

 private:
  /// A colour that the model does not name stays the shader's own.
  void SetColor(Material& material, const char* name, const char* paint) const {
    const auto known = m_model.colors.find(paint);
    Color color;
    // The model writes colours without the #; one that cannot be parsed is passed over as well.
    if (known != m_model.colors.end() && Color::Parse("#" + known->second, color)) material.SetColor(name, color);
  }

  std::string m_modelName;
  const ShapeModel& m_model;
  std::map<std::string, std::shared_ptr<Material>> m_materials;
};

// Runs when Template::Root is first called. The bones come first, as each mesh object is hung on
// one found by name.
std::unique_ptr<Object> MakeObject(const Parts& parts, const std::string& name) {
  auto root = Object::MakeDetached(name);
  parts.skeleton->MakeBones(*root, parts.build);
  for (const Parts::Part& part : parts.parts) {
    Object* bone = root->FindDescendant(part.bone);
    if (!bone) continue;  // was logged with the meshes
    auto object = Object::MakeDetached(part.name);
    object->SetLayer(Layers::Of("Reflection"));  // floors that mirror show these
    // A mesh without corners still gets its object, which may carry a spot.
    if (part.mesh->VertexCount() > 0) {
      auto* renderer = object->Add<MeshRenderer>();
      renderer->SetMesh(part.mesh);
      renderer->SetSharedMaterials(part.materials);
    }
    if (part.spotRadius > 0) {
      auto* spot = object->Add<GroundSpot>();
      spot->radius = part.spotRadius;
      spot->height = part.spotHeight;
    }
    object->SetActive(!part.isHidden);
    object->SetLocalPosition(part.offset);
    // Without the release the pointer would delete the object at the end of this round.
    object.release()->SetParent(bone, false);
  }
  return root;
}

// Makes all that needs no objects, meshes and materials included, and leaves MakeObject to the
// template. A missing skeleton ends it with an exception.
std::shared_ptr<Template> LoadModel(const AssetFile& file) {
  const std::string name = std::filesystem::path(file.path).stem().string();
  const ShapeModel model = ReadShapeModel(file.path, file.Text());
  Parts parts;
  parts.skeleton = LoadAsset<Skeleton>(model.skeleton);
  if (!parts.skeleton) throw std::runtime_error("there is no skeleton \"" + model.skeleton + "\"");
  // MakeObject builds the bones from the same values, so that they fit the meshes made here.
  parts.build = {model.Size("k"), model.Size("h")};
  std::vector<MeshAtRest> meshes = MakeRestMeshes(model, *parts.skeleton, parts.build);
  // Must come before MakeMesh, which takes the corners as they are by then.
  BakeOpenSky(meshes);

  Paints paints(model.name.empty() ? name : model.name, model);
  // Relies on one rest mesh for each of the model's, in the same order.
  for (size_t i = 0; i < meshes.size(); ++i) {
    const ShapeModel::Mesh& source = model.meshes[i];
    bool hasGlow = false;
    auto mesh = MakeMesh(meshes[i].mesh, source.name, hasGlow);
    Renderer::MaterialList materials{paints.Of(source.group)};
    if (hasGlow) materials.push_back(paints.Of("glow"));
    parts.parts.push_back({source.name, source.bone, std::move(mesh), std::move(materials), source.spotRadius,
                           source.spotHeight, source.isHidden, source.offset});
  }
  // std::function needs a closure that can be copied, so Parts must not hold a unique_ptr.
  return std::make_shared<Template>([parts = std::move(parts), name] { return MakeObject(parts, name); });
}

/// A thing without bones, all in one mesh: ring posts, lamps. Its second part is what glows.
std::shared_ptr<Mesh> LoadShape(const AssetFile& file) {
  ShapeModel model = ReadShapeModel(file.path, file.Text());
  if (model.meshes.empty()) throw std::runtime_error("there are no pieces in it");
  // The skeleton given below is empty, so there is no bone to name.
  model.meshes.front().bone.clear();
  std::vector<MeshAtRest> meshes = MakeRestMeshes(model, Skeleton(), {});
  BakeOpenSky(meshes);
  bool hasGlow = false;
  return MakeMesh(meshes.front().mesh, std::filesystem::path(file.path).stem().string(), hasGlow);
}

const RegisterAsset<Template> s_models({".model"}, &LoadModel);
const RegisterAsset<Mesh> s_shapes({".shape"}, &LoadShape);

}  // namespace
