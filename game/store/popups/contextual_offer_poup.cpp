#include "game/store/popups/contextual_offer_poup.h"

#include "engine/content/content_check.h"
#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/career/screens/fight_preview.h"
#include "game/career/screens/fight_report.h"
#include "game/career/upper_offers.h"
#include "game/garage/home/owned_robot_screen_ugui.h"
#include "game/garage/legend/legend_robot_selection_screen_ugui.h"
#include "game/garage/parts/new_parts_selection_screen_ugui.h"
#include "game/garage/upgrade/ability_unlock.h"
#include "game/garage/upgrade/new_upgrade_screen_ugui.h"
#include "game/home/upper_home.h"
#include "game/menu/game_controller.h"
#include "game/menu/main_controller.h"
#include "game/menu/popup_host.h"
#include "game/menu/popup_manager.h"
#include "game/menu/screen_calls.h"
#include "game/menu/shortfall.h"
#include "game/plugins/billing/iap_controller.h"
#include "game/reports/payment.h"
#include "game/robots/model/custom_robot.h"
#include "game/robots/player_robot_info.h"
#include "game/state/globals.h"
#include "game/state/globals_player.h"
#include "game/state/labels/globals_symbols.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/user_data.h"
#include "game/store/offers/contextual_offer_sale.h"
#include "game/store/offers/contextual_offers_handler.h"
#include "game/store/offers/pack_extras.h"
#include "game/store/popups/offer_contents.h"
#include "game/store/posters/offer_timers.h"
#include "game/store/product_price.h"
#include "game/store/purchases/inapp_purchase.h"
#include "game/store/purchases/upper_purchases.h"
#include "game/store/store_reports.h"

namespace {

using namespace ScreenCalls;

constexpr ePopupType kThis = ePopupType::CONTEXTUAL_OFFER_POPUP;

const auto s_class =
    RegisterComponent<ContextualOfferPoup>().Operation("HandleBackKey", &ContextualOfferPoup::HandleBackKey);

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const auto& [name, type] : NamesOf(ePackType{}).All()) check.Wants("text", std::string(name) + "_description");
  for (const char* text : {"contextual_offer_discard", "contextual_offer_empty", "get_now_text", "youhave_text"}) {
    check.Wants("text", text);
  }
});

std::shared_ptr<ContextualOfferInfo> Offer() { return ContextualOffersHandler::Instance().m_objCurrCInfo; }

bool IsMadeOnce(const ContextualOfferInfo& offer) { return offer.m_eDealType == eDealType::ONE_TIME; }

/// Such an offer has no place in the top bar. So it comes up again when the player left it to get cash.
bool IsLeftOpen() {
  const auto offer = Offer();
  return ContextualOffersHandler::Instance().m_bIsAnyOfferRunning && offer && IsMadeOnce(*offer);
}

const bool s_answers = [] {
  UpperOffers::IsOfferAvailable = [](ePlacement placement, std::optional<eConditionType> primary) {
    return ContextualOffersHandler::Instance().IsOfferAvailable(placement, primary) || IsLeftOpen();
  };
  UpperHome::IsContextualOfferAvailable = [] {
    return UpperOffers::IsOfferAvailable(ePlacement::MAIN_MENU, eConditionType::WALLET_BALANCE) ||
           UpperOffers::IsOfferAvailable(ePlacement::MAIN_MENU, eConditionType::USER_SESSION);
  };
  return true;
}();

void Close() {
  PopupHost::Hide(kThis);
  PopupManager::Instance().DeactivePopup(kThis, 0);
}

// ---- After a purchase ----

/// A part in another league looks different.
void ShowPartsOfRobot() {
  CustomRobot* model = MainController::m_objCustomRobot.get();
  const auto robot = UserData::Instance().m_objSelectedRobot;
  if (!model || !model->GetRobotTransform() || !robot || !robot->m_bIsCustomRobot ||
      !Globals::Equals(model->GetRobotTransform()->Name(), robot->m_strRobotName)) {
    return;
  }
  for (size_t i = 0; i < CustomRobotData::kParts; ++i) {
    const auto part = UpgradeItem::Find(*robot, static_cast<eBodyPartType>(i));
    if (!part) continue;
    model->ChangeRobotPart(part->Part(), part->RobotName(), part->League(), part->Element(), Globals::gDisableEvents);
  }
}

