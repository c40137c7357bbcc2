#pragma once
#include "engine/ui/controls/button.h"
#include "engine/ui/label.h"
#include "game/menu/i_screen.h"
#include "game/menu/pop_up_base.h"
#include "game/plugins/billing/billing_records.h"

class ContextualOfferSale;

/// The popup of the running contextual offer: what it holds, what it costs, and how long a limited deal goes on. The
/// player buys it, or discards it: a limited deal then stays in the top bar until its time is over. It opens over the
/// menu, the store and the modes with screens of their own; `ContextualOffersHandler` has the offer.
class ContextualOfferPoup final : public PopUpBase, public IScreen {
 public:
  // ---- As a popup ----
  void ShowPopup(ePopupType type, int index, int subIndex) override;
  void ShowScreen(int index, int subIndex) override;
  void UpdateScreen() override;
  void HideScreen() override { object->SetActive(false); }
  /// Asks whether the player wants to discard the offer.
  void HandleBackKey();

  void Enabled() override;
  void Start() override;
  void LateUpdate() override;
  void Disabled() override;

 private:
  void ShowPrice(const ContextualOfferSale& sale);
  void CountDown();
  /// The prices have come.
  void InAppDataReceived(const std::vector<SKUDetails>&, QVIAPErrorCodes) { UpdateScreen(); }
  /// He may have bought the cash that he lacked.
  void OnDelivered(const std::string& /*productId*/) { UpdateScreen(); }
  // ---- Buttons ----
  void CallbackGetNowBtnClicked();
  void GetMoreMoney(int missing);
  void CallbackVisitStoreBtnClicked();
  void HandleOfferClosePopup(bool isYes);

  Child<Object> m_transPackSection{this, "pack_section"};
  Child<Object> m_transTimerSection{this, "timer_section"};
  Child<Object> m_transDiscSection{this, "discount_section"};
  Child<Object> m_transOfferSection{this, "offer_section"};
  Child<Object> m_transIAPSection{this, "iap_section"};
  Child<Label> m_txtPackDesc{this, "pack_description"};
  Child<Label> m_txtDealTimer{this, "deal_timer"};
  Child<Label> m_txtDisc{this, "disc_amt"};
  Child<Label> m_OrignalCost{this, "original_cost"};
  Child<Label> m_OfferCost{this, "offer_cost"};
  Child<Label> get_now_text{this, "get_now_text"};  ///< the price stands in its place when it is for money
  Child<Label> price_value{this, "price_value"};
  Child<Label> m_OneTimeOfferText{this, "one_time_offer"};
  Child<Label> m_LimitedTimeOfferText{this, "limited_time_offer"};
  Child<Label> m_txtBalCash{this, "bal_cash"};
  Child<Button> m_btnGetNow{this, "get_now_btn"};
  Child<Button> m_btnVisitStore{this, "visit_store_btn"};
  Child<Button> m_objCloseButton{this, "popup_close_btn"};
};
