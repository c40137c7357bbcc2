#include "game/garage/upgrade/element_choice.h"

#include "engine/tween/tween.h"
#include "game/garage/upgrade/part_card.h"
#include "game/menu/screen_calls.h"

namespace {

const RegisterComponent<ElementChoice> s_class;

constexpr std::pair<const char*, eElement> kThumbs[] = {{"m_btnFireThumb", eElement::FIRE},
                                                        {"m_btnDarkmatterThumb", eElement::DARKMATTER},
                                                        {"m_btnElectricThumb", eElement::ELECTRIC},
                                                        {"m_btnIceThumb", eElement::ICE}};
constexpr float kOutside = 1500;  // points

}  // namespace

void ElementChoice::Created() {
  for (const auto& [name, element] : kThumbs) {
    object->Need<Button>(name).clicked.Add([this, element = element](Control&) {
      ScreenCalls::PlayTap();
      Close();
      chosen(element);
    });
  }
  m_btnClose->clicked.Add([this](Control&) { Close(); });
}

void ElementChoice::Open(const UpgradeItem& item, eElement current) {
  if (!item.NextRecord()) return;
  object->SetActive(true);
  for (const auto& [name, element] : kThumbs) {
    object->Need(name).Need<PartCard>("card").Show(PartCard::LookAfterTransform(item, element));
  }
  m_btnClose->object->SetActive(current != eElement::NONE);
  if (!m_isOpen) Slide(kOutside, 0);
  m_isOpen = true;
}

void ElementChoice::Close() {
  if (m_isOpen) Slide(0, kOutside);
  m_isOpen = false;
}

void ElementChoice::Slide(float from, float to) {
  Object& popup = object->Need<Object>("element_popup");
  const glm::vec3 place = popup.LocalPosition();
  const float unit = popup.Need<Widget>().UnitsPerPoint();
  popup.SetLocalPosition({from * unit, place.y, place.z});
  Tweens::Move(&popup, {.x = to * unit}, {0.3f});
  if (to == kOutside) In(0.3, "hide", [this] { object->SetActive(m_isOpen); });
}
