#include "engine/render/renderer.h"

namespace {

std::vector<Renderer*> s_all;

}  // namespace

Renderer::Renderer() { s_all.push_back(this); }
Renderer::~Renderer() { s_all.erase(std::find(s_all.begin(), s_all.end(), this)); }
const std::vector<Renderer*>& Renderer::All() { return s_all; }

void Renderer::SetSharedMaterials(MaterialList materials) {
  m_materials = std::move(materials);
  m_isOwn.assign(m_materials.size(), false);
}

void Renderer::SetSharedMaterial(std::shared_ptr<Material> material) {
  if (m_materials.empty()) m_materials.emplace_back();
  m_isOwn.resize(m_materials.size());
  m_materials.front() = std::move(material);
  m_isOwn.front() = false;
}

const Renderer::MaterialList& Renderer::Materials() {
  m_isOwn.resize(m_materials.size());  // a scene file or a copy fills the list alone
  for (size_t i = 0; i < m_materials.size(); ++i) {
    if (!m_isOwn[i] && m_materials[i]) m_materials[i] = m_materials[i]->Copy();
    m_isOwn[i] = true;
  }
  return m_materials;
}

Material* Renderer::OwnMaterial() { return m_materials.empty() ? nullptr : Materials().front().get(); }

void Renderer::Describe(Members& m) { m("materials", m_materials)("castsShadow", castsShadow); }
