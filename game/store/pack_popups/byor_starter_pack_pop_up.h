#pragma once
#include <string>

#include "engine/ui/controls/button.h"
#include "engine/ui/label.h"
#include "game/menu/i_screen.h"
#include "game/menu/pop_up_base.h"
#include "game/plugins/billing/billing_records.h"

/// Sells the starter packs of the player's tier while they are new. It opens by itself on the home screen, at most once
/// in some hours, and from a button in the garage.
class ByorStarterPackPopUp final : public PopUpBase, public IScreen {
 public:
  /// Whether it is to open by itself now. Then the pause until the next time begins.
  static bool CheckForFeaturedStarterPackPopup();

  void ShowPopup(ePopupType /*type*/, int index, int subIndex) override { ShowScreen(index, subIndex); }
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override;
  /// The cross, and the back key.
  void CallBackOnClickNo();

  void Start() override;
  void Enabled() override;
  void Update() override;
  void Disabled() override;

 private:
  void UpdatePopUpData();
  void OnDelivered(const std::string& /*productId*/) { UpdatePopUpData(); }
  /// The prices have come.
  void InAppDataReceived(const std::vector<SKUDetails>&, QVIAPErrorCodes) { UpdatePopUpData(); }
  static void Close();

  Child<Object> deals{this, "deals"};
  Child<Label> m_ObjTimerText{this, "timer_txt"};
  Child<Button> m_transCloseBtn{this, "popup_close_btn"};
};
