#pragma once
#include "engine/ui/controls/button.h"
#include "game/menu/i_screen.h"
#include "game/menu/popup_message_screen.h"
#include "game/store/offers/cash_sale.h"
#include "game/store/popups/offered_robot.h"

NAMED_ENUM(OFFER_TYPE, LEGEND, BYOR)

/// Sells one robot for cash where the player chooses a robot for a live event or a league: one of the catalogue, or one
/// that was built for him. Those screens have a tile for each of `RobotOffersHandler`'s two offers; they note them here
/// and open the popup, ROBOT_OFFER_POPUP of their scene's controller.
class RobotOfferPopup final : public PopupMessageScreen, public IScreen {
 public:
  // Null when there is none.
  static inline const LegendOfferInfo* m_objLegendInfo = nullptr;
  static inline const BYOROfferInfo* m_objBYORInfo = nullptr;
  /// The tile that was tapped.
  static inline OFFER_TYPE m_eSelOfferType = OFFER_TYPE::LEGEND;

  void ShowScreen(int index, int subIndex) override;
  void UpdateScreen() override;
  void HideScreen() override { object->SetActive(false); }

  void Start() override;

 private:
  void CallbackGetNowBtnClicked();
  void CallbackCloseBtnClicked();

  std::optional<CashSale> m_sale;

  Child<OfferedRobot> m_robot{this, "offered_robot"};
  Child<Button> m_btnGetNow{this, "get_now_btn"};
  Child<Button> m_btnClose{this, "popup_close_btn"};
};
