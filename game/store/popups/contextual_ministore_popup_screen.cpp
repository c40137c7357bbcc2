#include "game/store/popups/contextual_ministore_popup_screen.h"

#include "engine/content/content_check.h"
#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/menu/i_game_controller.h"
#include "game/menu/main_controller.h"
#include "game/menu/popup_host.h"
#include "game/menu/screen_calls.h"
#include "game/robots/player_robot_info.h"
#include "game/state/globals_saved.h"
#include "game/state/purse/user_data.h"
#include "game/store/ministore_info.h"
#include "game/store/product_price.h"
#include "game/store/purchases/inapp_purchase.h"

namespace {

const RegisterComponent<ContextualMinistorePopupScreen> s_class;

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* text : {"txt_ministore_silver_text", "txt_ministore_gold_text", "buy_text"}) {
    check.Wants("text", text);
  }
});

/// In the store the player has all packs before him.
bool Open(eStoreType currency, int missing, const std::string& screen, const std::string& item) {
  const IGameController* host = PopupHost::Find();
  if (!host || host->Name() == eGameControllers::InAppController) return false;
  auto* popup = FindComponent<ContextualMinistorePopupScreen>(true);
  if (!popup || !popup->SetMinistoreData(currency, missing, screen, item)) return false;
  PopupHost::Show(ePopupType::CMINI_STORE_POPUP);
  return true;
}
const bool s_answers = (Shortfall::OpenMinistore = &Open, true);

}  // namespace

void ContextualMinistorePopupScreen::Start() {
  PopupMessageScreen::Start();
  for (const char* button : {"popup_close_btn", "overlaybg"}) {
    object->Need<Button>(button).clicked.Add([this](Control&) {
      ScreenCalls::PlayTap();
      Close("Close", "");
    });
  }
  m_pack1.panel = &object->Need("pack1");
  m_pack2.panel = &object->Need("pack2");
  object->Need<Button>("input1").clicked.Add([this](Control&) { Buy(m_pack1, "Sell"); });
  object->Need<Button>("input2").clicked.Add([this](Control&) { Buy(m_pack2, "Upsell"); });
  object->SetActive(false);
}

bool ContextualMinistorePopupScreen::SetMinistoreData(eStoreType currency, int insufficientBy,
                                                      const std::string& screen, const std::string& item) {
  if (!CMinistoreInfo::Instance().FindBand(currency, insufficientBy)) return false;
  m_currency = currency;
  m_iInsufficientBy = insufficientBy;
  m_sSourceScreen = screen;
  m_sItemName = item;
  return true;
}

void ContextualMinistorePopupScreen::ShowScreen(int, int) {
  CMinistoreInfo& info = CMinistoreInfo::Instance();
  CCMinistore* band = info.FindBand(m_currency, m_iInsufficientBy);
  if (!band) return PopupHost::Hide(ePopupType::CMINI_STORE_POPUP);
  object->SetActive(true);
  ChangSpriteTextObject();
  std::vector<CStorePack>& packs = band->lPacksToShow;
  packs.erase(packs.begin() + 1, packs.end());
  const auto bigger = info.GetIIndPackAsPerSpendingBehavior(m_currency, band->m_sPack2IDs);
  // For the largest shortfall there is only one.
  if (bigger && bigger->sProductID != packs.front().sProductID) packs.push_back(*bigger);
  ShowPack(m_pack1, &packs.front());
  ShowPack(m_pack2, packs.size() > 1 ? &packs.back() : nullptr);
  PopupActivateDeactivateEvent(true);
  Send("Mini_Store_Popup", m_currency == eStoreType::CASH ? "Insufficient_Gold" : "Insufficient_Silver",
       m_pack1.productId + ";" + m_pack2.productId);
}

void ContextualMinistorePopupScreen::ShowPack(Pack& pack, const CStorePack* sold) const {
  pack.panel->SetActive(sold);
  pack.productId = sold ? sold->sProductID : "";
  if (!sold) return;
  const bool isCoins = m_currency == eStoreType::COIN;
  pack.panel->Need("coin").SetActive(isCoins);
  pack.panel->Need("cash").SetActive(!isCoins);
  pack.panel->Need<Label>("txt_quantity").SetText(std::to_string(sold->QuantityNow()));
  pack.panel->Need<Label>("txt_type")
      .SetText(GetValueText(isCoins ? "txt_ministore_silver_text" : "txt_ministore_gold_text"));
  ShowPriceOfProduct(pack.panel->Need("txt_cost"), sold->sProductID, 1);
}

void ContextualMinistorePopupScreen::HideScreen() {
  if (!object->IsSelfActive()) return;
  object->SetActive(false);
  PopupActivateDeactivateEvent(false);
}

void ContextualMinistorePopupScreen::Close(const std::string& productId, const std::string& how) const {
  PopupHost::Hide(ePopupType::CMINI_STORE_POPUP);
  Send(productId, how, ";");
}

void ContextualMinistorePopupScreen::Buy(const Pack& pack, const std::string& type) {
  ScreenCalls::PlayTap();
  m_sClickedProductType = type;
  Close(pack.productId, type == "Sell" ? "sell" : "upsell");
  InappPurchase::BuyProduct(pack.productId);
}

void ContextualMinistorePopupScreen::Send(const std::string& action, const std::string& detail,
                                          const std::string& productIds) const {
  const auto& robot = UserData::Instance().m_objSelectedRobot;
  TolmarMobileAnalyticsManager::getInstance().SendEvent(
      "Mini_Store",
      fmt::format("{};{};{};{};{};{};{};{};;;", action, std::string(Globals::LastChampionshipFightPlayedStats),
                  std::string(Globals::LastFightPlayedStats), robot ? robot->MyAPS().Rank() : 0, m_sItemName,
                  m_sSourceScreen, detail, productIds));
}
