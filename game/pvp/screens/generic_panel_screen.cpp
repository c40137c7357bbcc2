#include "game/pvp/screens/generic_panel_screen.h"

static const RegisterComponent<GenericPanelScreen> s_class;

void GenericPanelScreen::ShowScreen(int index, int subIndex) {
  if (index != 0) m_iIndex = index;
  if (subIndex != 0) m_iSubIndex = subIndex;
  object->SetActive(true);
}
