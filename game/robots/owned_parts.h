#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "game/state/game_enums.h"
#include "game/state/purse/owned_copies.h"

/// The player's copies of one part in one tier.
struct OwnedPartData : OwnedCopies {
  std::string m_sRobotName;
  eBodyPartType m_ePartType = eBodyPartType::HEAD;
  eTier m_eTier = eTier::UW1;
  std::string m_abbreviation;  ///< as the save has it, for a robot that the catalogue doesn't know; else empty

  /// A record of the save, "HX,2,0,3,1,2". Throws when it is none.
  static OwnedPartData Read(const std::string& record);
  std::string ToString() const;
};

/// Counts parts by tier: how many the player has and how many his built robots wear. Challenges ask it whether a part
/// is still to be paid. The parts themselves, with their upgrades, are in `COwnedPartsInfo`. Only the first four tiers
/// count; nothing happens for others. Changes stay in memory until they are saved. Needs the catalogue. Main thread
/// only.
class OwnedParts {
 public:
  static OwnedParts& Instance();

  static bool DataAvailableInPrefs();
  /// Reads the save again, as happens by itself when another one has come.
  void Initialize();
  void SaveTierDataToPrefs(eTier tier) const;
  void SaveAllTiersDataToPrefs() const;

  void AddPartInOwnedList(const OwnedPartData& part);
  /// Robots are added in small letters.
  void AddPartInOwnedList(std::string_view robotName, eBodyPartType partType, eTier tier, int count);
  // These take the robot's name as it is written. Nothing happens for a part that he doesn't have.
  void EquipPart(std::string_view robotName, eBodyPartType partType, eTier tier);
  void UnequipPart(std::string_view robotName, eBodyPartType partType, eTier tier);
  bool IsAllreadyOwned(std::string_view robotName, eBodyPartType partType, eTier tier) const;
  /// One that no robot wears.
  bool IsPartAvailable(std::string_view robotName, eBodyPartType partType, eTier tier) const;

  // Of any robot.
  bool IsAllreadyOwnedForTier(eBodyPartType partType, eTier tier) const;
  const OwnedPartData* GetAllreadyOwnedPartForTier(eBodyPartType partType, eTier tier) const;
  std::vector<OwnedPartData> GetOwnedPartsList(eBodyPartType partType, eTier tier) const;
  /// The robot's name in any letter case. Null when he doesn't have it.
  const OwnedPartData* GetOwnedPart(std::string_view robotName, eBodyPartType partType, eTier tier) const;
  std::string ToString() const;

 private:
  OwnedParts() { Initialize(); }
  const OwnedPartData* Find(std::string_view robotName, eBodyPartType partType, eTier tier) const;
  OwnedPartData* Find(std::string_view robotName, eBodyPartType partType, eTier tier);

  std::vector<OwnedPartData> m_parts;                          // of all tiers
  std::vector<std::pair<eTier, std::string>> m_unreadRecords;  // written back as they are, so that nothing gets lost
};
