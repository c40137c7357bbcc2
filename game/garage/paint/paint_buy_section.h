#pragma once
#include "engine/core/event.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"

struct ColorPack;

/// Sells one colour pack in the paint shop, for money or for watching a video. It slides in over the choice of places
/// and finishes.
class PaintBuySection final : public Component {
 public:
  Event<> bought;
  Event<> videoWanted;
  Event<> closed;

  /// For a pack that is sold.
  void Show(const ColorPack& pack);
  void HideVideo() { m_objPlayVideoBtn->object->SetActive(false); }

  void Created() override;

 private:
  Child<Button> m_objBuyCoinsBtn{this, "m_objBuyCoinsBtn"};
  Child<Button> m_objBuyCashBtn{this, "m_objBuyCashBtn"};
  Child<Button> m_objPlayVideoBtn{this, "m_objPlayVideoBtn"};
  Child<Button> m_objBuyCloseBtn{this, "m_objBuyCloseBtn"};
  Child<Object> m_objSaleTag{this, "m_objSaleTag"};
  Child<Label> m_objSaleText{this, "m_objSaleText"};
  Child<Panel> m_objBuyColor1{this, "m_objBuyColor1"};
  Child<Panel> m_objBuyColor2{this, "m_objBuyColor2"};
  Child<Panel> m_objBuyColor3{this, "m_objBuyColor3"};
};
