#include "game/garage/paint/paint_buy_section.h"

#include "game/garage/garage_calls.h"
#include "game/garage/paint/paint_price.h"
#include "game/robots/color_pack_info.h"
#include "game/state/globals.h"

static const RegisterComponent<PaintBuySection> s_class;

void PaintBuySection::Created() {
  for (const Ref<Button> button : {m_objBuyCoinsBtn.Get(), m_objBuyCashBtn.Get()}) {
    button->clicked.Add([this](Control&) { bought(); });
  }
  m_objPlayVideoBtn->clicked.Add([this](Control&) { videoWanted(); });
  m_objBuyCloseBtn->clicked.Add([this](Control&) { closed(); });
}

void PaintBuySection::Show(const ColorPack& pack) {
  const MoneyPrice price = PaintPrice::Of(pack).value_or(MoneyPrice{});
  object->SetActive(true);
  m_objBuyCoinsBtn->object->SetActive(!price.isCash);
  m_objBuyCashBtn->object->SetActive(price.isCash);
  (price.isCash ? m_objBuyCashBtn : m_objBuyCoinsBtn)->SetText(price.Text());
  m_objPlayVideoBtn->object->SetActive(Globals::gSupersonicEnable && price.IsCheap() &&
                                       GarageCalls::IsVideoOffered("FREE_PAINT"));
  m_objSaleTag->SetActive(pack.m_bIsOnSale);
  m_objSaleText->SetText(pack.m_strDiscountText);
  m_objBuyColor1->tint = pack.m_objColor1;
  m_objBuyColor2->tint = pack.m_objColor2;
  m_objBuyColor3->tint = pack.m_objColor3;
}
