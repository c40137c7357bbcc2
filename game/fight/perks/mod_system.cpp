#include "game/fight/perks/mod_system.h"

#include "game/state/labels/globals_text.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/save/save_keys.h"
#include "game/state/save/up_to_date.h"
#include "game/state/table_lines.h"
#include "game/state/upper_game.h"

namespace {

constexpr const char* kTable = "mods_data/mods_config.txt";

const bool s_answers = (
    UpperGame::GetModValues = [](eMods mod,
                                 ePotency potency) { return ModSystem::Instance().GetModValues(mod, potency); },
    true);

/// "4|0.25|15" in a field of a line.
TableLine Pieces(const TableLine& line, size_t column) { return TableLine(line.Text(column), line.Number(), '|'); }

/// The value, its cost in steel, and what it costs in gold.
ModSystem::PotencyInfo ReadPotency(const TableLine& line, size_t column) {
  const TableLine gold = Pieces(line, column + 2);
  return {line.Text(column), line.IntOrZero(column + 1), gold.IntOrZero(0), gold.FloatOrZero(1), gold.IntOrZero(2)};
}

/// "PERFECT_BLOCK|POTENCY_2"; a mod that this version doesn't know is none.
PlayerModInfo ReadSelectedMod(const std::string& text) {
  const std::vector<std::string> names = Globals::Split(text, '|');
  const auto mod = EnumOf<eMods>(names[0]);
  const auto potency = names.size() > 1 ? EnumOf<ePotency>(names[1]) : std::nullopt;
  return mod && potency ? PlayerModInfo{*mod, *potency} : PlayerModInfo();
}

}  // namespace

ModSystem& ModSystem::Instance() {
  static ModSystem instance;
  return UpToDate(instance, &ModSystem::ReadSave);
}

// ---- Table ----

/// What a line means depends on its number alone, from 0 and with comments counted.
ModSystem::ModSystem() {
  ReadTable(kTable, [this](const TableLine& line) {
    const int number = line.Number() - 1;
    if (number >= 2 && number <= 7) {
      m_dictModData[line.Enum<eMods>(0)] = {{ReadPotency(line, 1), ReadPotency(line, 4), ReadPotency(line, 7)},
                                            line.IntOrZero(10)};
    } else if (number == 11) {
      m_iP2UnlockLevel = line.IntOrZero(0);
      m_iP3UnlockLevel = line.IntOrZero(1);
    } else if (number == 15) {
      const TableLine gold = Pieces(line, 1);
      m_iRerollCostInSteel = line.IntOrZero(0);
      m_iRerollCostInGold = gold.IntOrZero(0);
      m_fRerollCostFactor = gold.FloatOrZero(1);
      m_iRerollGoldCostCap = gold.IntOrZero(2);
    } else if (number == 18) {
      if (const int hours = line.IntOrZero(0); hours > 0) m_iStoreTimerInHours = hours;
    } else if (number == 22) {
      m_iModDistFactor = line.IntOrZero(0);
      m_iModProbMinCap = line.IntOrZero(1);
    } else if (number >= 26 && number <= 29) {
      m_dictPotencyProbData[line.IntOrZero(0)] = {line.IntOrZero(1), line.IntOrZero(2), line.IntOrZero(3)};
    }
  });
  ReadSave();
}

std::string ModSystem::GetModValues(eMods mod, ePotency potency) const {
  return m_dictModData.contains(mod) ? PriceOf(mod, potency).m_sVal : "";
}

int ModSystem::GetUnlockLevel(ePotency potency) const {
  return potency == ePotency::POTENCY_3 ? m_iP3UnlockLevel : potency == ePotency::POTENCY_2 ? m_iP2UnlockLevel : 0;
}

const ModSystem::PotencyProbInfo* ModSystem::GetPotencyProbability(int iLevel) const {
  const auto above = m_dictPotencyProbData.lower_bound(iLevel);
  return above == m_dictPotencyProbData.begin() ? nullptr : &std::prev(above)->second;
}

// ---- The player's mods ----

