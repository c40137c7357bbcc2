#pragma once
#include "engine/ui/controls/button.h"
#include "engine/ui/label.h"
#include "game/arena/boost_shop/boost_trade.h"
#include "game/menu/i_screen.h"
#include "game/menu/popup_message_screen.h"

class InGameController;

/// The shop of boosts. The menus open it before a fight, also from the result of one, and an arena before a fight
/// begins anew. Afterwards the player goes on to where he was going.
class TappableBuffPopUpScreen final : public PopupMessageScreen, public IScreen {
 public:
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override { object->SetActive(false); }
  /// Where teams fight, the slot to fill.
  void SetBuffIndex(int slot) { m_BuffIndex = slot; }
  /// The cross and the back key.
  void CallBackCloseTappableBuffScreen();

  void Start() override;

 private:
  void BindRow(eTappableBuff boost);
  void UpdateBuffStatusInPopUp();
  void ShowRow(eTappableBuff boost);
  int Slot() const;
  eTappableBuff BoostInSlot() const;
  bool IsEquipped(eTappableBuff boost) const;

  void Choose(eTappableBuff boost);
  void Take(eTappableBuff boost);
  void OfferMoney(BoostTrade::Means means);
  void OpenStore(BoostTrade::Means means);
  /// Both hide the shop until he answers.
  void Ask(const std::string& title, const std::string& message, std::function<void()> onYes);
  void Tell(const std::string& message);
  void GoOn(bool hasTaken);

  Ref<InGameController> m_objIGController;  // only in an arena
  Child<Object> m_panel{this, "tappableBuffPopUp"};
  Child<Label> m_header{this, "tappable_buff_header"};
  Child<Button> m_closeButton{this, "popup_close_btn"};
  int m_BuffIndex = 0;
};
