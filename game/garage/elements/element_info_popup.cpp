#include "game/garage/elements/element_info_popup.h"

#include "game/garage/parts/workbench.h"
#include "game/menu/main_controller.h"
#include "game/menu/popup_type.h"
#include "game/menu/screen_calls.h"

static const RegisterComponent<ElementInfoPopup> s_class;

void ElementInfoPopup::Start() {
  BaseScreen::Start();
  popup_close_btn->clicked.Add([](Control&) {
    ScreenCalls::PlayTap();
    ScreenCalls::Menu().HideCustomPopUp(ePopupType::ELEMENT_INFO_POPUP);
  });
  HideScreen();
}

void ElementInfoPopup::ShowScreen(int, int) {
  object->SetActive(true);
  ChangSpriteTextObject();
  const int set = Workbench::IsElementalLeagueOpen() ? 2 : 1;
  const auto line = [set](int number) { return GetValueText(fmt::format("element_desc{}_{}", set, number)); };
  element_info_header->SetText(GetValueText(fmt::format("element_info_header{}", set)));
  element_desc->SetText(fmt::format("{}\n{}\n{}", line(1), line(2), line(3)));
  element_info->SetText(set == 1 ? GetValueText("element_info") : "");
}
