/*
 * Shows a robot on sale for the team roster and sells it. ShowScreen looks the sale up by its kind
 * and keeps it in m_sale for the click that follows. A claim first checks for a free slot, then
 * for enough cash, and only then buys, reports and adds the robot to the roster screen.
 */
#include "game/tagteam/popups/tag_offer_popup.h"

#include "engine/ui/controls/button.h"
#include "game/assets/asset_bundles.h"
#include "game/menu/popup_host.h"
#include "game/menu/screen_calls.h"
#include "game/menu/shortfall.h"
#include "game/robots/built_robots.h"
#include "game/sound/sound_effect.h"
#include "game/tagteam/screens/tag_roster_screen.h"
#include "game/tagteam/screens/tag_ui_controller.h"
#include "game/tagteam/tag_events.h"

static constexpr ePopupType kThis = ePopupType::TAG_OFFER_POPUP;
static const RegisterComponent<TagOfferPopup> s_class;

void TagOfferPopup::Start() {
  PopupMessageScreen::Start();
  object->Need<Button>("get_now_btn").clicked.Add([this](Control&) { OnClaimClicked(); });
  object->Need<Button>("popup_close_btn").clicked.Add([](Control&) {
    ScreenCalls::Play(SoundEffect::Button_Tap_Positive);
    PopupHost::Hide(kThis);
  });
  HideScreen();
}

void TagOfferPopup::ShowScreen(int kind, int) {
  m_sale = RosterSale::Find(static_cast<RosterSale::Kind>(kind));
  // The offer may be gone by now; hiding at once keeps the button from working without a sale.
  if (!m_sale) return PopupHost::Hide(kThis);
  object->SetActive(true);
  ChangSpriteTextObject();
  m_robot->Show({.picture = AssetBundles::LoadResource<Picture>(m_sale->popupPicture),
                 .name = m_sale->name,
                 .rank = m_sale->price.m_Rank,
                 .league = m_sale->league,
                 .element = m_sale->element,
                 .percent = m_sale->price.m_Discount,
                 .originalCost = m_sale->price.m_Cost,
                 .cost = m_sale->price.m_DiscountedCost});
  ScreenCalls::Play(SoundEffect::Pop_up);
  TagEvents::SendRosterSale("Pop_Up", *m_sale);
}

void TagOfferPopup::OnClaimClicked() {
  ScreenCalls::PlayTap();
  TagEvents::SendRosterSale("Get_Now", *m_sale);
  // Only built robots need a slot. This comes before the popup is hidden, so the offer stays open
  // behind the warning.
  if (m_sale->kind == RosterSale::BUILT && Globals::AllBYORSlotsUsed()) {
    return ScreenCalls::Tell("warning_title", "all_slots_occupied_text");
  }
  // A copy, so that the purchase doesn't depend on the popup's state once it is hidden.
  const RosterSale sale = *m_sale;
  PopupHost::Hide(kThis);
  if (sale.Missing() > 0) {
    // The last text names the offer: kind 1 with offer 7 gives "OFFER1_7".
    return Shortfall::Show(eStoreType::CASH, sale.Missing(), "TagRosterScreen",
                           fmt::format("OFFER{}_{}", static_cast<int>(sale.kind), sale.price.m_OfferID));
  }
  const std::optional<RosterSale::Bought> bought = sale.Buy();
  // A failed purchase is neither reported nor added to the roster.
  if (!bought) return;
  TagEvents::SendRosterSaleDone(sale, *bought);
  PopupHost::UpdateUserData();
  if (auto* roster = TagUIController::Find().Screen<TagRosterScreen>()) {
    roster->AddOfferRobotToRosterList(bought->robotName);
  }
}
