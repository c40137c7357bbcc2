#include "game/pvp/screens/league_reward_page.h"

#include "game/menu/base_screen.h"
#include "game/menu/menu_layouts.h"

void LeagueRewardPage::Show(const LeagueView& view) {
  object->SetActive(true);
  ShowAround(view);
  if (m_list->Count() > 0) return;
  m_list->SetOffset(0);
  Fill(view);
  BaseScreen::ChangSpriteTextObject(m_list->Holder());  // fonts of the language
}

Object* LeagueRewardPage::AddRow(const char* layout) {
  Object* row = CreateFromResource(layout);
  if (row) m_list->Add(row);
  return row;
}
