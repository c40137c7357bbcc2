#include "game/reports/payment.h"

#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/state/labels/globals_symbols.h"
#include "game/state/purse/gacha_inventory_data.h"
#include "game/state/purse/user_data.h"

Payment Payment::Coins(int amount) { return {"1", amount, UserData::Instance().m_objBalance.Coins()}; }
Payment Payment::Cash(int amount) { return {"3", amount, UserData::Instance().m_objBalance.Cash()}; }
Payment Payment::Steel(int amount) { return {"8", amount, UserData::Instance().m_objBalance.Steel()}; }
Payment Payment::Modules(eElement element, int amount) {
  return {Globals::GetElementQVAId(element), amount, UserData::Instance().m_objBalance.GetElementalCurrency(element)};
}
Payment Payment::Shards(int amount) {
  const auto card = GachaInventoryData::Instance().GetGachaCardInfo(eCardType::Shards);
  return {"10", amount, card ? card->qty : 0};
}

void Payment::Send(const std::string& event, const std::string& details) const {
  TolmarMobileAnalyticsManager::getInstance().SendEvent(event, details, currency, std::to_string(amount),
                                                        std::to_string(balance));
}

QVAEvent Payment::WalletEvent(PlayerWalletEvents kind) const {
  return PlayerWalletQVA::WalletEvent(kind).SetParameters(
      15, {PlayerWalletQVA::Sink, currency, std::to_string(amount), std::to_string(balance)});
}