/// What the screen behind shows of the player's robots.
void RefreshScreenBehind() {
  PopupHost::UpdateUserData();
  const std::string screen = PopupHost::CurrentScreenName();
  if (screen == ScreenNames::TITLE) {
    UpperHome::OnTitleOfferBought();  // it may sell the same robot
  } else if (screen == ScreenNames::UPGRADE_NEW) {
    Menu().Screen<NewUpgradeScreen_UGUI>()->RefreshScreen();
  } else if (screen == ScreenNames::NEW_PARTS_SELECTION_SCREEN) {
    Menu().Screen<NewPartsSelectionScreen_UGUI>()->OnDealBought();
  } else if (screen == ScreenNames::LEGEND_ROBOT_SELECTION_SCREEN) {
    Menu().Screen<LegendRobotSelectionScreen_UGUI>()->RefreshScreenElements();
  } else if (screen == ScreenNames::BYOR_PREFIGHT_SCREEN || screen == ScreenNames::CH_FIGHTS_SCREEN) {
    Globals::InstiatePrefight3dRobots = true;  // transformed parts look different
    if (auto* preview = FindComponent<FightPreview>()) preview->ShowRobots();
  } else if (screen == ScreenNames::REWARD || screen == ScreenNames::CH_REWARD_SCREEN) {
    if (auto* report = FindComponent<FightReport>()) report->Show();
  } else if (screen == ScreenNames::CHALLENGE_SCREEN) {
    Call("ChallengeScreen_UGUI", "RefreshCondition");  // else it would sell the same robot once more
  } else if (screen == ScreenNames::NEW_OWNED_ROBOT_SCREEN) {
    Menu().Screen<OwnedRobotScreen_UGUI>()->ShowPanel();
  } else if (screen == "TagRosterScreen") {
    Call("TagRosterScreen", "RefreshLists");
  }
}

const char* EventOf(const ContextualOfferInfo& offer) {
  return IsMadeOnce(offer) ? "One_Time_Offer" : "Limited_Time_Offer";
}

/// Analytics hear the balance before the purchase.
void SendPurchase(const ContextualOfferInfo& offer, int cost, int cash) {
  const std::string details = fmt::format("Buy;{};", offer.KeyAndSeconds());
  if (cash > 0) {
    const Payment gift = Payment::Cash(cash);
    Payment{gift.currency, cash, gift.balance + cash}.Send(EventOf(offer), details + "Source");
  }
  if (offer.m_eCostType == eCostType::GOLD) Payment::Cash(cost).Send(EventOf(offer), details + "Sink");
  if (offer.m_eCostType == eCostType::SILVER) Payment::Coins(cost).Send(EventOf(offer), details + "Sink");
}

}  // namespace

void ContextualOfferPoup::Enabled() {
  IAPController::onInitializationFinish.Add(this, &ContextualOfferPoup::InAppDataReceived);
  UpperPurchases::OnDelivered.Add(this, &ContextualOfferPoup::OnDelivered);
}
void ContextualOfferPoup::Disabled() {
  IAPController::onInitializationFinish.Remove(this, &ContextualOfferPoup::InAppDataReceived);
  UpperPurchases::OnDelivered.Remove(this, &ContextualOfferPoup::OnDelivered);
}

void ContextualOfferPoup::Start() {
  PopUpBase::Start();
  m_btnGetNow->clicked.Add([this](Control&) {
    PlayTap();
    CallbackGetNowBtnClicked();
  });
  m_btnVisitStore->clicked.Add([this](Control&) {
    PlayTap();
    CallbackVisitStoreBtnClicked();
  });
  m_objCloseButton->clicked.Add([this](Control&) {
    PlayTap();
    HandleBackKey();
  });
  object->SetActive(false);
}

// ---- What it shows ----

void ContextualOfferPoup::ShowPopup(ePopupType, int, int) { ShowScreen(0, 0); }

void ContextualOfferPoup::ShowScreen(int, int) {
  const auto offer = Offer();
  if (!offer) return Close();
  object->SetActive(true);
  ChangSpriteTextObject();
  UpdateScreen();
  TolmarMobileAnalyticsManager::getInstance().SendEvent(EventOf(*offer), "Pop_Up;" + offer->Describe());
}

void ContextualOfferPoup::UpdateScreen() {
  const auto offer = Offer();
  if (!offer) return;
  const ContextualOfferSale sale(offer);
  const bool isForMoney = offer->m_ePackType == ePackType::EXTRA_BONUS_IAP;
  const bool isLimited = offer->m_eDealType == eDealType::LIMITED_TIME;
  const bool isOn = isForMoney || sale.IsOn();
  m_btnVisitStore->object->SetActive(isForMoney && isLimited);
  m_transIAPSection->SetActive(isForMoney);
  get_now_text->object->SetActive(!isForMoney);
  m_transOfferSection->SetActive(!isForMoney && isOn);
  m_transDiscSection->SetActive(!isForMoney && isOn && offer->m_iPackDisc > 0);
  m_btnGetNow->SetInteractable(isOn);
  if (isForMoney) {
    price_value->SetText(PriceOfProduct(offer->m_sPackContents));
    m_txtBalCash->SetText("");
  } else {
    ShowPrice(sale);
  }
  m_transPackSection->SetActive(isOn);
  m_transPackSection->DestroyChildren();
  if (isOn) ShowOfferContents(*m_transPackSection, *offer, sale);
  m_txtPackDesc->SetText(GetValueText(isOn ? NameOf(offer->m_ePackType) + "_description" : "contextual_offer_empty"));
  m_transTimerSection->SetActive(isLimited);
  m_txtDealTimer->object->SetActive(isLimited);
  m_LimitedTimeOfferText->object->SetActive(isLimited);
  m_OneTimeOfferText->object->SetActive(!isLimited);
  if (isLimited) CountDown();
}

