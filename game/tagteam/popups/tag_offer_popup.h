#pragma once
#include "game/menu/i_screen.h"
#include "game/menu/popup_message_screen.h"
#include "game/store/popups/offered_robot.h"
#include "game/tagteam/roster_sale.h"

/// Sells one of the two robots of the roster screen. The new robot joins the roster at once.
class TagOfferPopup final : public PopupMessageScreen, public IScreen {
 public:
  /// `kind` is one of `RosterSale::Kind`.
  void ShowScreen(int kind, int subIndex) override;
  void HideScreen() override { object->SetActive(false); }

  void Start() override;

 private:
  void OnClaimClicked();

  std::optional<RosterSale> m_sale;

  Child<OfferedRobot> m_robot{this, "offered_robot"};
};
