/*
 * Sells boosts for the team's empty slots before a fight. m_sale holds the current offers, and the
 * cards, prices and buttons are drawn from it. A purchase equips the boosts and then goes through
 * ShowPurchase, which generates new offers, so whatever the reports need has to be read from
 * m_sale beforehand. Buying leaves the popup open; the fight has its own button.
 */
#include "game/tagteam/popups/tag_equip_boost_popup.h"

#include "engine/content/content_check.h"
#include "game/arena/boost_shop/boost_place.h"
#include "game/menu/popup_host.h"
#include "game/menu/screen_calls.h"
#include "game/robots/player_robot_info.h"
#include "game/state/labels/globals_labels.h"
#include "game/state/purse/user_data.h"
#include "game/tagteam/screens/tag_calls.h"
#include "game/tagteam/screens/tag_prefight_screen.h"
#include "game/tagteam/screens/tag_robot_card.h"
#include "game/tagteam/screens/tag_ui_controller.h"
#include "game/tagteam/tag_events.h"
#include "game/tagteam/tag_progression_controller.h"

namespace {

const RegisterComponent<TagEquipBoostPopup> s_class;
// One number counts the boost slots, the cards and the robots shown: slot i belongs to the robot
// at place i of the roster.
constexpr int kSlots = BoostSystem::MAX_BOOST_COUNT;
const ContentQuestions s_questions([](ContentCheck& check) { check.Wants("text", "status_equipped"); });

}  // namespace

void TagEquipBoostPopup::Start() {
  PopupMessageScreen::Start();
  for (int i = 0; i < kSlots; ++i) {
    CardOf(i).Need<Button>("equip_btn").clicked.Add([this, i](Control&) { CallbackEquipBtnClicked(i); });
  }
  equip_all_btn->clicked.Add([this](Control&) { CallbackEquipAllBtnClicked(); });
  object->Need<Button>("fight_btn").clicked.Add([](Control&) {
    ScreenCalls::PlayTap();
    TagCalls::GoToFight();
  });
  object->Need<Button>("popup_close_btn").clicked.Add([](Control&) {
    ScreenCalls::PlayTap();
    PopupHost::Hide(ePopupType::TAG_EQUIP_BOOST_POPUP);
    TagEvents::SendHelpAction(TagEvents::kFightPopup, {"Buff", "Close"});
  });
  HideScreen();
}

void TagEquipBoostPopup::ShowScreen(int, int) {
  object->SetActive(true);
  ChangSpriteTextObject();
  const auto& roster = TagProgressionController::Instance().m_lstRosterRobots;
  for (size_t i = 0; i < kSlots; ++i) {
    // The roster must hold at least kSlots robots, as at() throws for a missing one.
    CardOf(static_cast<int>(i)).Need<TagRobotCard>("robot").ShowOwn(*roster.at(i).r_playerRobotInfo);
  }
  ShowOffers();
}

// The offers have to be generated before anything is drawn, since slots and prices are read from
// them. The common price appears only from 2 offered slots on.
void TagEquipBoostPopup::ShowOffers() {
  m_sale.GenerateOffers();
  for (int i = 0; i < kSlots; ++i) ShowSlot(i);
  const bool isShown = m_sale.OfferedSlots() > 1;
  pricing_section->object->SetActive(isShown);
  equip_all_btn->object->SetActive(isShown);
  pricing_section->Show(m_sale.CostOfAll());
}

void TagEquipBoostPopup::ShowSlot(int slot) {
  Object& card = CardOf(slot);
  // INVALID means that nothing is on offer for the slot; the card then shows the boost already
  // fitted, marked as equipped, and hides its button.
  const eTappableBuff offered = m_sale.OfferFor(slot);
  const bool isOffered = offered != eTappableBuff::INVALID;
  const eTappableBuff fitted = UserData::Instance().m_BoostSystem.m_PlayerBoosts[static_cast<size_t>(slot)];
  ShowBoost(card.Need("boost_bg"), isOffered ? offered : fitted);
  card.Need<Label>("boost_qty").SetText(isOffered ? Globals::GetQuantityText(TagBoostSale::Quantity()) : "");
  card.Need("equip_btn").SetActive(isOffered);
  card.Need<Button>("equip_btn").SetText(std::to_string(m_sale.CostFor(slot)));
  card.Need<Label>("boost_equip_purchase_txt").SetText(isOffered ? "" : GetValueText("status_equipped"));
}

void TagEquipBoostPopup::ShowPurchase() {
  ShowOffers();
  // The screen behind the popup shows the boosts as well, but it may not be there.
  if (auto* screen = TagUIController::Find().Screen<TagPrefightScreen>()) screen->ShowPurchases();
}

void TagEquipBoostPopup::CallbackEquipBtnClicked(int slot) {
  ScreenCalls::PlayTap();
  // Price and boost are both read before the purchase: ShowPurchase replaces the offers, and the
  // reports would then tell of the next boost.
  const int price = m_sale.CostFor(slot);
  if (!TagCalls::CanPay(price, "TagEquipBoostPopup")) return;
  const eTappableBuff boost = m_sale.OfferFor(slot);
  m_sale.Equip(slot);
  ShowPurchase();  // with new offers
  TagEvents::SendHelpSale(TagEvents::kFightPopup, {"Buff", "Buff", fmt::format("Buff_{}", slot)}, price);
  TagEvents::SendBoosts({boost}, price);
}

void TagEquipBoostPopup::CallbackEquipAllBtnClicked() {
  ScreenCalls::PlayTap();
  const int price = m_sale.CostOfAll().cost;
  if (!TagCalls::CanPay(price, "TagEquipBoostPopup")) return;
  std::vector<eTappableBuff> boosts;
  // Collects the offered boosts while m_sale still has them; slots without an offer are skipped,
  // so the report lists only what was bought.
  for (int slot = 0; slot < kSlots; ++slot) {
    if (m_sale.OfferFor(slot) != eTappableBuff::INVALID) boosts.push_back(m_sale.OfferFor(slot));
  }
  m_sale.EquipAll();
  ShowPurchase();
  TagEvents::SendHelpSale(TagEvents::kFightPopup, {"Buff", "Buff_All"}, price);
  TagEvents::SendBoosts(boosts, price);
}