void ContextualOfferPoup::ShowPrice(const ContextualOfferSale& sale) {
  const auto offer = Offer();
  const PlayerGameCurrency& purse = UserData::Instance().m_objBalance;
  const bool isCash = offer->m_eCostType == eCostType::GOLD, isCoins = offer->m_eCostType == eCostType::SILVER;
  const char* sign = isCash ? Globals::GOLD_SYMBOL : isCoins ? Globals::SILVER_SYMBOL : "";
  m_txtDisc->SetText(fmt::format("{} %", offer->m_iPackDisc));
  m_OrignalCost->SetText(std::to_string(sale.originalCost));
  m_OfferCost->SetText(fmt::format("{}{}", sign, sale.cost));
  m_txtBalCash->SetText(isCash || isCoins ? fmt::format("{} {}{}", GetValueText("youhave_text"), sign,
                                                        isCash ? purse.Cash() : purse.Coins())
                                          : "");
}

void ContextualOfferPoup::LateUpdate() {
  const MainController* menu = GameController::Instance().MainControllerHandle();
  if (menu && menu->CurrentPopUpType() == ePopupType::CMINI_STORE_POPUP) return;  // the player comes back here first
  if (!Offer()) return Close();  // the store behind has seen its end first
  CountDown();
}

void ContextualOfferPoup::CountDown() {
  const auto end = ContextualOffersHandler::Instance().GetEndOfOffer();
  if (!end) return;
  if (const auto text = OfferTimers::ClockText(*end - Globals::GetDateTime(), true)) {
    return m_txtDealTimer->SetText(*text);
  }
  Close();
  // One without buttons tells of a purchase that goes on.
  if (m_bIsPopUpActive() && currentPopUpType != NotifyPopUp::NOTIFY_INPROGRESS) ClosePopUpMessage();
  ContextualOffersHandler::Instance().UpdateOfferDataInPrefs();
}

// ---- Buying ----

void ContextualOfferPoup::CallbackGetNowBtnClicked() {
  const auto offer = Offer();
  if (!offer) return;
  if (offer->m_ePackType == ePackType::EXTRA_BONUS_IAP) {  // the delivery closes the popup
    const std::string& product = offer->m_sPackContents;
    return InappPurchase::BuyProduct(product, PackExtras::FindContextual(product));
  }
  const ContextualOfferSale sale(offer);
  if (!sale.IsOn()) return UpdateScreen();
  if (sale.Missing() > 0) return GetMoreMoney(sale.Missing());
  SendPurchase(*offer, sale.cost, sale.cash);
  if (sale.Buy()) PlayerWalletQVA::SendContextualOfferQVA(*offer, sale);
  m_transPackSection->DestroyChildren();
  Close();
  if (offer->m_ePackType == ePackType::TRANSFORM) ShowPartsOfRobot();
  RefreshScreenBehind();
  Tell("", "purchasesuccess_text");
  const bool isForSelectedRobot = sale.robots.empty() && sale.parts.empty();
  if (isForSelectedRobot) CheckAbilityUnlock(*UserData::Instance().m_objSelectedRobot);
}

void ContextualOfferPoup::GetMoreMoney(int missing) {
  const bool isCash = Offer()->m_eCostType == eCostType::GOLD;
  const IGameController* host = PopupHost::Find();
  if (host && host->Name() == eGameControllers::InAppController) {  // all packs are right behind
    Close();
    return PopupHost::OpenStore(isCash ? eInAppScreen::cash_selector : eInAppScreen::coin_selector);
  }
  Shortfall::Show(isCash ? eStoreType::CASH : eStoreType::COIN, missing, "ContextualOfferPopup",
                  NameOf(Offer()->m_ePackType));
}

void ContextualOfferPoup::CallbackVisitStoreBtnClicked() {
  Close();
  PopupHost::OpenStore(eInAppScreen::cash_selector);
}

// ---- Discarding ----

void ContextualOfferPoup::HandleBackKey() {
  Ask("", "contextual_offer_discard", [this](bool isYes) { HandleOfferClosePopup(isYes); });
}

void ContextualOfferPoup::HandleOfferClosePopup(bool isYes) {
  if (!isYes) return;
  if (const auto offer = Offer(); offer && IsMadeOnce(*offer)) {
    ContextualOffersHandler::Instance().UpdateOfferDataInPrefs();
  }
  Close();
  PopupHost::UpdateUserData();
}
