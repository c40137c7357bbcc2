#include "game/moregames/more_game_screen.h"

#include "engine/input/input.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/scroll_list.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/label.h"
#include "engine/ui/tint.h"
#include "game/menu/base_screen.h"
#include "game/moregames/more_game_ui_item.h"
#include "game/moregames/qv_more_game_manger.h"
#include "game/moregames/snap_controller.h"

namespace QVMoreGames {

static const RegisterComponent<MoreGameScreen> s_class;

void MoreGameScreen::Created() {
  m_btnClose->clicked.Add([this](Control&) { OnCloseBtnClick(); });
  m_btnLeft->clicked.Add([this](Control&) { ScrollToNext(true); });
  m_btnRight->clicked.Add([this](Control&) { ScrollToNext(false); });
  m_snapCont->OnCenterIndex.Add(this, &MoreGameScreen::OnCenterIndex);
  m_AdImage->SetText(BaseScreen::GetValueText("more_games_ad_text"));
}

/// The menu answers the back key when it comes up, and asks first whether this screen is open: so it closes only later.
void MoreGameScreen::Update() {
  if (Input::IsKeyReleased("Escape")) In<&MoreGameScreen::OnCloseBtnClick>(0.2);
}

void MoreGameScreen::ShowMoreGames(int index) {
  const auto& games = QVMoreGameManger::Instance().GameInfoList();
  for (const StructGameInfo& game : games) AddPage(game);
  if (games.size() < 2) {
    for (const Ref<Object> part : {m_btnLeft->object, m_btnRight->object, m_dotTrasform.Get()}) part->SetActive(false);
  }
  m_snapCont->Setup();
  m_snapCont->scrollToIndex(index);
}

void MoreGameScreen::AddPage(const StructGameInfo& game) {
  Object::Copy(*m_objMoreGamePageTemplate, m_ScrollView->Holder())->Need<MoreGameUIItem>().SetData(game);
  Object::Copy(*m_ToggleObj, m_dotTrasform);
}

void MoreGameScreen::ScrollToNext(bool bLeftMove) {
  if (m_snapCont->bIsSnapOver()) m_snapCont->ScrollToNext(bLeftMove);
  QVMoreGameManger::Instance().SetMoreGameShown(m_snapCont->CurrentSelectedIndex());
}

void MoreGameScreen::OnCenterIndex(int index) {
  const StructGameInfo& game = QVMoreGameManger::Instance().GameInfoList().at(static_cast<size_t>(index));
  SetTint(m_btnLeft->object->Need("sign"), game.m_ArrowColor);
  SetTint(m_btnRight->object->Need("sign"), game.m_ArrowColor);
  SetTint(m_btnClose->object->Need("sign"), game.m_CloseBtnColor);
  for (Object* dot : m_dotTrasform->Children()) {
    dot->Need<Toggle>().SetOn(dot->SiblingIndex() == index);
    SetTint(*dot, game.m_DotUnSelectedColor);
    SetTint(dot->Need("mark"), game.m_DotSelectedColor);
  }
  m_AdImage->object->SetActive(game.m_bShowAd);
}

void MoreGameScreen::OnCloseBtnClick() { QVMoreGameManger::Instance().Close(); }

}  // namespace QVMoreGames
