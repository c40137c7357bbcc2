#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "game/state/game_enums.h"
#include "game/state/purse/owned_copies.h"

/// The player's copies of one move.
struct OwnedAnimData : OwnedCopies {
  eCustomRobotAnimTypes m_eAnimType = eCustomRobotAnimTypes::INTRO;
  std::string m_sRobotName;  ///< whose move it is, in capitals
  std::string ToString() const;
};

/// The moves that the player owns for built robots. Changes stay in memory until `SaveAnimDataToPrefs`. Main thread
/// only.
class OwnedAnims {
 public:
  static OwnedAnims& Instance();

  static bool DataAvailableInPrefs();
  void SaveAnimDataToPrefs() const;
  /// Reads the save again, as happens by itself when another one has come.
  void Initialize();

  void AddAnimInOwnedList(const OwnedAnimData& data) { m_listOwnedAnims.push_back(data); }
  void AddAnimInOwnedList(eCustomRobotAnimTypes type, std::string_view robotName, int count);
  // Nothing happens for a move that he doesn't have.
  void EquipAnim(eCustomRobotAnimTypes type, std::string_view robotName) { ChangeUse(type, robotName, 1); }
  void UnequipAnim(eCustomRobotAnimTypes type, std::string_view robotName) { ChangeUse(type, robotName, -1); }

  /// Null when he doesn't have it.
  const OwnedAnimData* GetOwnedAnim(std::string_view robotName, eCustomRobotAnimTypes type) const;
  std::vector<OwnedAnimData> GetOwnedAnimsList(eCustomRobotAnimTypes type) const;
  std::string ToString() const;

 private:
  OwnedAnims() { Initialize(); }
  OwnedAnimData* Find(eCustomRobotAnimTypes type, std::string_view robotName);
  void ChangeUse(eCustomRobotAnimTypes type, std::string_view robotName, int change);

  std::vector<OwnedAnimData> m_listOwnedAnims;
  std::vector<std::string> m_unreadRecords;  // written back as they are, so that nothing gets lost
};
