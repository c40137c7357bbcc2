#include "game/moregames/more_game_ui_item.h"

#include "device/web_pages.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/menu/base_screen.h"
#include "game/moregames/struct_game_info.h"

namespace QVMoreGames {

static const RegisterComponent<MoreGameUIItem> s_class;

void MoreGameUIItem::Created() {
  _openURLBtn->clicked.Add(this, &MoreGameUIItem::OnOpenURLClick);
  _downloadBtn->clicked.Add(this, &MoreGameUIItem::OnOpenURLClick);
}

void MoreGameUIItem::SetData(const StructGameInfo& game) {
  m_storePage = game.m_GooglePlayStoreLink;
  _image->SetPicture(game.m_Image);
  _image->SizeToPicture();
  _downloadBtn->SetTint(game.m_DownloadBtnColor);
  // The news name one of the game's texts, or bring their own.
  const std::string text = BaseScreen::GetValueText(game.m_DownloadBtnTxt);
  auto* caption = &_downloadBtn->object->Need<Label>("caption");
  caption->SetText(text == "NULL" ? game.m_DownloadBtnTxt : text);
  caption->SetColor(game.m_DownloadBtnTxtColor);
}

void MoreGameUIItem::OnOpenURLClick(Control&) { OpenWebPage(m_storePage); }

}  // namespace QVMoreGames
