/*
 * Animates a surface by writing to its renderer's material: one component picks tiles by number,
 * the other moves the offset of the main texture. Both do nothing while there is no renderer or
 * material.
 */
#include "game/effects/motion/texture_animators.h"

#include "engine/core/clock.h"
#include "engine/core/members.h"
#include "engine/render/renderer.h"

static const RegisterComponent<uvScroll> s_uvScroll;
static const RegisterComponent<ScrollTexture> s_scrollTexture;

static Material* MaterialOf(const Component& component) {
  auto* renderer = component.object->Get<Renderer>();
  return renderer ? renderer->OwnMaterial() : nullptr;
}

void uvScroll::Describe(Members& m) { m("m_nTattosX", m_nTattosX)("m_nTattosY", m_nTattosY); }
void uvScroll::Update() {
  m_fElpasedTime += Time::Frame();
  Material* material = MaterialOf(*this);
  // The rows and columns must be at least 1, as they are divided by below.
  if (m_fElpasedTime <= 1 || !material || m_nTattosX < 1 || m_nTattosY < 1) return;
  m_fElpasedTime = 0;
  m_iIterator = (m_iIterator + 1) % (m_nTattosX * m_nTattosY);
  // In a picture of 2 by 2, tile 3 has the column 3 % 2 = 1 and the row 3 / 2 = 1, so both offsets
  // are 0.5. After it comes tile 0.
  material->SetFloat("_UVOffSetX", static_cast<float>(m_iIterator % m_nTattosX) / static_cast<float>(m_nTattosX));
  material->SetFloat("_UVOffSetY", static_cast<float>(m_iIterator / m_nTattosX) / static_cast<float>(m_nTattosY));
}

void ScrollTexture::Describe(Members& m) {
  m("scrollDir", scrollDir)("smoothTrans", smoothTrans)("snapTime", snapTime)("offset", offset);
}
void ScrollTexture::Start() { tempTime = Time::Game() + snapTime; }
void ScrollTexture::Update() {
  Material* material = MaterialOf(*this);
  if (Time::Scale() == 0 || !material) return;
  glm::vec2 step = scrollDir * Time::Frame();
  if (!smoothTrans) {
    if (Time::Game() < tempTime) return;
    // Counts on from the planned time, not from now, so late frames do not add up. After a long
    // frame, missed steps follow one a frame.
    tempTime += snapTime;
    step = scrollDir * offset;
  }
  material->SetTextureOffset("_MainTex", material->TextureOffset("_MainTex") + step);
}
