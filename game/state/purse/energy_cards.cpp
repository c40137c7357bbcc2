#include "game/state/purse/energy_cards.h"

#include "engine/storage/preferences.h"
#include "game/state/purse/energy_battery.h"
#include "game/state/purse/gacha_inventory_data.h"

void ChargeFromCards(EnergyBattery& battery, GachaCard& cards) {
  const int units = std::min(battery.MaxBatteryLevel() - battery.BatteryLevel(), cards.qty);
  if (units <= 0) return;
  const Preferences::Hold together(Preferences::Shared());
  battery.FillBatteryLevelByValue(units);
  cards.qty -= units;
  GachaInventoryData::Instance().UpdatePref(cards);
}
