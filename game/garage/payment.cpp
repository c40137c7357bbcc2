#include "game/garage/payment.h"

#include <cmath>

#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/career/tournament.h"
#include "game/state/globals.h"
#include "game/state/globals_player.h"
#include "game/state/labels/globals_symbols.h"
#include "game/state/purse/gacha_inventory_data.h"
#include "game/state/purse/user_data.h"

Payment Payment::Coins(int amount) { return {"1", amount, UserData::Instance().m_objBalance.Coins()}; }
Payment Payment::Cash(int amount) { return {"3", amount, UserData::Instance().m_objBalance.Cash()}; }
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

QVAEvent Payment::WalletEvent(const std::string& kind) const {
  QVAEvent event("Wallet", 25);
  event.SetParameter(0, kind)
      .SetParameter(14, std::to_string(UserLevel::Instance().CurrentLevel()))
      .SetParameter(15, "Sink")
      .SetParameter(16, currency)
      .SetParameter(17, std::to_string(amount))
      .SetParameter(18, std::to_string(balance))
      .SetParameter(21, fmt::format("Region{}", Tournament::Instance().CurrentProgressedTier() + 1))
      .SetParameter(22, std::to_string(std::lround(Globals::InstallDays())))
      .SetParameter(23, NameOf(Globals::m_eUserType));
  return event;
}
