/*
 * Sells a mix of boosts after a lost fight. The last fight's result says how many of each kind,
 * and the labels, the price and the purchase all ask for that same number, so the result must not
 * change while the popup is open. A purchase closes the popup.
 */
#include "game/tagteam/popups/tag_mix_boost_popup.h"

#include "engine/ui/controls/button.h"
#include "game/menu/popup_host.h"
#include "game/menu/screen_calls.h"
#include "game/state/labels/globals_labels.h"
#include "game/tagteam/screens/tag_calls.h"
#include "game/tagteam/tag_boost_sale.h"
#include "game/tagteam/tag_events.h"

namespace {

constexpr ePopupType kThis = ePopupType::TAG_MIX_BOOST_POPUP;
const RegisterComponent<TagMixBoostPopup> s_class;

/// Of each kind, as the lost fight says.
int Quantity() { return TagResult::Instance().Last().fight.showMixBoost; }

}  // namespace

void TagMixBoostPopup::Start() {
  PopupMessageScreen::Start();
  object->Need<Button>("equip_all_btn").clicked.Add([this](Control&) { CallbackEquipAllBtnClicked(); });
  object->Need<Button>("popup_close_btn").clicked.Add([](Control&) {
    ScreenCalls::PlayTap();
    PopupHost::Hide(kThis);
    TagEvents::SendHelpAction(TagEvents::kFightPopup, {"Mix_Buff", "Close"});
  });
  HideScreen();
}

void TagMixBoostPopup::ShowScreen(int, int) {
  object->SetActive(true);
  ChangSpriteTextObject();
  // The four labels get the same text, as the mix holds equally many of each kind.
  for (int i = 0; i < 4; ++i) {
    object->Need<Label>(fmt::format("boost_{}_qty", i)).SetText(Globals::GetQuantityText(Quantity()));
  }
  pricing_section->Show(TagBoostSale::CostOfMix(Quantity()));
}

void TagMixBoostPopup::CallbackEquipAllBtnClicked() {
  ScreenCalls::PlayTap();
  const int price = TagBoostSale::CostOfMix(Quantity()).cost;
  // Without enough cash nothing is bought and the popup stays open.
  if (!TagCalls::CanPay(price, "TagMixBoostPopup")) return;
  TagBoostSale::BuyMix(Quantity());
  PopupHost::UpdateUserData();
  PopupHost::Hide(kThis);
  TagEvents::SendHelpSale(TagEvents::kFightPopup, {"Mix_Buff"}, price);
}
