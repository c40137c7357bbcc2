#pragma once
#include <deque>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/event.h"
#include "engine/core/ordered_map.h"
#include "game/robots/owned_upgrade.h"

/// One copy of a part. All copies in the elemental league have an element, others have none.
struct COwnedPartUpgrade : OwnedUpgrade {
  int m_iSlotsUsed = -1;  ///< the built robot that wears it, or -1
  eElement m_eElement = eElement::NONE;
  std::string ToString() const;
};

/// All copies of one part, in all leagues. A copy's index is its name in the operations below, and in built robots.
struct COwnedPart {
  std::string m_sPartId;  ///< "hexley-r_hands"
  std::string m_sRobotName;
  eBodyPartType m_ePartType = eBodyPartType::HEAD;
  int m_iCount = 0;
  std::deque<COwnedPartUpgrade> m_lOwnedPartUpgradesInfo;  // copies stay where they are when others come
  std::string ToString() const { return "m_sPartId " + m_sPartId + ", m_iCount " + std::to_string(m_iCount); }
};

/// The parts that the player owns to build robots from. It reads the save on first use, and needs the catalogue for
/// that. Names of robots are taken in any letter case; an operation on a copy that does not exist throws
/// std::out_of_range. Main thread only.
class COwnedPartsInfo {
 public:
  static COwnedPartsInfo& Instance();
  /// Reads the save again, as happens by itself when another one has come.
  static void ReInit() { Instance().ReadDataFromPrefs(); }
  /// A part came, and not from the building tutorial: the parts screens show a badge.
  static constinit inline Event<> OnOwnedBadgeDue;
  /// The player builds his first robot.
  static bool IsPartsFTUEOn();

  // ---- These don't save: `SaveDataToPrefs` comes after them ----

  /// Answers the new copy's index.
  int AddPartInOwnedList(std::string_view robotName, eBodyPartType partType, eLeague league, eElement element);
  void EquipPart(std::string_view robotName, eBodyPartType partType, int index, int slot);
  void UnEquipPart(std::string_view robotName, eBodyPartType partType, int index);
  void SaveDataToPrefs();

  // ---- These save. Nothing happens for the element NONE ----

  void ChangeElement(std::string_view robotName, eBodyPartType partType, int index, eElement newElement);
  void ConvertAndUpgrade(std::string_view robotName, eBodyPartType partType, int index, eLeague toLeague,
                         eElement toElement);
  void UpgradePart(std::string_view robotName, eBodyPartType partType, int index, int64_t lDeliveryDuration);
  /// 0 means that nothing is on its way. To have a stage delivered now, give a time in the past.
  void UpdatePartDeliveryTime(std::string_view robotName, eBodyPartType partType, int index, int64_t lDeliveryTime);
  void UpgradePartToStage(std::string_view robotName, eBodyPartType partType, int index, int upgradeStage);
  void FullUpgradePart(std::string_view robotName, eBodyPartType partType, int index);
  /// Into the next league, if there is one; the element may be NONE below the elemental league.
  void TransformPart(std::string_view robotName, eBodyPartType partType, int index, eElement element);
  /// Delivers what is due. Answers whether anything was.
  bool CheckForExpiedUpgradeTimers();

  // ---- Questions ----

  /// Null when no copy is owned.
  std::shared_ptr<COwnedPart> GetPartInfo(std::string_view robotName, eBodyPartType partType, int index = 0) const;
  eLeague GetCurrentLeague(std::string_view robotName, eBodyPartType partType, int index) const;
  int GetPartUpgradeCount(std::string_view robotName, eBodyPartType partType, int index) const;
  APS GetPartAPS(std::string_view robotName, eBodyPartType partType, int index) const;
  /// The first copy that no robot wears, or -1.
  int GetPartIndex(std::string_view robotName, eBodyPartType partType, eLeague league, eElement element) const;
  /// There is a copy that no robot wears.
  bool IsPartOwned(std::string_view robotName, eBodyPartType partType, eLeague league, eElement element) const;
  /// There is a copy, worn or not.
  bool IsPartUnlocked(std::string_view robotName, eBodyPartType partType, eLeague league, eElement element) const;
  std::vector<std::shared_ptr<COwnedPart>> GetPartsInfoList(eBodyPartType partType) const;

  OrderedMap<std::shared_ptr<COwnedPart>> m_dictOwnedParts;

 private:
  COwnedPartsInfo() { ReadDataFromPrefs(); }
  void ReadDataFromPrefs();
  void ReadRecord(const std::string& record);
  int FindCopy(std::string_view robotName, eBodyPartType partType, eLeague league, eElement element, bool isFree) const;
  COwnedPartUpgrade& Copy(std::string_view robotName, eBodyPartType partType, int index) const;

  std::vector<std::string> m_unreadRecords;  // written back as they are, so that nothing gets lost
};
