#pragma once
#include <array>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "game/state/game_enums.h"

/// Gold prices are paid in cash.
NAMED_ENUM(eModCurrency, STEEL, GOLD)

/// A mod that the player has fitted for one of the three fights of a series.
struct PlayerModInfo {
  eMods m_eMod = eMods::NONE;
  ePotency m_ePotency = ePotency::POTENCY_1;
};

/// What the store asks for a mod now.
struct ModSlotInfo {
  eMods m_eMod = eMods::NONE;
  ePotency m_ePotency = ePotency::POTENCY_1;
  eModCurrency m_eModCurrency = eModCurrency::STEEL;
  int m_iModCost = 0;
};

/// The mods of the league: single-use perks that the player buys and fits, one for each fight of a series. What they do
/// in a fight stands in robot_ability_system_mods.cpp. Main thread only.
class ModSystem {
 public:
  static ModSystem& Instance();

  // ---- The table mods_data/mods_config.txt ----

  /// One strength of a mod.
  struct PotencyInfo {
    std::string m_sVal;  ///< its numbers, with "|" between them
    int m_iCostInSteel = 0;
    int m_iCostInGold = 0;  ///< the second copy; each further one costs more by the factor, up to the cap
    float m_fIncrementFact = 0.25f;
    int m_iGoldCostCap = 15;
  };
  struct ModInfo {
    std::array<PotencyInfo, 3> m_dictPotencyData;  ///< by ePotency
    int m_iProbability = 0;
  };
  /// How likely each strength is, in percent.
  struct PotencyProbInfo {
    int m_iPotency1Prob = 70;
    int m_iPotency2Prob = 20;
    int m_iPotency3Prob = 10;
  };
  const std::map<eMods, ModInfo>& Mods() const { return m_dictModData; }
  /// Empty for a mod that the table lacks.
  std::string GetModValues(eMods mod, ePotency potency) const;
  /// The player's level from which the store has it.
  int GetUnlockLevel(ePotency potency) const;
  /// Of the highest level below the player's; null when there is none.
  const PotencyProbInfo* GetPotencyProbability(int iLevel) const;

  int m_iRerollCostInSteel = 10;
  int m_iRerollCostInGold = 2;
  float m_fRerollCostFactor = 1;
  int m_iRerollGoldCostCap = 15;
  int m_iStoreTimerInHours = 5;  ///< the store renews its offers
  int m_iModDistFactor = 2;
  int m_iModProbMinCap = 5;

  // ---- The player's mods, by fight ----

  std::array<PlayerModInfo, 3> m_arrPlayerSelMods;
  void SaveSelectedMods() const;
  /// That fight is over.
  void ConsumeMod(int index);

  // ---- The store's offers ----

  std::vector<ModSlotInfo> m_listModSlotInfo;
  /// All mods of one strength, at the prices at which the player left them. A reroll begins anew.
  void GenerateMods(bool bReroll, ePotency ePot);
  /// The next ones begin anew.
  void ResetMods(ePotency ePot) const;
  /// The offer at that place was bought, and its price rises.
  void UpdateModSlotInfoInPrefs(int iSlotId);
  /// As saved; nothing when there is none that can be read.
  static std::optional<ModSlotInfo> GetModSlotInfo(eMods eMod, ePotency ePot);
  static void SaveModSlotInfo(const ModSlotInfo& objModInfo);
  static std::string GetModPrefsKey(eMods eMod, ePotency ePot);

 private:
  ModSystem();
  void ReadSave();
  const PotencyInfo& PriceOf(eMods mod, ePotency potency) const;
  ModSlotInfo NewOffer(eMods mod, ePotency potency) const;

  std::map<eMods, ModInfo> m_dictModData;
  std::map<int, PotencyProbInfo> m_dictPotencyProbData;  // by level
  int m_iP2UnlockLevel = 3;
  int m_iP3UnlockLevel = 5;
};
