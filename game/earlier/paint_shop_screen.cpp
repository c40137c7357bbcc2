#include "game/earlier/paint_shop_screen.h"

static const RegisterComponent<PaintShopScreen> s_class;

static constexpr float kSecondsToName = 0.1f;

void PaintShopScreen::Created() {
  PaintShopScreen_UGUI::Created();
  left_arrow->clicked.Add([this](Control&) { GoOn(-1); });
  right_arrow->clicked.Add([this](Control&) { GoOn(1); });
}

void PaintShopScreen::ShowPlaces() {
  PaintShopScreen_UGUI::ShowPlaces();
  const int place = static_cast<int>(m_eCurrBodyColorOption);
  m_objBodyPartScrollList->ScrollToItem(place, kSecondsToName);
  left_arrow->SetInteractable(place > 0);
  right_arrow->SetInteractable(place + 1 < m_objBodyPartScrollList->Count());
}

/// Its own button does the rest.
void PaintShopScreen::GoOn(int places) {
  const size_t place = static_cast<size_t>(static_cast<int>(m_eCurrBodyColorOption) + places);
  m_places->Children().at(place)->Need<RadioButton>().SetOn(true);
}
