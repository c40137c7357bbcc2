#pragma once
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/scroll_list.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"

struct PackFace;

/// What is in a pack, with its picture, its price and the button that buys it. The popups that let players look into a
/// pack, one in the store and one in the menus, hold one each, above the widgets of a <packinformation>.
class PackInformation final : public Component {
 public:
  void Show(const PackFace& pack, std::function<void()> onBuy);

 private:
  void ShowContents(const PackFace& pack);

  Child<Label> m_txtPackHeader{this, "pack_header_text"};
  Child<Image> m_PackCard{this, "packcard"};
  Child<Object> m_DiscntSection{this, "discount_section"};
  Child<Label> m_txtDisnt{this, "disc_amt"};
  Child<ScrollList> m_objPackRewardScrollList{this, "VerticalScroll"};
  Child<Label> m_txtPrice{this, "Price"};
  Child<Button> m_btnGetNow{this, "get_now_btn"};
  Child<Object> m_txtGetNow{this, "get_now_text"};
  Child<Label> m_txtPurchased{this, "Purchased_text"};
};
