#include "game/garage/parts/part_filter_buttons.h"

#include "game/effects/showroom/animate_me.h"
#include "game/menu/base_screen.h"
#include "game/menu/screen_calls.h"

namespace {

const RegisterComponent<PartFilterButtons> s_class;

// By eLeague and by eElement.
constexpr std::array kMetals = {"Bronze", "Silver", "Gold", "Platinum"};
constexpr std::array kElements = {"Fire", "DarkMatter", "Electric", "Ice"};

}  // namespace

void PartFilterButtons::Describe(Members& m) { m("isSwitchSilent", isSwitchSilent); }

void PartFilterButtons::Created() {
  for (size_t i = 0; i < kButtons; ++i) {
    m_metals.buttons[i] = &object->Need<Toggle>(std::string("m_btn") + kMetals[i]);
    m_elements.buttons[i] = &object->Need<Toggle>(std::string("m_btn") + kElements[i]);
    m_starts[i] = &object->Need(fmt::format("m_trans{}StartPos", kMetals[i]));
    m_ends[i] = &object->Need(fmt::format("m_trans{}EndPos", kMetals[i]));
  }
}

void PartFilterButtons::Start() {
  for (size_t i = 0; i < kButtons; ++i) {
    m_metals.buttons[i]->changed.Add(
        [this, i](Control& button) { CallbackLeagueSelected(static_cast<eLeague>(i), button.IsOn()); });
    m_elements.buttons[i]->changed.Add(
        [this, i](Control& button) { CallbackElementalTypeSelected(static_cast<eElement>(i), button.IsOn()); });
  }
  m_btnPartCat->changed.Add(this, &PartFilterButtons::CallbackPartCatSelected);
}

void PartFilterButtons::Enabled() { AnimateMe::AnimationOver.Add(this, &PartFilterButtons::OnAnimOver); }
void PartFilterButtons::Disabled() { AnimateMe::AnimationOver.Remove(this, &PartFilterButtons::OnAnimOver); }

// ---- What the player chooses ----

void PartFilterButtons::CallbackPartCatSelected(Control& toggle) {
  if (!isSwitchSilent) ScreenCalls::PlayTap();
  toggle.IsOn() ? Choose(eLeague::ELEMENTAL, eElement::FIRE) : Choose(eLeague::BRONZE, eElement::NONE);
}

void PartFilterButtons::CallbackLeagueSelected(eLeague league, bool isOn) {
  if (!isOn) return;
  ScreenCalls::PlayTap();
  if (league != m_league) Choose(league, eElement::NONE);
}

void PartFilterButtons::CallbackElementalTypeSelected(eElement element, bool isOn) {
  if (!isOn || element == m_element) return;
  ScreenCalls::PlayTap();
  Choose(eLeague::ELEMENTAL, element);
}

void PartFilterButtons::Choose(eLeague league, eElement element) {
  chosen(league, element);
  Show(league, element);
  if (m_sliding.empty()) settled();
}

// ---- What they show ----

void PartFilterButtons::Show(eLeague league, eElement element) {
  m_league = league;
  m_element = element;
  const bool isElemental = league == eLeague::ELEMENTAL;
  m_transMetalSection->SetActive(!isElemental);
  m_transElementalSection->SetActive(isElemental);
  m_btnPartCat->SetOnSilently(isElemental);
  m_txtbtnPartCat->SetText(BaseScreen::GetValueText(isElemental ? "metal_text" : "rc5_name"));
  const Row& row = isElemental ? m_elements : m_metals;
  const auto selected = static_cast<size_t>(isElemental ? static_cast<int>(element) : static_cast<int>(league));
  row.buttons.at(selected)->SetOnSilently(true);
  RestructureUI(row, selected);
}

void PartFilterButtons::SetBronzeOnly(bool isBronzeOnly) {
  m_btnPartCat->object->SetActive(!isBronzeOnly);
  for (size_t i = 1; i < kButtons; ++i) m_metals.buttons[i]->object->SetActive(!isBronzeOnly);
}

void PartFilterButtons::RestructureUI(const Row& row, size_t selected) {
  m_sliding.clear();
  for (size_t i = 0; i < kButtons; ++i) {
    Object& button = *row.buttons[i]->object;
    const glm::vec3 place = (i <= selected ? m_starts : m_ends)[i]->LocalPosition();
    if (glm::distance(button.LocalPosition(), place) < 1) continue;
    AnimateMe* slide = button.Get<AnimateMe>();
    if (slide && button.IsActive()) {
      slide->InitAnimation(button.LocalPosition(), place, true);
      m_sliding.insert(button.Name());
    } else {
      button.SetLocalPosition(place);
    }
  }
}

void PartFilterButtons::OnAnimOver(const std::string& name) {
  if (m_sliding.erase(name) && m_sliding.empty()) settled();
}
