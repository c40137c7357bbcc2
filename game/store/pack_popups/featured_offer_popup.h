#pragma once
#include "engine/ui/controls/button.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/menu/i_screen.h"
#include "game/menu/pop_up_base.h"
#include "game/plugins/billing/billing_records.h"

struct PackFace;

/// One arrangement of the popup below. The table of featured packs chooses among them.
class UiLayout final : public Component {
 public:
  void Show(const PackFace& pack);

  Child<Button> CloseButton{this, "CloseButton"}, infoButton{this, "infoButton"}, GetNowButton{this, "GetNowButton"};

 private:
  Child<Object> transDiscSection{this, "transDiscSection"};
  Child<Label> txtDisc{this, "txtDisc"};
  Child<Label> txtIAPPrice{this, "txtIAPPrice"};
  Child<Image> PopupImg{this, "PopupImg"};
  Child<Label> PackName{this, "PackName"};
};

/// Sells the pack that FeaturedOfferManager has chosen for the home screen. Where several come in turn, it opens again
/// when it has closed or its purchase has ended.
class FeaturedOfferPopup final : public PopUpBase, public IScreen {
 public:
  void ShowPopup(ePopupType /*type*/, int index, int subIndex) override { ShowScreen(index, subIndex); }
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override { object->SetActive(false); }
  void HandleBackKey();

  void Start() override;
  void Enabled() override;
  void Disabled() override;

 private:
  /// The prices have come.
  void InAppDataReceived(const std::vector<SKUDetails>&, QVIAPErrorCodes) { ShowScreen(0, 0); }

  std::vector<UiLayout*> m_LstLayout;
};
