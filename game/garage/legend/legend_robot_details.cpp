#include "game/garage/legend/legend_robot_details.h"

#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/menu/base_screen.h"
#include "game/menu/main_controller.h"
#include "game/menu/screen_calls.h"
#include "game/robots/owned_robots_info.h"
#include "game/robots/robots_info.h"
#include "game/state/labels/globals_symbols.h"
#include "game/state/labels/globals_text.h"
#include "game/store/product_price.h"

namespace {

using enum eLegendCurrency;

const RegisterComponent<LegendRobotDetails> s_class;

std::string Star(int rank) {
  return Globals::GetTextMeshProFontSymbols(Globals::RANK_SYMBOL) + " " + std::to_string(rank);
}

}  // namespace

void LegendRobotDetails::Created() {
  m_btnSilverBuy->clicked.Add([this](Control&) { bought(COINS); });
  m_btnGoldBuy->clicked.Add([this](Control&) { bought(CASH); });
  m_btnShardsBuy->clicked.Add([this](Control&) { bought(SHARDS); });
  m_btnIAPBuy->clicked.Add([this](Control&) { boughtForMoney(); });
  m_btnInfo->changed.Add([this](Control&) { CallbackInfoBtnClicked(); });
  m_btnOffInformation->clicked.Add([this](Control&) { CloseInfo(); });
}

void LegendRobotDetails::CallbackInfoBtnClicked() {
  m_info->SetActive(m_btnInfo->IsOn());
  if (!m_btnInfo->IsOn()) return;
  TolmarMobileAnalyticsManager::getInstance().SendEvent("Info_Button_Tapped", ScreenCalls::Menu().CurrentScreenName());
}

void LegendRobotDetails::CloseInfo() {
  m_btnInfo->SetOnSilently(false);
  m_info->SetActive(false);
}

void LegendRobotDetails::Show(const std::string& robotName, eLeague league) {
  object->SetActive(true);
  const CRobot* robot = CRobotsInfo::Instance().GetRobotInfo(robotName, league);
  const std::optional<LegendRobotOffer> offer = LegendRobotOffer::Find(robotName, league);
  const bool isOwned = COwnedRobotsInfo::Instance().IsRobotOwned(robotName);
  if (robot) m_transThumbnailSection->EnableRobotContainer(nullptr, *robot, league, isOwned);
  m_txtRobotName->SetText(Globals::ToUpper(robotName));
  m_txt_stageText->SetText(BaseScreen::GetValueText("stage_text") + " " + std::to_string(static_cast<int>(league) + 1));
  ShowRanks(robotName, league, offer && offer->isUpgrade);
  owned->SetActive(COwnedRobotsInfo::Instance().IsStageRobotOwned(robotName, league));
  m_transPricingSection->SetActive(offer.has_value());
  if (offer) ShowPrices(*offer);
  const bool hasAbilities = RobotAbilities::HasAny(robotName);
  abilities->SetActive(hasAbilities);
  if (hasAbilities) m_transAbilitySection->Show(robotName, league);
}

/// The player's own as it is, with what it would become; any other as it is sold.
void LegendRobotDetails::ShowRanks(const std::string& robotName, eLeague league, bool isUpgrade) {
  const CRobotsInfo& catalogue = CRobotsInfo::Instance();
  const auto own = COwnedRobotsInfo::Instance().FindRobot(robotName);
  const CRobot* sold = catalogue.GetRobotInfo(robotName, league);
  const CRobot* best = catalogue.GetRobotInfo(robotName, eLeague::ELEMENTAL);
  const int rank = sold ? sold->GetUpgradeStageInfo(eUpgradeStage::Base).m_objStageAps.Rank() : 0;
  m_txtRobotRank->SetText(Star(own ? own->m_objCurrAPS.Rank() : rank));
  m_incremented_arrow->SetActive(isUpgrade);
  m_txtProjectedRank->object->SetActive(isUpgrade);
  m_txtProjectedRank->SetText(std::to_string(rank));

  m_txtSelRobotName->SetText(Globals::ToUpper(robotName));
  m_txtSelRobotStage->SetText(std::to_string(own ? own->m_iUpgradeStage : 0));
  m_txtSelRobotRank->SetText(Star(rank));
  const int maximum = best ? best->GetUpgradeStageInfo(eUpgradeStage::Stage7).m_objStageAps.Rank() : 0;
  m_txtSelRobotMaxRank->SetText(BaseScreen::GetValueText("tav_text") + " : " + std::to_string(maximum));
}

void LegendRobotDetails::ShowPrices(const LegendRobotOffer& offer) {
  upgrade_equip_text->SetText(
      BaseScreen::GetValueText(offer.isUpgrade ? "purchase_upgrade_text" : "purchase_equip_text"));
  for (const auto& [button, currency, symbol] : {std::tuple(m_btnSilverBuy.Get(), COINS, Globals::SILVER_SYMBOL),
                                                 {m_btnGoldBuy.Get(), CASH, Globals::GOLD_SYMBOL},
                                                 {m_btnShardsBuy.Get(), SHARDS, Globals::SHARDS_SYMBOL}}) {
    const int price = offer.PriceIn(currency);
    button->object->SetActive(price > 0);
    button->SetText(Globals::GetTextMeshProFontSymbols(symbol) + " " + std::to_string(price));
  }
  m_btnIAPBuy->object->SetActive(!offer.productId.empty());
  ShowPriceOfProduct(*m_btnIAPBuy->object, offer.productId);
}
