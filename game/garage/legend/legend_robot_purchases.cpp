// How the store of stock robots sells them.
#include "game/career/upper_offers.h"
#include "game/garage/legend/legend_robot_selection_screen_ugui.h"
#include "game/garage/upgrade/upgrade_events.h"
#include "game/menu/main_controller.h"
#include "game/menu/popup_type.h"
#include "game/menu/screen_calls.h"
#include "game/menu/shortfall.h"
#include "game/reports/spending_reports.h"
#include "game/robots/robots_info.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/reward_codes.h"
#include "game/state/purse/user_data.h"
#include "game/state/screen_return.h"

namespace {

using namespace ScreenCalls;
using enum eLegendCurrency;

void SendPurchase(const LegendRobotOffer& offer, eLegendCurrency currency) {
  const int amount = offer.PriceIn(currency);
  Payment payment = currency == COINS  ? Payment::Coins(amount)
                    : currency == CASH ? Payment::Cash(amount)
                                       : Payment::Shards(amount);
  // Reports of this store know the purse's shards, not those of the card that paid.
  if (currency == SHARDS) payment.balance = UserData::Instance().m_objBalance.Shards();
  payment.Send("Legend", fmt::format("Robot_Buy;{};{};;;;;;;;Sink", UpgradeEvents::Progress(), offer.robotName));
  const RewardItem bought{eRewardType::Legend, offer.robotName + "-" + NameOf(offer.league), 1};
  const bool isOnWayToFight = Globals::Equals(Menu().PreviousScreenName(), "none") && Globals::GetScreenBackInfo();
  isOnWayToFight ? PlayerWalletQVA::SendMaterialBuyQVA(payment, bought)
                 : PlayerWalletQVA::SendMaterialBuyQVA(payment, bought, "Garage_Screen");
}

void ShowOfferForBuyers() {
  if (UpperOffers::IsOfferAvailable(ePlacement::LEGEND, eConditionType::BOUGHT_LEGEND)) {
    Menu().ShowCustomPopUp(ePopupType::CONTEXTUAL_OFFER_POPUP);
  }
}

}  // namespace

void LegendRobotSelectionScreen_UGUI::Buy(eLegendCurrency currency) {
  const std::optional<LegendRobotOffer> offer = LegendRobotOffer::Find(m_sSelectedRobotName, m_eSelectedLeague);
  if (!offer || offer->PriceIn(currency) <= 0) return;
  PlayTap();
  if (const int missing = offer->MissingIn(currency); missing > 0) {
    if (currency == SHARDS) return Tell("", "insufficient_carboncore_text");
    return Shortfall::Show(currency == COINS ? eStoreType::COIN : eStoreType::CASH, missing,
                           ScreenNames::LEGEND_ROBOT_SELECTION_SCREEN, offer->robotName);
  }
  offer->Buy(currency);
  Menu().UpdateUserDataOnScreen();
  RefreshScreenElements();
  SendPurchase(*offer, currency);
  Tell("", "purchasesuccess_text", &ShowOfferForBuyers);
}

// ---- For money ----

void LegendRobotSelectionScreen_UGUI::CallbackIAPBtnClicked() {
  PlayTap();
  if (!CheckOnline()) return;
  const std::optional<LegendRobotOffer> offer = LegendRobotOffer::Find(m_sSelectedRobotName, m_eSelectedLeague);
  Object* billing = FindObject("inapp_purchase");
  if (offer && billing) billing->Call("BuyProduct", offer->productId);
}

/// The player may have looked at another robot before the answer came.
void LegendRobotSelectionScreen_UGUI::LegendRobotPurchased(const std::string& productId) {
  const auto robot = RewardCodes::ReadRobot(CRobotsInfo::Instance().GetRobotNameForIAP(productId));
  if (!robot) return;
  LegendRobotOffer::Equip(robot->name);
  m_sSelectedRobotName = robot->name;
  UpdateScreen();
  Menu().UpdateUserDataOnScreen();
  ShowOfferForBuyers();
}
