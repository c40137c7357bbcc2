#include "game/garage/moves/move_buy_section.h"

#include "game/garage/garage_calls.h"
#include "game/garage/moves/move_names.h"
#include "game/garage/moves/ugui_byor_anim_container.h"
#include "game/robots/robot_anims.h"
#include "game/state/globals.h"

static const RegisterComponent<MoveBuySection> s_class;

void MoveBuySection::Created() {
  m_objBuyCoinsBtn->clicked.Add([this](Control&) { bought(m_coins); });
  m_objBuyCashBtn->clicked.Add([this](Control&) { bought(m_cash); });
  m_objPlayVideoBtn->clicked.Add([this](Control&) { videoWanted(); });
  m_objStoreCloseBtn->clicked.Add([this](Control&) { closed(); });
}

void MoveBuySection::Show(const RobotAnimData& move) {
  m_coins.amount = move.m_iPriceInCoins;
  m_cash.amount = move.m_iPriceInCash;
  object->SetActive(true);
  m_objBuyAnimNameText->SetText(MoveNames::InShop(move));
  for (const auto& [button, price] : {std::pair(m_objBuyCoinsBtn.Get(), m_coins), {m_objBuyCashBtn.Get(), m_cash}}) {
    button->object->SetActive(price.amount > 0);
    button->SetText(price.Text());
  }
  m_objPlayVideoBtn->object->SetActive(Globals::gSupersonicEnable && m_coins.IsCheap() && m_cash.IsCheap() &&
                                       GarageCalls::IsVideoOffered("FREE_MOVES"));
  ShowSaleTag(move, *m_objSaleTag, *m_objSaleText);
  if (move.m_Discount != "-1") m_objSaleText->SetText(move.m_Discount);
}
