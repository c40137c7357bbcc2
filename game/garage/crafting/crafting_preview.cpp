#include "game/garage/crafting/crafting_preview.h"

#include "engine/render/camera.h"
#include "engine/render/renderer.h"
#include "engine/render/screen.h"
#include "engine/ui/widget.h"
#include "game/effects/elements/elemental_effects.h"
#include "game/garage/parts/part_key.h"
#include "game/menu/main_controller.h"
#include "game/menu/menu_layouts.h"
#include "game/menu/popup_message_screen.h"
#include "game/menu/screen_calls.h"
#include "game/robots/model/custom_robot.h"
#include "game/state/globals_saved.h"
#include "game/state/utility_scene.h"

namespace {

const RegisterComponent<CraftingPreview> s_class;

/// The layer that the stage's camera sees.
constexpr const char* kLayer = "PART";

Bounds BoundsOf(const Object& model) {
  Bounds all;
  for (const auto* renderer : model.GetAllBelow<Renderer>()) all.Add(renderer->WorldBounds());
  return all;
}

}  // namespace

void CraftingPreview::Show(const PartKey* part) {
  if (!m_stage) m_stage = CreateFromResource("menuprefabs/crafting/crafting_part");
  m_isShown = part != nullptr;
  if (!m_stage) return;
  Object& turntable = m_stage->Need("CraftingPartRot");
  turntable.DestroyChildren();
  Object* model = part ? CustomRobot::MakePart(part->part, part->robot, part->league) : nullptr;
  if (!model) return;
  const Bounds size = BoundsOf(*model);  // without an element's particles
  if (part->league == eLeague::ELEMENTAL) {
    for (const auto* mesh : model->GetAllBelow<Renderer>()) {
      mesh->object->GetOrAdd<ElementalEffects>()->AttachEffect(part->element, false, true);
    }
  }
  Utility::ChangeLayer(model, kLayer);
  turntable.SetLocalAngles({});
  model->SetPosition(model->Position() + turntable.Position() - size.Middle());
  model->SetParent(&turntable);
  Object& camera = m_stage->Need("PartCamera");
  const float widest = std::max({size.Size().x, size.Size().y, size.Size().z});
  camera.SetLocalPosition({0, 0, widest * 2.6f});
}

void CraftingPreview::LateUpdate() {
  if (!m_stage) return;
  const bool isCovered = PopupMessageScreen::m_bIsPopUpActive() || Globals::bIsCustomPopUpActive() ||
                         ScreenCalls::Menu().IsLevelUpPopupActive();
  m_stage->SetActive(m_isShown && !isCovered);
  FillView();
}

/// The camera draws where the widget is on the screen.
void CraftingPreview::FillView() {
  const Widget& widget = object->Need<Widget>();
  const glm::vec2 half = widget.Size() / 2.0f, screen(Screen::Width(), Screen::Height());
  const glm::vec2 low = widget.ToScreen(-half) / screen, high = widget.ToScreen(half) / screen;
  m_stage->Need("PartCamera").Need<Camera>().viewport = {low.x, low.y, high.x - low.x, high.y - low.y};
}

void CraftingPreview::Disabled() {
  if (m_stage) m_stage->SetActive(false);
}
void CraftingPreview::Destroyed() {
  if (m_stage) m_stage->Destroy();
}