void ModSystem::ReadSave() {
  m_arrPlayerSelMods = {};
  m_listModSlotInfo.clear();
  const std::string saved = CustomPlayerPref::GetString(PlayerPrefData::Key_SelModsData);
  if (saved.empty()) return SaveSelectedMods();
  const std::vector<std::string> slots = Globals::Split(saved, ',');
  for (size_t i = 0; i < std::min(slots.size(), m_arrPlayerSelMods.size()); ++i) {
    m_arrPlayerSelMods[i] = ReadSelectedMod(slots[i]);
  }
}

void ModSystem::SaveSelectedMods() const {
  std::vector<std::string> slots;
  for (const PlayerModInfo& mod : m_arrPlayerSelMods)
    slots.push_back(NameOf(mod.m_eMod) + "|" + NameOf(mod.m_ePotency));
  CustomPlayerPref::SetString(PlayerPrefData::Key_SelModsData, fmt::format("{}", fmt::join(slots, ",")), true);
}

void ModSystem::ConsumeMod(int index) {
  if (index < 0 || index >= std::ssize(m_arrPlayerSelMods)) return;
  m_arrPlayerSelMods[static_cast<size_t>(index)].m_eMod = eMods::NONE;
  SaveSelectedMods();
}

// ---- Offers ----

const ModSystem::PotencyInfo& ModSystem::PriceOf(eMods mod, ePotency potency) const {
  static const ModInfo kUnknown;
  const auto found = m_dictModData.find(mod);
  return (found == m_dictModData.end() ? kUnknown : found->second).m_dictPotencyData.at(static_cast<size_t>(potency));
}

ModSlotInfo ModSystem::NewOffer(eMods mod, ePotency potency) const {
  return {mod, potency, eModCurrency::STEEL, PriceOf(mod, potency).m_iCostInSteel};
}

void ModSystem::GenerateMods(bool bReroll, ePotency ePot) {
  if (bReroll) ResetMods(ePot);
  m_listModSlotInfo.clear();
  for (int i = 0; i < static_cast<int>(eMods::MAX); ++i) {
    const auto mod = static_cast<eMods>(i);
    auto offer = GetModSlotInfo(mod, ePot);
    if (!offer) SaveModSlotInfo(*(offer = NewOffer(mod, ePot)));
    m_listModSlotInfo.push_back(*offer);
  }
}

void ModSystem::ResetMods(ePotency ePot) const {
  for (int i = 0; i < static_cast<int>(eMods::MAX); ++i) SaveModSlotInfo(NewOffer(static_cast<eMods>(i), ePot));
}

void ModSystem::UpdateModSlotInfoInPrefs(int iSlotId) {
  ModSlotInfo& offer = m_listModSlotInfo.at(static_cast<size_t>(iSlotId));
  const PotencyInfo& price = PriceOf(offer.m_eMod, offer.m_ePotency);
  if (std::exchange(offer.m_eModCurrency, eModCurrency::GOLD) == eModCurrency::STEEL) {
    offer.m_iModCost = price.m_iCostInGold;
  } else {
    const int more = static_cast<int>(price.m_fIncrementFact * static_cast<float>(offer.m_iModCost));
    offer.m_iModCost = std::min(offer.m_iModCost + more, price.m_iGoldCostCap);
  }
  SaveModSlotInfo(offer);
}

std::string ModSystem::GetModPrefsKey(eMods eMod, ePotency ePot) { return NameOf(eMod) + "-" + NameOf(ePot) + "-Info"; }

std::optional<ModSlotInfo> ModSystem::GetModSlotInfo(eMods eMod, ePotency ePot) {
  const std::string saved = CustomPlayerPref::GetString(GetModPrefsKey(eMod, ePot));
  if (saved.empty()) return std::nullopt;
  try {
    const TableLine offer(saved);
    return ModSlotInfo{offer.Enum<eMods>(0), offer.Enum<ePotency>(1), offer.Enum<eModCurrency>(2), offer.Int(3)};
  } catch (const std::exception& error) {
    LogError("The save's price \"{}\" for a mod can't be read, so it begins anew: {}", saved, error.what());
    return std::nullopt;
  }
}

void ModSystem::SaveModSlotInfo(const ModSlotInfo& objModInfo) {
  const auto& [mod, potency, currency, cost] = objModInfo;
  CustomPlayerPref::SetString(GetModPrefsKey(mod, potency),
                              fmt::format("{},{},{},{}", NameOf(mod), NameOf(potency), NameOf(currency), cost), true);
}
