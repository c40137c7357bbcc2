#include "game/earlier/preview_on_cards.h"

#include "game/earlier/fighter_card.h"
#include "game/menu/main_controller.h"
#include "game/menu/screen_calls.h"

static const RegisterComponent<PreviewOnCards> s_class;

void PreviewOnCards::Start() {
  m_btnInfo->changed.Add([this](Control& toggle) { m_objFightButton->SetActive(!toggle.IsOn()); });
  _transinfosection->clicked.Add([this](Control&) { m_btnInfo->SetOn(false); });
}

void PreviewOnCards::Show() { FighterCard::ShowPair(*object); }

bool PreviewOnCards::IsShownAgain() {
  const MainController& menu = ScreenCalls::Menu();
  return menu.PreviousScreenName() == menu.CurrentScreenName();
}
