#pragma once
#include "engine/ui/controls/button.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/menu/i_screen.h"
#include "game/menu/pop_up_base.h"
#include "game/plugins/billing/billing_records.h"
#include "game/store/offers/cash_sale.h"
#include "game/store/offers/offered_pack.h"

/// The popup of one of the home screen's deals: `TitleOffersHandler::m_objSelOffer`. It sells a robot or a part for
/// cash, or a pack of the store with a bonus. The deal's tile opens it, and from time to time one opens by itself.
class TitleOfferPoup final : public PopUpBase, public IScreen {
 public:
  void ShowPopup(ePopupType type, int index, int subIndex) override;
  void ShowScreen(int index, int subIndex) override;
  void UpdateScreen() override;
  void HideScreen() override;
  void HandleBackKey();

  void Start() override;
  void Enabled() override;
  void LateUpdate() override;
  void Disabled() override;

 private:
  /// The prices have come.
  void InAppDataReceived(const std::vector<SKUDetails>&, QVIAPErrorCodes) { UpdateScreen(); }
  void ShowColors(const char* kind) const;
  void ShowSale();
  void ShowPart(const CPart& part) const;
  void ShowPack();
  void CallbackGetNowBtnClicked();
  void OnCloseButtonClicked();

  // What is on offer: one of the two. The player pays what he sees, also when the price has changed behind it.
  std::optional<CashSale> m_sale;
  std::optional<OfferedPack> m_pack;

  Child<Label> m_txtPackHeader{this, "pack_header_text"};
  Child<Label> m_txtPackDesc{this, "pack_description"};
  Child<Label> m_txtName{this, "offer_name"};
  // One of three pictures. That of a part stands before its league.
  Child<Image> m_robotImage{this, "robot_img"};
  Child<Object> m_transPartOffer{this, "part_offer"};
  Child<Image> m_packImage{this, "pack_img"};
  // A robot or part: how strong it is. A pack: how much is in it.
  Child<Object> m_btnRankBg{this, "RankBg"};
  Child<Label> m_txtRank{this, "rank"};
  Child<Label> m_txtMaxRank{this, "max_rank"};
  Child<Object> m_transIAPPackOffer{this, "iap_pack_offer"};
  Child<Label> m_txtQuantity{this, "orginal_qty"};
  Child<Label> m_txtBonus{this, "bonus_qty"};
  Child<Label> m_btnTimer{this, "timer_bg"};
  Child<Label> m_btnLimitPurchase{this, "limit_purchase"};
  // What it costs, in cash or money.
  Child<Object> m_transDiscSection{this, "discount_section"};
  Child<Object> m_transOfferSection{this, "offer_section"};
  Child<Label> m_txtDisc{this, "disc_amt"};
  Child<Label> m_OrignalCost{this, "original_cost"};
  Child<Label> m_OfferCost{this, "offer_cost"};
  Child<Label> m_txtIAPPrice{this, "price_value"};
  Child<Button> m_btnGetNow{this, "get_now_btn"};
  Child<Button> m_objCloseButton{this, "popup_close_btn"};
};
