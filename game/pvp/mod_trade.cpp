#include "game/pvp/mod_trade.h"

#include "engine/storage/preferences.h"
#include "game/state/globals_player.h"
#include "game/state/purse/gacha_inventory_data.h"
#include "game/state/purse/user_data.h"
#include "game/state/purse/user_level.h"
#include "game/state/save/save_keys.h"
#include "game/state/save/saved_time.h"

namespace {

ModSystem& Mods() { return ModSystem::Instance(); }
GachaInventoryData& Cards() { return GachaInventoryData::Instance(); }
PlayerGameCurrency& Purse() { return UserData::Instance().m_objBalance; }

GachaCard CardOf(const PlayerModInfo& mod) {
  GachaCard card;
  card.cardType = eCardType::Mod;
  card.item = std::to_string(static_cast<int>(mod.m_eMod));
  card.subItem = std::to_string(static_cast<int>(mod.m_ePotency));
  card.qty = 1;
  return card;
}

void Fit(const PlayerModInfo& mod, size_t fight) {
  PlayerModInfo& fitted = Mods().m_arrPlayerSelMods.at(fight);
  if (fitted.m_eMod != eMods::NONE) Cards().AddGachaCard(CardOf(fitted));
  fitted = mod;
  Mods().SaveSelectedMods();
}

}  // namespace

// ---- The store's offers ----

DateTime ModTrade::NextRenewal(DateTime last, DateTime now, TimeSpan period) {
  return now + period - TimeSpan{(now - last).ticks % period.ticks};
}

DateTime ModTrade::UpdateModTimer() {
  constexpr const char* kKey = PlayerPrefData::Key_MODRefreshTimer;
  const DateTime now = Globals::GetDateTime();
  const TimeSpan period = TimeSpan::Hours(Mods().m_iStoreTimerInHours);
  DateTime due = CustomPlayerPref::GetTime(kKey).value_or(DateTime());
  if (due > now + period + period) due = now;  // from a device whose clock was far ahead
  if (now < due) return due;
  const DateTime next = NextRenewal(due, now, period);
  const Preferences::Hold together(Preferences::Shared());
  CustomPlayerPref::SetTime(kKey, next);
  for (const ePotency potency : {ePotency::POTENCY_1, ePotency::POTENCY_2, ePotency::POTENCY_3}) {
    Mods().ResetMods(potency);
  }
  return next;
}

bool ModTrade::IsLocked(const ModSlotInfo& offer) {
  return UserLevel::Instance().CurrentLevel() < Mods().GetUnlockLevel(offer.m_ePotency);
}

int ModTrade::MissingFor(const ModSlotInfo& offer) {
  const int balance = offer.m_eModCurrency == eModCurrency::STEEL ? Purse().Steel() : Purse().Cash();
  return std::max(0, offer.m_iModCost - balance);
}

// ---- For a fight ----

Payment ModTrade::Buy(size_t offer, size_t fight) {
  const auto [mod, potency, currency, cost] = Mods().m_listModSlotInfo.at(offer);
  const bool isSteel = currency == eModCurrency::STEEL;
  const Preferences::Hold together(Preferences::Shared());
  isSteel ? Purse().SubtractSteel(cost) : Purse().SubtractCash(cost);
  Fit({mod, potency}, fight);
  Mods().UpdateModSlotInfoInPrefs(static_cast<int>(offer));
  return isSteel ? Payment::Steel(cost) : Payment::Cash(cost);
}

bool ModTrade::FitFromCards(const PlayerModInfo& mod, size_t fight) {
  const GachaCard wanted = CardOf(mod);
  const auto card = Cards().GetGachaCardInfo(wanted.cardType, wanted.item, wanted.subItem);
  if (!card || card->qty < 1) return false;
  const Preferences::Hold together(Preferences::Shared());
  Fit(mod, fight);  // first, since the same kind may come back
  --card->qty;
  Cards().UpdatePref(*card);
  if (card->qty < 1) Cards().DeleteCardData(wanted.cardType, wanted.item, wanted.subItem);
  return true;
}
