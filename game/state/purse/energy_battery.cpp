#include "game/state/purse/energy_battery.h"

#include "engine/storage/preferences.h"
#include "game/plugins/pricing/pricing_plugin.h"
#include "game/state/globals_player.h"
#include "game/state/purse/amounts.h"
#include "game/state/purse/pvp_energy_core.h"
#include "game/state/purse/robot_battery.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/save/save_keys.h"
#include "game/utils/loose_value.h"

using namespace PlayerPrefData;

namespace {

constexpr int64_t kSecond = 10'000'000;  // in ticks

/// When the refill started, or nothing for a save that doesn't tell.
std::optional<int64_t> ReadTick(const std::string& text) {
  try {
    return Convert<int64_t>(text);
  } catch (const ConversionError&) {
    return {};
  }
}

}  // namespace

EnergyBattery::EnergyBattery(const Kind& kind) : m_kind(kind) {
  m_maxBatteryLevel = kind.defaultMaxLevel;
  m_usualFillingTime = kind.defaultFillingTime;
  if (const auto item = PricingPlugin::Instance()->GetItem(kind.pricingItem)) {
    const int units = item->GetPrice_Int(CurrencyPricingTool::Coins);
    const int seconds = item->GetPrice_Int(CurrencyPricingTool::Time);
    if (units >= 0) m_maxBatteryLevel = units;
    if (seconds >= 0) m_usualFillingTime = seconds;
  }
  if (const int bought = CustomPlayerPref::GetInt(kind.maxLevel)) m_maxBatteryLevel = bought;

  const std::string tick = CustomPlayerPref::GetString(kind.lastFillingTick);
  if (tick.empty()) {  // nothing was ever spent
    m_iLevel = m_maxBatteryLevel;
  } else {
    m_iLevel = CustomPlayerPref::GetInt(kind.level);
    const int64_t now = Globals::GetDateTime().Ticks();
    m_fLastFillingTick = ReadTick(tick).value_or(now + 1);
    if (m_fLastFillingTick > now) CountFrom(now);  // else it might never fill again
  }
  m_iShowLevel = m_iLevel;
}

// ---- Changes ----

void EnergyBattery::SetLevel(int level) {
  m_iLevel = level;
  CustomPlayerPref::SetInt(m_kind.level, level, true);
}

void EnergyBattery::Raise(int level) {
  m_iStartBatteryIndex = m_iLevel;
  SetLevel(std::min(level, m_maxBatteryLevel));
  m_iEndBatteryIndex = m_iLevel;
}

void EnergyBattery::CountFrom(int64_t tick) {
  m_fLastFillingTick = tick;
  CustomPlayerPref::SetString(m_kind.lastFillingTick, std::to_string(tick), true);
}

void EnergyBattery::ConsumeBatteryLevelByValue(int units, bool bShowAnimation) {
  const Preferences::Hold together(Preferences::Shared());
  if (m_iLevel >= m_maxBatteryLevel) CountFrom(Globals::GetDateTime().Ticks());
  const int left = m_iLevel - units;
  if (left >= 0) {
    m_iStartBatteryIndex = left;
    m_iEndBatteryIndex = m_iLevel;
    m_iLevel = left;
    if (bShowAnimation) m_bBatteryConsumed = true;
  }
  SetLevel(m_iLevel);
}

bool EnergyBattery::UpdateBatteryLevel() {
  if (m_iLevel >= m_maxBatteryLevel) return false;
  const int64_t now = Globals::GetDateTime().Ticks();
  if (m_fLastFillingTick > now) CountFrom(now);  // another device's clock is ahead
  int64_t elapsed = (now - m_fLastFillingTick) / kSecond;
  int level = m_iLevel;
  const int perUnit = FillingTime();
  for (; elapsed > perUnit && level < m_maxBatteryLevel; elapsed -= perUnit) ++level;
  m_waitSec = static_cast<int>(std::max(perUnit - elapsed, int64_t{0}));
  if (level == m_iLevel) return false;
  const Preferences::Hold together(Preferences::Shared());
  Raise(level);
  if (m_iLevel < m_maxBatteryLevel) CountFrom(now - elapsed * kSecond);
  return true;
}

void EnergyBattery::FillBatteryLevelByValue(int units) {
  if (m_iLevel >= m_maxBatteryLevel) return;
  Raise(AddLimited(m_iLevel, units));
  m_bBatteryMadeFull = true;
}

void EnergyBattery::FillFullBattery() {
  Raise(m_maxBatteryLevel);
  m_bBatteryMadeFull = true;
}

// ---- What it can hold, and how fast it fills ----

void EnergyBattery::SetMaxBatteryLevel(int units) {
  m_maxBatteryLevel = units;
  CustomPlayerPref::SetInt(m_kind.maxLevel, units, true);
}

bool EnergyBattery::IsFastRechargeEnable() const { return CustomPlayerPref::GetInt(Key_INAPP_FAST_RECHARGE) == 1; }
void EnergyBattery::SetIsFastRechargeEnable(bool isBought) {
  CustomPlayerPref::SetInt(Key_INAPP_FAST_RECHARGE, isBought, true);
}

int EnergyBattery::FillingTime() const { return IsFastRechargeEnable() ? m_kind.fastFillingTime : m_usualFillingTime; }

// ---- What a fight costs ----

int EnergyBattery::BatteryRequiredForFight(eGameModes mode) const {
  return m_iBatteryConsumeQtyInMode.at(static_cast<size_t>(mode));
}
void EnergyBattery::SetBatteryRequiredForFight(eGameModes mode, int units) {
  m_iBatteryConsumeQtyInMode.at(static_cast<size_t>(mode)) = units;
}

// ---- The wait ----

int EnergyBattery::GiveFullBatteryWaitSecs() {
  UpdateBatteryLevel();
  const int missing = m_maxBatteryLevel - m_iLevel;
  return missing <= 0 ? 0 : m_waitSec + FillingTime() * (missing - 1);
}

std::string EnergyBattery::WaitTime() const {
  if (m_iLevel >= m_maxBatteryLevel) return "";
  return fmt::format("{:02}:{:02}", m_waitSec / 60 % 60, m_waitSec % 60);
}

// ---- The two kinds ----

RobotBattery::RobotBattery()
    : EnergyBattery({.level = "userUSER_DEFAULT_BATTERY",
                     .lastFillingTick = "userLastFillingTick",
                     .maxLevel = Key_USER_MAX_BATTERY_LEVEL,
                     .pricingItem = "RECHARGE_BATTERY",
                     .defaultMaxLevel = 5,
                     .defaultFillingTime = 900,
                     .fastFillingTime = 2}) {
  m_iBatteryConsumeQtyInMode.fill(1);
  SetBatteryRequiredForFight(eGameModes::NONE, 0);
}

PvPEnergyCore::PvPEnergyCore()
    : EnergyBattery({.level = "userKey_PVP_USER_DEFAULT_BATTERY",
                     .lastFillingTick = "userPvPLastFillingTick",
                     .maxLevel = Key_PVP_USER_MAX_BATTERY_LEVEL,
                     .pricingItem = "PVP_RECHARGE_BATTERY",
                     .defaultMaxLevel = 10,
                     .defaultFillingTime = 600,
                     .fastFillingTime = 10}) {
  SetBatteryRequiredForFight(eGameModes::PVP, 1);
}
