#pragma once
#include "engine/core/event.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "game/garage/money_price.h"

struct RobotAnimData;

/// Sells one move on the moves screen, for coins, cash or watching a video. It slides in over the head of the list.
class MoveBuySection final : public Component {
 public:
  Event<const MoneyPrice&> bought;
  Event<> videoWanted;
  Event<> closed;

  void Show(const RobotAnimData& move);
  void HideVideo() { m_objPlayVideoBtn->object->SetActive(false); }

  void Created() override;

 private:
  MoneyPrice m_coins, m_cash{.isCash = true};

  Child<Label> m_objBuyAnimNameText{this, "m_objBuyAnimNameText"};
  Child<Button> m_objBuyCoinsBtn{this, "m_objBuyCoinsBtn"};
  Child<Button> m_objBuyCashBtn{this, "m_objBuyCashBtn"};
  Child<Button> m_objPlayVideoBtn{this, "m_objPlayVideoBtn"};
  Child<Button> m_objStoreCloseBtn{this, "m_objStoreCloseBtn"};
  Child<Panel> m_objSaleTag{this, "m_objSaleTag"};
  Child<Label> m_objSaleText{this, "m_objSaleText"};
};
