#include "game/rewards/inbox/panel_menu_item_object.h"

#include "game/menu/popup_message_screen.h"
#include "game/state/labels/globals_labels.h"
#include "game/state/labels/globals_text.h"

static const RegisterComponent<PanelMenuItemObject> s_class;

void PanelMenuItemObject::Created() {
  m_picture->clicked.Add([this](Control&) { OnItemClicked(); });
}

void PanelMenuItemObject::SetItem(const RewardItem& item, bool claimed) {
  m_item = item;
  m_badge->Show(item);
  m_qty->SetText(Globals::GetQuantityText(item.m_quantity));
  RefreshClaimed(claimed);
}

void PanelMenuItemObject::OnItemClicked() {
  std::vector<std::string> lines = Globals::Split(Globals::GetTooltipText(m_item.m_type, m_item.m_name), '\n');
  lines.resize(2);
  PopupMessageScreen::ShowTooltip(object, lines[0], lines[1]);
}
