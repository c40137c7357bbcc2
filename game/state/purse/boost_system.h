#pragma once
#include <array>

#include "game/state/game_enums.h"

/// What rewards, cards and the save call the boosts, in the order of eTappableBuff.
inline constexpr std::array<const char*, 4> kBoostCodes = {"fullhealth", "fullbattlegauge", "doubledamage",
                                                           "fulldefense"};

/// The boosts that are fitted for the next fight, to be tapped in it; INVALID is an empty slot. Fights of one robot use
/// the first slot, those of a team all three. Belongs to `UserData`. Main thread only.
class BoostSystem {
 public:
  static constexpr int MAX_BOOST_COUNT = 3;
  using Slots = std::array<eTappableBuff, MAX_BOOST_COUNT>;
  static constexpr Slots kEmpty = {eTappableBuff::INVALID, eTappableBuff::INVALID, eTappableBuff::INVALID};

  // ---- The player's; only those that say so save ----

  void LoadBoostsFromPref();
  void SavePlayerBoostsToPref() const;
  /// As the save has it.
  eTappableBuff GetPlayerBoost(int index);
  void SavePlayerBoost(int index, eTappableBuff buff);
  /// Not saved.
  void RemovePlayerBoost(eTappableBuff buff);
  /// The first slot that holds it, or -1.
  int GetPlayerBoostIndex(eTappableBuff buff) const;
  int GetPlayerBoostCount() const { return Count(m_PlayerBoosts); }

  // ---- The opponent's; never saved ----

  void UpdateOpponentBoost(int index, eTappableBuff buff) { m_AIBoosts.at(static_cast<size_t>(index)) = buff; }
  void RemoveALLAIBoost() { m_AIBoosts = kEmpty; }
  int GetAIBoostCount() const { return Count(m_AIBoosts); }

  Slots m_PlayerBoosts = kEmpty;
  Slots m_AIBoosts = kEmpty;

 private:
  static int Count(const Slots& slots);
};
